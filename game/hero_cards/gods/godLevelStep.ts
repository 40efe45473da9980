import {
    CardInfo,
    expForRanks,
    GM_UP_COST_ITEM,
    GM_UP_COST_ITEM1,
    GM_UP_COST_ITEM2,
    GM_UP_COST_NUM_PER,
    GM_UP_EXP1,
    GM_UP_EXP2,
    rankCeiling,
} from '#game';

/** The four level-up buttons: the item that each spends, and the experience of one such item or the ranks that it buys. */
export const GOD_LEVEL_BUTTONS: readonly { item: number; exp?: number; ranks?: number }[] = [
    { item: GM_UP_COST_ITEM1, exp: GM_UP_EXP1 },
    { item: GM_UP_COST_ITEM2, exp: GM_UP_EXP2 },
    { item: GM_UP_COST_ITEM, ranks: 1 },
    { item: GM_UP_COST_ITEM, ranks: 5 },
];

/**
 * What one step of a level-up button spends, short of the card's ceiling. `ranks` is 0 for a step that feeds items.
 * @param button from 1 @param speed the multiple that a held button has reached @param held how many of its item the player has
 */
export function godLevelStep(card: CardInfo, button: number, speed: number, held: number): { count: number; ranks: number; exp: number } {
    const { exp, ranks: perStep = 1 } = GOD_LEVEL_BUTTONS[button - 1],
        left = rankCeiling(card) - card.rank;
    if (exp) {
        const count = Math.min(Math.ceil(expForRanks(card, left) / exp), speed, held);
        return { count, ranks: 0, exp: count * exp };
    }
    const ranks = Math.min(perStep * speed, left),
        price = (n: number) => GM_UP_COST_NUM_PER * expForRanks(card, n),
        count = Math.max(Math.min(price(ranks), held), price(1));
    return { count, ranks, exp: Math.floor(count / GM_UP_COST_NUM_PER) };
}
