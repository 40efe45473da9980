import { HorizontalLayout, TouchEvent, type Component } from '#engine';
import { EFFECT_POS, Observer, UIEffect } from '#core';
import {
    CARD_ATTR,
    CardInfo,
    EVT_AMULET_RECAST,
    EVT_AMULETS,
    EVT_GM_TALENT_BOX,
    Flag,
    FLAG,
    GM_ESKILL1_LEV_RANK,
    GM_ESKILL2_LEV_RANK,
    GM_HF_COMPOSE_OPEN_LEV,
    GMSkillFlag,
    GOD_SKILL_SLOT,
    GodMerMgr,
    godSkillSlot,
    MainCommon,
    partN,
    PetSkillTbl,
    s_amulet_master,
    s_card,
    s_item_type,
    s_skill,
    SEAL_STONE_SKILL_GET_MAX_NUM,
    SkillInfo,
    ui,
    VQComAttrMgr,
    WND,
    WndComponentBase,
    type GodSkillSlot,
} from '#game';
import type { GodAmuletSlotSkin, GodSkillPageSkin, SkillSkin } from '#types';
import { TEXT } from '#texts';

const TOP_AMULET_QUALITY = 9;
/** Cards above this quality have the master of starshine amulets. */
const PLAIN_QUALITY = 5;
const AMULET_SLOTS = [
    { slot: 1, rank: GM_ESKILL1_LEV_RANK, lockedText: TEXT.firstAmuletNeedsGodLevel },
    { slot: 2, rank: GM_ESKILL2_LEV_RANK, lockedText: TEXT.secondAmuletNeedsGodLevel },
];

type SkillCell = Component & SkillSkin;

/** A god mercenary's skill in its cell. One that isn't learned yet has another in its place. */
export function showGodSkill(cell: SkillCell, card: CardInfo, slot: number): void {
    const { skillId, cardAttr, isLocked, isShown } = godSkillSlot(card, slot),
        isSubstitute = slot === GOD_SKILL_SLOT.main && isLocked,
        shownId = isSubstitute ? GodMerMgr.Ins.getSkill3(card.TypeID) : skillId && s_skill.Ins.GetEffectSkillId(skillId);
    ui.showInLayout(cell, isShown);
    if (!isShown) return;
    if (!skillId) MainCommon.restorePetSkillIcon(cell);
    MainCommon.ShowTalentInfoEx(cell, shownId, {
        locked: isLocked,
        emptyLook: !isLocked,
        flag: GodMerMgr.Ins.IsAmuletSkill(card.ID, skillId),
        forceSwk: slot >= GOD_SKILL_SLOT.race,
    });
    cell.skill_id = skillId;
    cell.cardattr = cardAttr;
    cell.mainType = card.mainType;
}

/** All skills of a god mercenary and its two amulets, in the part `skills`. */
export class GodSkillPage extends WndComponentBase<GodSkillPageSkin> {
    override subskinName = 'skills';
    /** The owned card, or the preview of its type. */
    private card: CardInfo | null = null;
    /** How many open talent boxes of each card the player has seen. */
    private readonly seenBoxes: Record<number, number> = {};

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (let slot = 0; slot < GOD_SKILL_SLOT.count; slot++) this.AddEvtObj(this.cell(slot), (e: TouchEvent) => this.onTip(slot, e));
        for (const it of AMULET_SLOTS) this.AddEvtObj(partN(this.curSkin, 'hufu_g', it.slot), () => this.onSTip(it));
        this.AddEvt('compose_hufu', () => MainCommon.requireLevel(GM_HF_COMPOSE_OPEN_LEV) && ui.openFor(WND.amuletBench));
        this.AddEvt('master0', () => this.card && ui.openFor(WND.starshineMasterTip, this.card.ID));
        ui.InitList(this.curSkin?.skill_list, [], PetSkillTbl, Object.assign(new HorizontalLayout(), { gap: 8 }));
    }

    override OnInit(): void {
        super.OnInit();
        this.card = null;
        this.listenFlag(FLAG.gmSkill, this.showSkill);
        this.listenFlag(FLAG.gmHufu, this.showESkill);
        this.listen(Observer, EVT_AMULETS, this.showESkill);
        for (const event of [EVT_AMULETS, EVT_AMULET_RECAST]) this.listen(Observer, event, this.showSkill);
        this.listen(Observer, EVT_GM_TALENT_BOX, this.skillUpd);
    }

    show(card: CardInfo): void {
        const isOther = card !== this.card;
        this.card = card;
        this.showSkill();
        this.showESkill();
        this.skillUpd();
        if (!isOther) return;
        const talents = card.ID ? this.getCardSkill(card.TypeID) : [];
        ui.SetListData(this.curSkin?.skill_list, talents, card);
        ui.showInLayout(this.curSkin?.talents_g, talents.length > 0);
        ui.SetScrollY(this.curSkin?.sc, 0);
    }

    /** The talents that belong to a type. */
    private getCardSkill(typeId: number): SkillInfo[] {
        const type = s_card.Ins.Query(typeId);
        return Array.from({ length: SEAL_STONE_SKILL_GET_MAX_NUM }, (_, i) => {
            const skill = type?.getTalent(i + 1) ?? 0;
            return new SkillInfo(skill && s_skill.Ins.GetEffectSkillId(skill), CARD_ATTR.firstTalent + i, typeId);
        }).filter(it => it.IsEffect());
    }

    private cell(slot: number): SkillCell {
        return ui.getCtrl(this.curSkin, `show_skill_${slot}`);
    }

    private showSkill(): void {
        const { curSkin: skin, card } = this;
        if (!skin || !card) return;
        const slots = Array.from({ length: GOD_SKILL_SLOT.count }, (_, slot) => godSkillSlot(card, slot)),
            anyIn = (first: number, end: number) => slots.slice(first, end).some(it => it.isShown);
        slots.forEach((it, slot) => this.showSkillItem(card, it, slot));
        ui.showInLayout(skin.boxes_g, anyIn(GOD_SKILL_SLOT.box, GOD_SKILL_SLOT.amulet));
        ui.showInLayout(skin.amulet_skills_g, anyIn(GOD_SKILL_SLOT.amulet, GOD_SKILL_SLOT.race));
        ui.showInLayout(skin.race_g, anyIn(GOD_SKILL_SLOT.race, GOD_SKILL_SLOT.count));
    }

    private showSkillItem(card: CardInfo, { skillId, isShown, isLocked, openRank }: GodSkillSlot, slot: number): void {
        const cell = this.cell(slot);
        showGodSkill(cell, card, slot);
        if (!isShown) return;
        ui.ShowCtrl(cell.skillname, true);
        if (!skillId) ui.SetText(cell.skillname, isLocked ? ui.text(TEXT.skillSlotOpensAtLevel, openRank) : ui.text(TEXT.skillSlotFree));
        ui.ShowCtrl(cell.flag, !isLocked && GMSkillFlag.Ins.GetUpFlag(card.TypeID, skillId));
    }

    private onTip(slot: number, e: TouchEvent): void {
        const { card } = this;
        if (!card?.ID || slot < GOD_SKILL_SLOT.box) return MainCommon.OnSkillTip(e);
        const { skillId, cardAttr, isLocked, openRank } = godSkillSlot(card, slot);
        if (isLocked) ui.openFor(WND.lockedSkillSlotTip, skillId, openRank || 1, false);
        else if (slot >= GOD_SKILL_SLOT.race) {
            if (skillId) ui.openFor(WND.raceSkillTip, skillId, card.ID, cardAttr);
            else ui.openFor(WND.raceSkillChoice, card.ID, cardAttr);
        } else if (skillId) ui.openFor(WND.cardSkillUpgrade, skillId, card.ID, card.TypeID);
        else ui.openFor(WND.skillLearning, card.TypeID);
    }

    /** A flash on a talent box that has opened, once the player sees it. */
    private skillUpd(): void {
        const { card, seenBoxes } = this;
        if (!card?.ID || !this.curSkin?.visible) return;
        const boxes = card.GetAttr(CARD_ATTR.talentSlots),
            isNew = boxes > (seenBoxes[card.ID] ?? boxes);
        seenBoxes[card.ID] = boxes;
        if (isNew) UIEffect.AddEffectFront(this.cell(GOD_SKILL_SLOT.box + boxes - 1).ani, 'ui_erjicuo', EFFECT_POS.center, 1);
    }

    // Amulets

    private showESkill(): void {
        const { curSkin: skin, card } = this;
        if (!skin || !card) return;
        const gods = GodMerMgr.Ins,
            hasSpare = VQComAttrMgr.Ins.GetAmuletArrByType(0, 0, 8).length > 0;
        ui.ShowCtrl(skin.amulets_g, !!card.ID);
        ui.showInLayout(skin.compose_hufu, !!card.ID);
        ui.ShowCtrl(skin.hufu_g2, gods.getGMMaxHFSkillNum(card.TypeID) > 1);
        const topStars = AMULET_SLOTS.flatMap(({ slot, rank }) => {
            const parts: GodAmuletSlotSkin = ui.getCtrl(skin, `hufu_g${slot}`),
                isLocked = gods.IsESkillLock(card, slot),
                type = isLocked ? 0 : (gods.getAmuletByItemId(gods.GetCardESItem(card.ID, slot))?.TypeID ?? 0),
                star = gods.GetEAmuletStarByPos(card.ID, slot);
            MainCommon.SetGMAmuletItem(parts.hufu, type, star);
            ui.ShowCtrl(parts.hufu.add, !type && !isLocked);
            ui.ShowCtrl(parts.lock, isLocked);
            ui.ShowCtrl(parts.hufu_red, !!Flag.Get(FLAG.gmHufu, card.TypeID, slot));
            ui.SetText(parts.open_lev, isLocked ? ui.text(TEXT.slotUnlocksAtLevel, rank) : ui.text(TEXT.amuletSlotFree));
            if (!type && !isLocked && hasSpare) UIEffect.AddEffectFront(parts.ani1, 'kuang_1');
            else UIEffect.DelSeqAni(parts.ani1);
            return type && s_item_type.Ins.QueryQua(type) === TOP_AMULET_QUALITY ? star : [];
        });
        const isSet = topStars.length === AMULET_SLOTS.length,
            master = s_amulet_master.Ins.QueryItem(s_card.Ins.getPositionById(card.TypeID), isSet ? Math.min(...topStars) : 0);
        ui.showInLayout(skin.master0, topStars.length > 0 && s_card.Ins.QueryQua(card.TypeID) > PLAIN_QUALITY);
        ui.SetBtnText(skin.master0, ui.text(TEXT.starshineMasterStars, master?.star ?? 0));
        if (isSet) UIEffect.AddEffectFront(skin.ani0, 'ui_xyds');
        else UIEffect.DelSeqAni(skin.ani0);
    }

    private onSTip({ slot, rank, lockedText }: (typeof AMULET_SLOTS)[number]): void {
        const card = this.card!,
            item = GodMerMgr.Ins.GetCardESItem(card.ID, slot);
        if (GodMerMgr.Ins.IsESkillLock(card, slot)) ui.refuse(lockedText, rank);
        else if (item) ui.openFor(WND.wornAmuletTip, card.ID, slot, item);
        else ui.openFor(WND.amuletSlotPaged, card.ID, slot);
    }
}
