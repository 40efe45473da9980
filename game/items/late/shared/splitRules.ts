import { IsGmChip, ITEM, s_equip, s_item_spllit } from '#game';

export const LAST_SPLIT_SOUL_ITEM = 120000499;

/** The gift that an item falls into; 0 when it can't be taken apart. */
export function splitGiftOf(type: number): number {
    return s_item_spllit.Ins.GetGiftId(type) || (s_equip.Ins.Query(type)?.package_id ?? 0);
}

/** Chips and broken artifacts are split for their worth in this currency; 0 for other items. */
export function splitCurrencyOf(type: number): number {
    if (type >= ITEM.firstSplitSoulItem && type <= LAST_SPLIT_SOUL_ITEM) return ITEM.soulCoin;
    return IsGmChip(type) ? ITEM.godMercenaryCurrency : 0;
}
