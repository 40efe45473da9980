import { Ins } from '#core';
import {
    ACT_TYPE,
    Flag,
    FLAG,
    FlagBase,
    GOD_KING_ALTAR_OPEN_FLOOR,
    GodKingAltarMgr,
    ITEM,
    SendaiMgr,
    VQComAttrMgr,
    type FlagTriggers,
} from '#game';

const MONTHLY_GIFTS = 4;

/** A call at the god king altar can be paid, or spar waits among the monthly gifts. */
export class GodKingAltarFlag extends FlagBase {
    static get Ins(): GodKingAltarFlag {
        return Ins(GodKingAltarFlag);
    }
    override flagID = FLAG.godKingAltar;

    protected override triggers(): FlagTriggers {
        return { attrs: [ITEM.godKingSpar], achievements: [160189], flags: [FLAG.cycleCharge] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial) <= GOD_KING_ALTAR_OPEN_FLOOR) return;
        const { order, callsLeft } = GodKingAltarMgr.Ins,
            canCall = callsLeft > 0 && VQComAttrMgr.Ins.QueryAmount(order.cost_item) >= order.ten_cost_num;
        this.Set(canCall || !!Flag.Get(FLAG.cycleCharge, MONTHLY_GIFTS));
    }
}
