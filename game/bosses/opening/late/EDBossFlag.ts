import { Ins } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BsnsSerInfoMgr,
    EVT_ACTIVITY_MAPS,
    EVT_SERVER_DAY,
    FLAG,
    FlagBase,
    GetEDBossByDay,
    GOAL,
    MainCommon,
    OPENING_BOSS_DOT,
    s_achieve,
    s_activity_instance,
    s_map,
    SVR_BOSS_OPEN_LEV,
    VQActivityMapMgr,
    type FlagTriggers,
} from '#game';

/** A free fight against the boss of the day. */
export function hasFreeDailyBoss(): boolean {
    const type = ACT_TYPE.eightDayBoss,
        boss = s_map.Ins.Query(GetEDBossByDay(BsnsSerInfoMgr.Ins.OpenDay)),
        fights = boss && VQActivityMapMgr.Ins.GetActivityData(type, boss.id)?.nAmount;
    return !!boss && (fights ?? 0) < s_activity_instance.Ins.GetFightNum(type) && MainCommon.CheckTeamLev(boss.needlev);
}

/** The bosses of a new server: the daily gift of the chain, and the one of the day. */
export class EDBossFlag extends FlagBase {
    static get Ins(): EDBossFlag {
        return Ins(EDBossFlag);
    }

    override flagID = FLAG.edBoss;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], achievements: [GOAL.openingBossGift], events: [EVT_ACTIVITY_MAPS, EVT_SERVER_DAY] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckTeamLev(SVR_BOSS_OPEN_LEV) || BsnsSerInfoMgr.Ins.isOverEDay) return;
        this.Set(hasFreeDailyBoss(), OPENING_BOSS_DOT.freeFight);
        // The gift comes every day, also once the chain is beaten.
        this.Set(!!s_achieve.Ins.QueryItemByAchieveType(GOAL.openingBossGift)?.CanGet(), OPENING_BOSS_DOT.gift);
    }
}
