import { IsEquipItem, ITEM, s_item_type } from '#game';

const PRIORITY: Record<number, number> = { [ITEM.money]: 2, [ITEM.exp]: 3, [ITEM.giftMoney]: 4 };

/** Where an item stands in an award, the higher the further in front: money first, equipment last. */
export function GetItemPriority(type: number): number {
    return PRIORITY[type] ?? (IsEquipItem(type) ? 0 : 1);
}

/** Orders the item types of an award. */
export function compareAwards(a: number, b: number): number {
    const quality = (type: number) => s_item_type.Ins.Query(type)?.quantity ?? 0;
    return GetItemPriority(b) - GetItemPriority(a) || quality(b) - quality(a) || b - a;
}
