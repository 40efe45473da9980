/** A request without a byte for so long has failed. */
const SILENCE_MS = 20_000;

/** The page's HTTP, milestones and error reports: there before any engine code, and called by name from the game. */
export function installServices(): void {
    const g = globalThis;

    g.vqCreateHttpReq = () => (typeof XMLHttpRequest === 'undefined' ? undefined : new XMLHttpRequest());

    g.getXmlReqResp = request => {
        if (request.response) return request.response;
        if (request.responseType === 'text' || request.responseType === '') return request.responseText;
        return request.responseType === 'document' ? request.responseXML : undefined;
    };

    g.vqHttpPost = (url, body, method, cb, responseType) => {
        const request = vqCreateHttpReq();
        if (!request) {
            vqSetLoadingTips('您的流覽器不支持http請求，請更新您的流覽器...');
            return undefined;
        }
        request.open(method, url, true);
        if (responseType) request.responseType = responseType;
        // With a header, older browsers don't take what the page asked for ahead, and load it twice.
        if (body !== null) request.setRequestHeader('Content-Type', 'application/x-www-form-urlencoded;');
        if (cb) {
            let silence = 0;
            const awaitNext = () => {
                clearTimeout(silence);
                silence = window.setTimeout(() => request.abort(), SILENCE_MS);
            };
            const end = (reply?: unknown) => {
                clearTimeout(silence);
                request.onprogress = request.onreadystatechange = null;
                request.onerror = request.ontimeout = request.onabort = request.onload = null;
                cb(reply);
            };
            request.onerror = request.ontimeout = request.onabort = () => end();
            request.onprogress = request.onreadystatechange = awaitNext;
            awaitNext();
            request.onload = () => end(request.status === 0 || request.status >= 400 ? undefined : getXmlReqResp(request));
        }
        request.send(body);
        return request;
    };

    const posted = new Set<string>();
    g.vqLocEvent = name => {
        if (posted.has(name)) return;
        try {
            (g as { VQNativeShell?: { EventLog?: (name: string) => void } }).VQNativeShell?.EventLog?.(name);
            posted.add(name);
        } catch {
            /* the shell may be busy: the name may be posted again */
        }
    };

    g.vqToRaviLocTargetEvent = (id, name) => {
        const logger = (g as { ToraviDcLogger?: { push(record: object, now: boolean): void } }).ToraviDcLogger;
        try {
            logger?.push(
                {
                    msgType: 'custom.event',
                    eventBody: { eventTargetId: id, eventTargetName: name },
                    eventId: 'client.event',
                    eventDesc: '前端事件打點',
                },
                true,
            );
        } catch {
            /* reports never stop the start */
        }
    };

    installErrorHooks();
}

const MAX_TEXTS = 60,
    WINDOW_MS = 3_600_000;

/** At most 60 different texts an hour, each once. */
export function errorLimiter(now: () => number): (text: string) => boolean {
    const accepted = new Set<string>();
    let begin = now(),
        count = 0;
    return text => {
        if (accepted.has(text)) return false;
        if (count >= MAX_TEXTS) {
            if (now() - begin < WINDOW_MS) return false;
            begin = now();
            count = 0;
        }
        count++;
        accepted.add(text);
        return true;
    };
}

function installErrorHooks(): void {
    const g = globalThis;
    g.vqCheckLogT = errorLimiter(Date.now);
    g.VQError = event => {
        vqCheckLogT(errorText(event as ErrorEvent));
    };
    const quiet = VQSDKP === 0 || VQSDKP === 157;
    let alerts = 0;
    window.onerror = (message, source, _line, _column, error) => {
        if (quiet || !error) return;
        console.error(error);
        // The page goes on by itself when a platform's script fails. The page's own lies in this folder.
        const place = `${source} ${error.stack}`;
        if ((place.includes('://') && !place.includes('/resource/')) || alerts++ >= 5) return;
        // Until the game takes over, a failure would leave the player before a still picture without a word.
        alert(`出錯了，請把此信息截圖給開發者\n${message}\n${error.stack}`);
    };
    const tell = (event: ErrorEvent) => (VQSDKP === 0 ? alert(event.message) : VQError(event));
    window.addEventListener(
        'error',
        event => {
            if (!event) return;
            tell(event);
            event.preventDefault();
        },
        true,
    );
    window.addEventListener('unhandledrejection', ({ reason }) =>
        tell(new ErrorEvent('error', { filename: 'promise', message: String(reason?.message ?? reason), error: reason })),
    );
}

function errorText(event: ErrorEvent): string {
    const head = `${gGameInfo.chn} ${gGameInfo.ver} `,
        stack = event.error?.stack ?? 'null';
    if (event.filename) return `${head}index filename: ${encodeURIComponent(event.filename)} msg: ${event.message} stack: ${stack}`;
    let text = `${head}index Obj ${event} msg: ${event.message} stack: ${stack}`;
    for (const key in event) {
        const value = event[key as keyof ErrorEvent] as unknown;
        if (key === 'timeStamp' || typeof value === 'function') continue;
        const source = key === 'srcElement' ? (value as HTMLImageElement | null)?.src : undefined;
        text += ` ${key}: ${source ? `${value}(${encodeURIComponent(source)})` : encodeURIComponent(String(value))}`;
    }
    return text;
}
