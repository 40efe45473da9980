import { Ins } from '#core';
import { BsnsSerInfoMgr, CARD_KIND, EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST, FLAG, FlagBase, type FlagTriggers } from '#game';

const KINDS = [CARD_KIND.wing, CARD_KIND.mount, CARD_KIND.weapon, CARD_KIND.talisman];

/** A gift for the rank of a card can be claimed. Each kind of card has an activity of its own. */
export class RankGiftFlag extends FlagBase {
    static get Ins(): RankGiftFlag {
        return Ins(RankGiftFlag);
    }
    override flagID = FLAG.rankGift;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST] };
    }

    override UpdateOp(): void {
        for (const kind of KINDS) {
            const activity = BsnsSerInfoMgr.Ins.trans2Act(kind, true),
                runs = BsnsSerInfoMgr.Ins.IsValid(activity);
            if (runs) BsnsSerInfoMgr.Ins.CheckInit(activity);
            this.Set(runs && BsnsSerInfoMgr.Ins.canGetItem(activity), kind);
        }
    }
}
