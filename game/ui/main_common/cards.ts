import type { DisplayObject, Image, Label } from '#engine';
import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    GodMerMgr,
    IconInfoMgr,
    ITEM,
    ownAttr,
    ownName,
    s_card,
    s_card_sound,
    SDKIconMgr,
    ui,
    type CardInfo,
} from '#game';
import { TEXT } from '#texts';
import { GetEleImgEx, setPositionImg } from './elements';
import { CARD_ITEM, frameOf, SetItemById, SetItemEffect } from './items';
import type { CardParts, ItemParts, Nth, Slot } from './parts';
import { SetRoleIcon, showJobQuality } from './players';

// Stars

export const STAR_ON = 'bg89_png',
    STAR_OFF = 'bg89_1_png',
    STAR_TOP = 'bg89_3_png';

/** So many stars of a god mercenary stand in a row; further ones turn them to the second tier. */
export const GOD_STARS = 9;

/** A row of stars. */
export type StarParts = Record<`s${Nth}`, Image>;

/**
 * Stars in the parts `s1`, `s2` ... Once all are lit, the next ones turn them to the second tier.
 * @param places how many there are; the others are hidden
 */
export function SetStarG(skin: Slot<StarParts>, stars: number, places = 10, lit = STAR_ON, unlit = STAR_OFF, second = STAR_TOP): void {
    for (let n = 1, image; (image = ui.getCtrl(skin, `s${n}`)); n++) {
        ui.showInLayout(image, n <= places);
        ui.SetImg(image, stars >= places + n ? second : stars >= n ? lit : unlit);
    }
}

/** Stars of a card: as many places as its kind has. */
export function showStar(skin: Slot<StarParts>, stars: number, mainType: number): void {
    SetStarG(skin, stars, mainType === CARD_KIND.mercenary ? 7 : mainType === CARD_KIND.godMercenary ? GOD_STARS : 10);
}

export const showStar2 = showStar;

/** Only the lit stars, for small pictures of cards and skills. */
export function showIconStar(skin: Slot<StarParts>, stars: number, mainType = 0, _isSkill = false): void {
    SetStarG(skin, stars, Math.min(stars, mainType === CARD_KIND.godMercenary ? GOD_STARS : 7));
}

/** The one to three stars of a won battle. */
export function ShowStarByPoint(skin: Slot<StarParts>, points: number): void {
    SetStarG(skin, points, 3);
}

export const ShowStarWndByPoint = ShowStarByPoint;
export const ShowStarGroup = ShowStarByPoint;

// Marks of a card

/** Pennant of a card's quality; better cards of a quality have one of their own. */
export function SetPointByQua(image: Image | null | undefined, quality: number, subType = 0): void {
    ui.SetImg(image, quality ? `card_qua_${quality}${subType > 1 ? '_1' : ''}_png` : '');
}

export function getPetIconByTypeId(cardType: number): string {
    return IconInfoMgr.Ins.QueryCard(cardType);
}

export const getBossIconByTypeId = getPetIconByTypeId;

/** The voice of a god mercenary. */
export function playGMSpeak(cardType: number): void {
    s_card_sound.Ins.Query(cardType);
}

// Pictures of cards

/** An owned card: icon, name, rank and stars. */
export function ShowMerIcon(slot: Slot<CardParts & StarParts>, card: CardInfo | null | undefined): void {
    if (!slot || !card) return;
    const row = s_card.Ins.Query(card.TypeID);
    ui.ShowCtrl(slot, true);
    ui.SetImg(slot.icon, getPetIconByTypeId(card.TypeID));
    ui.SetImg(slot.bg, card.GetAttr(CARD_ATTR.variantLook, 0) ? 'bg86_4_png' : 'bg86_2_png');
    for (const part of [slot.lock, slot.selected, slot.flag, slot.label_g, slot.battle_flag]) ui.ShowCtrl(part, false);
    ui.SetTextByQua(slot.Name, row ? s_card.Ins.GetDefName(card) : '', row?.quality ?? 0);
    ui.ShowCtrl(slot.ad, true);
    ui.SetStr(slot.ad, TEXT.level, card.GetAttr(CARD_ATTR.rank, 0));
    showIconStar(slot, card.GetAttr(CARD_ATTR.soulLevel, 0), card.mainType);
}

/** A card type, or an empty place for 0. Of the hero it shows the player's own face. */
export function showCardIcon(slot: Slot<CardParts>, cardType: number, star = 0, lev = 0): void {
    if (!slot) return;
    const card = s_card.Ins.Query(cardType),
        isHero = card?.mainType === CARD_KIND.hero;
    ui.SetImg(slot.bg, frameOf(card && !isHero ? card.quality : 1));
    SDKIconMgr.Ins.forget(slot.icon);
    ui.SetImg(slot.icon, card && !isHero ? IconInfoMgr.Ins.QueryCard(cardType) : '');
    ui.SetText(slot.lev, lev && !isHero ? lev : '');
    ui.showInLayout(slot.starG, !!card && star > 0);
    ui.SetText(slot.star, star);
    ui.showInLayout(slot.element_user, card?.mainType === CARD_KIND.mercenary || card?.mainType === CARD_KIND.godMercenary);
    ui.SetImg(slot.element_user, GetEleImgEx(card?.init_ele_type ?? 0));
    ui.showInLayout(slot.position, card?.mainType === CARD_KIND.godMercenary && setPositionImg(slot.position, cardType));
    ui.ShowCtrl(slot.battle, false);
    ui.showInLayout(slot.hp_g, false);
    SetItemEffect(slot, card?.quality ?? 0);
    if (!isHero) return;
    showJobQuality(slot.bg, GodMerMgr.Ins.GetJobSkillQua() || 1);
    ui.SetText(slot.Name, ownName());
    SetRoleIcon(slot.icon, ownAttr(ATTR.look), ownAttr(ATTR.id));
}

/** A card, or the one of a chip, in an item's cell. */
export function SetCardById(slot: Slot<ItemParts>, id: number, _look = 0): void {
    SetItemById(slot, id ? CARD_ITEM : 0, id % ITEM.merChipPrefix);
}

export const SetCardByCardId = SetCardById;

interface DispatchParts extends Pick<ItemParts, 'item0' | 'num' | 'quality'> {
    bg: Image;
    bg1: Image;
    icon0: Image;
    element_user0: Image;
    position0: Image;
    star0: Label;
    starG0: DisplayObject;
}

/** A card of a crew. */
export function SetCardByItemByDispatch(slot: Slot<DispatchParts>, card: CardInfo | null | undefined): void {
    const row = card && s_card.Ins.Query(card.TypeID);
    if (!slot || !card || !row) return;
    const star = card.GetAttr(CARD_ATTR.starLevel, 0);
    ui.SetImg(slot.item0, IconInfoMgr.Ins.QueryCard(row.id));
    ui.ShowCtrl(slot.item0, true);
    ui.SetText(slot.num, '');
    for (const image of [slot.quality, slot.bg, slot.bg1]) ui.SetImg(image, frameOf(row.quality));
    ui.SetImg(slot.icon0, IconInfoMgr.Ins.QueryCard(row.id));
    ui.SetImg(slot.element_user0, GetEleImgEx(row.init_ele_type));
    setPositionImg(slot.position0, row.id);
    ui.SetText(slot.star0, star);
    ui.showInLayout(slot.starG0, star !== 0);
}
