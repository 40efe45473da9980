import { frameLoop, reportFault } from '#engine';
import { Ins, Message, PACKET_HEADER, processReply, type InBuffer, type Reply } from '#core';
import {
    answerNumbers,
    BURST_FRAMES,
    DynFlag,
    MSG_TYPE,
    fullMessages,
    messageClasses,
    ReconnetMgr,
    TAKEN,
    TALK,
    VQComAttrMgr,
} from '#game';

/** Packets of the login itself; a time that waited would be a wrong time. */
const AT_ONCE: ReadonlySet<number> = new Set([MSG_TYPE.Talk, MSG_TYPE.DBThread, MSG_TYPE.Reconnect, MSG_TYPE.TimeSyn]);
/** Talk that isn't a line of the chat refuses the login. */
const CHAT_LINES: ReadonlySet<number> = new Set(Object.values(TALK).filter(kind => kind !== TALK.refusal && kind !== TALK.command));

/**
 * Brings every packet to its message class. From the login request until the first resource group has ended, packets
 * wait here in their order, because their handlers read tables that are not there yet. What only the extension script
 * understands waits until a new player has it too.
 */
export class MsgDeqMgr {
    static get Ins(): MsgDeqMgr {
        return Ins(MsgDeqMgr);
    }

    private classes?: Map<number, object>;
    private held: InBuffer[] | null = null;
    private forLateCode: InBuffer[] = [];
    private readonly results = new Set<InBuffer>();

    Init(): boolean {
        this.classes = messageClasses();
        return true;
    }

    /** A login begins: what arrives from now on waits, and what still waits for another player is dropped. */
    Hold(): void {
        this.held = [];
        this.forLateCode = [];
        this.results.clear();
    }

    /** The tables are there: the waiting packets are handled, later ones at once. */
    Release(): void {
        const held = this.held ?? [];
        this.held = null;
        for (const r of held) this.handle(r);
    }

    /** All code and tables are there. */
    ReleaseLate(): void {
        const waiting = this.forLateCode;
        this.forLateCode = [];
        for (const r of waiting) this.handle(r);
    }

    /** Whether a packet of a type waits for the tables. */
    isHolding(type: number): boolean {
        return !!this.held?.some(r => typeOf(r) === type);
    }

    /** Forgets what waits. */
    Reset(): void {
        this.held = null;
        this.forLateCode = [];
        this.results.clear();
    }

    Take(r: InBuffer): void {
        ReconnetMgr.Ins.hear();
        if (this.held && !isForLogin(r)) this.held.push(r);
        else if (this.isResult(r)) this.handleLater(r);
        else this.handle(r);
    }

    /** The server may send a result before the changes that come with it, so the result is handled after them. */
    private handleLater(r: InBuffer): void {
        this.results.add(r);
        frameLoop.callLater(() => this.results.delete(r) && this.handle(r), BURST_FRAMES);
    }

    /** The packet answers a payment or claim, and is never sent unasked. */
    private isResult(r: InBuffer): boolean {
        const type = typeOf(r),
            op = r.dataBuff[r.baseOffset + PACKET_HEADER],
            replies = fullMessages((this.classes ??= messageClasses()).get(type) ?? {}) as Record<string, Reply<any> | undefined>;
        return !replies[`reply${op}`]?.isPush && ReconnetMgr.Ins.awaitsResult(`${type}/${op}`);
    }

    /**
     * Type and sub-op of the reply that answers a request. Without one, a `MsgRoleAttr` tells what has changed: a payment takes something,
     * while any other may come of a won fight.
     */
    answerOf({ iMsgType: type, out, answer, answerType = type, once, isPayment }: Message): string {
        const main = (this.classes ??= messageClasses()).get(type) ?? {},
            replies = fullMessages(main),
            request = out!.dataBuff[PACKET_HEADER],
            op = type !== MSG_TYPE.Talk && (answer ?? answerNumbers(type, request).find(it => `reply${it}` in replies));
        return op ? `${answerType}/${op}` : once && (isPayment ? TAKEN : `${MSG_TYPE.RoleAttr}`);
    }

    /** A packet that its handler cannot take is reported and harms no other. */
    private handle(r: InBuffer): void {
        try {
            const length = r.popUint16(),
                type = r.popUint16(),
                { takings } = VQComAttrMgr.Ins;
            const main = (this.classes ??= messageClasses()).get(type);
            if (!main) return;
            const owner = fullMessages(main),
                { ProcessNew } = owner as Partial<typeof Message>;
            if (isForLateCode(owner, r)) return void this.forLateCode.push(r);
            if (ProcessNew) ProcessNew.call(owner as typeof Message, type, length, r);
            else processReply(owner, r);
            ReconnetMgr.Ins.hearAnswer(type, r.dataBuff[r.baseOffset + PACKET_HEADER], VQComAttrMgr.Ins.takings > takings);
        } catch (e) {
            reportFault(e);
        }
    }
}

/** Whether nobody knows this reply yet, and a new player's extension script is still to come. */
function isForLateCode(owner: object, r: InBuffer): boolean {
    const { needSubCode, hasSubCodeLoaded, isAllCfgLoaded } = DynFlag;
    if (!needSubCode || (hasSubCodeLoaded && isAllCfgLoaded)) return false;
    const { ProcessNew } = owner as Partial<typeof Message>;
    if (ProcessNew && ProcessNew !== Message.ProcessNew) return false;
    const isUnknown = !(`reply${r.popUint8()}` in owner);
    r.curOffset = isUnknown ? 0 : PACKET_HEADER;
    return isUnknown;
}

function isForLogin(r: InBuffer): boolean {
    const type = typeOf(r);
    return AT_ONCE.has(type) && !(type === MSG_TYPE.Talk && CHAT_LINES.has(wordAt(r, PACKET_HEADER)));
}

function typeOf(r: InBuffer): number {
    return wordAt(r, 2);
}

function wordAt(r: InBuffer, offset: number): number {
    r.curOffset = offset;
    const word = r.popUint16();
    r.curOffset = 0;
    return word;
}

/** Takes the packets that arrive. Installed at the start. */
export function PreProcessMsg(packet: InBuffer, _length?: number): void {
    MsgDeqMgr.Ins.Take(packet);
}
