import { Ins } from '#core';
import {
    ACT_TYPE,
    FLAG,
    FlagBase,
    GOD_KING_ALTAR_OPEN_FLOOR,
    GodKingAltarMgr,
    ITEM,
    SendaiMgr,
    VQComAttrMgr,
    type FlagTriggers,
    EVT_RECRUIT_COUNTERS,
    EVT_TOWER_PROGRESS,
} from '#game';

/** One of today's calls at the god king altar can be paid. */
export class GodKingAltarFlag extends FlagBase {
    static get Ins(): GodKingAltarFlag {
        return Ins(GodKingAltarFlag);
    }
    override flagID = FLAG.godKingAltar;

    protected override triggers(): FlagTriggers {
        return { attrs: [ITEM.godKingSpar], events: [EVT_RECRUIT_COUNTERS, EVT_TOWER_PROGRESS] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial) <= GOD_KING_ALTAR_OPEN_FLOOR) return;
        const { order, callsLeft } = GodKingAltarMgr.Ins;
        this.Set(callsLeft > 0 && VQComAttrMgr.Ins.QueryAmount(order.cost_item) >= order.ten_cost_num);
    }
}
