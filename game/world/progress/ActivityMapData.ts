import { MainCommon, s_map, ui } from '#game';
import { TEXT } from '#texts';

/** The player's progress on one map of an activity type. Times are seconds of the server. */
export class ActivityMapData {
    AType = 0;
    /** Attempts in all; of circle bosses the circle, from 0. */
    nAmount = 0;
    RemainAmount = 0;
    BuyAmount = 0;
    nLastAtkTime = 0;
    /** The map. */
    nPhase = 0;
    nRemainSweepAmount = 0;
    nLastRecoverTime = 0;
    nBattledTimes = 0;
    /** The ladder of maps is complete. */
    IsPhaseMax = false;
    /** The highest map reached; in the boss chains the boss to fight next. */
    i64PhaseMax = 0;

    getNeedLev(): number {
        return Math.max(1, s_map.Ins.Query(this.i64PhaseMax)?.needlev ?? 1);
    }

    checkLev(showTip = false): boolean {
        const level = this.getNeedLev();
        return MainCommon.CheckOpen(level) || (showTip && ui.refuse(TEXT.fightNeedsLevel, level));
    }
}
