import { Ins } from '#core';
import {
    ACT_TYPE,
    ATTR,
    EVT_ACTIVITY_MAPS,
    EVT_SERVER_TICK,
    FLAG,
    FlagBase,
    getTimeServer_HHMMSS,
    MainCommon,
    SENIOR_TEAM_OPN_DAY,
    SENIOR_TEAM_OPN_LEV,
    TEAM_DOUBLE_HHMMSS,
    TEAM_OPN_LEV,
    TEAM_THIRD_HHMMSS,
    type FlagTriggers,
} from '#game';
import { MissionTeamMgr } from '#late';

const isWithin = (hours: readonly (readonly number[])[]): boolean => {
    const now = getTimeServer_HHMMSS();
    return hours.some(([from, to]) => now >= from && now <= to);
};

const TRIGGERS: FlagTriggers = { attrs: [ATTR.level], events: [EVT_ACTIVITY_MAPS, EVT_SERVER_TICK] };

/** Team copies can be fought in the hours of double (2) and of threefold (3) awards. */
export class CopyTeamFlag extends FlagBase {
    static get Ins(): CopyTeamFlag {
        return Ins(CopyTeamFlag);
    }

    override flagID = FLAG.copyTeam;

    protected override triggers(): FlagTriggers {
        return TRIGGERS;
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckOpen(TEAM_OPN_LEV) || MissionTeamMgr.Ins.GetLeftTimes(ACT_TYPE.teamCopy) <= 0) return;
        this.Set(isWithin(TEAM_DOUBLE_HHMMSS), 2);
        this.Set(isWithin(TEAM_THIRD_HHMMSS), 3);
    }
}

/** Battles are left today in the team copy (1) and in the senior one (2). */
export class TeamFlag extends FlagBase {
    static get Ins(): TeamFlag {
        return Ins(TeamFlag);
    }

    override flagID = FLAG.team;

    protected override triggers(): FlagTriggers {
        return TRIGGERS;
    }

    override UpdateOp(): void {
        this.Reset();
        const has = (type: number) => MissionTeamMgr.Ins.GetLeftTimes(type) > 0;
        this.Set(MainCommon.CheckOpen(TEAM_OPN_LEV) && has(ACT_TYPE.teamCopy), 1);
        this.Set(MainCommon.CheckOpen(SENIOR_TEAM_OPN_LEV, SENIOR_TEAM_OPN_DAY) && has(ACT_TYPE.seniorTeamCopy), 2);
    }
}
