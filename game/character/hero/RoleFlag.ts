import { Ins } from '#core';
import {
    ATTR,
    AUTOLEVUP_MAX,
    canGrowLine,
    canRankUp,
    CARD_ATTR,
    CARD_KIND,
    costOfSkill,
    EQUIP_POSITIONS,
    EVT_ACHIEVE_PROGRESS,
    EVT_TASK_REWARDED,
    FLAG,
    Flag,
    FlagBase,
    GodMerMgr,
    groupSources,
    idsBetween,
    ITEM,
    lineSystemOf,
    LOOK_GROUP_MEMBERS,
    MainCommon,
    ONE_KEY_SKILL_LEV_COST_ITEMTYPE,
    ownAttr,
    s_skill,
    s_sys_open_limit,
    s_team,
    s_team_skill_cost,
    s_team_skill_cost_item,
    VQCardInfoMgr,
    VQComAttrMgr,
    type FlagTriggers,
} from '#game';

/** The keys of `RoleFlag`; `jobSkills` goes on with the skill's position. */
export const ROLE_DOT = { skills: 0, equipment: 1, level: 2, wing: 3, mount: 4, treasures: 5, jobSkills: 7 } as const;
export const SKILL_UP_STATE = { ready: 0, none: 1, firstSkillLags: 3, heroLags: 4, noMoney: 5 } as const;

/** The summary of the role window. */
export class RoleFlag extends FlagBase {
    static get Ins(): RoleFlag {
        return Ins(RoleFlag);
    }

    override flagID = FLAG.role;

    readonly skillNums = 24;

    protected override triggers(): FlagTriggers {
        return {
            events: [EVT_ACHIEVE_PROGRESS, EVT_TASK_REWARDED],
            attrs: [ATTR.level, ATTR.roleRank, ITEM.exp, ITEM.money, ITEM.wingRankItem, ITEM.mountRankItem],
            flags: [FLAG.equip, FLAG.roleSkill, FLAG.cardTreasure, ...groupSources(LOOK_GROUP_MEMBERS)],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!VQCardInfoMgr.Ins.GetHeroInfo()?.GetAttr(CARD_ATTR.mainSkill)) return;
        const canGrow = (kind: number) => s_sys_open_limit.Ins.checkOpen(lineSystemOf(kind)!) && canGrowLine(kind, LOOK_GROUP_MEMBERS);
        // Skills are raised in the job window, so its dot must agree.
        const canRaise = (index: number) => Flag.Get(FLAG.roleSkill, index - 1) && this.GetSkillLevUpState(index) === SKILL_UP_STATE.ready;
        this.Set(idsBetween(1, this.skillNums).some(canRaise), ROLE_DOT.skills);
        for (const [pos, skill] of GodMerMgr.Ins.GetAllJobSkillId().entries()) {
            if (!s_skill.Ins.Query(skill)) break;
            const cost = costOfSkill(skill);
            if (cost) this.Set(MainCommon.CheckItemNumEx(cost.exp_cost, cost.cost_num), ROLE_DOT.jobSkills, pos);
        }
        this.Set(
            EQUIP_POSITIONS.some(pos => Flag.Get(FLAG.equip, pos)),
            ROLE_DOT.equipment,
        );
        this.Set(canRankUp() || this.canLevelUpByHand(), ROLE_DOT.level);
        this.Set(canGrow(CARD_KIND.wing), ROLE_DOT.wing);
        this.Set(canGrow(CARD_KIND.mount), ROLE_DOT.mount);
        this.Set(Flag.Get(FLAG.cardTreasure), ROLE_DOT.treasures);
    }

    private canLevelUpByHand(): boolean {
        const own = VQComAttrMgr.Ins,
            level = ownAttr(ATTR.level);
        return (
            level >= AUTOLEVUP_MAX &&
            level < s_team.Ins.maxLev &&
            own.Query<number>(ITEM.exp, 0) >= (s_team.Ins.Query(level)?.exp ?? Infinity)
        );
    }

    /** @param index from 1 */
    GetRoleSkillIdByIndex(index: number): number {
        return GodMerMgr.Ins.GetJobSkillId(index - 1);
    }

    /** Nothing at the skill's last level. */
    GetSkillUpCostItemByIndex(index: number): s_team_skill_cost_item | undefined {
        const skills = s_skill.Ins,
            skill = this.GetRoleSkillIdByIndex(index),
            effective = skills.GetEffectSkillId(skill);
        if (!skill || !skills.Query(effective) || !skills.Query(effective + 1)) return undefined;
        return s_team_skill_cost.Ins.Query(index - 1, s_skill.getSkillLev(skill));
    }

    /** One of `SKILL_UP_STATE`. */
    GetSkillLevUpState(index: number): number {
        const cost = index >= 1 && index <= this.skillNums && this.GetSkillUpCostItemByIndex(index),
            first = this.GetRoleSkillIdByIndex(1);
        if (!cost || cost.exp_cost <= 0) return SKILL_UP_STATE.none;
        if (index === 1) {
            if (cost.lev_req > (VQCardInfoMgr.Ins.GetHeroInfo()?.Lev ?? 0)) return SKILL_UP_STATE.heroLags;
        } else if (!s_skill.Ins.Query(first)) return SKILL_UP_STATE.none;
        else if (s_skill.getSkillLev(first) < cost.cost_num) return SKILL_UP_STATE.firstSkillLags;
        return MainCommon.CheckItemNumEx(ONE_KEY_SKILL_LEV_COST_ITEMTYPE, cost.exp_cost) ? SKILL_UP_STATE.ready : SKILL_UP_STATE.noMoney;
    }
}
