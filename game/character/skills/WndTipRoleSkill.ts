import { EFFECT_POS, Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    costOfSkill,
    EVT_ROLE_SKILL_UP,
    GodMerMgr,
    ITEM,
    JOB_STAGE,
    MainCommon,
    MsgML,
    s_item_type,
    s_skill,
    showBookCost,
    showJobSkill,
    showTipCard,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import type { RoleSkillTipSkin } from '#types';
import { TEXT } from '#texts';

/** One job skill, and the way to its next level. */
export class WndTipRoleSkill extends WndBase<RoleSkillTipSkin> {
    static get Ins(): WndTipRoleSkill {
        return Ins(WndTipRoleSkill);
    }
    static wnd = { id: WND.roleSkillTip, skin: 'RoleSkillTipSkin', need_black: true };

    private pos = -1;
    /** What shows when the hero doesn't have the skill. */
    private previewId = 0;
    private showMax = false;
    private showNext = true;

    /** @param pos from 0 in the hero's skills; -1 previews `skillId` @param showMax shows `skillId` with the description of its top level */
    OpenFor(pos: number, skillId = 0, showMax = false, showNext = true): void {
        this.pos = showMax ? -1 : pos;
        this.previewId = skillId;
        this.showMax = showMax;
        this.showNext = showNext;
        if (s_skill.Ins.IsEffectSkill(this.skillId, true)) UIMgr.Ins.CheckOpen(WND.roleSkillTip);
    }

    private get skillId(): number {
        return this.pos < 0 ? this.previewId : GodMerMgr.Ins.GetJobSkillId(this.pos);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('skillbook_study', this.onStudy);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ROLE_SKILL_UP, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.roleSkillBook, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            skills = s_skill.Ins,
            row = skills.Query(skills.GetEffectSkillId(this.skillId));
        if (!skin || !row) return;
        const { id, lev, quality, name, desc } = row,
            isOwned = this.pos >= 0 && id === this.skillId,
            isLocked = !isOwned && !this.showMax,
            isTop = skills.IsSkillMax(id),
            cost = isOwned && !isTop ? costOfSkill(id) : undefined,
            lacksStage = !!cost && GodMerMgr.Ins.GetJobSkillQua() < cost.role_qua,
            follows = this.showNext && isOwned;
        showTipCard(skin.bg, Math.min(quality, 9));
        showJobSkill(skin.skill, id);
        ui.ShowCtrl(skin.skill.name_g, false);
        ui.SetText(skin.skillname, name);
        ui.SetText(skin.skill_lev, isLocked ? ui.text(TEXT.skillNotLearned) : ui.text(TEXT.rankLevel, lev));
        ui.showInLayout(skin.cur_chapter, !this.showMax);
        ui.SetTextFlow(skin.Desc, desc);
        ui.showInLayout(skin.next_chapter, follows && !!cost);
        ui.SetTextFlow(skin.next_desc, skills.Query(id + 1)?.desc ?? '');
        ui.showInLayout(skin.max_chapter, this.showMax || (follows && !isTop));
        ui.SetTextFlow(skin.max_lev_desc, skills.Query(skills.GetSkillMaxLevId(id))?.desc ?? '');
        ui.showInLayout(skin.lev_req, isLocked);
        ui.SetStr(skin.lev_req, TEXT.skillUnlocksAfterTransfer, quality - JOB_STAGE.first);
        ui.showInLayout(skin.rank_req, follows && (isTop || lacksStage));
        ui.SetText(
            skin.rank_req,
            lacksStage ? ui.text(TEXT.skillRisesAfterTransfer, cost.role_qua - JOB_STAGE.first) : ui.text(TEXT.roleSkillLevelHighest),
        );
        ui.showInLayout(skin.study_chapter, follows && !!cost && !lacksStage);
        if (cost) showBookCost(skin.cost, cost.exp_cost, cost.cost_num);
    }

    /** The skill has risen. */
    flash(): void {
        UIEffect.AddEffectFront(this.curSkin?.skill, 'ui_qianghua', EFFECT_POS.center, 1);
    }

    private onStudy(): void {
        const cost = costOfSkill(this.skillId);
        if (!cost) return;
        if (!MainCommon.CheckTeamLev(cost.lev_req)) ui.refuse(TEXT.skillNeedsTeamLevel, cost.lev_req);
        else if (GodMerMgr.Ins.GetJobSkillQua() < cost.role_qua) ui.refuse(TEXT.skillNeedsJobStage, cost.role_qua);
        else if (!MainCommon.CheckItemNumEx(cost.exp_cost, cost.cost_num))
            ui.refuse(TEXT.skillItemShort, s_item_type.Ins.QueryName(cost.exp_cost));
        else MsgML.Creat_SKILL_LEVELUP_REQ(this.skillId, this.pos + 1).send();
    }
}
