import { Ins } from '#core';
import {
    ATTR,
    EVT_ACHIEVE_PROGRESS,
    EVT_EXP_TEAM,
    EVT_SERVER_DAY,
    FLAG,
    FlagBase,
    type FlagTriggers,
    GOAL,
    GOAL_CATEGORY,
    s_achieve,
} from '#game';
import { eliteChapterOf, eliteFightsLeft, ExpTeamMgr, isFloorReached, levelOfFloor, nextEliteFloor } from '#late';

/** The elite copy: a floor's award waits (1), or the next floor can be fought (2). */
export class EliteCopyFlag extends FlagBase {
    static get Ins(): EliteCopyFlag {
        return Ins(EliteCopyFlag);
    }

    override flagID = FLAG.eliteCopy;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.eliteFights, ATTR.level],
            events: [EVT_ACHIEVE_PROGRESS, EVT_SERVER_DAY, EVT_EXP_TEAM],
            achievements: [GOAL.eliteFloors],
        };
    }

    setClick(): void {
        this.OnNotifyToUpdate();
    }

    override UpdateOp(): void {
        this.Reset();
        if (!ExpTeamMgr.Ins.hasTeam()) return;
        const canClaim = s_achieve.Ins.QuerySubList(GOAL_CATEGORY.eliteCopies, GOAL.eliteFloors).some(it => it.CanGet());
        this.Set(canClaim, 1);
        if (canClaim) return;
        const floor = nextEliteFloor();
        this.Set(!!eliteChapterOf(floor) && (levelOfFloor(floor) === undefined || isFloorReached(floor)) && eliteFightsLeft() > 0, 2);
    }
}
