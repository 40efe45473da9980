import { TouchEvent, type DisplayObject } from '#engine';
import { UIEffect } from '#core';
import { IconInfoMgr, s_item_type, s_mail_package, ui, VQShopMgr, type Prefix } from '#game';
import { followAmounts, frameOf, SetItemById, SetItemByIdSimple, SetItemNameById } from './items';
import type { ItemParts, NamedItemParts, Slot } from './parts';
import { ShowItemTip } from './tips';

/** An item with its count: a row of a gift, or as the server and the shops name them. */
export type GiftEntry =
    | { readonly itemtype: number; readonly item_data?: number }
    | { readonly idItemType: number; readonly unItemAmount?: number };

export type Gifts = readonly GiftEntry[] | null | undefined;
type ItemSlot = Partial<ItemParts> & Partial<NamedItemParts>;

/** Item type and count; nothing for an item that the tables don't know. */
export function itemOf(entry: GiftEntry | undefined): [type: number, count: number] | null {
    if (!entry) return null;
    const [type, count = 0] = 'itemtype' in entry ? [entry.itemtype, entry.item_data] : [entry.idItemType, entry.unItemAmount];
    return type && s_item_type.Ins.Query(type) ? [type, count] : null;
}

/** The parts prefix + first + end, prefix + (first + 1) + end ... as far as there are any. */
function numbered(container: object, prefix: string, end = '', first = 1): ItemSlot[] {
    const slots: ItemSlot[] = [];
    for (let n = first, slot; (slot = ui.getCtrl(container, prefix + n + end)); n++) slots.push(slot);
    return slots;
}

function tipOn(slot: object | undefined, context: object): void {
    ui.AddEvt(slot as DisplayObject, TouchEvent.END, ShowItemTip, context);
}

/**
 * Fills the items `item1`, `item2` ... of a group from a gift, and hides the group without one.
 * @param name the group's name in the skin @param withNames fills `item1_name` ... too @param nested the items stand in the group, not beside it
 */
export function SetGiftShow<S extends object>(
    gifts: Gifts,
    max: number,
    name: keyof S & string,
    skin: S | null | undefined,
    withNames = false,
    nested = false,
): void {
    if (!skin) return;
    const group = skin[name] as object | undefined,
        container = nested ? group : skin;
    ui.ShowCtrl(group, !!gifts);
    if (!gifts || !container) return;
    numbered(container, 'item')
        .slice(0, max)
        .forEach((slot, i) => {
            const item = itemOf(gifts[i]);
            ui.showInLayout(slot, !!item);
            if (!item) return;
            SetItemByIdSimple(slot, ...item);
            if (withNames) ui.SetText(ui.getCtrl(container, `item${i + 1}_name`), s_item_type.Ins.QueryName(item[0]));
            ui.AddEvt(slot as DisplayObject, TouchEvent.TAP, ShowItemTip, skin);
            tipOn(slot, skin);
        });
}

/**
 * Fills the parts prefix1, prefix2 ... from a gift; those that are left over are hidden and take no room.
 * @param withNames fills prefix_name1 ... too @param withEffect plays the effects of the qualities @param withTip a tap opens the item's tip
 */
export function ShowGift<S extends object, P extends string>(
    gifts: Gifts,
    _count: number,
    prefix: Prefix<S, P>,
    container: S | null | undefined,
    withNames = false,
    withEffect = false,
    withTip = true,
): void {
    if (!container) return;
    if (gifts) ui.ShowCtrl(container, true);
    numbered(container, prefix).forEach((slot, i) => {
        const item = itemOf(gifts?.[i]);
        ui.showInLayout(slot, !!item);
        if (!item) return;
        SetItemById(slot, ...item, { effect: withEffect });
        if (withNames) ui.SetText(ui.getCtrl(container, `${prefix}_name${i + 1}`), s_item_type.Ins.QueryName(item[0]));
        if (withTip) tipOn(slot, container);
    });
}

/** As `ShowGift`, for parts whose numbers begin elsewhere or stand inside their names; a cell with a name is filled as a whole. */
export function ShowGiftAuto<S extends object, P extends string, E extends string = ''>(
    gifts: Gifts,
    container: S | null | undefined,
    prefix: Prefix<S, P, E>,
    end: E = '' as E,
    first = 1,
    withEffect = false,
    withTip = true,
): void {
    if (!container) return;
    numbered(container, prefix, end, first).forEach((slot, i) => {
        const item = itemOf(gifts?.[i]);
        ui.showInLayout(slot, !!item);
        if (!item) return;
        if (slot.goos_icon) SetItemNameById(slot, ...item, { effect: withEffect });
        else SetItemById(slot, ...item, { effect: withEffect });
        if (withTip) tipOn(slot.goos_icon ?? slot, container);
    });
}

/** As `ShowGiftAuto`, with the effects of the qualities. */
export function showGiftWithEffects<S extends object, P extends string>(
    gifts: Gifts,
    container: S | null | undefined,
    prefix: Prefix<S, P>,
    first = 1,
): void {
    ShowGiftAuto<S, P>(gifts, container, prefix, '', first, true);
}

/** Empties the parts that `ShowGiftAuto` will fill. */
export function InitGiftAuto<S extends object, P extends string>(container: S | null | undefined, prefix: Prefix<S, P>): void {
    ShowGiftAuto<S, P>(null, container, prefix);
}

/** The goods of a shop, in the parts prefix1 to prefix + count. */
export function ShowShopItem<S extends object, P extends string>(
    goods: readonly { readonly idItemType: number }[] | null | undefined,
    count: number,
    prefix: Prefix<S, P>,
    container: S | null | undefined,
    withEffect = false,
): void {
    if (!container) return;
    if (goods) ui.ShowCtrl(container, true);
    numbered(container, prefix)
        .slice(0, count)
        .forEach((slot, i) => {
            const item = itemOf(goods?.[i]);
            ui.showInLayout(slot, !!item);
            if (!item) return;
            SetItemById(slot, ...item, { effect: withEffect });
            tipOn(slot, container);
        });
}

/** A mail's package as an item. @param withName the part is a cell with its name below */
export function SetPkgItemById(slot: Slot<ItemParts & NamedItemParts>, pkgId: number, withName = true): void {
    const row = s_mail_package.Ins.Query(pkgId),
        cell = withName ? slot?.goos_icon : slot;
    if (!row || !cell || (withName && !slot?.goods_name)) return;
    const { name, qua, img } = row;
    if (withName) ui.SetText(slot!.goods_name, name);
    SetItemById(cell, 0);
    cell.pkgId = pkgId;
    cell.itemType = undefined;
    ui.SetImg(cell.quality, frameOf(qua));
    ui.SetImg(cell.item, IconInfoMgr.Ins.QueryMailPkg(img));
    ui.ShowCtrl(cell.item, true);
}

/** How a gift's icon stands: to be taken, taken, or neither. */
export function showGiftState(slot: Slot<{ ani: ItemParts['ani']; got: DisplayObject }>, canGet: boolean, isDone: boolean): void {
    if (!slot) return;
    ui.ShowCtrl(slot.got, isDone);
    if (canGet && !isDone) UIEffect.AddEffectFront(slot.ani, 'lingqu');
    else UIEffect.DelSeqAni(slot.ani);
}

/** Shows a part, mostly a red dot, while a shop has something that the player can buy; it follows what he holds. */
export function SetShopCanBuy(part: DisplayObject | null | undefined, shopType: number): void {
    if (part)
        followAmounts(part, VQShopMgr.Ins.getCostItems(shopType), () =>
            ui.ShowCtrl(part, !!VQShopMgr.Ins.GetShopByType(shopType)?.CanGetLock()),
        );
}

export const SetShopCanBuy3 = SetShopCanBuy;
