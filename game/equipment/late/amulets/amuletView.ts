import { type DisplayObject, type Image, type Label } from '#engine';
import { UIEffect } from '#core';
import {
    AMULET_BASE_SKILLS,
    amuletAttributeSkills,
    amuletQuality,
    AMULETSKILLNUM,
    amuletSkills,
    CardInfo,
    cardWearing,
    getGMELEDesc,
    GetColorByQua,
    GodMerMgr,
    hasSkillKind,
    ITEM,
    MainCommon,
    openInFront,
    partN,
    s_card,
    s_item_type,
    SKILL_TAB,
    ui,
    VQItemInfo,
    WND,
} from '#game';
import { StarShineAmuletMgr } from '#late';
import type { AmuletLinesSkin, AmuletPlaceSkin, AmuletTipSkin } from '#types';
import { TEXT } from '#texts';

type Amulet = VQItemInfo | null | undefined;

const EMPTY_PLACE = 0xffe9a3;

/** The pages of the amulet workshop. */
export const AMULET_WORK = { compose: 1, starUp: 2, dismantle: 3, recast: 4 };

/** The type of the rows of `s_card_score` that score skills. */
export const AMULET_SKILL_SCORE = 1;

export function openAmuletWork(page: number, uid = 0): void {
    openInFront(WND.equipmentWorkshop, ITEM.firstAmulet, page, uid);
}

/** @param cardType the card whose recommended skills are marked */
export function openAmuletHandbook(cardType = 0): void {
    ui.openFor(WND.skillHandbook, SKILL_TAB.amulets, cardType);
}

/** What the lines of an amulet show. */
export interface AmuletLines {
    skills?: readonly number[];
    attributeSkills?: readonly number[];
    /** The text of an amulet without any skill. */
    none?: string;
    /** Skills that suit this card are marked. */
    card?: CardInfo | null;
    /** Why a slot is empty, and why an attribute skill doesn't work. */
    lockOf?: (slot: number) => string;
    conditionOf?: (skill: number) => string;
    /** Skills of these kinds are marked as doubles. */
    doubles?: readonly number[];
}

export function showSkillLines(part: AmuletLinesSkin & DisplayObject, lines: AmuletLines): void {
    const { skills = [], attributeSkills = [], none = '', card, lockOf, conditionOf, doubles = [] } = lines;
    for (let slot = 1; slot <= AMULETSKILLNUM; slot++) {
        const line = partN(part, 'skill', slot)!,
            skill = skills[slot - 1] ?? 0,
            lock = lockOf?.(slot) ?? '';
        ui.showInLayout(line, !!skill || !!lock);
        MainCommon.showSkillCompDesc(line, skill, lock);
        MainCommon.setAmuletSkillIsRecommend(line.skill1.flag2, skill, card?.TypeID ?? 0);
        ui.ShowCtrl(line.have_learn, hasSkillKind(doubles, skill));
    }
    for (let n = 1; n <= AMULET_BASE_SKILLS; n++) {
        const skill = attributeSkills[n - 1] ?? 0;
        MainCommon.showAtttrSkillCompDesc(partN(part, 'sx', n), skill, conditionOf?.(skill), hasSkillKind(doubles, skill));
    }
    ui.showInLayout(part.skills_g, skills.some(Boolean));
    ui.showInLayout(part.sxG, attributeSkills.some(Boolean));
    ui.showInLayout(part.none, !!none && !skills.some(Boolean));
    ui.SetText(part.none, none);
    ui.ShowCtrl(part, !!none || [...skills, ...attributeSkills].some(Boolean));
}

/** All skills of an amulet, as they would serve a card: by default the one that wears it. */
export function showAmuletLines(part: AmuletLinesSkin & DisplayObject, amulet: Amulet, more: AmuletLines = {}): void {
    const rules = StarShineAmuletMgr.Ins,
        { card = cardWearing(amulet) } = more;
    showSkillLines(part, {
        skills: amuletSkills(amulet),
        attributeSkills: amuletAttributeSkills(amulet),
        none: amulet ? ui.text(TEXT.amuletOnlyMaterial) : '',
        lockOf: slot => (amulet?.TypeID === ITEM.starAmulet ? rules.lockedSkillTip(GodMerMgr.Ins.GetAmuletStar(amulet), slot) : ''),
        conditionOf: skill => rules.lockAttrTipsbyItem(card, skill, amulet),
        ...more,
        card,
    });
}

/** A starshine amulet's name begins with its element. */
export function amuletName(amulet: VQItemInfo): string {
    const name = s_item_type.Ins.QueryName(amulet.TypeID);
    return amulet.TypeID === ITEM.starAmulet ? `${getGMELEDesc(StarShineAmuletMgr.Ins.getAmuletEle(amulet))}·${name}` : name;
}

/** In the colour of its quality. */
export function showAmuletName(label: Label, amulet: VQItemInfo, onPaper = false): void {
    ui.SetAllTextAttr(label, amuletName(amulet), GetColorByQua(amuletQuality(amulet), onPaper));
}

/** @param empty what stands below a place without an amulet */
export function showAmuletPlace(place: AmuletPlaceSkin, amulet: Amulet, empty = '', removable = false): void {
    MainCommon.SetGMAmuletItemByID(place.hufu, amulet?.ID ?? 0);
    if (amulet) showAmuletName(place.tishi, amulet);
    else ui.SetAllTextAttr(place.tishi, empty, EMPTY_PLACE);
    ui.ShowCtrl(place.sub, removable && !!amulet);
}

export function lockAmuletPlace(place: AmuletPlaceSkin, locked: boolean): void {
    ui.ShowCtrl(place.lock, locked);
    if (locked) ui.ShowCtrl(place.hufu.add, false);
}

/** The sky and the aura of a starshine amulet's element; the plain stage for any other. */
export function showAmuletSky(sky: Image, aura: AmuletTipSkin['gx'], amulet: Amulet): void {
    const choice = amulet?.TypeID === ITEM.starAmulet ? StarShineAmuletMgr.Ins.getElementChoice(amulet) : 0;
    ui.SetImg(sky, choice > 0 ? `vxbg1843_${choice}_png` : 'amulet_stage_png');
    UIEffect.DelSeqAni(aura);
    if (choice > 0) UIEffect.AddEffectFront(aura, `xyhf_${choice}`);
}

export function wearerText(amulet: Amulet): string {
    const card = cardWearing(amulet);
    return card ? ui.text(TEXT.amuletWornBy, s_card.Ins.QueryName(card.TypeID)) : '';
}
