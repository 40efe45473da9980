import { Tween, type DisplayObject } from '#engine';
import { compareAwards, gainEntries, IsEquipItem, MainCommon, partN, s_item_type, ui, type Gains } from '#game';
import type { ArenaResSkin } from '#types';

export interface AwardSlot {
    itemId: number;
    itemNum: number;
}

const SLOTS = 12,
    SLOTS_IN_ROW = 4;
const REVEAL_MS = 100;

/** The slots of an award in their order: one for each piece of equipment, one for any other item. */
export function awardSlots(gains: Gains): AwardSlot[] {
    return gainEntries(gains)
        .filter(([type, amount]) => amount > 0 && s_item_type.Ins.Query(type))
        .sort(([a], [b]) => compareAwards(a, b))
        .flatMap(([itemId, itemNum]) =>
            IsEquipItem(itemId) ? Array.from({ length: Math.min(itemNum, SLOTS) }, () => ({ itemId, itemNum: 1 })) : [{ itemId, itemNum }],
        )
        .slice(0, SLOTS);
}

/** The items of a result window, and the rows in which they stand. */
type ItemParts = Pick<ArenaResSkin, keyof ArenaResSkin & (`item${number}` | `item${number}_show`)>;

export const slotParts = (skin: ItemParts | null): ItemParts['item1'][] =>
    Array.from({ length: SLOTS }, (_, i) => partN(skin, 'item', i + 1)!);

/** Fills the slots of a result window. Returns those that `revealNext` is to show. */
export function fillSlots(skin: ItemParts | null, award: AwardSlot[]): DisplayObject[] {
    const slots = slotParts(skin);
    for (let row = 0; row < SLOTS / SLOTS_IN_ROW; row++)
        ui.showInLayout(ui.getCtrl(skin, `item${row + 1}_show`), row * SLOTS_IN_ROW < award.length);
    slots.forEach((slot, i) => {
        slot.visible = false;
        ui.showInLayout(slot.parent, i < award.length);
        if (award[i]) MainCommon.SetItemNameById(slot, award[i].itemId, award[i].itemNum);
    });
    return slots.slice(0, award.length);
}

/** Shows the next item; false when all are there. */
export function revealNext(hidden: DisplayObject[]): boolean {
    const slot = hidden.shift();
    if (!slot) return false;
    slot.visible = true;
    slot.alpha = 0;
    slot.y = slot.height / 2;
    Tween.get(slot).to({ alpha: 1, y: 0 }, REVEAL_MS);
    return true;
}
