import { Ins } from '#core';
import {
    ATTR,
    canChangeJob,
    costOfSkill,
    EVT_ACHIEVE_PROGRESS,
    EVT_CARD_CHANGED,
    EVT_JOB_TRANSFERRED,
    EVT_ROLE_SKILL_UP,
    EVT_ROLE_SKILLS,
    EVT_SKILL_SOUL,
    FLAG,
    FlagBase,
    GodMerMgr,
    idsBetween,
    ITEM,
    MainCommon,
    RoleFlag,
    s_skill,
    s_skill_item,
    s_sys_open_limit,
    SkillSoulInfoMgr,
    SYSTEM,
    type FlagTriggers,
} from '#game';

const ANY_SKILL = 0;

/** By position from 0: a job skill can be raised. */
export class RoleSkillFlag extends FlagBase {
    static get Ins(): RoleSkillFlag {
        return Ins(RoleSkillFlag);
    }

    override flagID = FLAG.roleSkill;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ITEM.roleSkillBook], events: [EVT_CARD_CHANGED, EVT_ROLE_SKILL_UP, EVT_ROLE_SKILLS] };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const [pos, skill] of GodMerMgr.Ins.GetAllJobSkillId().entries()) {
            if (!s_skill.Ins.Query(skill)) break;
            const cost = costOfSkill(skill);
            // A skill that can't rise doesn't hide those after it.
            if (!cost || !MainCommon.CheckTeamLev(cost.lev_req) || GodMerMgr.Ins.GetJobSkillQua() < cost.role_qua) continue;
            this.Set(
                s_skill.getSkillLev(skill) < s_skill.Ins.GetSkillMaxLev(skill) && MainCommon.CheckItemNumEx(cost.exp_cost, cost.cost_num),
                pos,
            );
        }
    }
}

/** Key 1: the next stage of the job can be taken. */
export class JobTransferFlag extends FlagBase {
    static get Ins(): JobTransferFlag {
        return Ins(JobTransferFlag);
    }

    override flagID = FLAG.jobTransfer;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_ACHIEVE_PROGRESS, EVT_JOB_TRANSFERRED, EVT_ROLE_SKILLS] };
    }

    override UpdateOp(): void {
        this.Set(s_sys_open_limit.Ins.checkOpen(SYSTEM.jobTransfer) && canChangeJob(), 1);
    }
}

/** By skill from 1, and 0 for any: its soul can gain a star. */
export class SkillSoulFlag extends FlagBase {
    static get Ins(): SkillSoulFlag {
        return Ins(SkillSoulFlag);
    }

    override flagID = FLAG.skillSoul;

    /** Skills that have a soul. */
    readonly skillNums = 8;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.heartRank, ITEM.skillSoulBookA, ITEM.skillSoulBookB, ITEM.skillSoulBookC],
            events: [EVT_ROLE_SKILLS, EVT_ROLE_SKILL_UP, EVT_SKILL_SOUL],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const index of idsBetween(1, this.skillNums)) {
            const skill = RoleFlag.Ins.GetRoleSkillIdByIndex(index),
                next = skill && SkillSoulInfoMgr.Ins.nextStar(s_skill.Ins.GetEffectSkillId(skill), s_skill_item.GetShowPsvLev(skill));
            if (next && next.rankOk && next.levelOk && next.itemOk) for (const key of [ANY_SKILL, index]) this.Set(true, key);
        }
    }
}
