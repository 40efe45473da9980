import type { DisplayObject, Group, Image, Label } from '#engine';
import { UIEffect } from '#core';
import {
    ANY_SUPER_ELEMENT,
    CARD_KIND,
    GetEleTextColor,
    GOD_KING_QUALITY,
    GOD_MER_ELE_ANI,
    GodMerMgr,
    MAX_GM_BATTLE_POS,
    POS_BUFF_CFG,
    s_card,
    s_gm_pos_buff_new,
    ui,
    type CardInfo,
    type GMBuffObj,
    type s_card_item,
} from '#game';
import type { Slot } from './parts';

/** Elements above this one are of god kings, and share a look. */
const COMMON = 3;

/** Picture of an element; 0 has none. */
export function GetEleImg(element: number, _small = false): string {
    return element ? `ele_${element}_png` : '';
}

export const GetEleImgEx = GetEleImg;
export const GetGMEleImg = GetEleImg;
export const GetItemEleImg = GetEleImg;

/** Picture of what a god mercenary is good for on the field: 1 to 3. */
export function GetGMGloryEleImg(position: number): string {
    return position ? `gm_pos_${position}_png` : '';
}

/** Name of the effect behind an element. */
export function GetEleAni(element: number): string {
    return GOD_MER_ELE_ANI[Math.min(element, COMMON + 1)] ?? '';
}

type EleParts = Record<'et0' | 'et1', Image> & Record<'ev0' | 'ev1', Label>;

/** One of the two elements that a map asks for, with its value. */
export function ShowEle(skin: Slot<EleParts>, place: 0 | 1, element: number, value: number): void {
    const image = skin?.[`et${place}`],
        label = skin?.[`ev${place}`];
    ui.ShowCtrl(image, !!element);
    ui.SetImg(image, GetEleImg(element));
    ui.ShowCtrl(label, !!element && value !== 0);
    ui.SetAllTextAttr(label, value, GetEleTextColor(element));
}

export function showGMEleIcon(element: number, icon: Image | null | undefined, ani: Group | null | undefined): void {
    ui.SetImg(icon, GetGMEleImg(element));
    UIEffect.DelSeqAni(ani);
    if (element) UIEffect.AddEffectFront(ani, GetEleAni(element));
}

/** An element with the number of its cards. */
export function showGMEleLevIcon(slot: Slot<{ icon: Image; num: Label }>, element: number, count: number): void {
    ui.SetImg(slot?.icon, GetGMEleImg(element));
    ui.SetText(slot?.num, count);
}

/** Shows what a card does on the field; false for cards without a position of their own. */
export function setPositionImg(image: Image | null | undefined, cardType: number): boolean {
    const position = s_card.Ins.getPositionById(cardType);
    ui.SetImg(image, GetGMGloryEleImg(position));
    return !!position;
}

// What the elements of the god mercenaries on the field give together

/** Cards by their position, some of them empty. */
export type CardsByPos = { readonly [position: number]: CardInfo | null | undefined };

interface EleGroups {
    kings: number[];
    common: number[];
}

/** The element that leads three equal groups, if it is among them. */
const FIRST_OF_THREE = 2;

/** Every element as often as there are cards of it, the largest group first. */
function grouped(elements: readonly number[], withTies: boolean): number[] {
    const counts = new Map<number, number>();
    for (const e of [...elements].sort((a, b) => a - b)) counts.set(e, (counts.get(e) ?? 0) + 1);
    const list = [...counts].map(([element, count]) => ({ element, count })).sort(GodMerMgr.Ins.exchangeByNum),
        first = list[0];
    if (withTies && first) {
        const winner = list.find(it => it.element === FIRST_OF_THREE);
        if (winner && list.length === 3 && list.every(it => it.count === first.count))
            [first.element, winner.element] = [winner.element, first.element];
        else {
            const leader = first.element;
            for (const it of list.slice(1)) {
                if (it.count !== first.count || GodMerMgr.Ins.eleCompare(leader, it.element) !== it.element) continue;
                first.element = it.element;
                it.element = leader;
            }
        }
    }
    return list.flatMap(({ element, count }) => Array<number>(count).fill(element));
}

function groups(cardTypes: readonly number[]): EleGroups {
    const cards = cardTypes.map(type => s_card.Ins.Query(type)).filter((it): it is s_card_item => it?.mainType === CARD_KIND.godMercenary);
    const of = (kings: boolean) => cards.filter(it => (it.quality === GOD_KING_QUALITY) === kings).map(it => it.init_ele_type);
    return { kings: grouped(of(true), false), common: grouped(of(false), true) };
}

function typesAt(positions: readonly number[], cards: CardsByPos): number[] {
    return positions.slice(0, MAX_GM_BATTLE_POS).map(p => cards[p]?.TypeID ?? 0);
}

/** The elements of god mercenaries, those of god kings before the others. */
export function GetExpeditionGMBuffArrByTypeId(_positions: unknown, cardTypes: readonly number[]): number[] {
    const { kings, common } = groups(cardTypes);
    return [...kings, ...common];
}

export function GetExpeditionGMBuffArr(positions: readonly number[], cards: CardsByPos): number[] {
    return GetExpeditionGMBuffArrByTypeId(null, typesAt(positions, cards));
}

/** One place of the badges: free or locked while no element stands there. */
type BadgeParts = Record<string, unknown> & { nul?: DisplayObject; lock?: DisplayObject; ani?: Group };

/**
 * Shows the elements as badges, in the parts prefix1 to prefix8; each holds its picture under the name of the prefix.
 * @param open how many places are unlocked
 */
export function SetGMBuff<S extends object>(
    skin: S | null | undefined,
    open: number,
    prefix: string,
    _kind: number,
    positions: readonly number[],
    cards: CardsByPos,
): void {
    const { kings, common } = groups(typesAt(positions, cards)),
        elements = [...kings, ...common];
    for (let n = 1; n <= MAX_GM_BATTLE_POS; n++) {
        const slot: BadgeParts | null = ui.getCtrl(skin, prefix + n),
            element = elements[n - 1];
        if (!slot) continue;
        const picture = slot[prefix] as Image | undefined;
        UIEffect.DelSeqAni(slot.ani);
        ui.ShowCtrl(picture, !!element);
        ui.ShowCtrl(slot.nul, !element && n <= open);
        ui.ShowCtrl(slot.lock, !element && n > open);
        if (!element) continue;
        ui.SetImg(picture, `wdw_35_${element}_png`);
        if (element > COMMON || common.filter(e => e === element).length > 1) UIEffect.AddEffectFront(slot.ani, GetEleAni(element));
    }
}

/**
 * The button to the position buffs: lit while one is in force, with a mark for that of god kings.
 * @param buffs of another formation than the player's main one
 */
export function setGMPosBuffBtn(slot: Slot<{ icon: Image; s_g: DisplayObject; sj_bg: DisplayObject }>, buffs?: GMBuffObj): void {
    const main = s_gm_pos_buff_new.Ins,
        { active_icon, inactive_icon } = POS_BUFF_CFG.GM,
        isSuper = buffs ? ANY_SUPER_ELEMENT in buffs : !!main.is_super_active;
    ui.SetImg(slot?.icon, (buffs ? Object.keys(buffs).length : main.active_common_id) ? active_icon : inactive_icon);
    ui.ShowCtrl(slot?.s_g, isSuper);
    ui.ShowCtrl(slot?.sj_bg, isSuper);
}
