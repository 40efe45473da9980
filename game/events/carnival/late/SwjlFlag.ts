import { Ins } from '#core';
import {
    ACT_TYPE,
    BsnsSerInfoMgr,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    EVT_MERGE_LOGIN_BOUGHT,
    FLAG,
    FlagBase,
    s_level_lottery,
    SendaiMgr,
    SWJL_CFG,
    VQComAttrMgr,
    type FlagTriggers,
    EVT_TOWER_PROGRESS,
} from '#game';
import { CARNIVAL, SwjlMgr } from '#late';

/** The carnival's draw among the level lotteries. */
export const CARNIVAL_LOTTERY = 4;
/** Keys below that of the lottery: its gifts, and draws that can be paid. */
export const CARNIVAL_DOT = { gifts: 1, draws: 2 } as const;

/** The tabs of the carnival, while it runs. */
export class SwjlFlag extends FlagBase {
    static get Ins(): SwjlFlag {
        return Ins(SwjlFlag);
    }
    override flagID = FLAG.swjl;

    protected override triggers(): FlagTriggers {
        const tickets = [1, 2].flatMap(flag => s_level_lottery.Ins.Query(CARNIVAL_LOTTERY, flag)?.replace_cost_item || []);
        return { attrs: tickets, events: [EVT_MERGE_LOGIN_BOUGHT, EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST, EVT_TOWER_PROGRESS] };
    }

    private stepsToClaim(tab: number): number[] {
        const steps = BsnsSerInfoMgr.Ins.GetInfo(SwjlMgr.Ins.getActByTab(tab))?.vecItem ?? [];
        return steps.filter(step => step.canGet).map(step => step.id);
    }

    override UpdateOp(): void {
        const event = SwjlMgr.Ins;
        this.Reset();
        if (!event.isOpen()) return;
        this.Set(!!event.getItem() && !event.isAllLoginBuy() && event.getBuyLoginCost().includes(0), CARNIVAL.login);
        for (const id of this.stepsToClaim(CARNIVAL.challenge)) this.Set(true, CARNIVAL.challenge, id);
        if (SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial) <= SWJL_CFG.open_lottery_floor) return;
        for (const id of this.stepsToClaim(CARNIVAL.lottery)) this.Set(true, CARNIVAL.lottery, CARNIVAL_DOT.gifts, id);
        const lottery = s_level_lottery.Ins.Query(CARNIVAL_LOTTERY, event.getMergeFlag()),
            tickets = lottery ? VQComAttrMgr.Ins.QueryAmount(lottery.replace_cost_item) : 0;
        for (const draws of [1, 10]) this.Set(tickets >= draws, CARNIVAL.lottery, CARNIVAL_DOT.draws, draws);
    }
}
