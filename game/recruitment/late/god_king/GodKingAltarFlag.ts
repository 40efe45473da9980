import { Ins } from '#core';
import {
    ACT_TYPE,
    ATTR,
    FLAG,
    FlagBase,
    GOD_KING_ALTAR_OPEN_FLOOR,
    GodKingAltarMgr,
    ITEM,
    KING_ALTAR_DOT,
    SendaiMgr,
    VQComAttrMgr,
    type FlagTriggers,
    EVT_RECRUIT_COUNTERS,
    EVT_TOWER_PROGRESS,
} from '#game';

/** One of today's calls at the god king altar can be paid, or the award for its score be claimed. */
export class GodKingAltarFlag extends FlagBase {
    static get Ins(): GodKingAltarFlag {
        return Ins(GodKingAltarFlag);
    }
    override flagID = FLAG.godKingAltar;

    protected override triggers(): FlagTriggers {
        return { attrs: [ITEM.godKingSpar, ATTR.vipLevel], events: [EVT_RECRUIT_COUNTERS, EVT_TOWER_PROGRESS] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial) <= GOD_KING_ALTAR_OPEN_FLOOR) return;
        const { order, callsLeft, canClaimAward } = GodKingAltarMgr.Ins;
        this.Set(callsLeft > 0 && VQComAttrMgr.Ins.QueryAmount(order.cost_item) >= order.ten_cost_num, KING_ALTAR_DOT.call);
        this.Set(canClaimAward, KING_ALTAR_DOT.award);
    }
}
