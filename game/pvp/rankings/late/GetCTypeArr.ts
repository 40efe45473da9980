import { CARD_KIND, GetHeroTypeByToptenz, RANK_TYPE } from '#game';

/** The kinds of cards that a player wears. */
const WORN = [CARD_KIND.mount, CARD_KIND.wing, CARD_KIND.weapon, CARD_KIND.talisman, CARD_KIND.title, CARD_KIND.dress, CARD_KIND.headRing];

const KINDS: Readonly<Record<number, number>> = {
    [RANK_TYPE.pets]: CARD_KIND.mercenary,
    [RANK_TYPE.crossPetScores]: CARD_KIND.mercenary,
    [RANK_TYPE.petScores]: CARD_KIND.mercenary,
    [RANK_TYPE.godMercenaries]: CARD_KIND.godMercenary,
    [RANK_TYPE.crossGodScores]: CARD_KIND.godMercenary,
    [RANK_TYPE.godScores]: CARD_KIND.godMercenary,
    [RANK_TYPE.rings]: CARD_KIND.ring,
};

/** The kinds of cards that the first of a ranking is shown with. */
export function GetCTypeArr(rankType: number): number[] {
    const kind = KINDS[rankType] ?? GetHeroTypeByToptenz(rankType);
    return kind ? [kind] : WORN;
}
