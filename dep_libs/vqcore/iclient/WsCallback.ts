import { InBuffer, VQTimeMgr, type PreProcessMsg } from '#core';

/** What a socket tells of a connection; the host's events and none (from the engine's socket) both serve. */
export interface IWSCallback {
    onWsOpen(e?: unknown): void;
    onWsClose(e?: { code: number; reason: string }): void;
    onWsError(e?: object): void;
    onWsMessage(e?: { data?: ArrayBuffer }): void;
    processMsg(bytes: Uint8Array, length: number): void;
}

/** Packets of one frame that are handled; a server sends fewer. */
const MAX_PACKETS = 1024;

export class WsCallback implements IWSCallback {
    constructor(
        readonly fPreProcessMsg?: PreProcessMsg,
        readonly fOpenCallback?: () => void,
        readonly fCloseCallback?: (code: number, reason: string) => void,
        readonly fErrorCallback?: (text: string) => void,
        readonly fObject?: unknown,
    ) {}

    onWsOpen(_e?: unknown): void {
        this.fOpenCallback?.call(this.fObject);
    }

    onWsClose(e?: { code: number; reason: string }): void {
        this.fCloseCallback?.call(this.fObject, e ? e.code : 0, e ? e.reason : 'grelm websocket close.');
    }

    onWsError(e?: { message?: string }): void {
        this.fErrorCallback?.call(this.fObject, e ? (e.message ?? '') : 'grelm websocket error.');
    }

    onWsMessage(e?: { data?: ArrayBuffer }): void {
        if (!e?.data) return console.log('onWsMessage evt == null');
        if (!this.fPreProcessMsg) return console.log('no one takes the packets');
        // A hidden page has no ticks, but still gets packets.
        VQTimeMgr.Ins.OnUpdate();
        // A copy: readers of its packets may keep the frame.
        this.ProcessMsgRel(new Uint8Array(e.data.slice(0)), e.data.byteLength);
    }

    processMsg(bytes: Uint8Array, length: number): void {
        if (this.fPreProcessMsg) this.ProcessMsgRel(bytes, length);
    }

    /** Hands on each packet of a frame. A length of 0, or one that passes the frame's end, ends the frame. */
    ProcessMsgRel(frame: Uint8Array, length: number): void {
        for (let at = 0, count = 0; at + 2 <= length && count < MAX_PACKETS; count++) {
            const size = frame[at] | (frame[at + 1] << 8);
            if (!size || at + size > length) return;
            this.fPreProcessMsg!(new InBuffer(frame, at, size), size);
            at += size;
        }
    }
}
