import { Event, type DisplayObject, type Label, type PartData } from '#engine';
import { UIEffect, type IEffectBase } from '#core';
import {
    ANI_EFFECT_MIN_QUALITY,
    GetCardColorByQua,
    GetStrLen,
    GetStrokeColorByQua,
    isPaleQualityColor,
    IconInfoMgr,
    ITEM,
    ITEM_ATTR,
    qualityColorOnPaper,
    s_card,
    s_item_type,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    VQItemInfo,
    type s_item_type_item,
} from '#game';
import { TEXT } from '#texts';
import { CheckItemNumEx } from './checks';
import { CostFormate, NarrowFormate } from './numbers';
import type { ItemParts, NamedItemParts, Slot } from './parts';

/** An item of this type is a card; its count is the card's type. */
export const CARD_ITEM = 1;

const MARKS = ['strBg', 'strBg1', 'refBg', 'refBg1', 'lev_g', 'star', 'position', 'chip'] as const;
const TEXTS = [
    'str',
    'text_id',
    'refLev',
    'forgelev',
    'title1',
    'title2',
    'title3',
    'eqp_lev',
    'addlev',
    'display_lev',
    'time_limit',
] as const;
const LAST_CHIP = 60899;
/** A narrower cell has room for four digits. */
const FIVE_DIGITS_WIDTH = 70;
/** Width of a cell for which the effects of the qualities are drawn. */
const CELL_WIDTH = 96;

/** What a cell shows beside the item and its count. */
export interface ItemLook {
    /** Levels of the piece: enhancement, rebirth, forging. */
    strLev?: number;
    refLev?: number;
    forgeLev?: number;
    /** With the effect of its quality. */
    effect?: boolean;
}

export function frameOf(quality: number): string {
    return `bg023_${quality}_png`;
}

function qualityOf(itemType: number, cardType = 0): number {
    return itemType === CARD_ITEM ? s_card.Ins.QueryQua(cardType) : (s_item_type.Ins.Query(itemType)?.quantity ?? 1);
}

/** Takes off a cell what only some items show. */
function clearMarks(slot: Partial<ItemParts>): void {
    for (const name of MARKS) ui.ShowCtrl(slot[name], false);
    for (const name of TEXTS) ui.SetText(slot[name], '');
    ui.SetTxtColor(slot.num, 0xffffff);
    UIEffect.DelSeqAni(slot.ani);
}

/** Shows an item type with a count; type 0, or one without a row, empties the cell. */
export function SetItemById(slot: Slot<ItemParts>, itemType: number, count = 0, look?: ItemLook): void {
    SetItemByItem(slot, s_item_type.Ins.Query(itemType), count, look);
}

/** Shows an item that the player holds, with its levels, or the row of an item type. */
export function SetItemByItem(
    slot: Slot<ItemParts>,
    item: VQItemInfo | s_item_type_item | null | undefined,
    count = 0,
    look: ItemLook = {},
): void {
    if (!slot) return;
    const held = item instanceof VQItemInfo ? item : null;
    const type = held ? held.TypeID : ((item as s_item_type_item | null | undefined)?.id ?? 0),
        isCard = type === CARD_ITEM;
    if (held)
        look = {
            strLev: held.GetAttr(ITEM_ATTR.enhance),
            refLev: held.GetAttr(ITEM_ATTR.markA),
            forgeLev: held.GetAttr(ITEM_ATTR.markB),
            ...look,
        };
    clearMarks(slot);
    keepItem(slot, held ?? type, isCard ? count : undefined);
    ui.SetImg(slot.quality, frameOf(type ? qualityOf(type, count) : 1));
    ui.SetImg(slot.item, isCard || !type ? '' : IconInfoMgr.Ins.QueryItem(type, false));
    ui.SetImg(slot.item0, isCard ? IconInfoMgr.Ins.QueryCard(count) : '');
    ui.ShowCtrl(slot.item, !isCard);
    ui.ShowCtrl(slot.item0, isCard);
    ui.SetText(slot.num, type && !isCard && count > 1 ? countIn(slot, count) : '');
    ui.ShowCtrl(slot.chip, type >= ITEM.firstGodMercenaryChip && type <= LAST_CHIP);
    showLevel(slot.str, look.strLev, slot.strBg);
    showLevel(slot.refLev, look.refLev, slot.refBg);
    showLevel(slot.forgelev, look.forgeLev);
    if (look.effect) SetItemEffectByQua(slot, type, count);
}

function countIn(slot: Slot<ItemParts>, count: number): string {
    return (slot as Partial<DisplayObject>).width! < FIVE_DIGITS_WIDTH ? NarrowFormate(count) : CostFormate(count);
}

function showLevel(label: Label | undefined, lev = 0, back?: ItemParts['strBg']): void {
    ui.SetText(label, lev > 0 ? `+${lev}` : '');
    ui.ShowCtrl(back, lev > 0);
}

/** Notes the item on its cell, where the touch that opens the tip finds it. */
export function keepItem(slot: PartData, item: number | VQItemInfo, cardType?: number): void {
    slot.itemType = item;
    slot.itemData = cardType;
}

/** As it stands in a row of gifts. @param withCount off shows the item alone */
export function SetItemByIdSimple(slot: Slot<ItemParts>, itemType: number, count = 0, withCount = true): void {
    SetItemById(slot, itemType, withCount || itemType === CARD_ITEM ? count : 0);
}

export function SetItemByIdEff(slot: Slot<ItemParts>, itemType: number, count = 0): void {
    SetItemById(slot, itemType, count, { effect: true });
}

/** The icon alone. */
export function SetItemImage(image: Parameters<typeof ui.SetImg>[0], itemType: number): void {
    ui.SetImg(image, itemType ? IconInfoMgr.Ins.QueryItem(itemType, false) : '');
}

/** The large picture that shops and notices show. */
export function ShowItemImg(image: Parameters<typeof ui.SetImg>[0], itemType: number): void {
    ui.SetImg(image, IconInfoMgr.Ins.QueryShowItem(itemType));
}

const followed = new WeakMap<DisplayObject, () => void>();

/** Shows something about amounts of the player's, and again whenever one changes while the part is on the stage, until `isOver`. */
export function followAmounts(part: DisplayObject, itemTypes: Iterable<number>, show: () => void, isOver = () => false): void {
    followed.get(part)?.();
    const types = [...itemTypes],
        rest = () => types.forEach(type => VQAttrObserver.removeEventListener(type, renew, part)),
        listen = () => types.forEach(type => VQAttrObserver.addEventListener(type, renew, part)),
        comeBack = () => {
            listen();
            renew();
        },
        stop = () => {
            rest();
            part.removeEventListener(Event.ADDED_TO_STAGE, comeBack, part);
            part.removeEventListener(Event.REMOVED_FROM_STAGE, rest, part);
        },
        renew = () => (isOver() ? stop() : show());
    show();
    followed.set(part, stop);
    part.addEventListener(Event.ADDED_TO_STAGE, comeBack, part);
    part.addEventListener(Event.REMOVED_FROM_STAGE, rest, part);
    if (part.stage) listen();
}

/** Writes a text about an amount of the player's, and again whenever that changes, as long as the text stands there. */
export function followAmount(label: Label | null | undefined, itemType: number, write: () => void): void {
    let written = '';
    const show = () => {
        write();
        written = label!.text;
    };
    if (label) followAmounts(label, [itemType], show, () => label.text !== written);
}

/** "held/needed", in the colour of enough or missing. */
export function SetItemNum(label: Label | null | undefined, itemType: number, needed: number): void {
    followAmount(label, itemType, () =>
        ui.SetTextByFlag(
            label,
            `${CostFormate(VQComAttrMgr.Ins.QueryAmount(itemType))}/${CostFormate(needed)}`,
            CheckItemNumEx(itemType, needed),
        ),
    );
}

/** A cost: the item's icon, and what is held of it against what is needed. */
export function showCost(icon: Parameters<typeof ui.SetImg>[0], label: Label | null | undefined, itemType: number, needed: number): void {
    SetItemImage(icon, itemType);
    SetItemNum(label, itemType, needed);
}

/** A count between two. */
export function SetRangeItemById(
    slot: Slot<ItemParts>,
    itemType: number,
    min: number,
    max: number,
    withFrame = false,
    withEffect = false,
): void {
    const row = s_item_type.Ins.Query(itemType);
    if (!slot || !row) return;
    SetItemById(slot, itemType);
    ui.SetImg(slot.quality, frameOf(withFrame ? Math.max(1, Math.min(row.quantity, 9)) : 1));
    ui.SetText(slot.num, min === max ? min || '' : ui.text(TEXT.countRange, min, max));
    if (withEffect) SetItemEffectByQua(slot, itemType);
}

// Effects of the quality

/** Plays the effect of a quality on a cell, or the one named; common items have none. */
export function SetItemEffect(slot: Slot<{ ani: ItemParts['ani'] }>, quality: number, effectName = ''): IEffectBase | null {
    if (!slot?.ani) return null;
    UIEffect.DelSeqAni(slot.ani);
    if (!effectName && quality < ANI_EFFECT_MIN_QUALITY) return null;
    const effect = UIEffect.AddEffectFront(slot.ani, effectName || `ui_pzk0${quality}`);
    if (effect) effect.scaleX = effect.scaleY = slot.ani.width / CELL_WIDTH;
    return effect;
}

/** @param count the card's type for an item that is a card */
export function SetItemEffectByQua(slot: Slot<{ ani: ItemParts['ani'] }>, itemType: number, count = 0): IEffectBase | null {
    return SetItemEffect(slot, itemType ? qualityOf(itemType, count) : 0);
}

export const SetItemEffectByQuaEx = SetItemEffectByQua;

// Names

const SHORT_WIDTH = 10,
    SHORT_LENGTH = 5;
/** Cards of this quality have names in pale colours, which are outlined. */
const OUTLINED = 7;

type NamedItem = [label: Label | null | undefined, itemType: number, cardType?: number, fallbackId?: number, fallbackColor?: number];

function setName(isShort: boolean, ...[label, itemType, cardType = 0, fallbackId = 0, fallbackColor = 0xffffff]: NamedItem): void {
    const row = s_item_type.Ins.Query(itemType),
        card = itemType === CARD_ITEM && row ? s_card.Ins.Query(cardType) : undefined;
    if (!label) return;
    const name = itemType === CARD_ITEM ? (card?.name ?? '') : (row?.name ?? ''),
        quality = card?.quality ?? row?.quantity ?? 0;
    if (!row) ui.SetAllTextAttr(label, fallbackId ? ui.text(fallbackId) : '', fallbackColor);
    else
        ui.SetAllTextAttr(
            label,
            isShort && GetStrLen(name) > SHORT_WIDTH ? `${name.slice(0, SHORT_LENGTH)}..` : name,
            card ? GetCardColorByQua(quality) : qualityColorOnPaper(quality),
        );
    if (!isShort || !row) return;
    const outlined = !!card && quality >= OUTLINED && isPaleQualityColor(label.textColor as number);
    ui.SetTxtStrokeColor(label, outlined ? GetStrokeColorByQua(quality) : 0xffffff);
    ui.SetTxtStrokeSize(label, outlined ? 2 : 0);
}

/**
 * An item's name in the colour of its quality; long ones are cut.
 * @param cardType for items that are cards @param fallbackId text for a type without a row
 */
export function SetItemName(...item: NamedItem): void {
    setName(true, ...item);
}

/** The whole name; the label keeps its outline. */
export function SetItemNameFull(...item: NamedItem): void {
    setName(false, ...item);
}

/** A cell with its name below. */
export function SetItemNameById(slot: Slot<NamedItemParts>, itemType: number, count = 0, look?: ItemLook): void {
    if (!slot?.goos_icon) return;
    SetItemName(slot.goods_name, itemType, count);
    SetItemById(slot.goos_icon, itemType, count, look);
}
