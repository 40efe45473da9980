import { Ins } from '#core';
import { ATTR, EVT_TIMED_BOXES, FLAG, FlagBase, TreasureBoxMgr, type FlagTriggers } from '#game';
import { s_open_treasure_box, TIMED_BOX_SLOTS } from '#late';

const CHECK_MS = 30000;

/** A timed box can be opened, or one that the player holds can be put into a free slot. */
export class TreasureBoxFlag extends FlagBase {
    static get Ins(): TreasureBoxFlag {
        return Ins(TreasureBoxFlag);
    }

    override flagID = FLAG.treasureBox;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.petCardEnd, ...s_open_treasure_box.Ins.ItemArr], events: [EVT_TIMED_BOXES], every: CHECK_MS };
    }

    override UpdateOp(): void {
        const boxes = TreasureBoxMgr.Ins,
            canPlace = boxes.GetWaitPos() > 0 && s_open_treasure_box.Ins.GetBagArr().length > 0;
        this.Set(canPlace || TIMED_BOX_SLOTS.some(slot => boxes.CanGet(slot)));
    }
}
