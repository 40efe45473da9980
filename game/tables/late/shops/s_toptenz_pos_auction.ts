import { Ins } from '#core';
import { RowOf, TableOf, valuesOf, type Dic, type Row } from '#game';

/** Up to five gifts with their counts for a range of positions in a ranking. */
export class s_toptenz_pos_auction_item extends RowOf({
    id: 0,
    rank_type: 0,
    high_pos: 0,
    low_pos: 0,
    gift_id1: 0,
    num1: 0,
    gift_id2: 0,
    num2: 0,
    gift_id3: 0,
    num3: 0,
    gift_id4: 0,
    num4: 0,
    gift_id5: 0,
    num5: 0,
}) {}

export class s_toptenz_pos_auction extends TableOf(s_toptenz_pos_auction_item) {
    static get Ins(): s_toptenz_pos_auction {
        return Ins(s_toptenz_pos_auction);
    }

    private readonly rankings = this.rowBy('rank_type', 'id');
    private readonly lowestRankObj: Dic<number> = {};

    GetLowestRank(rankType: number, useCache = true): number {
        const known = useCache ? this.lowestRankObj[rankType] : undefined;
        return (
            known ??
            (this.lowestRankObj[rankType] = this.QueryByType(rankType).reduce((low, row) => Math.max(low, this.look(row).low_pos), 1))
        );
    }

    /** Gift, count, gift, count ... of a position; [0] beyond the last one. */
    QueryAwardIdNum(rankType: number, pos: number): number[] {
        if (!this.rankings[rankType] || this.GetLowestRank(rankType) < pos) return [0];
        const row = this.QueryByType(rankType).find(it => {
            const { high_pos, low_pos } = this.look(it);
            return high_pos <= pos && pos <= low_pos;
        });
        return row?.slice(4, 14) ?? [];
    }

    QueryByType(rankType: number): Row[] {
        return valuesOf(this.rankings[rankType]);
    }
}
