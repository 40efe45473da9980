import { EFFECT_POS, Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    askToPay,
    BaseItemRenderer,
    EVT_ROLE_SKILL_UP,
    EVT_ROLE_SKILLS,
    FLAG,
    Flag,
    GodMerMgr,
    ITEM,
    JOB_STAGE,
    MsgML,
    ownJobStage,
    partN,
    recommendedLevelUps,
    RoleFlag,
    RoleSkillMgr,
    s_item_type,
    s_job_transfer_skill,
    s_skill,
    s_skill_item,
    setLocTimeOut,
    showJobSkill,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndTipRoleSkill,
    type AttrObj,
} from '#game';
import type { LeadingRoleSkillTbl, RoleSkillsSkin } from '#types';
import { TEXT } from '#texts';

const PER_ROW = 4;
/** Changes that follow each other within this time share one show. */
const SHOW_DELAY_MS = 100;

/** The job's skills, one row for each stage. */
export class WndRoleSkillTbl extends WndBase<RoleSkillsSkin> {
    static get Ins(): WndRoleSkillTbl {
        return Ins(WndRoleSkillTbl);
    }
    static wnd = { id: WND.roleSkills, skin: 'RoleSkillsSkin' };

    private skillUpdates: AttrObj = {};

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('skill_setting', () => ui.openFor(WND.roleSkillOrder));
        this.AddEvt('skill_forget', () => ui.openFor(WND.roleSkillReset));
        this.AddEvt('bt_auto', this.onRecommended);
        this.AddEvt('souls', () => ui.openFor(WND.skillTabs));
        ui.InitList(this.curSkin?.list, [], SkillTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ROLE_SKILLS, this.OnUpdateUI);
        this.listen(Observer, EVT_ROLE_SKILL_UP, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.roleSkillBook, this.showBooks);
        this.listenFlag(FLAG.roleSkill, this.OnUpdateUI);
        this.bindDot(this.curSkin?.souls_red, FLAG.skillSoul);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skills = GodMerMgr.Ins.GetAllJobSkillId(),
            hasRaised = skills.some(id => s_skill.getSkillLev(id) > 1);
        ui.SetListData(
            this.curSkin?.list,
            Array.from({ length: Math.ceil(skills.length / PER_ROW) }, (_, i) => skills.slice(i * PER_ROW, (i + 1) * PER_ROW)),
        );
        ui.toggleAbleShow(this.curSkin?.skill_forget, hasRaised, TEXT.noSkillsToReset);
        this.showBooks();
    }

    /** @param index from 1 */
    GetRoleSkillIdByIndex(index: number): number {
        return RoleFlag.Ins.GetRoleSkillIdByIndex(index);
    }

    GetSkillLevUpState(index: number): number {
        return RoleFlag.Ins.GetSkillLevUpState(index);
    }

    /** Collects the levels that the skills on the hero's card have gained since the last show, by slot from 0. */
    GetSkillUpdateObj(): AttrObj {
        return this.skillUpdates;
    }

    /** Starts the wait for the show. */
    GetShowTimer(): void {
        setLocTimeOut(this.showSkillUpdates, this, SHOW_DELAY_MS);
    }

    /** Says why, when raising all skills at once would raise none. */
    skillUpOnce(): void {
        const skills = RoleSkillMgr.Ins;
        if (!skills.UpOnceCost()) skills.getFailReason(skills.getLearnedArr(), true);
    }

    private showSkillUpdates(): void {
        const gains = this.skillUpdates;
        this.skillUpdates = {};
        if (UIMgr.Ins.IsWndVisible(WND.roleSkillTip)) return WndTipRoleSkill.Ins.flash();
        ui.CallVisibleListItem(this.curSkin?.list, function (this: SkillTbl) {
            this.flash(gains);
        });
    }

    private showBooks(): void {
        ui.SetImgEx(this.curSkin?.icon, ITEM.roleSkillBook);
        ui.SetText(this.curSkin?.num, VQComAttrMgr.Ins.QueryAmount(ITEM.roleSkillBook));
        const refusal = this.suggestionRefusal();
        ui.toggleAbleShow(this.curSkin?.bt_auto, !refusal, refusal);
    }

    /** Why no suggested skill can be learned; nothing if one can. */
    private suggestionRefusal(): string {
        const transfers = GodMerMgr.Ins.GetJobSkillQua() - JOB_STAGE.first;
        if (transfers < 1) return ui.text(TEXT.suggestedSkillsNeedTransfer, transfers + 1);
        const refusal = VQComAttrMgr.Ins.QueryAmount(ITEM.roleSkillBook) > 0 ? recommendedLevelUps().refusal : TEXT.itemMissing;
        return refusal ? ui.text(refusal, s_item_type.Ins.QueryName(ITEM.roleSkillBook)) : '';
    }

    private onRecommended(): void {
        askToPay(
            () => ui.text(TEXT.askRaiseSuggestedSkills),
            () => {
                const { steps, refusal } = recommendedLevelUps();
                for (const step of steps) MsgML.Creat_SKILL_LEVELUP_REQ(...step).send();
                if (refusal) ui.refuse(refusal, s_item_type.Ins.QueryName(ITEM.roleSkillBook));
            },
        );
    }
}

/** The skills of one stage. */
export class SkillTbl extends BaseItemRenderer<LeadingRoleSkillTbl, number[]> {
    static skin = 'leading_role_skill_tbl';

    override OnCreateTbl(): void {
        for (let i = 0; i < PER_ROW; i++)
            this.AddEvtObj(partN(this.parts, 'skill', i + 1), () =>
                ui.openFor(WND.roleSkillTip, GodMerMgr.Ins.GetJobSkillPos(this.data[i])),
            );
    }

    /** Flashes the skills that have risen. */
    flash(gains: AttrObj): void {
        this.data.forEach((skill, i) => {
            if (Number(gains[GodMerMgr.Ins.GetJobSkillPos(skill)]) > 0)
                UIEffect.AddEffectFront(partN(this.parts, 'skill', i + 1), 'ui_qianghua', EFFECT_POS.center, 1);
        });
    }

    override OnDataChg(): void {
        const { name, emblem } = ownJobStage(
            s_job_transfer_skill.Ins.GetTransferSkill(s_skill_item.GetInitSkill(this.data[0]))?.quality ?? JOB_STAGE.first,
        );
        ui.SetText(this.parts.title, name);
        ui.SetImg(this.parts.ys, emblem);
        for (let i = 0; i < PER_ROW; i++) {
            const cell = partN(this.parts, 'skill', i + 1);
            showJobSkill(cell, this.data[i]);
            ui.ShowCtrl(cell?.flag, !!Flag.Get(FLAG.roleSkill, GodMerMgr.Ins.GetJobSkillPos(this.data[i])));
        }
    }
}
