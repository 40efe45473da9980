import { Event } from '../events/Event';
import { EventDispatcher } from '../events/EventDispatcher';
import { getTimer } from '../time/FrameLoop';
import { clearTimeout, setTimeout } from '../time/Timer';
import { LoadProgressEvent } from './LoadProgressEvent';

type Fetch = (url: string, init: RequestInit) => Promise<Response>;

/** The way out to the network; tests put their own in its place. */
export const transport: { fetch: Fetch } = { fetch: (url, init) => fetch(url, init) };

/** Addresses whose answer was no good: the next request bypasses the copy that the browser may have kept. */
export const spoiled = new Set<string>();

/** A line without a byte for so long has failed. Slow ones may take minutes for a file. */
const SILENCE_MS = 20_000;

/** Requests without an end so far, the oldest first. */
const underWay = new Set<HttpRequest>();

/** One request. It ends with "complete" or "ioError"; nothing follows an `abort`. */
export class HttpRequest extends EventDispatcher {
    responseType: 'text' | 'bytes' | 'blob' = 'text';
    /** Status of the reply; 0 when the network gave none. */
    status = 0;
    /** Text, Uint8Array or Blob, as asked for. */
    response: any = null;
    url = '';

    private method = 'GET';
    private headers: Record<string, string> = {};
    private running: AbortController | null = null;
    private silence = 0;
    private heardAt = 0;

    open(url: string, method = 'GET'): void {
        this.url = url;
        this.method = method;
    }

    setRequestHeader(name: string, value: string): void {
        this.headers[name] = value;
    }

    send(body?: string | Uint8Array<ArrayBuffer>): void {
        this.abort();
        this.status = 0;
        this.response = null;
        void this.run((this.running = new AbortController()), body);
    }

    abort(): void {
        clearTimeout(this.silence);
        underWay.delete(this);
        this.running?.abort();
        this.running = null;
    }

    /** A byte has arrived. Later requests may only be waiting behind this one. */
    private hear(): void {
        let isBehind = false;
        for (const request of underWay) {
            isBehind ||= request === this;
            if (isBehind) request.heardAt = getTimer();
        }
    }

    private checkSilence(): void {
        const left = this.heardAt + SILENCE_MS - getTimer();
        if (left > 0) {
            this.silence = setTimeout(this.checkSilence, this, left);
            return;
        }
        this.abort();
        this.dispatchEventWith(Event.IO_ERROR);
    }

    private async run(mine: AbortController, body?: string | Uint8Array<ArrayBuffer>): Promise<void> {
        let ok = false;
        underWay.add(this);
        this.hear();
        this.checkSilence();
        try {
            const reply = await transport.fetch(this.url, {
                method: this.method,
                headers: this.headers,
                body,
                signal: mine.signal,
                cache: spoiled.delete(this.url) ? 'reload' : 'default',
            });
            if (this.running !== mine) return;
            const content = reply.ok ? await this.read(reply, mine) : null;
            if (this.running !== mine) return;
            this.status = reply.status;
            this.response = content;
            ok = reply.ok;
        } catch {
            if (this.running !== mine) return;
        }
        clearTimeout(this.silence);
        underWay.delete(this);
        this.running = null;
        this.dispatchEventWith(ok ? Event.COMPLETE : Event.IO_ERROR);
    }

    private async read(reply: Response, mine: AbortController): Promise<unknown> {
        this.hear();
        // Some hosts hand over whole files only.
        const reader = reply.body?.getReader();
        if (!reader) return this.convert(reply);
        const total = Number(reply.headers.get('content-length')) || 0,
            chunks: Uint8Array<ArrayBuffer>[] = [];
        let loaded = 0;
        for (;;) {
            const { value } = await reader.read();
            if (!value || this.running !== mine) break;
            this.hear();
            chunks.push(value);
            loaded += value.length;
            this.dispatchEvent(new LoadProgressEvent(loaded, Math.max(loaded, total)));
        }
        return this.convert(new Response(new Blob(chunks), { headers: reply.headers }));
    }

    private async convert(reply: Response): Promise<unknown> {
        if (this.responseType === 'text') return reply.text();
        return this.responseType === 'blob' ? reply.blob() : new Uint8Array(await reply.arrayBuffer());
    }
}
