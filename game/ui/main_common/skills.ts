import { TouchEvent, type DisplayObject, type Image, type Label } from '#engine';
import { UIEffect } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    Groom_hufu_skill,
    IconInfoMgr,
    PAPER_COLOR,
    s_amulet_attr,
    s_card,
    s_card_learn_skill,
    s_skill,
    s_skill_item,
    s_skill_sign,
    s_team_skill_cost,
    showStarGs,
    SkillSoulInfoMgr,
    ui,
    VQCardInfoMgr,
    WND,
    WndRoleSkillTbl,
    type CardInfo,
} from '#game';
import { TEXT } from '#texts';
import { showIconStar, type StarParts } from './cards';
import { GetGMGloryEleImg } from './elements';
import { frameOf } from './items';
import type { SkillParts, Slot } from './parts';

type SkillSlot = Slot<SkillParts & StarParts>;

/** A skill that can be learned again and again, from its race. */
export const RACE_LEARNING = 3;

// Pictures

export function getSkillRes(skillId: number): string {
    const icons = IconInfoMgr.Ins;
    return icons.QuerySkill(s_skill.Ins.GetEffectSkillId(skillId)) ?? icons.QuerySkill(s_skill.getSkillType(skillId)) ?? '';
}

/** Frame of a skill, or of a quality. */
export function getSkillBg(skillOrQuality: number): string {
    return frameOf(
        skillOrQuality < 10 ? Math.max(1, skillOrQuality) : s_skill.Ins.GetSkillQua(s_skill.Ins.GetEffectSkillId(skillOrQuality)) || 1,
    );
}

export const getPetSkillBg = getSkillBg;

/** How a skill is learned. */
export function setLearnTypeIcon(image: Image | null | undefined, skillId: number): void {
    const type = s_card_learn_skill.Ins.GetLearnType(skillId);
    ui.SetImg(image, type > 0 ? `learn_${type}_png` : '');
}

/** Mark of a god skill, by the card attribute that holds it. */
export function SetSkillTypeImg(image: Image | null | undefined, cardAttr: number): void {
    ui.ShowCtrl(image, cardAttr === CARD_ATTR.godSkill);
}

export function SetSkillEffect(slot: Slot<{ ani: SkillParts['ani'] }>, skillId: number): void {
    UIEffect.DelSeqAni(slot?.ani);
    const effect = s_skill.Ins.getAniRes(skillId);
    if (effect) UIEffect.AddEffectFront(slot?.ani, effect);
}

/** A level as stars; 0 hides them. */
export function SetPetSkillIconByLev(slot: SkillSlot, lev: number): void {
    ui.ShowCtrl(slot?.starG, lev > 0);
    showIconStar(slot, lev, 0, true);
}

/** The recommended mark of an amulet's skill. */
export function setAmuletSkillIsRecommend(mark: DisplayObject | null | undefined, skillId: number, cardType: number): void {
    ui.ShowCtrl(mark, Groom_hufu_skill.Ins.isRecommendSkill(skillId, cardType));
}

// What the slots share

type Mark = { [K in keyof SkillParts]: SkillParts[K] extends DisplayObject ? K : never }[keyof SkillParts];

function show(slot: Partial<SkillParts>, marks: Partial<Record<Mark, boolean>>): void {
    for (const name in marks) ui.ShowCtrl(slot[name as Mark], marks[name as Mark]!);
}

const hide = (...names: Mark[]): Partial<Record<Mark, boolean>> => Object.fromEntries(names.map(name => [name, false]));

/** Icon and frame. */
function draw(slot: Partial<SkillParts>, skillId: number): void {
    ui.SetImg(slot.lev, getSkillBg(skillId));
    ui.SetImg(slot.iconDisplay ?? slot.icon, getSkillRes(skillId));
}

function sign(slot: Partial<SkillParts>, skillId: number, flag = false): void {
    ui.SetImg(slot.jiao_biao, s_skill_sign.Ins.GetIcon(skillId, flag));
}

/** A skill's level as a number, or as stars for those kinds that have them. */
function showLevel(slot: Partial<SkillParts & StarParts>, skillId: number, lev: number, exists = true): void {
    const inStars = showStarGs(skillId);
    ui.ShowCtrl(slot.skilllev, exists && !inStars);
    ui.SetText(slot.skilllev, lev);
    SetPetSkillIconByLev(slot, inStars ? lev : 0);
}

const rowOf = (skillId: number) => (skillId ? s_skill.Ins.Query(skillId) : undefined);
/** The row of a skill, or of its first level when it isn't learned. */
const effective = (skillId: number) => (skillId ? s_skill.Ins.Query(s_skill.Ins.GetEffectSkillId(skillId)) : undefined);

/** The look of a place without a skill. */
export function restorePetSkillIcon(slot: SkillSlot): void {
    if (!slot) return;
    ui.SetImg(slot.iconDisplay ?? slot.icon, '');
    ui.SetImg(slot.lev, frameOf(1));
    for (const image of [slot.lev0, slot.lev1, slot.jiao_biao]) ui.SetImg(image, '');
    ui.SetText(slot.skilllev, '');
    SetPetSkillIconByLev(slot, 0);
    slot.ani && UIEffect.DelSeqAni(slot.ani);
    slot.skill_id = 0;
}

// Talents

const TALENT_MARKS = hide('is_selected', 'empty', 'not_open', 'lock', 'new_flag');

/** A talent that isn't learned yet. @param showVz with the mark of the race's talents */
export function PreShowSkillTalentInfo(slot: SkillSlot, skillId: number, showVz = false, hideName = true): void {
    const row = rowOf(skillId);
    ui.ShowCtrl(slot, !!row);
    if (!slot || !row) return;
    draw(slot, skillId);
    sign(slot, skillId);
    show(slot, { ...TALENT_MARKS, skilllev: false, skillname: !hideName, vz: showVz });
    ui.SetText(slot.skillname, row.name);
}

/** A talent of the race with its level. @param showMax with the highest one */
export function ShowRaceTalentInfo(slot: SkillSlot, skillId: number, showVz = false, showMax = false): void {
    const row = rowOf(skillId);
    ui.ShowCtrl(slot, !!row);
    if (!slot || !row) return;
    slot.skillId = skillId;
    draw(slot, skillId);
    sign(slot, skillId);
    show(slot, { ...TALENT_MARKS, vz: showVz });
    ui.SetText(slot.skillname, row.name);
    ui.SetText(slot.skilllev, showMax ? s_skill.Ins.GetSkillMaxLev(skillId) : row.GetLev(skillId));
}

/** A talent without its level. @param flag takes the corner mark of amulet skills */
export function ShowTalentInfo(
    slot: SkillSlot,
    skillId: number,
    selected = false,
    locked = false,
    hideName = false,
    showVz = false,
    flag = false,
): void {
    const row = rowOf(skillId);
    ui.ShowCtrl(slot, !!row);
    if (!slot || !row) return;
    draw(slot, skillId);
    sign(slot, skillId, flag);
    show(slot, { ...TALENT_MARKS, is_selected: selected, lock: locked, skilllev: false, skillname: !hideName, vz: showVz });
    ui.SetText(slot.skillname, row.name);
}

/** How `ShowTalentInfoEx` shows a talent. */
export interface TalentLook {
    selected?: boolean;
    locked?: boolean;
    /** Without a skill the place looks free, not closed. */
    emptyLook?: boolean;
    isNew?: boolean;
    showName?: boolean;
    showVz?: boolean;
    /** Takes the corner mark of amulet skills. */
    flag?: boolean;
    /** Marked as a talent of the race. */
    forceSwk?: boolean;
}

/** A place for a talent, with level, stars and the manner of learning. */
export function ShowTalentInfoEx(slot: SkillSlot, skillId: number, look: TalentLook = {}): void {
    if (!slot) return;
    const {
            selected = false,
            locked = false,
            emptyLook = false,
            isNew = false,
            showName = true,
            showVz = false,
            flag = false,
            forceSwk = false,
        } = look,
        row = rowOf(skillId);
    show(slot, {
        new_flag: isNew,
        vz: showVz,
        jiao_biao: !!row,
        is_selected: selected,
        lock: locked,
        empty: !row && emptyLook,
        not_open: !row && !emptyLook,
    });
    ui.SetImg(slot.lev, getSkillBg(skillId));
    ui.SetImg(slot.iconDisplay ?? slot.icon, row ? getSkillRes(skillId) : '');
    ui.SetText(slot.skillname, row?.name ?? '');
    setLearnTypeIcon(slot.lev1, skillId);
    const ofRace = forceSwk || (!!row && s_card_learn_skill.Ins.GetLearnType(skillId) === RACE_LEARNING);
    show(slot, { swk: ofRace, lev1: !row || !ofRace });
    if (!row) {
        ui.ShowCtrl(slot.skilllev, false);
        return;
    }
    sign(slot, skillId, flag);
    ui.ShowCtrl(slot.skillname, showName);
    showLevel(slot, skillId, row.GetLev(skillId));
    slot.skillId = skillId;
}

// Skills of amulets

/** What a touch on a part opens; drawing the part again only changes the value. */
const opens = new WeakMap<DisplayObject, { wnd: number; value: unknown }>();

function openKept(e: TouchEvent): void {
    const it = opens.get(e.currentTarget as DisplayObject);
    if (it?.value) ui.openFor(it.wnd, it.value);
}

function openOnTouch(part: DisplayObject | undefined, wnd: number, value: unknown): void {
    if (!part) return;
    opens.set(part, { wnd, value });
    ui.AddEvt(part, TouchEvent.END, openKept);
}

/** An amulet's skill; a touch opens its tip. */
export function showSkillItem(slot: SkillSlot, skillId: number, locked = false): void {
    if (!slot) return;
    const row = rowOf(skillId);
    show(slot, { ...hide('is_selected', 'empty', 'skill_flag', 'sui_ji', 'lev1'), lock: locked, icon: !!row });
    ui.SetImg(slot.icon, row ? getSkillRes(skillId) : '');
    ui.SetText(slot.skillname, row?.name ?? '');
    ui.SetText(slot.skilllev, row ? row.GetLev(skillId) : '');
    sign(slot, skillId, true);
    openOnTouch(slot as DisplayObject, WND.amuletSkillTip, skillId);
}

interface SkillDescParts {
    skill_g1: DisplayObject;
    skill_name1: Label;
    skill_explain1: Label;
    skill1: Partial<SkillParts & StarParts>;
    /** Text in place of a skill. */
    wjs: Label;
}

/** A skill with name and description. @param fallback what stands there without a skill */
export function showSkillCompDesc(
    panel: Slot<SkillDescParts>,
    skillId: number,
    fallback: string,
    ownedColor = PAPER_COLOR.label,
    otherColor = 0x707070,
): void {
    if (!panel) return;
    const row = rowOf(skillId);
    ui.ShowCtrl(panel.skill_g1, !!row || !!fallback);
    ui.ShowCtrl(panel.wjs, !row && !!fallback);
    if (!row && !fallback) return;
    ui.SetText(panel.skill_name1, row?.name ?? '');
    ui.SetAllTextAttr(panel.skill_explain1, row ? row.getDesc(true) : '', ownedColor);
    ui.SetAllTextAttr(panel.wjs, row ? '' : fallback, otherColor);
    showSkillItem(panel.skill1, skillId, !row);
}

interface AttrSkillParts extends Record<'sx_g1' | 'gt1' | 'ts_title' | 'tip', DisplayObject> {
    position1: Image;
    title1: Label;
    lev1: Label;
}

/** A skill of an amulet that asks for a place on the field. @param condition why it doesn't work now @param showTitle marks it as a second one of its kind */
export function showAtttrSkillCompDesc(
    panel: Slot<AttrSkillParts>,
    skillId: number,
    condition: unknown = null,
    showTitle = false,
    color = PAPER_COLOR.label,
    lockedColor = 0x707070,
): void {
    const row = rowOf(skillId),
        attr = s_amulet_attr.Ins.QueryBySkill(skillId);
    ui.ShowCtrl(panel?.sx_g1, !!row && !!attr);
    if (!panel || !row || !attr) return;
    const textColor = condition ? lockedColor : color;
    ui.SetImg(panel.position1, GetGMGloryEleImg(attr.gm_pos));
    ui.SetImgByFlag2(panel.position1, !condition);
    ui.SetTxtColor(panel.title1, textColor);
    if (condition) ui.SetText(panel.title1, row.getDesc(true));
    else ui.SetTextFlow(panel.title1, row.desc);
    ui.SetAllTextAttr(panel.lev1, ui.text(TEXT.levelShort) + row.GetLev(skillId), textColor);
    ui.ShowCtrl(panel.gt1, !!condition);
    ui.ShowCtrl(panel.ts_title, showTitle);
    openOnTouch(panel.tip, WND.amuletSkillLock, condition);
}

// Skills of cards

/** All skills of a card, in the parts `skill1`, `skill2` ... */
export function ShowSkill(skin: object | null | undefined, card: CardInfo | null | undefined): void {
    if (!skin || !card) return;
    const { mainType } = card,
        others: number[] = mainType === CARD_KIND.mercenary ? [] : Object.values(card.GetAttr(CARD_ATTR.skillMap, {}));
    const ids =
        mainType === CARD_KIND.hero || mainType === CARD_KIND.mercenary
            ? [card.GetAttr(CARD_ATTR.mainSkill, 0) as number, ...others]
            : others;
    const row = s_card.Ins.Query(card.TypeID);
    for (let n = 1; n <= VQCardInfoMgr.Ins.GetCardSkillNum(); n++) {
        const slot: SkillSlot = ui.getCtrl(skin, `skill${n}`),
            id = ids[n - 1] ?? 0;
        if (mainType === CARD_KIND.hero) SetRoleSkillIcon(slot, id);
        else if (mainType === CARD_KIND.mercenary) SetCardSkillIcon(slot, id, false);
        else {
            const skill = n <= ids.length ? id : (row?.GetSkill(n) ?? 0);
            SetMerSkillIcon(slot, skill);
            ui.ShowCtrl(ui.getCtrl(skin, `skill${n}_g`), n <= ids.length || skill !== 0);
        }
    }
}

/** A skill to come, with its level as stars. */
export function PreShowSkill(slot: SkillSlot, skillId: number): void {
    const row = effective(skillId);
    ui.ShowCtrl(slot, !!row);
    if (!slot || !row) return;
    draw(slot, skillId);
    SetPetSkillIconByLev(slot, s_skill_item.GetLevS(skillId));
    show(slot, hide('lock_skill', 'lock'));
    slot.skill_id = row.id;
}

/** A card's skill. @param cardAttr the card attribute that holds it @param showMax with its highest level */
export function SetCardSkillIcon(slot: SkillSlot, skillId: number, locked = true, cardAttr = 0, showMax = false): void {
    if (!slot) return;
    const row = effective(skillId);
    ui.ShowCtrl(slot, true);
    if (row) {
        draw(slot, skillId);
        setLearnTypeIcon(slot.lev0, skillId);
        SetSkillTypeImg(slot.god_skill, cardAttr);
        sign(slot, skillId);
        slot.skill_id = row.id;
        slot.cardattr = cardAttr;
    } else restorePetSkillIcon(slot);
    show(slot, { lock_skill: !row, swk: false, ...(row && { lock: locked, jiao_biao: true }) });
    showLevel(slot, skillId, !row ? 0 : showMax ? s_skill.Ins.GetSkillMaxLev(skillId) : row.GetLev(skillId), !!row);
}

/** A card's skill without a lock. */
export function showCardSkill(slot: SkillSlot, skillId: number, cardAttr = 0): void {
    SetCardSkillIcon(slot, skillId, false, cardAttr);
}

/** A skill by itself. @param mainType kind of the card that its tip speaks of @param flag takes the corner mark of amulet skills */
export function SetSkillBySkillId(slot: SkillSlot, skillId: number, mainType = 0, flag = false): void {
    const row = rowOf(skillId);
    if (!slot || !row) return;
    ui.SetImg(slot.iconDisplay ?? slot.icon, getSkillRes(skillId));
    ui.SetImg(slot.lev, getPetSkillBg(row.quality));
    ui.SetImg(slot.bg, getSkillBg(row.quality));
    sign(slot, row.id, flag);
    ui.SetText(slot.skilllev, row.lev);
    setLearnTypeIcon(slot.lev1, skillId);
    slot.skill_id = skillId;
    slot.mainType = mainType;
}

export const SetExpTeamSkillIcon = SetSkillBySkillId;
export const SetFamilyRaceSkillIcon = SetSkillBySkillId;

/** A pet's skill. @param lockedId the skill that the player keeps from being washed out @param allowUnlocked a learned skill has no lock */
export function SetPetSkillIcon(slot: SkillSlot, skillId: number, lockedId = 0, allowUnlocked = true): void {
    if (!slot) return;
    const row = effective(skillId);
    if (!row) return restorePetSkillIcon(slot);
    draw(slot, skillId);
    SetPetSkillIconByLev(slot, s_skill_item.GetLevS(skillId));
    show(slot, { lock: !allowUnlocked || row.id !== skillId, lock_skill: skillId === lockedId });
}

/** A mercenary's skill: its level, or a lock. */
export function SetMerSkillIcon(slot: SkillSlot, skillId: number): void {
    const row = effective(skillId),
        lev = row?.GetLev(skillId) ?? 0;
    ui.ShowCtrl(slot, !!row);
    if (!slot || !row) return;
    ui.SetImg(slot.icon, getSkillRes(skillId));
    show(slot, { ...hide('skillname', 'star_chapter', 'flag'), skilllev: lev > 0, skill_lev_div: lev > 0, lock: !lev });
    ui.SetText(slot.skilllev, lev);
    slot.skill_id = skillId;
}

/** States of a skill that the hero may learn now, at most lacking the item for it. */
const LEARNABLE = [0, 5];

/** A skill of the hero: its level, or when it can be learned; with the soul of its place. */
export function SetRoleSkillIcon(slot: SkillSlot, skillId: number): void {
    const row = effective(skillId);
    ui.ShowCtrl(slot, !!row);
    if (!slot || !row) return;
    const lev = s_skill_item.GetShowPsvLev(skillId),
        isLearned = lev > 0,
        soul = SkillSoulInfoMgr.Ins.GetSkillSoulLev(skillId);
    let { name } = row,
        isOpen = isLearned;
    if (!isLearned) {
        const pos = s_card.Ins.GetRoleSkillPos(skillId),
            cost = s_team_skill_cost.Ins.Query(pos - 1, 0);
        isOpen = LEARNABLE.includes(WndRoleSkillTbl.Ins.GetSkillLevUpState(pos));
        if (cost) name = ui.text(TEXT.soulStones, cost.cost_num);
    }
    show(slot, {
        skilllev: isOpen,
        lev_dot: isOpen,
        lock1: !isOpen,
        lock2: !isOpen,
        skill_lev_div: isLearned,
        lock: !isLearned,
        star_chapter: soul > 0,
        flag: false,
    });
    ui.SetText(slot.skilllev, lev);
    ui.SetText(slot.starlev, soul);
    showIconStar(slot, soul, 0, true);
    ui.SetText(slot.skillname, name);
    ui.SetImg(slot.icon, getSkillRes(skillId));
    slot.skill_id = skillId;
}
