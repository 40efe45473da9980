import { NetMgr, OutBuffer, TapMeaning, type InBuffer, type Reply } from '#core';

/** Length and type of the packet, both 16 bits, stand before every body. */
export const PACKET_HEADER = 4;

type SendHook = (message: Message, ping: boolean, tick: boolean, resend: boolean) => void;

/** Base of every message class: one packet to send, and the road of its replies. */
export class Message {
    /** Called after every attempt to send, with the switches that held for it. */
    static cbMsgSendSuc: SendHook = () => {};

    /** Tells by a message's `once` whether it would be a second one for one wish; then the player has been told. */
    static isTwice: (once: string) => boolean = () => false;

    private static isQuery = false;

    /** What is sent meanwhile only asks for what the game is to show. It is sent again after a lost connection, unless it is a payment. */
    static query(ask: () => unknown): void {
        const was = this.isQuery;
        this.isQuery = true;
        try {
            ask();
        } finally {
            this.isQuery = was;
        }
    }

    /** It costs the player something. */
    isPayment = false;
    /** It costs the player something, or can't be undone. */
    isFinal = false;
    /** Messages for which this is the same aren't sent by another tap until the result of the first shows. Empty: each is. */
    once = '';
    /** Sub-op of its answer, where `answeredBy` names it; 0 if none is promised. */
    answer?: number;
    /** Message type of that answer, if it isn't the request's own. */
    answerType?: number;
    /** Number under which the connection's watch keeps a message that must survive a reconnection. */
    id = 0;
    iMsgType = 0;
    needPing = true;
    needTick = true;
    needResend = false;
    readonly out?: OutBuffer;

    constructor(readonly iBufSize = 1024) {
        if (!iBufSize) return;
        this.out = new OutBuffer(iBufSize);
        this.out.pushBuffer(null, PACKET_HEADER);
    }

    setMsgType(type: number): void {
        this.iMsgType = type;
    }

    process(_r: InBuffer): void {}

    /**
     * Refuses a hasty tap, and tells the player: one that was meant for something else than what is final, or that comes before an earlier
     * one's answer. Any other may pay, and is noted for that.
     */
    refuseHasty(): boolean {
        // One that is sent again has a number already.
        if (!this.once || this.id) return false;
        if (this.isFinal && !TapMeaning.Ins.accept(`${this.iMsgType},${this.out!.buffer}`)) return true;
        return Message.isTwice(this.once);
    }

    /**
     * True when the packet went out: not for a tap that is refused.
     * @param ping the server's answer is timed @param tick it counts as sent @param resend it is sent again after a reconnection
     */
    send(ping = true, tick = true, resend = Message.isQuery && !this.isPayment): boolean {
        this.needPing = ping;
        this.needTick = tick;
        this.needResend = resend;
        const { out } = this;
        if (!out || this.refuseHasty()) return false;
        out.modifyInt16(out.size, 0);
        out.modifyInt16(this.iMsgType, 2);
        const sent = NetMgr.SendMsgToServer(out);
        Message.cbMsgSendSuc(this, ping, tick && sent, resend);
        return sent;
    }

    /** Also sends it again when the connection breaks before its answer. */
    sendReliably(): boolean {
        return this.send(undefined, undefined, true);
    }

    resend(): boolean {
        return this.send(this.needPing, this.needTick, this.needResend);
    }

    /** Hands a packet, read up to its sub-op, to the reply of that number: `reply5`. One without a reply is ignored. */
    static ProcessNew(_type: number, _length: number, r: InBuffer): void {
        processReply(this, r);
    }
}

/** Hands a packet to the reply of its sub-op among a message class's or a message file's members. */
export function processReply(replies: object, r: InBuffer): void {
    (replies as Record<string, Reply<any> | undefined>)[`reply${r.popUint8()}`]?.handle(r);
}
