import { Ins, Observer } from '#core';
import { EVT_RELOGIN, EVT_TIMED_BOXES, GetPetCardLeftT, SerTimeMgr, TM_BOX_MONEY_TIME, type TBItem } from '#game';

/** Boxes in numbered slots, which open after a time, or earlier for premium money. */
export class TreasureBoxMgr {
    static get Ins(): TreasureBoxMgr {
        return Ins(TreasureBoxMgr);
    }

    private readonly obj = new Map<number, TBItem>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.obj.clear());
    }

    SetInfo(boxes: readonly TBItem[]): void {
        this.obj.clear();
        for (const box of boxes) this.obj.set(box.pos, box);
        Observer.dispatchEvent(EVT_TIMED_BOXES);
    }

    UpdInfo(box: TBItem): void {
        this.obj.set(box.pos, box);
        Observer.dispatchEvent(EVT_TIMED_BOXES);
    }

    /** In seconds. */
    GetLeftTime(slot: number): number {
        return Math.max(0, (this.obj.get(slot)?.endTime ?? 0) - SerTimeMgr.Ins.NowRelSec);
    }

    GetOpenCostMoney(slot: number): number {
        return Math.ceil(this.GetLeftTime(slot) / TM_BOX_MONEY_TIME);
    }

    /** The slot holds a box whose time has begun. */
    IsOpen(slot: number): boolean {
        return this.GetBoxItem(slot) > 0;
    }

    CanGet(slot: number): boolean {
        return this.IsOpen(slot) && !this.GetLeftTime(slot);
    }

    GetBoxItem(slot: number): number {
        const box = this.obj.get(slot);
        return box && box.endTime > 0 ? box.itemType : 0;
    }

    /** The slot for a new box, 0 for none. The second is a privilege of the pet card. */
    GetWaitPos(): number {
        if (!this.IsOpen(1)) return 1;
        return !this.IsOpen(2) && GetPetCardLeftT() > 0 ? 2 : 0;
    }
}
