import { Ins, many, MsgRecord, Observer, rec, u16, u32, u8 } from '#core';
import { EVT_AMULET_DISMANTLE_PREVIEW } from '#game';

export class AmuletReturn extends MsgRecord({ idItemType: u32, unItemAmount: u32 }) {}

/** What dismantling gives beside the amulet itself: amulets without skills, and other items. */
export class AmuletReturns extends MsgRecord({ amuletNum: u16, arr: many(u8, rec(AmuletReturn)) }) {}

/** Holds the last preview of a dismantling. */
export class VQAmuletMgr {
    static get Ins(): VQAmuletMgr {
        return Ins(VQAmuletMgr);
    }

    private preview: AmuletReturns | null = null;

    GetItemInfo(): AmuletReturns | null {
        return this.preview;
    }

    setItemInfo(preview: AmuletReturns): void {
        this.preview = preview;
        Observer.dispatchEvent(EVT_AMULET_DISMANTLE_PREVIEW);
    }
}
