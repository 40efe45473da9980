import { Ins } from '#core';
import {
    BsnsSerInfoMgr,
    CUMULATIVE_RANK2ACT,
    type Dic,
    GetXlqyRankGift,
    GetXylzRankGift,
    type Row,
    RowOf,
    SerTimeMgr,
    TableOf,
    valuesOf,
} from '#game';
import { GetCumulativeRankGift, XlqyDataMgr } from '#late';

/** Rankings whose set of awards follows the server's day, and the weekday. */
const BY_OPEN_DAY = 140,
    BY_WEEKDAY = 147;

/** What a range of positions in a ranking earns. */
export class s_pk_daypos_award_item extends RowOf({
    id: 0,
    rank_type: 0,
    high_pos: 0,
    low_pos: 0,
    gift: 0,
    ext_gift1: 0,
    /** The set of awards; one of a ranking's sets is in force. */
    mixType: 0,
    /** The lowest value that earns it. */
    min_cost: 0,
}) {
    holds(pos: number): boolean {
        return this.high_pos <= pos && pos <= this.low_pos;
    }
}

/** The awards of all rankings. */
export class s_pk_daypos_award extends TableOf(s_pk_daypos_award_item) {
    static get Ins(): s_pk_daypos_award {
        return Ins(s_pk_daypos_award);
    }

    private readonly rankings = this.rowBy('rank_type', 'id');
    private readonly lowestRankObj: Dic<number> = {};
    /** Ranking, set. */
    private readonly yearDic: Dic<Dic<s_pk_daypos_award_item[]>> = {};

    GetLowestRank(rankType: number): number {
        return (this.lowestRankObj[rankType] ??= this.QueryRankType(rankType).reduce(
            (low, row) => Math.max(low, this.look(row).low_pos),
            1,
        ));
    }

    /** All brackets of a ranking, the best positions first. */
    QueryRankType(rankType: number): Row[] {
        return valuesOf(this.rankings[rankType]);
    }

    /** The gift of a position; set 0 means any set. */
    QueryAwardId(rankType: number, pos: number, set = 0): number {
        return this.bracket(rankType, pos, set)?.gift ?? 0;
    }

    QueryEAwardId(rankType: number, pos: number): number {
        return this.bracket(rankType, pos)?.ext_gift1 ?? 0;
    }

    /** The bracket of a position, the last one for a position in a gap. */
    QuerySuitable(rankType: number, pos: number): s_pk_daypos_award_item | undefined {
        if (pos > this.GetLowestRank(rankType)) return undefined;
        const rows = this.QueryRankType(rankType);
        return this.fresh(rows.find(row => this.look(row).holds(pos)) ?? rows.at(-1));
    }

    /** The first bracket that a value reaches, else the last. */
    queryItemByVal(rankType: number, value: number): s_pk_daypos_award_item | undefined {
        const rows = this.QueryRankType(rankType);
        return this.fresh(rows.find(row => value >= this.look(row).min_cost) ?? rows.at(-1));
    }

    QueryMixByType(rankType: number, set = 0): Row[] {
        return this.QueryRankType(rankType).filter(row => this.look(row).mixType === set);
    }

    QueryMixBySlcb(rankType: number): Row[] {
        return this.QueryRankType(rankType);
    }

    GetByType(rankType: number): Dic<Row> | undefined {
        return this.rankings[rankType];
    }

    /** The brackets of the set in force. */
    QueryByType(rankType: number): Row[] {
        return this.QueryMixByType(rankType, this.setInForce(rankType) ?? 0);
    }

    RefactorArray(rows: Row[] | null | undefined): s_pk_daypos_award_item[] | undefined {
        return rows?.length && rows.every(row => row) ? rows.map(row => this.fresh(row)) : undefined;
    }

    getNItemByPos(rankType: number, pos: number): s_pk_daypos_award_item | undefined {
        return this.fresh(this.QueryByType(rankType).find(row => this.look(row).holds(pos)));
    }

    /** The gift of a position in the set in force; a value too low for it earns what it reaches. */
    getEarnedGift(rankType: number, pos: number, value: number): number {
        const bracket = this.getNItemByPos(rankType, pos);
        if (!bracket) return 0;
        return value < bracket.min_cost ? this.getCostReward2(rankType, value) : bracket.gift;
    }

    /** The best gift of the set in force that a value earns. */
    getCostReward2(rankType: number, value: number): number {
        return bestGift(
            this.QueryByType(rankType).map(row => this.fresh(row)),
            value,
        );
    }

    /** The bracket of a position in a set, else the set's last. */
    getItemByPos(rankType: number, pos: number, set: number): s_pk_daypos_award_item | undefined {
        const brackets = this.getYearRankDic(rankType, set);
        return brackets.find(it => it.holds(pos)) ?? brackets.at(-1);
    }

    /** The gift of a set's last bracket, for those without a place who reach its value. */
    giftForTakingPart(rankType: number, value: number, set = 0): number {
        const last = this.getYearRankDic(rankType, set).at(-1);
        return last?.min_cost && value >= last.min_cost ? last.gift : 0;
    }

    getCostReward(rankType: number, value: number, set: number): number {
        return bestGift(this.getYearRankDic(rankType, set), value);
    }

    /** The brackets of a set as views that stay. */
    getYearRankDic(rankType: number, set = 0): s_pk_daypos_award_item[] {
        const sets = (this.yearDic[rankType] ??= {}),
            known = sets[set];
        return known?.length ? known : (sets[set] = this.QueryMixByType(rankType, set).map(row => this.fresh(row)));
    }

    private bracket(rankType: number, pos: number, set = 0): s_pk_daypos_award_item | undefined {
        if (pos > this.GetLowestRank(rankType)) return undefined;
        return this.look(
            this.QueryRankType(rankType).find(row => {
                const it = this.look(row);
                return it.holds(pos) && (!set || it.mixType === set);
            }),
        );
    }

    private setInForce(rankType: number): number | undefined {
        const day = BsnsSerInfoMgr.Ins.OpenDay,
            lottery = XlqyDataMgr.Ins;
        if (rankType === BY_OPEN_DAY) return GetXylzRankGift(day);
        if (rankType === lottery.GetXlqyTreasureRank(lottery.GetCurLotteryType())) return GetXlqyRankGift(day);
        const activity = CUMULATIVE_RANK2ACT[rankType];
        if (activity) return GetCumulativeRankGift(activity, day);
        return rankType === BY_WEEKDAY ? SerTimeMgr.Ins.ServerDate.getDay() || 7 : 0;
    }
}

/** The gift of the highest threshold that a value reaches, 0 for none. */
function bestGift(brackets: s_pk_daypos_award_item[], value: number): number {
    return [...brackets].sort((a, b) => b.min_cost - a.min_cost).find(it => value >= it.min_cost)?.gift ?? 0;
}
