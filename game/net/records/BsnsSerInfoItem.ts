import { ACTIVITY, isBetween, type GoodItemInfo } from '#game';

/** The activity type of a step's id, which is type × 1000 + index. */
export function ACTID2ACTTYPE(id: number): number {
    return Math.round(id / 1000);
}

export function ACTID2ACTINDEX(id: number): number {
    return id % 1000;
}

/** A counter that the server has not told yet: neither below, at nor above any target. */
const UNSET = NaN;

/** Activities whose steps ask only for the first target. */
const BY_FIRST_TARGET: readonly number[] = [
    ACTIVITY.guildContribution,
    ACTIVITY.guildPrayers,
    ACTIVITY.guildWorship,
    ACTIVITY.guildOwnGoals,
    ACTIVITY.guildSharedGoals,
    ACTIVITY.threeDayRecharge,
];

/** One step of an announced activity. */
export class BsnsSerInfoItem {
    id = 0;
    /** 2 and 3: the server tells whether it is claimed; else it counts as claimed with its first target. */
    getType = 0;
    curPrg1 = UNSET;
    curPrg2 = UNSET;
    curPrg3 = UNSET;
    /** Targets. Some activities keep other numbers here: the package to buy in the second, a team level or days in the third. */
    maxPrg1 = 0;
    maxPrg2 = 0;
    maxPrg3 = 0;
    /** Progress that all steps of an activity type share. */
    extPrg = UNSET;
    hasGet = false;
    IsExtraGet = false;
    /** Came with the last progress. */
    ntime = 0;
    itemObj: GoodItemInfo[] = [];

    /** Steps that all players reach together also ask for a share of the player's own: true while that is missing. */
    get lacksShare(): boolean {
        return isBetween(ACTID2ACTTYPE(this.id), ACTIVITY.firstServerGoal, ACTIVITY.lastServerGoal) && !(this.curPrg1 >= this.maxPrg2);
    }

    /** True when the step can be claimed now. */
    get canGet(): boolean {
        if (this.hasGet) return false;
        const type = ACTID2ACTTYPE(this.id),
            { curPrg1, curPrg2, curPrg3, maxPrg1, maxPrg2, maxPrg3, extPrg } = this;
        if (isBetween(type, ACTIVITY.firstTier, ACTIVITY.lastTier)) return extPrg >= maxPrg2 && curPrg1 >= maxPrg1;
        if (isBetween(type, ACTIVITY.firstServerGoal, ACTIVITY.lastServerGoal)) return extPrg >= maxPrg1;
        if (isBetween(type, ACTIVITY.firstFourTimes, ACTIVITY.lastFourTimes)) return !curPrg1;
        if (BY_FIRST_TARGET.includes(type)) return curPrg1 >= maxPrg1;
        if (type === ACTIVITY.firstRecharge || type === ACTIVITY.secondFirstRecharge) return curPrg1 >= maxPrg1 && curPrg2 >= maxPrg2;
        return curPrg1 >= maxPrg1 && curPrg2 >= maxPrg2 && curPrg3 >= maxPrg3;
    }
}
