import { Ins } from '#core';
import {
    ATTR,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_RACE_AWARDS,
    EVT_RACE_FORTS,
    EVT_RACE_RIVAL_GUILD,
    FLAG,
    FlagBase,
    MINUTE_MS,
    type FlagTriggers,
} from '#game';
import { FamilyRaceMgr } from '#late';

export const RACE_DOT = { fight: 0, forts: 1, box: 2 } as const;

/** Something can be done in the guilds' race; `RACE_DOT.forts` has a key for each fort of the rival. */
export class FamilyRaceFlag extends FlagBase {
    static get Ins(): FamilyRaceFlag {
        return Ins(FamilyRaceFlag);
    }

    override flagID = FLAG.familyRace;

    protected override triggers(): FlagTriggers {
        return {
            every: MINUTE_MS,
            attrs: [ATTR.level],
            events: [EVT_RACE_FORTS, EVT_RACE_AWARDS, EVT_RACE_RIVAL_GUILD, EVT_GUILD_INFO, EVT_GUILD_LEFT],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        const race = FamilyRaceMgr.Ins;
        if (!race.canEnterMain()) return;
        this.Set(race.canGetAnyAwardBox(), RACE_DOT.box);
        if (!race.isInFightTime() || race.leftFightTimes <= 0) return;
        this.Set(true, RACE_DOT.fight);
        for (const fort of race.getFortInfoList(false).infos) this.Set(fort.canFight(), RACE_DOT.forts, fort.fortID);
    }
}
