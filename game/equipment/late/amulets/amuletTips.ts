import { EFFECT_POS, Ins, UIEffect, UIMgr } from '#core';
import {
    AMULET_BASE_SKILLS,
    amuletAttributeSkills,
    amuletSkills,
    CardInfo,
    DEPTH,
    EVT_AMULET_ATTRS,
    GM_SKILL_UP_LEV,
    GodMerMgr,
    ITEM,
    ITEM_ATTR,
    MainCommon,
    partN,
    s_card_score,
    s_skill,
    s_skill_sign,
    skillAtLevelOf,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQItemInfo,
    WND,
} from '#game';
import {
    AMULET_SKILL_SCORE,
    AMULET_WORK,
    amuletName,
    BENCH_TAB,
    openAmuletWork,
    showAmuletLines,
    showAmuletName,
    showAmuletSky,
    showSkillLines,
    WndGearBase,
} from '#late';
import type { AmuletSkillIconSkin, AmuletSkillTipSkin, AmuletStarUpSkin, AmuletTipSkin } from '#types';
import { TEXT } from '#texts';

const TIP_BUTTONS = ['disboard', 'disboard1', 'disboard2', 'com', 'cc', 'cd', 'hx'] as const;
type TipButton = (typeof TIP_BUTTONS)[number];

const amuletOf = (uid: number) => VQComAttrMgr.Ins.QueryItem(uid);

/** An amulet with its skills, and the buttons that a subclass offers. */
export abstract class WndAmuletTipBase extends WndGearBase<AmuletTipSkin> {
    protected itemInfo: VQItemInfo | null = null;
    protected card: CardInfo | null = null;
    protected slot = 0;

    protected buttons(_amulet: VQItemInfo): Partial<Record<TipButton, boolean>> {
        return {};
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!,
            uid = () => this.itemInfo?.ID ?? 0;
        this.leadsTo(skin.disboard, () => ui.openFor(WND.amuletSlotPaged, this.card?.ID ?? 0, this.slot));
        this.leadsTo(skin.disboard1, () => openAmuletWork(AMULET_WORK.recast, uid()));
        this.leadsTo(skin.disboard2, () => openAmuletWork(AMULET_WORK.starUp, uid()));
        this.leadsTo(skin.com, () => ui.openFor(WND.amuletBench, BENCH_TAB.pair));
        this.AddEvt('cc', () => ui.openFor(WND.starshineInheritance, uid()));
        this.AddEvt('cd', () => ui.openFor(WND.starshineSkillRefresh, uid()));
        this.AddEvt('hx', () => ui.openFor(WND.starshineElementChange, uid()));
    }

    protected draw(skin: AmuletTipSkin): void {
        const amulet = this.itemInfo;
        if (!amulet) return;
        const offered = this.buttons(amulet);
        MainCommon.SetGMAmuletItem(skin.hufu, amulet.TypeID, GodMerMgr.Ins.GetAmuletStar(amulet));
        showAmuletName(skin.hufu_name, amulet);
        showAmuletSky(skin.bg, skin.gx, amulet);
        showAmuletLines(skin.lines, amulet, { card: this.card ?? undefined });
        for (const name of TIP_BUTTONS) ui.showInLayout(skin[name], !!offered[name]);
    }
}

/** The amulet that a card wears. */
export class WndGMESTip extends WndAmuletTipBase {
    static get Ins(): WndGMESTip {
        return Ins(WndGMESTip);
    }
    static wnd = { id: WND.wornAmuletTip, skin: 'AmuletTipSkin', need_black: true };

    OpenFor(cardUid: number, slot: number, itemUid: number): void {
        const amulet = (this.itemInfo = amuletOf(itemUid));
        this.card = VQCardInfoMgr.Ins.GetCardInfoById(cardUid) ?? null;
        this.slot = slot;
        if (amulet?.TypeID === ITEM.starAmulet) ui.openFor(WND.starshineAmuletTip, amulet, this.card, slot);
        else if (amulet) UIMgr.Ins.OpenWindow(WND.wornAmuletTip);
    }

    OpenBySkill(cardUid: number, skillId: number): void {
        const slot = GodMerMgr.Ins.GetESkillPos(cardUid, skillId);
        if (slot) this.OpenFor(cardUid, slot, GodMerMgr.Ins.GetCardESItem(cardUid, slot));
    }

    protected override buttons(amulet: VQItemInfo) {
        return { disboard: true, disboard1: amulet.TypeID === ITEM.amulet, disboard2: !GodMerMgr.Ins.IsHufuStarMax(amulet), com: true };
    }
}

export class WndStarshineAmuletTip extends WndAmuletTipBase {
    static get Ins(): WndStarshineAmuletTip {
        return Ins(WndStarshineAmuletTip);
    }
    static wnd = { id: WND.starshineAmuletTip, skin: 'AmuletTipSkin', zVal: DEPTH.starshineTip, need_black: true };

    OpenFor(amulet: VQItemInfo, card: CardInfo | null = null, slot = 0): void {
        this.itemInfo = amulet;
        this.card = card;
        this.slot = slot || amulet.GetAttr(ITEM_ATTR.amuletSlot);
        UIMgr.Ins.OpenWindow(WND.starshineAmuletTip);
    }

    /** Another player's amulet has no buttons. */
    protected override buttons(amulet: VQItemInfo) {
        if (amuletOf(amulet.ID) !== amulet) return {};
        return { disboard: !!this.card, disboard1: true, disboard2: !GodMerMgr.Ins.IsHufuStarMax(amulet), cc: true, cd: true, hx: true };
    }
}

/** A newly received amulet. */
export class WndGMESTipGet extends WndAmuletTipBase {
    static get Ins(): WndGMESTipGet {
        return Ins(WndGMESTipGet);
    }
    static wnd = { id: WND.amuletGained, skin: 'AmuletTipSkin', zVal: DEPTH.gearGained, need_black: true };

    OpenFor(itemUid: number): void {
        this.itemInfo = amuletOf(itemUid);
        if (this.itemInfo) UIMgr.Ins.OpenWindow(WND.amuletGained);
    }

    protected override draw(skin: AmuletTipSkin): void {
        super.draw(skin);
        skin.frame.title = ui.text(TEXT.amuletGained);
        UIEffect.AddEffectFront(skin.gx, 'rays');
    }
}

/** An amulet or a type of amulet, without actions. */
export class WndAmuletTips extends WndAmuletTipBase {
    static get Ins(): WndAmuletTips {
        return Ins(WndAmuletTips);
    }
    static wnd = { id: WND.amuletTip, skin: 'AmuletTipSkin', zVal: DEPTH.gearTip, need_black: true };

    private isHide = false;

    /** @param hide shows that the skills are left to chance */
    OpenFor(type: number, itemUid = 0, hide = false): void {
        const amulet = amuletOf(itemUid);
        if (type !== ITEM.starAmulet) this.OpenForItem(amulet ?? new VQItemInfo(0, type), hide);
        else if (amulet) ui.openFor(WND.starshineAmuletTip, amulet);
        else ui.openFor(WND.starshineAmuletItemTip);
    }

    OpenForItem(amulet: VQItemInfo, hide = false): void {
        this.itemInfo = amulet;
        this.isHide = hide;
        UIMgr.Ins.OpenWindow(WND.amuletTip);
    }

    openSpeFor(type: number, skills: readonly number[]): void {
        const sample = new VQItemInfo(0, type);
        skills.forEach((skill, i) => sample.SetAttr(ITEM_ATTR.firstSkill + i, skill));
        this.OpenForItem(sample);
    }

    protected override draw(skin: AmuletTipSkin): void {
        super.draw(skin);
        if (!this.isHide) return;
        showSkillLines(skin.lines, {});
        for (const part of [skin.lines, skin.lines.skills_g]) ui.showInLayout(part, true);
        for (let slot = 1; slot <= AMULET_BASE_SKILLS; slot++) {
            const line = partN(skin.lines, 'skill', slot)!;
            ui.showInLayout(line, true);
            MainCommon.showSkillItem(line.skill1, 0);
            for (const part of [line.skill_g1, line.skill1.sui_ji]) ui.ShowCtrl(part, true);
            ui.SetStr(line.skill_name1, TEXT.randomSkill);
            ui.SetStr(line.skill_explain1, TEXT.skillsRevealedWhenGained);
        }
    }
}

/** The outcome of a star-up, beside the amulet as it was. */
export class WndGMESTipCompose extends WndGearBase<AmuletStarUpSkin> {
    static get Ins(): WndGMESTipCompose {
        return Ins(WndGMESTipCompose);
    }
    static wnd = { id: WND.amuletStarUpResult, skin: 'AmuletStarUpSkin', zVal: DEPTH.gearResult, need_black: true };

    protected override readonly events = [EVT_AMULET_ATTRS];
    private readonly itemDatas = new Map<number, VQItemInfo>();
    private itemInfo: VQItemInfo | null = null;
    private curPreItem?: VQItemInfo;

    /** Remembers an amulet's star and skills before its star-up. */
    setToComposedItem(uid: number): void {
        const amulet = amuletOf(uid);
        if (!amulet) return;
        const copy = new VQItemInfo(uid, amulet.TypeID);
        for (let id: number = ITEM_ATTR.amuletStar; id < ITEM_ATTR.firstAttributeSkill + AMULET_BASE_SKILLS; id++)
            copy.SetAttr(id, amulet.GetAttr(id));
        this.itemDatas.set(uid, copy);
    }

    OpenFor(uid: number): void {
        this.itemInfo = amuletOf(uid);
        this.curPreItem = this.itemDatas.get(uid);
        this.itemDatas.delete(uid);
        if (this.itemInfo && this.curPreItem) UIMgr.Ins.OpenWindow(WND.amuletStarUpResult);
        else ui.openFor(WND.amuletGained, uid);
    }

    protected draw(skin: AmuletStarUpSkin): void {
        const { itemInfo: now, curPreItem: before } = this;
        if (!now || !before) return;
        const starBefore = GodMerMgr.Ins.GetAmuletStar(before),
            hasRisen = starBefore < GodMerMgr.Ins.GetAmuletStar(now);
        MainCommon.SetGMAmuletItem(skin.hufu1, before.TypeID, starBefore);
        MainCommon.SetGMAmuletItemByID(skin.hufu2, now.ID);
        ui.SetText(skin.title, amuletName(now));
        ui.ShowCtrl(skin.suc, hasRisen);
        ui.ShowCtrl(skin.fail, !hasRisen);
        UIEffect.DelSeqAni(skin.rect);
        UIEffect.AddEffectFront(skin.rect, hasRisen ? 'ui_sxcg' : 'ui_sxsb', EFFECT_POS.center, 1);
        showAmuletLines(skin.lines, now);
        const mark = (part: AmuletSkillIconSkin['rect1'] | undefined, skill: number, old: number) => {
            const gain = s_skill.getSkillLev(skill) - s_skill.getSkillLev(old);
            UIEffect.DelSeqAni(part);
            if (gain) UIEffect.AddEffectFront(part, gain > 0 ? 'ui_hfcg' : 'ui_hfsb');
        };
        amuletSkills(now).forEach((skill, i) => mark(partN(skin.lines, 'skill', i + 1)?.skill1.rect1, skill, amuletSkills(before)[i]));
        amuletAttributeSkills(now).forEach((skill, i) =>
            mark(partN(skin.lines, 'sx', i + 1)?.rect1, skill, amuletAttributeSkills(before)[i]),
        );
    }
}

/** One amulet skill, with its next and its highest level. */
export class WndAmuletSkillTips extends WndGearBase<AmuletSkillTipSkin> {
    static get Ins(): WndAmuletSkillTips {
        return Ins(WndAmuletSkillTips);
    }
    static wnd = { id: WND.amuletSkillTip, skin: 'AmuletSkillTipSkin', zVal: DEPTH.gearSkillTip, need_black: true };

    private skillId = 0;

    OpenFor(skillId: number): void {
        this.skillId = skillId;
        UIMgr.Ins.OpenWindow(WND.amuletSkillTip);
    }

    protected draw(skin: AmuletSkillTipSkin): void {
        const id = this.skillId,
            skills = s_skill.Ins,
            top = skillAtLevelOf(id, GM_SKILL_UP_LEV),
            score = s_card_score.Ins.queryByType(AMULET_SKILL_SCORE, id),
            describe = (skill: number) => skills.Query(skill)?.getDesc(true) ?? '';
        MainCommon.ShowTalentInfo(skin.card_skill, id, false, false, true, false, true);
        MainCommon.setLearnTypeIcon(skin.card_skill.lev1, id);
        ui.SetText(skin.sName, `${skills.QueryName(id)} ${ui.text(TEXT.levelShort)}${s_skill.getSkillLev(id)}`);
        ui.SetText(skin.skill_type, s_skill_sign.Ins.GetSkillType(id, true));
        ui.SetText(skin.Desc, describe(id));
        ui.SetText(skin.next_lev_desc, describe(id + 1));
        ui.SetText(skin.next_lev_desc0, describe(top));
        ui.showInLayout(skin.next_chapter, !!skills.Query(id + 1));
        ui.showInLayout(skin.top_chapter, id < top);
        ui.ShowCtrl(skin.skill_max_g, id >= top);
        ui.ShowCtrl(skin.pf_g, !!score);
        ui.SetText(skin.pf, score?.score_point ?? '');
    }
}
