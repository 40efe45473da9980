import type { Button, DisplayObject, Group, Image, Label } from '#engine';
import { UIEffect } from '#core';
import {
    attrLine,
    CARD_ATTR,
    CARD_KIND,
    CARD_PAGE,
    EquipMgr,
    FaceMgr,
    GEQP_STAR_ITEM_NUM,
    GetGEqpExtAttrC,
    GM_EQUIP_STAR_MAX,
    GodMerMgr,
    GOD_TAB,
    IconInfoMgr,
    isMainLookKind,
    IsSpecLookFace,
    ITEM,
    MAX_GEQP_ATTR_STAR,
    openInFront,
    partN,
    s_active_equip,
    s_card,
    s_equip_extra,
    s_equip_suit,
    s_equip_suit_new,
    s_french_ball,
    s_item_type,
    s_rank_cost_attr,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQConstVal,
    WND,
    type s_equip_item,
    type VQItemInfo,
} from '#game';
import { TEXT } from '#texts';
import { frameOf, keepItem, SetItemById, SetItemByIdEff, SetItemEffectByQua } from './items';
import { SetMerBody } from './looks';
import { STAR_OFF, STAR_ON } from './cards';
import type { ItemParts, MasterParts, Nth, Slot } from './parts';

interface AmuletParts extends Pick<ItemParts, 'quality' | 'item' | 'ani'> {
    /** Sign of an empty place. */
    add: DisplayObject;
    star: Label;
    starG: DisplayObject;
}

/** A place for an amulet; type 0 leaves it empty. */
export function SetGMAmuletItem(slot: Slot<AmuletParts>, itemType: number, star = 0): void {
    if (!slot) return;
    ui.ShowCtrl(slot.add, !itemType);
    ui.SetImg(slot.item, itemType ? IconInfoMgr.Ins.QueryItem(itemType) : '');
    ui.SetImg(slot.quality, itemType === ITEM.starAmulet ? '023bg_1_png' : frameOf(itemType ? s_item_type.Ins.QueryQua(itemType) : 1));
    ui.SetText(slot.star, itemType ? star : '');
    ui.ShowCtrl(slot.starG, !!itemType && star > 0);
    keepItem(slot, itemType);
    SetItemEffectByQua(slot, itemType);
}

/** The same for an amulet that the player owns. */
export function SetGMAmuletItemByID(slot: Slot<AmuletParts>, uid: number): void {
    const item = uid ? VQComAttrMgr.Ins.QueryItem(uid) : null;
    SetGMAmuletItem(slot, item?.TypeID ?? 0, item ? GodMerMgr.Ins.GetAmuletStar(item) : 0);
    if (slot && item) keepItem(slot, item);
}

type EquipParts = ItemParts &
    Record<`s${Nth}`, DisplayObject> & {
        bg: DisplayObject;
        /** Short name of the suit. */
        tao_zhuang_type: Label;
        /** Enhancement. */
        qiang_hua_lev: Label;
    };

/** A piece that god mercenaries wear, with its suit, enhancement and star. */
export function SetGMEquipItem(slot: Slot<EquipParts>, equipType: number, enhance = 0, count = 1): void {
    if (!slot) return;
    const row = s_equip_extra.Ins.Query(equipType);
    SetItemById(slot, equipType, count);
    ui.SetText(slot.tao_zhuang_type, row ? s_equip_suit_new.Ins.GetSuitShortDesc(row.suit_id) : '');
    ui.SetText(slot.qiang_hua_lev, `+${enhance}`);
    ui.ShowCtrl(slot.qiang_hua_lev, enhance > 0);
    ui.ShowCtrl(slot.tao_zhuang_type, !!row);
    ui.ShowCtrl(slot.bg, !!row);
    for (let n = 1; n <= GM_EQUIP_STAR_MAX; n++) ui.ShowCtrl(partN(slot, 's', n), n === row?.star_lev);
}

/** An artifact with a text for its level. */
export function SetGMSoulItem(slot: Slot<EquipParts>, itemType: number, levelText: string | number = '', _cardType = 0): void {
    SetGMEquipItem(slot, itemType);
    ui.SetText(slot?.qiang_hua_lev, levelText);
    ui.ShowCtrl(slot?.qiang_hua_lev, levelText !== '');
}

/** Stars of a piece of equipment as one mark. */
export function setEquipStar(slot: Slot<{ star: Label; starG: DisplayObject }>, star: number, quality: number): void {
    ui.SetTextByQua(slot?.star, star, quality);
    ui.ShowCtrl(slot?.starG, star > 0);
}

export const SetHolyBeastLotteryItemById = SetItemByIdEff;

/** A pet-equipment box by its row. */
export function SetPetEquipBoxByItem(
    slot: Slot<ItemParts>,
    box: { readonly itemType: number; readonly icon?: string } | null | undefined,
): void {
    SetItemById(slot, box?.itemType ?? 0);
    if (box) ui.SetImg(slot?.item, s_french_ball.Ins.QueryIconByID(box.itemType));
}

/** The look of a piece that the daily activity raises. @param place its number among the looks of that piece */
export function SetActiveEquip(image: Image | null | undefined, equipType: number, place: number): void {
    const look = s_active_equip.Ins.QueryLookArr(equipType)[place - 1];
    ui.SetImg(image, look ? `active_equip_${equipType}_${place}_png` : '');
}

type FaceParts = Record<`s${Nth}`, Image> &
    Record<'star_page' | 'def' | 'flag' | 'choosed' | 'normal_G' | 'upequip_G' | 'equiped' | 'unactivated', DisplayObject> & {
        icon: Image;
        icon_name: Label;
        battlePower: Label;
    };
const FACE_STARS = 5;

/** A face that the player may wear; without a card the place is empty. */
export function SetFaceItem(slot: Slot<FaceParts>, cardType: number): void {
    if (!slot) return;
    const card = s_card.Ins.Query(cardType),
        special = IsSpecLookFace(cardType),
        rank: number = VQCardInfoMgr.Ins.GetCardInfoByTypeId(cardType)?.GetAttr(CARD_ATTR.rank, 0) ?? 0;
    for (const part of [slot.star_page, slot.battlePower]) ui.ShowCtrl(part, !special);
    ui.ShowCtrl(slot.def, special);
    for (const part of [slot.flag, slot.choosed]) ui.ShowCtrl(part, false);
    ui.ShowCtrl(slot.normal_G, !!card);
    ui.ShowCtrl(slot.upequip_G, !card);
    if (!card) return;
    ui.SetText(slot.icon_name, card.name);
    ui.SetImg(slot.icon, IconInfoMgr.Ins.QueryCard(cardType));
    for (let n = 1; n <= FACE_STARS; n++) ui.SetImg(partN(slot, 's', n), n <= rank ? STAR_ON : STAR_OFF);
    ui.SetStr(slot.battlePower, TEXT.suitPower, s_rank_cost_attr.Ins.Query(CARD_KIND.face, cardType, rank)?.battle_power ?? 0);
    ui.ShowCtrl(slot.equiped, FaceMgr.Ins.CheckOn(cardType));
    ui.ShowCtrl(slot.unactivated, !special && !rank);
}

interface BuyParts extends Record<'selected_bg1' | 'selected_bg2' | 'is_got', DisplayObject> {
    bt_pre: Button;
    mName: Label;
    body: Group;
}

/** A god beast that can be bought, shown by the item that activates it. */
export function SetBuyItem(slot: Slot<BuyParts>, itemType: number, selected = false, showGot = false): void {
    const card = s_card.Ins.QueryByActItem(itemType);
    if (!slot || !card) return;
    if (slot.bt_pre) slot.bt_pre.cardTID = card.id;
    ui.SetTextByQua(slot.mName, card.name, card.quality);
    SetMerBody(slot.body, card.id);
    for (const part of [slot.selected_bg1, slot.selected_bg2, slot.bt_pre]) ui.ShowCtrl(part, selected);
    ui.ShowCtrl(slot.is_got, showGot && !!ui.callInsFn('WndGetShenBeast', 'IsGodBeastGot', card.id));
}

/** Opens the window of the look that an item activates. */
export function JumpSkin(itemType: number): void {
    const card = s_card.Ins.GetAcivateCard(itemType),
        mainType = s_card.Ins.GetAcivateType(itemType);
    if (!card) return;
    if (mainType === CARD_KIND.title || mainType === CARD_KIND.dress) openInFront(WND.wardrobe, mainType, card);
    else if (isMainLookKind(mainType)) openInFront(WND.appearanceBook, mainType, card);
    else if (mainType === CARD_KIND.mercenary) openInFront(WND.petTraining, CARD_PAGE.rank, card);
    else if (mainType === CARD_KIND.headRing) openInFront(WND.headRings, card);
    else if (mainType === CARD_KIND.godMercenary) openInFront(WND.godMercenaryMain, GOD_TAB.info, card);
}

/** A soul bead: 0 locked, 1 open, 2 awake. */
export function SetSoulBead(slot: Slot<{ bead: Image; lock: DisplayObject; txt: Label }>, state: number, text: string | number): void {
    if (!slot) return;
    const isOpen = state === 1 || state === 2;
    UIEffect.DelSeqAni(slot as DisplayObject);
    const effect = state === 2 ? UIEffect.AddEffectFront(slot as DisplayObject, 'lingzhu') : null;
    effect?.SetPos(21, 28);
    ui.SetImg(slot.bead, state === 2 ? 'bg126_2_png' : 'bg126_1_png');
    ui.ShowCtrl(slot.lock, !isOpen);
    ui.ShowCtrl(slot.txt, isOpen);
    if (isOpen) ui.SetText(slot.txt, text);
}

type DescParts = Record<`attr${Nth}`, DisplayObject> &
    Record<`geqp_ext_attr${Nth}`, Label> &
    Record<`star${Nth}`, Image> &
    Record<`lock${Nth}`, DisplayObject>;

/** An extra attribute of god equipment. */
export interface ExtAttr {
    eType: number;
    val: number;
    quality: number;
    star: number;
}
const DESC_ROWS = 6,
    EXT_ATTRS = 13,
    GREEN = 0x00ff00;

/**
 * The extra attributes of god equipment: those that it has, those that are open and blank, and those to come.
 * @param useRebornStar counts the stars since its rebirth @param showLocked says at which star the rest opens
 */
export function SetGEqpDesc(
    skin: Slot<DescParts>,
    row: s_equip_item | null | undefined,
    item: VQItemInfo | ExtAttr[] | null | undefined,
    useRebornStar = false,
    showLocked = false,
): void {
    if (!skin) return;
    let n = 1;
    const line = (text: string, color: number, star: number, isLocked: boolean) => {
        const label = partN(skin, 'geqp_ext_attr', n),
            image = partN(skin, 'star', n);
        ui.showInLayout(partN(skin, 'attr', n), true);
        ui.SetTxtColor(label, color);
        ui.SetTextFlow(label, text);
        ui.ShowCtrl(image, star > 0);
        if (star > 0) ui.SetImg(image, `wld_bgp118_${star}_png`);
        ui.ShowCtrl(partN(skin, 'lock', n), isLocked);
        n++;
    };
    if (row) {
        const attrs: ExtAttr[] = Array.isArray(item) ? item : (item?.GetAttr(EXT_ATTRS, []) ?? []);
        for (const { eType, val, quality, star } of attrs) {
            if (!eType || !val || n > DESC_ROWS) continue;
            const known = star >= 1 && star <= MAX_GEQP_ATTR_STAR;
            line(attrLine(eType, val, quality), 0xffffff, known ? star : 0, !known);
        }
        const open = GetGEqpExtAttrC(row.quality, useRebornStar ? row.equ_star : row.star);
        while (n <= open && n <= DESC_ROWS) line(VQConstVal.ATTR_BLANK_STR, 0xffffff, 0, false);
    }
    while (n <= DESC_ROWS && showLocked) line(ui.text(TEXT.attributesFromStars, GEQP_STAR_ITEM_NUM[n] ?? 0), GREEN, 0, true);
    for (; n <= DESC_ROWS; n++) ui.showInLayout(partN(skin, 'attr', n), false);
}

const MASTER_IMAGES: Readonly<Record<number, string>> = { 5: 'q8_wd101_png', 6: 'q8_wd101_1_png', 8: 'vxwd125_png' };

/** The master of a kind of equipment: its level and the way to the next one. */
export function setMasterComponent(slot: Slot<MasterParts>, kind: number): void {
    const info = EquipMgr.Ins.MasterInfo(kind);
    if (!slot || !info) return;
    const [current, next] = info.arr,
        lev = s_equip_suit.Ins.GetMasterLev(current);
    ui.SetText(ui.getCtrl(slot, 'master,rank'), lev > 0 ? ui.text(TEXT.rank, lev) : '');
    ui.ShowCtrl(slot.g_pro, !!next);
    ui.ShowCtrl(slot.master_rate, !!next);
    if (next) {
        const value = EquipMgr.Ins.getMasterNextValue(kind, next),
            max = EquipMgr.Ins.getMasterNextMaxValue(kind, next);
        // `master_rate` has the count.
        ui.SetPrgMaxVal(slot.pro, max);
        ui.SetPrgVal(slot.pro, value);
        ui.SetStr(slot.master_rate, TEXT.countOfMost, value, max);
    }
    const reached = !!next && EquipMgr.Ins.CheckMaster(kind, next.mLev, next.mQua);
    if (reached) UIEffect.AddEffectFront(slot.ani, 'ui_kuosan');
    else UIEffect.DelSeqAni(slot.ani, 'ui_kuosan');
    ui.ShowCtrl(slot.flag, reached);
    ui.SetBtnImg(slot.master, MASTER_IMAGES[kind] ?? 'vxbg1056_png');
}
