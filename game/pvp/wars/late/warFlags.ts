import { Ins } from '#core';
import {
    ATTR,
    EVT_SERVER_TICK,
    EVT_SERVER_WAR,
    EVT_WEEKEND_WAR_COUNTS,
    FLAG,
    FlagBase,
    PRICE_LIST,
    s_sacrifice_price,
    SER_WAR_PT_NUM,
    type FlagTriggers,
} from '#game';
import { isInWars, KFBattleMgr, ServerWarDataMgr, WeekKFBattleMgr, WeekKFBattleRankMgr } from '#late';

/** A gift of the server war waits, until Monday's end, or it runs and checkpoints or a free reset are left. */
export class SerWarFlag extends FlagBase {
    static get Ins(): SerWarFlag {
        return Ins(SerWarFlag);
    }

    override flagID = FLAG.serWar;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_SERVER_TICK, EVT_SERVER_WAR] };
    }

    override UpdateOp(): void {
        const war = ServerWarDataMgr.Ins,
            { idUser, nPhase, nResetNum } = war.GetInfo(),
            isFreeReset = !s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.warReset, nResetNum),
            canGoOn = KFBattleMgr.Ins.Iskfzopen() && (nPhase < SER_WAR_PT_NUM || isFreeReset);
        this.Set(isInWars() && !!idUser && (war.HasCanGetReward() || canGoOn));
    }
}

/** The weekly war of the player's group runs, and a fight is left. */
export class WeekKFBattleFlag extends FlagBase {
    static get Ins(): WeekKFBattleFlag {
        return Ins(WeekKFBattleFlag);
    }

    override flagID = FLAG.weekKFBattle;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_SERVER_TICK, EVT_SERVER_WAR, EVT_WEEKEND_WAR_COUNTS] };
    }

    override UpdateOp(): void {
        const weekly = WeekKFBattleMgr.Ins;
        this.Set(isInWars() && weekly.IsWKFZOpened() && WeekKFBattleRankMgr.Ins.GetMyRankType() > 0 && weekly.GetLeftCount() > 0);
    }
}
