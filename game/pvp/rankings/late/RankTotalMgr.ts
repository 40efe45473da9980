import { Ins, Observer } from '#core';
import { ATTR, BitTest, EVT_RELOGIN, ownAttr, RANK_TYPE, s_card } from '#game';
import { GetCTypeArr } from '#late';
import { TEXT } from '#texts';

/** One ranking of the overview: `flagPos` is its bit in `ATTR.worshipped`, `txtId` its title. */
export interface RankTotalInfo {
    topType: number;
    flagPos: number;
    txtId: number;
}

const FIRST_TITLE = TEXT.powerRanking;
/** These rankings come first, in this order; the others as their cards are opened. */
const FIRST_TYPES: readonly number[] = [RANK_TYPE.power, RANK_TYPE.level, RANK_TYPE.godMercenaries, RANK_TYPE.pets];

/** Runs of rank types, and the bit of the first of each. */
const FLAGS: readonly [first: number, last: number, flagPos: number][] = [
    [RANK_TYPE.power, RANK_TYPE.level, 0],
    [RANK_TYPE.wings, 60, 2],
    [RANK_TYPE.maids, RANK_TYPE.specialArmours, 12],
    [RANK_TYPE.godMercenaries, RANK_TYPE.godMercenaries, 16],
];

function sortIndex(rankType: number): number {
    const at = FIRST_TYPES.indexOf(rankType);
    return at < 0 ? s_card.Ins.GetActivateLev(GetCTypeArr(rankType)[0]) : at - FIRST_TYPES.length;
}

/** The overview of all rankings, and their worship. */
export class RankTotalMgr {
    static get Ins(): RankTotalMgr {
        return Ins(RankTotalMgr);
    }

    /** Its bit in `ATTR.worshipped`. */
    static flagOf(rankType: number): number {
        const run = FLAGS.find(([first, last]) => rankType >= first && rankType <= last);
        return run ? rankType - run[0] + run[2] : 0;
    }

    private rankTotalArr: RankTotalInfo[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.ClearCache());
    }

    ClearCache(): void {
        this.rankTotalArr = [];
    }

    InitDataByToptype(rankType: number): void {
        if (rankType === RANK_TYPE.rings) return;
        const flagPos = RankTotalMgr.flagOf(rankType);
        this.SetRankTotalInfo(rankType, flagPos, FIRST_TITLE + flagPos);
    }

    /** A ranking replaces the one with the same bit. */
    SetRankTotalInfo(topType: number, flagPos: number, txtId: number): void {
        const known = this.GetRankInfo(flagPos);
        if (known) return void Object.assign(known, { topType, txtId });
        this.rankTotalArr.push({ topType, flagPos, txtId });
        this.rankTotalArr.sort((a, b) => sortIndex(a.topType) - sortIndex(b.topType));
    }

    /** In the order in which they are shown. */
    GetRankTotalArr(): readonly RankTotalInfo[] {
        return this.rankTotalArr;
    }

    getTotalArrIndex(info: RankTotalInfo): number {
        return Math.max(0, this.rankTotalArr.indexOf(info));
    }

    GetRankInfo(flagPos: number): RankTotalInfo | undefined {
        return this.rankTotalArr.find(it => it.flagPos === flagPos);
    }

    GetRankInfoByTopType(rankType: number): RankTotalInfo | undefined {
        return this.rankTotalArr.find(it => it.topType === rankType);
    }

    /** Whether some ranking was not worshipped today. */
    IsFlagNotGot(): boolean {
        return this.rankTotalArr.some(it => !BitTest(ownAttr(ATTR.worshipped), it.flagPos));
    }
}
