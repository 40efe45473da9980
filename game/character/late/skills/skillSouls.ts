import { Ins, Observer, UIMgr } from '#core';
import {
    EVT_ITEMS,
    EVT_ROLE_SKILLS,
    Flag,
    FLAG,
    GodMerMgr,
    MainCommon,
    MsgML,
    OpenSubWnd,
    PAPER_COLOR,
    partN,
    s_card,
    s_skill,
    s_skill_item,
    showBookCost,
    showJobSkill,
    showTipCard,
    SKILL_SOUL_POSITIONS,
    SkillSoulInfoMgr,
    ui,
    WND,
    WndBase,
} from '#game';
import { WndNewModel } from '#late';
import type { SkillSoulPanelSkin, SkillSoulsSkin, SkillSoulTipSkin, SkillTabsSkin } from '#types';
import { TEXT } from '#texts';

const MISSING = 0xfa3b3b;

/** The frame of the skill souls. */
export class WndSkillMain extends WndBase<SkillTabsSkin> {
    static get Ins(): WndSkillMain {
        return Ins(WndSkillMain);
    }
    static wnd = { id: WND.skillTabs, skin: 'SkillTabsSkin', need_black: true };

    OpenFor(_tab = 2): void {
        UIMgr.Ins.CheckOpen(WND.skillTabs);
    }

    override OnInit(): void {
        super.OnInit();
        this.bindDot(this.curSkin?.rbt2.flag, FLAG.skillSoul, () => Flag.Get(FLAG.skillSoul, 0));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelected(this.curSkin?.rbt2, true);
        OpenSubWnd(WND.skillSouls, this.curSkin);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
    }
}

/** The eight skills that have a soul; the chosen one shows its next star. */
export class WndSkillStar extends WndBase<SkillSoulsSkin> {
    static get Ins(): WndSkillStar {
        return Ins(WndSkillStar);
    }
    static wnd = { id: WND.skillSouls, skin: 'SkillSoulsSkin' };

    /** From 1. */
    private selected = 1;

    private get skillId(): number {
        return GodMerMgr.Ins.GetJobSkillId(this.selected - 1);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('star_up', () => MsgML.CreateSkillSoulLevelUpReq(this.selected - 1).send());
        for (let slot = 1; slot <= SKILL_SOUL_POSITIONS; slot++)
            this.AddEvtObj(partN(this.curSkin, 'skill', slot), () => {
                this.selected = slot;
                this.OnUpdateUI();
            });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ROLE_SKILLS, this.OnUpdateUI);
        this.listenFlag(FLAG.skillSoul, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            souls = SkillSoulInfoMgr.Ins;
        if (!skin) return;
        for (let slot = 1; slot <= SKILL_SOUL_POSITIONS; slot++) {
            const cell = partN(skin, 'skill', slot),
                id = GodMerMgr.Ins.GetJobSkillId(slot - 1);
            showJobSkill(cell, id, souls.GetSkillSoulLev(id));
            ui.ShowCtrl(cell?.selected, slot === this.selected);
            ui.ShowCtrl(cell?.flag, !!Flag.Get(FLAG.skillSoul, slot));
        }
        const star = souls.GetSkillSoulLev(this.skillId),
            next = souls.nextStar(this.skillId);
        this.showStar(skin.now, star);
        this.showStar(skin.n_skill, next?.star ?? star);
        ui.ShowCtrl(skin.cost_g, !!next);
        if (!next) return;
        const { row, levelOk, rankOk, itemOk } = next,
            why = !rankOk ? TEXT.heartSkillRankTooLow : !levelOk ? TEXT.skillLevelTooLow : TEXT.skillStarMaterialsShort;
        ui.toggleAbleShow(skin.star_up, rankOk && levelOk && itemOk, why);
        showBookCost(skin.cost, row.item_type_req, row.item_num_req);
        ui.SetTextByFlag(skin.need1, ui.text(TEXT.conditionSkillLevel, row.skill_lev_req), levelOk, PAPER_COLOR.green, MISSING);
        ui.SetTextByFlag(skin.need2, ui.text(TEXT.conditionHeartSkillRank, row.heart_rank_lev_req), rankOk, PAPER_COLOR.green, MISSING);
    }

    private showStar(panel: SkillSoulPanelSkin, star: number): void {
        const id = s_skill.Ins.GetEffectSkillId(this.skillId);
        showJobSkill(panel.skill, id, star);
        const level = s_skill.getSkillLev(this.skillId);
        ui.SetText(panel.skill_lev, level ? ui.text(TEXT.rankLevel, level) : ui.text(TEXT.skillNotLearned));
        ui.SetStr(panel.skillcost, TEXT.costs, s_skill.Ins.Query(id)?.expend_MP ?? 0);
        ui.SetTextFlow(panel.desc0, s_skill.Ins.GetSkillDesc(id, star));
    }
}

/** One skill's soul and its next star. */
export class WndTipHeartSkill extends WndBase<SkillSoulTipSkin> {
    static get Ins(): WndTipHeartSkill {
        return Ins(WndTipHeartSkill);
    }
    static wnd = { id: WND.skillSoulTip, skin: 'SkillSoulTipSkin', need_black: true, noEntrance: true };

    private skillId = 0;

    OpenFor(skillId: number): void {
        this.skillId = skillId;
        UIMgr.Ins.CheckOpen(WND.skillSoulTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('skillbook_study', this.onStudy);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEMS, this.OnUpdateUI);
        this.listen(Observer, EVT_ROLE_SKILLS, () => {
            this.skillId = s_card.Ins.GetRoleSimSkillID(this.skillId);
            this.OnUpdateUI();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            skill = s_skill.Ins.Query(this.skillId),
            next = SkillSoulInfoMgr.Ins.nextStar(this.skillId);
        if (!skin || !skill) return;
        showTipCard(skin.bg, skill.quality);
        showJobSkill(skin.skill, skill.id, SkillSoulInfoMgr.Ins.GetSkillSoulLev(skill.id));
        ui.ShowCtrl(skin.skill.name_g, false);
        ui.SetText(skin.skillname, skill.name);
        ui.SetStr(skin.skill_lev, TEXT.rankLevel, s_skill_item.GetShowPsvLev(skill.id));
        ui.SetTextFlow(skin.Desc, skill.desc);
        ui.showInLayout(skin.skill_next_lev_g, !!next);
        if (!next) return;
        const { row, levelOk, rankOk, itemOk } = next;
        ui.SetTextFlow(skin.next_chapter, s_skill.Ins.GetSkillDesc(skill.id, next.star));
        ui.showInLayout(skin.lev_req, !levelOk);
        ui.SetStr(skin.lev_req, TEXT.needsSkillLevel, row.skill_lev_req);
        ui.showInLayout(skin.rank_req, !rankOk);
        ui.SetStr(skin.rank_req, TEXT.needsHeartSkillRank, row.heart_rank_lev_req);
        showBookCost(skin.cost, row.item_type_req, row.item_num_req);
        ui.showInLayout(skin.skillbook_study, levelOk && rankOk && itemOk && row.item_num_req > 0);
    }

    private onStudy(): void {
        const next = SkillSoulInfoMgr.Ins.nextStar(this.skillId);
        if (!next) return;
        if (!next.itemOk) return MainCommon.ItemUnEnoughTips(next.row.item_type_req);
        MsgML.CreateSkillSoulLevelUpReq(next.pos - 1).send();
        WndNewModel.Ins.SetSkillId(this.skillId);
    }
}
