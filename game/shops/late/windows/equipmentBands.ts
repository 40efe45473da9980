import { s_equip, s_item_type, SENIOR_SHOP_MIN_LEVS, type s_shop_item } from '#game';

const ORANGE = 5;
/** The tab of all that is no equipment. */
export const MATERIAL_BAND = -1;
export const ORANGE_BANDS: readonly number[] = [MATERIAL_BAND, 20, 30, 40, 50, 60, 70, 80, 90];

/** The tab of an item in the equipment copy's shop; 0 for one that is not shown. */
export function orangeBandOf(itemType: number): number {
    const piece = s_equip.Ins.Query(itemType);
    if (!piece) return s_item_type.Ins.Query(itemType) ? MATERIAL_BAND : 0;
    if (piece.quality !== ORANGE) return 0;
    return piece.lev_req >= 20 && piece.lev_req < 90 ? piece.lev_req - (piece.lev_req % 10) : 90;
}

/** The bands of the senior team shop that a team level sees, its own first. */
export const seniorBandsOf = (level: number): number[] => SENIOR_SHOP_MIN_LEVS.filter((band, i) => !i || band <= level).reverse();

/** By the level that equipment needs; then limited goods, unlimited ones, those sold out; then by lock. */
export function byEquipmentLevel(a: s_shop_item, b: s_shop_item): number {
    const levelOf = (good: s_shop_item) => s_equip.Ins.Query(good.idItemType)?.lev_req ?? 0,
        stateOf = (good: s_shop_item) => (good.isSoldOut ? 2 : good.canbyeNum ? 0 : 1);
    return levelOf(a) - levelOf(b) || stateOf(a) - stateOf(b) || a.u8Unlock - b.u8Unlock;
}
