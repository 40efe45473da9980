import { Ins } from '#core';
import { CARD_ATTR, GodMerMgr, MainCommon, RowOf, s_card, s_rank_cost, TableOf, ui, type CardInfo, type Dic, type Row } from '#game';
import { TEXT } from '#texts';

export class s_card_soul_cost_new_item extends RowOf({
    id: 0,
    cardType: 0,
    /** The level that is raised. */
    soul: 0,
    rankLev: 0,
    money: 0,
    costItem: 0,
    costNum: 0,
    /** The star that this level belongs to, 0 for none. */
    maxStar: 0,
}) {}

/** Price of the soul levels of god mercenaries, card by card. */
export class s_card_soul_cost_new extends TableOf(s_card_soul_cost_new_item) {
    static get Ins(): s_card_soul_cost_new {
        return Ins(s_card_soul_cost_new);
    }

    private readonly cards = this.rowBy('cardType', 'soul');
    /** The highest soul level of each star; one star further, the level after it. */
    private readonly card2MaxStar2Soul: Dic<Record<number, number>> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { cardType, soul, maxStar } = this.look(row),
            stars = this.card2MaxStar2Soul[cardType];
        if (stars && !maxStar) return;
        const levels = stars ?? (this.card2MaxStar2Soul[cardType] = {});
        levels[maxStar] = Math.max(levels[maxStar] ?? 0, soul);
        levels[maxStar + 1] = levels[maxStar] + 1;
    }

    QueryBySoul(cardTypeId: number, soul: number): s_card_soul_cost_new_item | undefined {
        return this.view(this.cards[cardTypeId]?.[soul]);
    }

    /** The highest soul level of a card: that of its last row. */
    GetMaxSoul(cardTypeId: number): number {
        return Number(Object.keys(this.cards[cardTypeId] ?? {}).at(-1) ?? 0);
    }

    /** Items that a rebirth gives back. */
    getRebirthCost(cardTypeId: number, soul: number): number {
        let sum = 0;
        for (let lev = 0; lev < soul; lev++) sum += this.QueryBySoul(cardTypeId, lev)?.costNum ?? 0;
        return sum;
    }

    CanUp(card: CardInfo | null | undefined, checkItems: boolean, showTip = false): boolean {
        const row = card && this.QueryBySoul(card.TypeID, card.GetAttr(CARD_ATTR.soulLevel, 0));
        if (!row) return false;
        if (row.rankLev > card.GetAttr(CARD_ATTR.rank, 0)) return showTip && ui.refuse(TEXT.needsRankFirst, row.rankLev);
        return !checkItems || MainCommon.CheckItemNumWithTip(row.costItem, row.costNum, showTip);
    }

    getMaxSoulByStar(cardTypeId: number, star: number): number {
        return this.card2MaxStar2Soul[cardTypeId]?.[star + 1] ?? 0;
    }

    /** The highest rank that a card can reach at a star. */
    getMaxRankByStar(cardTypeId: number, star: number): number {
        const card = s_card.Ins.Query(cardTypeId);
        if (!card) return 0;
        const { id, mainType } = card,
            ranks = s_rank_cost.Ins,
            soul = this.getMaxSoulByStar(id, star);
        const atStar = soul ? ranks.getMaxRankBySoul(mainType, soul) : ranks.GetMaxRank(mainType);
        return Math.min(ranks.getMaxRankBySoul(mainType, GodMerMgr.Ins.getGMRankStarMax(id)), atStar);
    }
}
