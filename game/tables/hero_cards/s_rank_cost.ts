import { Ins } from '#core';
import {
    CARD_KIND,
    isRankedLookKind,
    REBORN_PODWER_RANK_LEV,
    REBORN_RANK_LEV,
    RowOf,
    TableOf,
    valuesOf,
    VQComAttrMgr,
    type Dic,
    type Row,
} from '#game';

/** Card kinds whose cards have ranks of their own. */
const OWN_RANKS: readonly number[] = [CARD_KIND.kind14, CARD_KIND.face, CARD_KIND.bone, CARD_KIND.totem];

/** The step from a rank to the next. */
export class s_rank_cost_item extends RowOf({
    id: 0,
    typeid: 0,
    rank: 0,
    /** Experience of the whole rank; a step gives `exp` of it. */
    rank_exp: 0,
    money_req: 0,
    item_type_req: 0,
    item_num_req: 0,
    exp: 0,
    lev_req: 0,
    /** 0 for all cards of the kind. */
    cardId: 0,
    soul_lev_req: 0,
}) {}

export class s_rank_cost extends TableOf(s_rank_cost_item) {
    static get Ins(): s_rank_cost {
        return Ins(s_rank_cost);
    }

    /** Card kind, rank, card. */
    override dicData: Dic<Dic<Dic<Row>>> = {};
    private readonly bookObj: Dic<Row[]> = {};
    private readonly costObj: Dic<number[]> = {};
    private readonly mainType2SoulMaxRank: Dic<Dic<number>> = {};
    private readonly maxRankObj: Dic<Dic<number>> = {};

    override parseItem(row: Row): void {
        const { typeid, rank, cardId, item_type_req, soul_lev_req } = this.look(row);
        ((this.dicData[typeid] ??= {})[rank] ??= {})[cardId] = row;
        if (OWN_RANKS.includes(typeid)) (this.bookObj[cardId] ??= []).push(row);
        const costs = (this.costObj[typeid] ??= []);
        if (!costs.includes(item_type_req)) costs.push(item_type_req);
        const souls = (this.mainType2SoulMaxRank[typeid] ??= {});
        souls[soul_lev_req] = Math.max(rank, souls[soul_lev_req] ?? 0);
    }

    Query(mainType: number, rank: number, cardId = 0): s_rank_cost_item | undefined {
        const row = this.dicData[mainType]?.[rank]?.[cardId];
        return this.fresh(row);
    }

    /** The n-th of a card's own ranks, from 0. */
    SQuery(cardTypeId: number, index: number): s_rank_cost_item | undefined {
        return this.fresh(this.bookObj[cardTypeId]?.[index]);
    }

    GetMaxRank(mainType: number, cardId = 0): number {
        return ((this.maxRankObj[mainType] ??= {})[cardId] ??= valuesOf(this.dicData[mainType]).reduce(
            (max, cards) => Math.max(max, this.look(cards[cardId])?.rank ?? 0),
            1,
        ));
    }

    /** The highest rank that a card of that soul level reaches. */
    getMaxRankBySoul(mainType: number, soulLev: number): number {
        return (this.mainType2SoulMaxRank[mainType]?.[soulLev] ?? 0) + 1;
    }

    GetCostArr(mainType: number): number[] {
        return this.costObj[mainType] ?? [];
    }

    CanCTypeReborn(mainType: number): boolean {
        return isRankedLookKind(mainType) || mainType === CARD_KIND.ring;
    }

    IsReborn(mainType: number, rank: number): boolean {
        return rank >= REBORN_RANK_LEV && this.CanCTypeReborn(mainType);
    }

    IsInReborn(mainType: number, rank: number): boolean {
        return rank > REBORN_RANK_LEV && this.CanCTypeReborn(mainType);
    }

    /** True at the last rank before the rebirth while its powder is held: a step then costs one powder and a fixed sum. */
    IsUseRebornPower(mainType: number, rank: number): boolean {
        if (rank < REBORN_PODWER_RANK_LEV || rank >= REBORN_RANK_LEV) return false;
        const powder = this.GetRebornPowder(mainType);
        return !!powder && VQComAttrMgr.Ins.HasItem(powder);
    }

    GetRebornPowder(mainType: number): number {
        return this.CanCTypeReborn(mainType) ? (this.Query(mainType, REBORN_RANK_LEV + 1)?.item_type_req ?? 0) : 0;
    }

    /** The experience spent below a rank; the first rank of each soul level counts for nothing. */
    getReBirthCost(mainType: number, rank: number): number | undefined {
        let soul = 1,
            sum = 0;
        for (let r = 1; r < rank; r++) {
            const row = this.Query(mainType, r);
            if (!row) return undefined;
            if (row.soul_lev_req === soul) soul++;
            else sum += row.rank_exp;
        }
        return sum;
    }
}
