import { Ins, UIEffect, UIMgr, type WND_REG } from '#core';
import {
    AMULET_SLOTS,
    amuletSkills,
    CARD_ATTR,
    CardInfo,
    ENABLE_GM_HUFU_SKILL_CHECK,
    FLAG,
    Flag,
    GM_ESKILL1_LEV_RANK,
    GM_ESKILL2_LEV_RANK,
    GodMerMgr,
    hasAmuletSkills,
    isMaterialAmulet,
    MainCommon,
    partN,
    s_skill,
    s_sys_open_limit,
    SYSTEM,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQItemInfo,
    WND,
} from '#game';
import { AMULET_WORK, lockAmuletPlace, openAmuletWork, showAmuletPlace, WndAmuletListBase, type AmuletOffer } from '#late';
import type { AmuletSlotsSkin } from '#types';
import { TEXT } from '#texts';

/** The two amulet slots of a god mercenary, and the amulets for the chosen one. */
export class WndGMESon extends WndAmuletListBase<AmuletSlotsSkin> {
    static get Ins(): WndGMESon {
        return Ins(WndGMESon);
    }
    static wnd: WND_REG = { id: WND.amuletSlot, skin: 'AmuletSlotsSkin', need_black: true, noEntrance: true };

    protected override readonly isPaged: boolean = false;
    CardUid = 0;
    CardPos = 1;

    get ItemUid(): number {
        return GodMerMgr.Ins.GetCardESItem(this.CardUid, this.CardPos);
    }

    private get card(): CardInfo | null | undefined {
        return VQCardInfoMgr.Ins.GetCardInfoById(this.CardUid);
    }

    OpenFor(cardUid: number, slot: number): void {
        this.CardUid = cardUid;
        this.CardPos = slot;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const slot of AMULET_SLOTS) this.AddEvtObj(partN(this.curSkin, 'hufu_g', slot), () => this.OnHufuClick(slot));
        this.AddEvt('go', () => {
            if (!MainCommon.requireLevel(s_sys_open_limit.Ins.getLev(SYSTEM.amulets))) return;
            this.SimpleClose();
            openAmuletWork(AMULET_WORK.starUp);
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const slot of AMULET_SLOTS)
            this.bindDot(partN(this.curSkin, 'hufu_g', slot)?.red, FLAG.gmHufu, () => Flag.Get(FLAG.gmHufu, this.card?.TypeID ?? 0, slot));
    }

    OnHufuClick(slot: number): void {
        if (GodMerMgr.Ins.IsESkillLock(this.card, slot)) return;
        this.CardPos = slot;
        this.turnTo(1);
    }

    protected override draw(skin: AmuletSlotsSkin): void {
        super.draw(skin);
        const { card } = this,
            gods = GodMerMgr.Ins;
        if (!card) return;
        MainCommon.SetUIMerBody(skin.body, card.TypeID, card.GetAttr(CARD_ATTR.variantLook), 0, card.rank);
        for (const slot of AMULET_SLOTS) {
            const place = partN(skin, 'hufu_g', slot)!,
                amulet = gods.getAmuletAt(card.ID, slot),
                isLocked = gods.IsESkillLock(card, slot);
            showAmuletPlace(
                place,
                amulet,
                isLocked ? ui.text(TEXT.amuletSlotOpensAtLevel, slot === 1 ? GM_ESKILL1_LEV_RANK : GM_ESKILL2_LEV_RANK) : '',
            );
            lockAmuletPlace(place, isLocked);
            amuletSkills(amulet).forEach((skill, i) => {
                const cell = slot === 1 ? partN(skin, 'hufu1skill', i + 1) : partN(skin, 'hufu2skill', i + 1);
                MainCommon.showSkillItem(cell, skill);
                ui.showInLayout(cell, !!skill);
            });
            ui.ShowCtrl(place.choose, slot === this.CardPos);
            UIEffect.DelSeqAni(place.ani1);
            if (!isLocked && !amulet && VQComAttrMgr.Ins.GetAmuletArrByType(0, 0, 8).length) UIEffect.AddEffectFront(place.ani1, 'kuang_1');
        }
    }

    protected amulets(): VQItemInfo[] {
        const all = GodMerMgr.Ins.getAmuletArrNew(true, this.ItemUid, this.CardUid);
        return this.isPaged ? all.filter(it => isMaterialAmulet(it) === this.showsMaterials) : all;
    }

    protected offer(amulet: VQItemInfo): AmuletOffer {
        const { card, CardUid, CardPos } = this,
            gods = GodMerMgr.Ins,
            isWorn = amulet.ID === this.ItemUid,
            isLearned = (skill: number) => ENABLE_GM_HUFU_SKILL_CHECK && gods.HasLearnSkill(card?.TypeID ?? 0, skill, CardPos);
        return {
            amulet,
            lines: { card, doubles: amuletSkills(amulet).filter(isLearned) },
            label: hasAmuletSkills(amulet) && !this.showsMaterials ? ui.text(isWorn ? TEXT.takeOffAmulet : TEXT.wearAmulet) : '',
            act: () => (isWorn ? gods.AskHufuDown(CardUid, CardPos, amulet.ID) : this.wear(amulet.ID)),
        };
    }

    private wear(uid: number): void {
        const gods = GodMerMgr.Ins,
            blocking = gods.HasSkillMaped(this.CardUid, uid);
        if (ENABLE_GM_HUFU_SKILL_CHECK && gods.HasSkill(this.CardUid, uid, this.CardPos)) ui.refuse(TEXT.godHasSameSkill);
        else if (blocking) ui.refuse(TEXT.amuletConflictsWithSkill, s_skill.Ins.QueryName(blocking));
        else gods.AskHufuChange(this.CardUid, this.CardPos, this.ItemUid, uid);
    }
}

/** The same in pages, with the material amulets on a tab of their own. */
export class WndGMESonEx extends WndGMESon {
    static override get Ins(): WndGMESonEx {
        return Ins(WndGMESonEx);
    }
    static override wnd: WND_REG = { id: WND.amuletSlotPaged, skin: 'AmuletSlotsSkin', need_black: true };

    protected override readonly isPaged = true;
}
