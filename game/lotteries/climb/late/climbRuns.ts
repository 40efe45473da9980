import { CLIMB, DXT_CLOSE_TIME, FSB_END_TIME, FSB_RANK_TYPE_BY_DAY, RANK_TYPE, SerTimeMgr, WND, type ClimbRun } from '#game';

/** Where the windows of the climb's two runs differ. */
export interface ClimbWindows {
    /** Achievement type of the score; none on a day without the run. */
    goals: () => number;
    goalList: number;
    over: number;
    /** Act of the event rank window, and the ranking of the day. */
    rankAct: number;
    ranking: number;
    rules: readonly [title: number, text: number];
    closesAt: number;
}

export const CLIMB_WINDOWS: Record<ClimbRun, ClimbWindows> = {
    [CLIMB.first]: {
        goals: () => 110090,
        goalList: WND.climbingGifts,
        over: WND.climbingOver,
        rankAct: 7,
        ranking: RANK_TYPE.climb,
        rules: [34200016, 34200017],
        closesAt: DXT_CLOSE_TIME,
    },
    [CLIMB.second]: {
        goals: () => FSB_RANK_TYPE_BY_DAY[SerTimeMgr.Ins.ServerDate.getDay()] ?? 0,
        goalList: WND.secondClimbingGifts,
        over: WND.secondClimbingOver,
        rankAct: 11,
        ranking: RANK_TYPE.secondClimb,
        rules: [34200102, 34200103],
        closesAt: FSB_END_TIME,
    },
};
