import { Ins } from '#core';
import {
    ATTR,
    CAT_MAX_NUM,
    FLAG,
    FlagBase,
    GetCatCost,
    GetCatVipNeed,
    GOAL,
    GOAL_CATEGORY,
    ITEM,
    MainCommon,
    MINUTE_MS,
    ownAttr,
    s_achieve,
    VQComAttrMgr,
    type FlagTriggers,
} from '#game';
import { ActivityMgr, SELF_ACT } from '#late';

const GIFT = { category: GOAL_CATEGORY.dailyGifts, type: GOAL.luckyCatGift };
/** A draw can be paid; the cat's first gift waits. */
export const CAT_DOT = { draw: 0, gift: 1 } as const;

/** The lucky cat. */
export class CatFlag extends FlagBase {
    static get Ins(): CatFlag {
        return Ins(CatFlag);
    }
    override flagID = FLAG.cat;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.catDraws, ATTR.vipLevel, ITEM.premiumMoney], achievements: [GIFT.type], every: MINUTE_MS };
    }

    private canDraw(): boolean {
        const draws = ownAttr(ATTR.catDraws);
        return (
            draws < CAT_MAX_NUM &&
            ActivityMgr.Ins.GetLeft(SELF_ACT.cat) > 0 &&
            VQComAttrMgr.Ins.QueryAmount(ITEM.premiumMoney) >= GetCatCost(draws) &&
            MainCommon.CheckVipLev(GetCatVipNeed(draws))
        );
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(this.canDraw(), CAT_DOT.draw);
        this.Set(!!s_achieve.Ins.QueryTutorAch(GIFT.category, GIFT.type)?.CanGet(), CAT_DOT.gift);
    }
}
