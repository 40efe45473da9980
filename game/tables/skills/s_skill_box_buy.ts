/*
 * Answers when a card's skill boxes open and which of them a new rank or soul level brings, from
 * one tree of rows. Queries for a known box number walk straight down the tree, while the others
 * scan a branch for rows that fit.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, valuesOf, VQDataBase, type Row } from '#game';

/** Kinds of skill boxes. */
export const CARD_SKILL_BOX_BUY_TYPE = { BEG: 1, TALENT_SKILL: 1, GODKING_RACE_SKILL: 2 } as const;

const { TALENT_SKILL, GODKING_RACE_SKILL } = CARD_SKILL_BOX_BUY_TYPE;

export class s_skill_box_buy_item extends RowOf({
    id: 0,
    type: 0,
    main_type: 0,
    /** Number of the box, from 1. */
    open_num: 0,
    soul_lev: 0,
    cost_item: 0,
    cost_num: 0,
    rank_lev: 0,
}) {}

/** When the skill boxes of a card kind open, and what buying one costs. */
export class s_skill_box_buy extends KeyTable(s_skill_box_buy_item) {
    static get Ins(): s_skill_box_buy {
        return Ins(s_skill_box_buy);
    }

    /** Card kind, box kind, box. */
    private readonly boxes = this.rowBy('main_type', 'type', 'open_num');
    private readonly costArr = this.valuesIn('cost_item');

    /** An empty row for a box beyond the last. */
    QueryByCard(mainType: number, openNum: number, boxType: number = TALENT_SKILL): Row | undefined {
        const boxes = this.boxes[mainType]?.[boxType];
        // A card kind or box kind without a branch gives undefined; only a missing box number
        // within an existing branch gets the empty row.
        return boxes && (boxes[openNum] ?? VQDataBase.DEF_DATA);
    }

    getRankLev(mainType: number, openNum: number, boxType: number): number | undefined {
        return this.look(this.boxes[mainType]?.[boxType]?.[openNum])?.rank_lev;
    }

    /** The rank at which the slot behind a card attribute opens. */
    getRankLevByAttrType(mainType: number, cardAttr: number): number | undefined {
        // Turns the attribute into a box number: 10007 to 10010 become race boxes 1 to 4, and
        // below, 201 to 212 become talent boxes 1 to 12.
        if (cardAttr >= 10007 && cardAttr <= 10010) return this.getRankLev(mainType, cardAttr - 10006, GODKING_RACE_SKILL);
        if (cardAttr >= 201 && cardAttr <= 212) return this.getRankLev(mainType, cardAttr - 200, TALENT_SKILL);
        return 0;
    }

    /** The first box that opens between two soul levels. */
    QueryNextBox(mainType: number, fromSoul: number, toSoul: number, boxType: number): s_skill_box_buy_item | undefined {
        // The lower bound is excluded and the upper included, so going from 3 to 5 finds a box at
        // 4 or 5 but not one at 3.
        return this.first(mainType, boxType, box => fromSoul < box.soul_lev && box.soul_lev <= toSoul);
    }

    /**
     * The search starts from 0, so a branch in which no box qualifies gives 0, while a missing
     * branch gives undefined.
     */
    QueryMaxUnlockBox(mainType: number, rank: number, boxType: number): number | undefined {
        const boxes = this.boxes[mainType]?.[boxType];
        return (
            boxes &&
            valuesOf(boxes).reduce((max, row) => {
                const { rank_lev, open_num } = this.look(row);
                return rank_lev < rank ? Math.max(max, open_num) : max;
            }, 0)
        );
    }

    /**
     * Looks through the boxes of every kind, so one soul level may bring several rows. No match
     * gives an empty list, an unlisted card kind undefined.
     */
    QueryNextBoxBySoulLev(mainType: number, soulLev: number): s_skill_box_buy_item[] | undefined {
        return (
            this.boxes[mainType] &&
            this.getArrByHeroType(mainType)
                .filter(row => this.look(row).soul_lev === soulLev)
                .map(row => this.fresh(row))
        );
    }

    QueryBoxByRankLev(mainType: number, rank: number, boxType: number): s_skill_box_buy_item | undefined {
        return this.first(mainType, boxType, box => box.rank_lev === rank);
    }

    get CostArr(): number[] {
        return this.costArr;
    }

    getArrByHeroType(mainType: number): Row[] {
        return valuesOf(this.boxes[mainType]).flatMap(boxes => valuesOf(boxes));
    }

    /**
     * When several boxes fit, the first in the branch's order wins.
     */
    private first(mainType: number, boxType: number, fits: (box: s_skill_box_buy_item) => boolean): s_skill_box_buy_item | undefined {
        return this.look(valuesOf(this.boxes[mainType]?.[boxType]).find(row => fits(this.look(row))));
    }
}
