import { Ins, MsgRecord, Observer, u32, u8 } from '#core';
import { EVT_LUCKY_BOX_PRIZE, EVT_RELOGIN, EVT_TREASURE_BOXES } from '#game';
import { MsgVX2 } from '#late';

export class BoxCount extends MsgRecord({ kind: u32, count: u8 }) {}

/** How many lucky boxes of each kind lie on the player's treasure map. */
export class AuspiciousBoxMgr {
    static get Ins(): AuspiciousBoxMgr {
        return Ins(AuspiciousBoxMgr);
    }

    private counts: Record<number, number> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.counts = {};
        });
        Observer.addEventListener(EVT_LUCKY_BOX_PRIZE, this.ask, this);
    }

    ask(): void {
        MsgVX2.AuspiciousBoxNum().send();
    }

    setItems(counts: Record<number, number>): void {
        this.counts = counts;
        Observer.dispatchEvent(EVT_TREASURE_BOXES);
    }

    /** By kind, which is the key that opens it. */
    get getItems(): Record<number, number> {
        return this.counts;
    }
}
