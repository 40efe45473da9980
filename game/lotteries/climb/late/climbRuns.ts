import {
    CLIMB,
    DXT_CLOSE_TIME,
    EVENT_RANK,
    FSB_END_TIME,
    FSB_RANK_TYPE_BY_DAY,
    GOAL,
    RANK_TYPE,
    SerTimeMgr,
    WND,
    type ClimbRun,
} from '#game';
import { TEXT } from '#texts';

/** Where the windows of the climb's two runs differ. */
export interface ClimbWindows {
    /** Achievement type of the score. */
    goals: () => number;
    goalList: number;
    over: number;
    /** One of `EVENT_RANK`, and the ranking of the day. */
    rankAct: number;
    ranking: number;
    rules: readonly [title: number, text: number];
    closesAt: number;
}

/** Each day of the second run has goals of its own. Between two of them, those of the next one count. */
function nextGoalsOfSecond(): number {
    const today = SerTimeMgr.Ins.ServerDate.getDay(),
        day = [0, 1, 2, 3, 4, 5, 6].find(days => FSB_RANK_TYPE_BY_DAY[(today + days) % 7]) ?? 0;
    return FSB_RANK_TYPE_BY_DAY[(today + day) % 7]!;
}

export const CLIMB_WINDOWS: Record<ClimbRun, ClimbWindows> = {
    [CLIMB.first]: {
        goals: () => GOAL.climb,
        goalList: WND.climbingGifts,
        over: WND.climbingOver,
        rankAct: EVENT_RANK.climb,
        ranking: RANK_TYPE.climb,
        rules: [TEXT.immortalClimbRulesTitle, TEXT.immortalClimbRules],
        closesAt: DXT_CLOSE_TIME,
    },
    [CLIMB.second]: {
        goals: nextGoalsOfSecond,
        goalList: WND.secondClimbingGifts,
        over: WND.secondClimbingOver,
        rankAct: EVENT_RANK.secondClimb,
        ranking: RANK_TYPE.secondClimb,
        rules: [TEXT.ordinationClimbRulesTitle, TEXT.ordinationClimbRules],
        closesAt: FSB_END_TIME,
    },
};
