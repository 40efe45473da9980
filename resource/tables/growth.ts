import cardTable from './base/s_card.rows';
import { range, type Cells, type Rows } from './rows';

/** What the formulas of growth need of a card. */
export interface Card {
    id: number;
    name: string;
    quality: number;
    kind: number;
    activateItem: number;
    activateNum: number;
    element: number;
    isSkin: boolean;
    /** What a god mercenary is good for: 1 attack, 2 defence, 3 healing. */
    position: number;
    /** The item that raises its stars. */
    piece: number;
}

/** A row of `s_card`. */
export const cardOf = (row: Cells<'s_card'>): Card => ({
    id: row.id ?? 0,
    name: row.name ?? '',
    quality: row.quality ?? 0,
    kind: row.mainType ?? 0,
    activateItem: row.activate_item ?? 0,
    activateNum: row.activate_num ?? 0,
    element: row.init_ele_type ?? 0,
    isSkin: !!row.is_skin,
    position: row.position ?? 0,
    piece: row.piece ?? 0,
});

/** The cards of some kinds in `base/s_card.rows.ts`. */
export const cardsOf = (...kinds: number[]): Card[] => cardTable.s_card.map(cardOf).filter(card => kinds.includes(card.kind));

/** Power of a player of that level. */
export const powerOfLevel = (level: number): number => 22000 * 1.0348 ** (level - 1);

export function joinRows(...parts: Rows[]): Rows {
    const all: Record<string, unknown[]> = {};
    for (const part of parts) for (const [table, rows] of Object.entries(part)) (all[table] ??= []).push(...rows);
    return all as Rows;
}

/** Ids of `s_effect`. */
export const EFFECT = { life: 1, attack: 2, defence: 3, hit: 6, dodge: 7, crit: 8, critDefence: 9, speed: 10, damage: 11, guard: 12 };

/** Life, attack and defence in the proportion that all growth has. */
export const mainAttrs = (points: number): number[] => [EFFECT.life, 32 * points, EFFECT.attack, 8 * points, EFFECT.defence, 5 * points];

/** Attribute pairs, filled up with empty ones. */
export const pairs = (count: number, cells: number[]): number[] => [...cells, ...Array<number>(2 * count - cells.length).fill(0)];

/** The id of the n-th row of a card or a kind. */
export const rowId = (owner: number, n: number): number => owner * 1000 + n;

interface Step {
    /** A rank takes `rankExp / exp` steps; each costs the money and the items. */
    rankExp: number;
    exp: number;
    money: number;
    item: number;
    count: number;
    level?: number;
    soul?: number;
}

/** Rows of `s_rank_cost`: for all cards of a kind, or with a card for that one. A rank needs its row to be reached. */
export function rankCosts(kind: number, top: number, stepOf: (rank: number) => Step, card = 0): unknown[][] {
    return range(1, top).map(rank => {
        const { rankExp, exp, money, item, count, level = 1, soul = 0 } = stepOf(rank);
        return [rowId(card || kind, rank), kind, rank, rankExp, money, item, count, exp, level, card, soul];
    });
}

/** Rows of `s_rank_cost_attr`: each rank adds the same points, and `more` up to four further attributes. */
export function rankAttrs(card: Card, top: number, points: number, more: (rank: number) => number[] = () => []): unknown[][] {
    return range(1, top).map(rank => [
        ...[rowId(card.id, rank), card.kind, card.id, rank],
        ...pairs(7, [...mainAttrs(points * rank), ...more(rank)]),
        // the steps within a rank add less than the next rank does; a look to put on has none
        ...pairs(3, card.kind === 24 || card.isSkin ? [] : [EFFECT.life, Math.ceil(points / 3)]),
        ...pairs(3, card.isSkin ? [EFFECT.damage, 100 * rank] : []),
    ]);
}

/** The soul levels (stars) of pets and god mercenaries run from 0 to this. */
export const TOP_SOUL = 14;

/** Pieces that raise a soul level. */
export const soulPieces = (soul: number): number => 5 + 5 * Math.floor(soul / 2);
export const soulMoney = (soul: number): number => 2000 * (soul + 1);

/** Rows of `s_card_soul_cost` for a kind whose soul rises when its rank has reached the ceiling. */
export function soulCosts(kind: number, ceiling: (soul: number) => number, subTypes = [0]): unknown[][] {
    return subTypes.flatMap(subType =>
        range(0, TOP_SOUL).map(soul => {
            return [
                rowId(kind, 100 * subType + soul),
                soul,
                0,
                soulMoney(soul),
                soulPieces(soul),
                500 * soul,
                kind,
                ceiling(soul),
                subType,
            ];
        }),
    );
}

/** Rows of `s_card_soul_attr`; the ninth attribute is the level's special effect. @param points as `mainAttrs` takes them */
export function soulAttrs(card: Card, points = (soul: number): number => 3 * card.quality * soul): unknown[][] {
    return range(0, TOP_SOUL).map(soul => [
        ...[rowId(card.id, soul), card.id, soul],
        ...pairs(8, mainAttrs(points(soul)).map(Math.floor)),
        ...pairs(2, [EFFECT.damage, 50 * soul]),
    ]);
}

export const TOP_STAR = 5;

/** Rows of `s_card_star_cost`: the star level, which is counted beside the soul level. */
export function starCosts(card: Card, item: number, countPerStar: number): unknown[][] {
    return range(0, TOP_STAR).map(star => [
        ...[rowId(card.id, star), card.kind, card.id, star, item, star < TOP_STAR ? countPerStar * (star + 1) : 0],
        ...mainAttrs(2 * card.quality * star),
        ...[star >= 2 ? 2201001 : 0, star >= 4 ? 2203001 : 0, 0, 0, 0, 0],
    ]);
}

/** The row of `s_card_rebirth`. */
export const rebirth = (card: Card): unknown[] => [card.id, 1, card.id, 64, Math.max(1, card.quality - 4), 10000];

/** The row of `s_train_card_attr` for a card that takes spare copies of its activation item. */
export const absorbed = ({ activateItem, quality, name }: Card): unknown[][] =>
    activateItem ? [[activateItem, ...pairs(4, mainAttrs(quality)), `每個永久增加${name}的生命、攻擊與防禦。`]] : [];
