import { reportFault } from '#engine';
import { Ins, processReply, type InBuffer, type Message } from '#core';
import { MSG_TYPE, messageClasses } from '#game';

/** Packets of the login itself; a time that waited would be a wrong time. */
const AT_ONCE: ReadonlySet<number> = new Set([MSG_TYPE.Talk, MSG_TYPE.DBThread, MSG_TYPE.Reconnect, MSG_TYPE.TimeSyn]);

/**
 * Brings every packet to its message class. From the login request until the first resource group has ended, packets
 * wait here in their order, because their handlers read tables that are not there yet.
 */
export class MsgDeqMgr {
    static get Ins(): MsgDeqMgr {
        return Ins(MsgDeqMgr);
    }

    private classes?: Map<number, object>;
    private held: InBuffer[] | null = null;

    Init(): boolean {
        this.classes = messageClasses();
        return true;
    }

    /** A login begins: what arrives from now on waits, and what still waits for another player is dropped. */
    Hold(): void {
        this.held = [];
    }

    /** The tables are there: the waiting packets are handled, later ones at once. */
    Release(): void {
        const held = this.held ?? [];
        this.held = null;
        for (const r of held) this.handle(r);
    }

    /** Forgets what waits. */
    Reset(): void {
        this.held = null;
    }

    Take(r: InBuffer): void {
        if (this.held && !AT_ONCE.has(typeOf(r))) this.held.push(r);
        else this.handle(r);
    }

    /** A packet that its handler cannot take is reported and harms no other. */
    private handle(r: InBuffer): void {
        try {
            const length = r.popUint16(),
                type = r.popUint16();
            const owner = (this.classes ??= messageClasses()).get(type);
            if (!owner) return;
            const { ProcessNew } = owner as Partial<typeof Message>;
            if (ProcessNew) ProcessNew.call(owner as typeof Message, type, length, r);
            else processReply(owner, r);
        } catch (e) {
            reportFault(e);
        }
    }
}

function typeOf(r: InBuffer): number {
    r.curOffset = 2;
    const type = r.popUint16();
    r.curOffset = 0;
    return type;
}

/** The game's road for received packets, installed at start. */
export function PreProcessMsg(packet: InBuffer, _length?: number): void {
    MsgDeqMgr.Ins.Take(packet);
}
