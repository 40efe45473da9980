/** What `installRig` leaves in the page. */
export interface Rig {
    /** The page's date in ms; it moves only with the frames that a test steps. */
    date: number;
    /** Web requests under way. */
    fetching: number;
    /** The game has sent something since the last `sync`. */
    hasSent: boolean;
    /** Draws a frame; nothing else does. */
    draw: () => void;
    /** Puts the server's clock forward and waits until all its answers have arrived. False without a connection. */
    sync(seconds: number): Promise<boolean>;
}

/** Runs in the page before its own scripts, so it may use nothing from outside: fixes date and chance, watches the network, stops drawing. */
export function installRig(date: number): void {
    let socket: WebSocket | undefined;
    let onSynced = () => {};
    const rig: Rig = {
        date,
        fetching: 0,
        hasSent: false,
        draw: () => {},
        async sync(seconds) {
            rig.hasSent = false;
            while (socket?.readyState === WebSocket.CONNECTING) await new Promise(done => setTimeout(done));
            if (socket?.readyState !== WebSocket.OPEN) return false;
            socket.send(String(seconds));
            await new Promise<void>(done => (onSynced = done));
            return true;
        },
    };
    Object.assign(globalThis, { rig });
    Date.now = () => rig.date;
    let seed = 1;
    Math.random = () => (seed = (seed * 48271) % 2147483647) / 2147483647;

    const realFetch = fetch;
    globalThis.fetch = async (...args) => {
        rig.fetching++;
        try {
            const response = await realFetch(...args);
            await response.clone().arrayBuffer();
            return response;
        } finally {
            setTimeout(() => rig.fetching--);
        }
    };

    // The game speaks in binary frames; text frames are ours.
    globalThis.WebSocket = class extends WebSocket {
        constructor(url: string | URL) {
            super(url);
            socket = this;
            rig.hasSent = true;
            this.addEventListener('close', () => onSynced());
            this.addEventListener('message', e => {
                if (typeof e.data !== 'string') return;
                e.stopImmediatePropagation();
                onSynced();
            });
        }

        override send(data: Parameters<WebSocket['send']>[0]): void {
            rig.hasSent ||= typeof data !== 'string';
            super.send(data);
        }
    };

    const watch = setInterval(() => {
        const frameLoop = (globalThis as any).vq?.engine?.frameLoop;
        if (!frameLoop) return;
        clearInterval(watch);
        rig.draw = frameLoop.draw;
        Object.defineProperty(frameLoop, 'draw', {
            get: () => () => {},
            set(draw) {
                rig.draw = draw;
            },
        });
    });
}
