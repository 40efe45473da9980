import { CARD_KIND, type s_equip_item, type VQItemInfo } from '#game';

/** So many pieces or jewels make one. */
export const FORGE_PLACES = 3;
/** Pieces of this star are composed no further. */
const LAST_STAR = 61;

/** Of what is worn, or is not for the role, one copy is kept. */
export function forgeableCopies(item: VQItemInfo, row: s_equip_item): number {
    if (row.equip_type !== CARD_KIND.hero || item.spareNum < item.Num) return item.Num - 1;
    return row.equ_star === LAST_STAR ? 0 : item.Num;
}
