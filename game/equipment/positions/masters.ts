import { EQUIP_MAX_NUM, idsBetween } from '#game';

/** The role's equipment positions, 1 to 10. */
export const EQUIP_POSITIONS: readonly number[] = idsBetween(1, EQUIP_MAX_NUM);

/** God mercenaries that must have reached a master's rank. */
const MASTER_GODS = 3;

/** The level of the god mercenaries' master: the rank that the best three have all reached. */
export function godMasterLevel(ranks: readonly number[]): number {
    return ranks.toSorted((a, b) => b - a)[MASTER_GODS - 1] ?? 0;
}
