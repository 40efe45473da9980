import { Ins, Observer } from '#core';
import { DRAW, EVT_RELOGIN, EVT_TEMP_BAG, ui, WND, type TempBackpackItem } from '#game';

/** The temporary backpack, where finds of the treasure map wait to be taken or sold. */
export class TMBoxMgr {
    static get Ins(): TMBoxMgr {
        return Ins(TMBoxMgr);
    }

    /** The treasure map that the player chose last; 0 for none. */
    itemType = 0;
    private tempItemInfo: Record<number, TempBackpackItem> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.tempItemInfo = {};
            this.itemType = 0;
        });
    }

    TempBackpackItemList(entries: readonly TempBackpackItem[]): void {
        for (const entry of entries) if (entry.idTempItem) this.tempItemInfo[entry.idTempItem] = entry;
        Observer.dispatchEvent(EVT_TEMP_BAG);
    }

    AddTempBackpackItem(entry: TempBackpackItem): void {
        this.TempBackpackItemList([entry]);
        this.showFind(entry.u32ItemType, entry.u32Num);
    }

    TempBackpackItemUpdateNum(id: number, count: number): void {
        const entry = this.tempItemInfo[id];
        if (!entry) return;
        if (count > entry.u32Num) this.showFind(entry.u32ItemType, count - entry.u32Num);
        entry.u32Num = count;
        Observer.dispatchEvent(EVT_TEMP_BAG);
    }

    TempBackpackItemDelete(id: number): void {
        delete this.tempItemInfo[id];
        Observer.dispatchEvent(EVT_TEMP_BAG);
    }

    GetTempBackpackItemInfo(): Record<number, TempBackpackItem> {
        return this.tempItemInfo;
    }

    GetTempBackpackInfoNum(): number {
        return Object.values(this.tempItemInfo).reduce((sum, entry) => sum + entry.u32Num, 0);
    }

    private showFind(type: number, count: number): void {
        ui.openFor(WND.drawResult, { [type]: count }, DRAW.grant, 0, true, true);
    }
}
