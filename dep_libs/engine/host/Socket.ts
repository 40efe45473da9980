import { Event } from '../events/Event';
import { EventDispatcher } from '../events/EventDispatcher';
import { setTimeout } from '../time/Timer';

/** A binary stream to a host and port: bytes written are one frame per flush, received frames wait to be read. */
export class Socket extends EventDispatcher {
    static readonly CONNECT = 'connect';
    static readonly CLOSE = 'close';
    static readonly SOCKET_DATA = 'socketData';

    private ws?: WebSocket;
    private written: Uint8Array[] = [];
    private received: Uint8Array[] = [];

    get connected(): boolean {
        return this.ws?.readyState === 1;
    }

    /** A host written with "wss://" is asked for a secure connection. */
    connect(host: string, port: number): void {
        this.open(`${/^wss?:\/\//.test(host) ? host : `ws://${host}`}:${port}`);
    }

    open(url: string): void {
        let ws: WebSocket;
        try {
            ws = this.ws = new WebSocket(url);
        } catch {
            // No address, or one that this page may not open: as unreachable as a server that is down.
            setTimeout(() => this.dispatchEventWith(Event.IO_ERROR), this, 0);
            return;
        }
        ws.binaryType = 'arraybuffer';
        ws.onopen = () => this.dispatchEventWith(Socket.CONNECT);
        ws.onclose = () => this.dispatchEventWith(Socket.CLOSE);
        ws.onerror = () => this.dispatchEventWith(Event.IO_ERROR);
        ws.onmessage = e => {
            this.received.push(new Uint8Array(e.data as ArrayBuffer));
            this.dispatchEventWith(Socket.SOCKET_DATA);
        };
    }

    close(): void {
        this.ws?.close();
    }

    writeBytes(bytes: Uint8Array): void {
        this.written.push(bytes);
    }

    flush(): void {
        const bytes = join(this.written);
        this.written = [];
        if (this.connected && bytes.length) this.ws!.send(bytes);
    }

    /** Everything received and not yet read. */
    readBytes(): Uint8Array<ArrayBuffer> {
        const bytes = join(this.received);
        this.received = [];
        return bytes;
    }
}

function join(pieces: Uint8Array[]): Uint8Array<ArrayBuffer> {
    const all = new Uint8Array(pieces.reduce((n, p) => n + p.length, 0));
    let at = 0;
    for (const p of pieces) {
        all.set(p, at);
        at += p.length;
    }
    return all;
}
