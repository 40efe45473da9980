/** What `installRig` leaves in the page. */
export interface Rig {
    /** Pictures are loaded and drawn. */
    isDrawn: boolean;
    /** The page's date in ms; it moves only with the frames that a test steps. */
    date: number;
    /** Web requests under way. */
    fetching: number;
    /** Until this date no file of the game can be had: its requests fail, or stay without an answer. */
    outage: { until: number; hangs: boolean };
    /** Requests without an answer. */
    hanging: number;
    /** Addresses that were asked for in vain. */
    readonly refused: string[];
    /** The game has sent something since the last `sync`. */
    hasSent: boolean;
    /** The server has more to say, a frame later. */
    hasMore: boolean;
    /** Draws a frame; nothing else does. */
    draw: () => void;
    /** Puts the server's clock forward and waits until all its answers have arrived. False without a connection. */
    sync(seconds: number): Promise<boolean>;
}

/** How a page begins. */
export interface RigOptions {
    isDrawn: boolean;
    /** Its date in ms. */
    date: number;
}

/** What the first page keeps for the plays that follow each other in the second. */
export interface Kept {
    /** Texts, and the widths and heights of pictures. */
    files: Record<string, string | [number, number]>;
    /** The script of the plays. */
    script: string;
    digests: Map<string, string>;
    /** Texts of archives by their checksums. */
    archives: Map<number, string>;
    /** The second player's page. */
    second?: Window;
}

/**
 * Runs in the page before its own scripts, so it may use nothing from outside: fixes date and chance, answers requests for
 * the game's files, stops drawing and sound. Pictures have only their size, unless they are to be drawn.
 */
export function installRig({ isDrawn, date }: RigOptions): void {
    if (location.protocol === 'about:') return;
    const { kept } = opener as unknown as { kept: Kept };
    let socket: WebSocket | undefined;
    let onSynced = () => {};
    /** Sockets of the chat of all servers, which answers a text frame after all others. */
    const chats = new Set<{ settled(): Promise<void> }>();
    const rig: Rig = {
        isDrawn,
        date,
        fetching: 0,
        outage: { until: 0, hangs: false },
        hanging: 0,
        refused: [],
        hasSent: false,
        hasMore: false,
        draw: () => {},
        async sync(seconds) {
            rig.hasSent = false;
            while (socket?.readyState === WebSocket.CONNECTING) await new Promise(done => setTimeout(done));
            if (socket?.readyState !== WebSocket.OPEN) return false;
            socket.send(String(seconds));
            await new Promise<void>(done => (onSynced = done));
            await Promise.all([...chats].map(chat => chat.settled()));
            return true;
        },
    };
    Object.assign(globalThis, { rig });
    if (kept.second === window) {
        // The second player has another device.
        const stored = new Map<string, string>();
        const localStorage = {
            getItem: (key: string) => stored.get(key) ?? null,
            setItem: (key: string, value: string) => void stored.set(key, String(value)),
            removeItem: (key: string) => void stored.delete(key),
            clear: () => stored.clear(),
        };
        Object.defineProperty(window, 'localStorage', { value: localStorage });
    }
    Date.now = () => rig.date;
    let seed = 1;
    Math.random = () => (seed = (seed * 48271) % 2147483647) / 2147483647;

    // Lets the page's other tasks run first, without the delay of nested timers.
    const waiting: (() => void)[] = [],
        channel = new MessageChannel();
    channel.port1.onmessage = () => waiting.shift()!();
    const soon = (run: () => void) => {
        waiting.push(run);
        channel.port2.postMessage(0);
    };

    const realFetch = fetch;
    // The whole content is there with the answer: reading a real response takes the browser any number of frames.
    const replyOf = (status: number, headers: Headers, content: string | ArrayBuffer | [number, number]): Response => {
        const isSize = Array.isArray(content),
            bytes = async () =>
                typeof content === 'string' ? new TextEncoder().encode(content).buffer : isSize ? new ArrayBuffer(0) : content,
            text = async () => (typeof content === 'string' ? content : new TextDecoder().decode(await bytes()));
        return {
            ok: status >= 200 && status < 300,
            status,
            headers,
            body: null,
            text,
            json: async () => JSON.parse(await text()),
            arrayBuffer: bytes,
            blob: async () => (isSize ? { size: content } : new Blob([content], { type: headers.get('content-type') ?? '' })),
        } as unknown as Response;
    };
    const answer = async (url: RequestInfo | URL, init?: RequestInit): Promise<Response> => {
        const file = kept.files[new URL(String(url), location.href).pathname];
        if (file !== undefined && (!isDrawn || typeof file === 'string')) return replyOf(200, new Headers(), file);
        const response = await realFetch(url, init);
        return replyOf(response.status, response.headers, await response.arrayBuffer());
    };
    const refuse = (url: string, signal?: AbortSignal | null): Promise<Response> => {
        rig.refused.push(url);
        if (!rig.outage.hangs) return Promise.reject(new TypeError('Failed to fetch'));
        rig.hanging++;
        return new Promise((_, fail) =>
            signal?.addEventListener('abort', () => {
                rig.hanging--;
                fail(new DOMException('', 'AbortError'));
            }),
        );
    };
    globalThis.fetch = async (...args) => {
        const url = String(args[0]);
        if (rig.date < rig.outage.until && url.includes('resource/')) return refuse(url, args[1]?.signal);
        rig.fetching++;
        try {
            return await answer(...args);
        } finally {
            soon(() => rig.fetching--);
        }
    };
    const decode = createImageBitmap;
    globalThis.createImageBitmap = (async (file: Blob | { size: [number, number] }) =>
        typeof file.size === 'object' ? { width: file.size[0], height: file.size[1], close() {} } : decode(file as Blob)) as typeof decode;
    if (!isDrawn) {
        // iPhones have the widest digits, by 8%: what has room with them has room everywhere.
        const { prototype } = CanvasRenderingContext2D,
            { measureText } = prototype;
        prototype.measureText = function (text) {
            const { width } = measureText.call(this, text),
                digits = text.replace(/[^\d+-]/g, '');
            return { width: width + (digits ? 0.08 * measureText.call(this, digits).width : 0) } as TextMetrics;
        };
    }
    // Without these the engine is silent, and sounds last a second.
    Object.assign(globalThis, { AudioContext: undefined, OfflineAudioContext: undefined });

    // Results that the page's own functions have worked out once are kept.
    const wrap = <K extends 'vqDigest' | 'vqExec' | 'zipUnpack'>(
        name: K,
        make: (real: (typeof globalThis)[K]) => (typeof globalThis)[K],
    ) => {
        let made: (typeof globalThis)[K];
        Object.defineProperty(globalThis, name, {
            get: () => made,
            set(real) {
                made = make(real);
            },
            configurable: true,
        });
    };
    wrap('vqDigest', real => text => {
        if (!kept.digests.has(text)) kept.digests.set(text, real(text));
        return kept.digests.get(text)!;
    });
    wrap('zipUnpack', real => (data, onText, onFail) => {
        const bytes = data instanceof Uint8Array ? data : new Uint8Array(data),
            view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength),
            checksum = view.getUint32(view.getUint32(bytes.length - 6, true) + 16, true),
            known = kept.archives.get(checksum);
        rig.fetching++;
        const end = (run: () => void) => {
            soon(() => rig.fetching--);
            run();
        };
        if (known !== undefined) soon(() => end(() => onText(known)));
        else
            real(
                data,
                text => {
                    kept.archives.set(checksum, text);
                    end(() => onText(text));
                },
                () => end(onFail),
            );
        return true;
    });
    // The browser keeps the compiled code of script elements only.
    wrap('vqExec', real => text => real(text, true));

    // The page itself isn't drawn either.
    const sheet = new CSSStyleSheet();
    sheet.replaceSync('html { opacity: 0 !important } * { animation: none !important }');
    document.adoptedStyleSheets = [sheet];

    // The game speaks in binary frames; text frames are ours.
    globalThis.WebSocket = class extends WebSocket {
        constructor(url: string | URL) {
            super(url);
            if (String(url).endsWith('/chat')) {
                this.settle();
                return;
            }
            socket = this;
            rig.hasSent = true;
            this.addEventListener('close', () => onSynced());
            this.addEventListener('message', e => {
                if (typeof e.data !== 'string') return;
                e.stopImmediatePropagation();
                rig.hasMore = !!e.data;
                onSynced();
            });
        }

        private settle(): void {
            let onSettled = () => {};
            const opened = new Promise<void>(done => {
                this.addEventListener('open', () => done());
                this.addEventListener('close', () => done());
            });
            const chat = {
                settled: async () => {
                    await opened;
                    if (this.readyState !== WebSocket.OPEN) return;
                    super.send('');
                    await new Promise<void>(done => (onSettled = done));
                },
            };
            chats.add(chat);
            this.addEventListener('close', () => {
                chats.delete(chat);
                onSettled();
            });
            this.addEventListener('message', e => {
                if (typeof e.data !== 'string') return;
                e.stopImmediatePropagation();
                onSettled();
            });
        }

        override send(data: Parameters<WebSocket['send']>[0]): void {
            rig.hasSent ||= typeof data !== 'string';
            super.send(data);
        }
    };

    const watch = setInterval(() => {
        const { frameLoop, drawing } = (globalThis as any).vq?.engine ?? {};
        if (!drawing?.renderer) return;
        clearInterval(watch);
        if (!isDrawn) drawing.renderer.render = () => {};
        rig.draw = frameLoop.draw;
        Object.defineProperty(frameLoop, 'draw', {
            get: () => () => {},
            set(draw) {
                rig.draw = draw;
            },
        });
    });
}
