import { Ins, Observer } from '#core';
import {
    BaseItemRenderer,
    EVT_ROLE_SKILLS,
    EVT_SKILL_ORDER,
    GetDefSkillOrder,
    GodMerMgr,
    MsgML,
    MsgQOLM,
    s_skill,
    showJobSkill,
    ui,
    WND,
    WndBase,
} from '#game';
import type { LeadingRoleSkillsettbl, RoleSkillOrderSkin } from '#types';
import { TEXT } from '#texts';

interface OrderedSkill {
    order: number;
    skill_id: number;
}

/** The order in which the hero casts his skills. It keeps that order while it is closed. */
export class WndRoleSkillSetting extends WndBase<RoleSkillOrderSkin> {
    static get Ins(): WndRoleSkillSetting {
        return Ins(WndRoleSkillSetting);
    }
    static wnd = { id: WND.roleSkillOrder, skin: 'RoleSkillOrderSkin', need_black: true };

    /** Slots of the job's skills by their place in the order, both from 1. */
    private slots: Record<number, number> = {};

    SetSkillOrderObj(slots: Record<number, number>): void {
        this.slots = slots;
    }

    GetSourceArrSuper(): OrderedSkill[] {
        return Object.entries(this.slots[1] ? this.slots : GetDefSkillOrder())
            .map(([order, slot]) => ({ order: Number(order), skill_id: GodMerMgr.Ins.GetJobSkillId(slot - 1) }))
            .filter(({ skill_id }) => s_skill.Ins.IsEffectSkill(skill_id));
    }

    /** 0 when there is nothing to order. */
    GetActiveSkillNum(): number {
        const { length } = this.GetSourceArrSuper();
        return length > 1 ? length : 0;
    }

    /** The row above; for the first, the last. */
    GetAnotherSkillIndex(index: number): number {
        const count = this.GetActiveSkillNum();
        return index >= 0 && index < count ? (index + count - 1) % count : 0;
    }

    moveUp(index: number): void {
        const rows = this.GetSourceArrSuper();
        if (!this.GetActiveSkillNum()) ui.refuse(TEXT.skillOrderNeedsTwoSkills);
        else MsgML.CreateRoleSkillPosChangeReq(rows[index].order, rows[this.GetAnotherSkillIndex(index)].order).send();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_auto', () => MsgQOLM.AutoSetSkillOrderReq().send());
        ui.InitList(this.curSkin?.list, [], RoleSkillSettingTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SKILL_ORDER, this.OnUpdateUI);
        this.listen(Observer, EVT_ROLE_SKILLS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, this.GetSourceArrSuper());
        ui.ShowCtrl(this.curSkin?.bt_auto, this.GetActiveSkillNum() > 0);
    }
}

export class RoleSkillSettingTbl extends BaseItemRenderer<LeadingRoleSkillsettbl, OrderedSkill> {
    static skin = 'leading_role_skillsettbl';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.move, () => WndRoleSkillSetting.Ins.moveUp(this.getDataIndex()));
    }

    override OnDataChg(): void {
        const { parts } = this,
            { id, name, desc, expend_MP } = s_skill.Ins.Query(this.data.skill_id)!;
        showJobSkill(parts.skill, id);
        ui.ShowCtrl(parts.skill.name_g, false);
        ui.SetText(parts.place, this.getDataIndex() + 1);
        ui.SetText(parts.skillname, name);
        ui.SetTextFlow(parts.skillDec, desc);
        ui.SetStr(parts.skillCost, TEXT.skillManaCost, expend_MP);
    }
}
