import { Ins, Observer } from '#core';
import {
    ATTR,
    CARD_ATTR,
    EVT_RELOGIN,
    MainCommon,
    ONE_KEY_SKILL_LEV_COST_ITEMTYPE,
    ownAttr,
    s_skill,
    s_team_skill_cost,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
} from '#game';
import { TEXT } from '#texts';

export interface SkillUpInfo {
    /** 0 is the main skill. */
    pos: number;
    skillId: number;
    lev: number;
    /** Price of the next level. */
    costExp: number;
}

/** A plan in the making. */
interface UpOnceInfo {
    upArr: SkillUpInfo[];
    /** Level of the main skill, which the others need. */
    baseLev: number;
    roleLev: number;
    /** What is left to spend. */
    upExp: number;
}

export enum E_SKILLUP_FAIL_REASON {
    NONE,
    LEVEL_LIMIT,
    COST_LESS,
}

const costAt = (pos: number, lev: number) => s_team_skill_cost.Ins.Query(pos, lev);

/** Plans how far the player's money would raise the skills of the hero's card, keeping them level with each other. */
export class RoleSkillMgr {
    static get Ins(): RoleSkillMgr {
        return Ins(RoleSkillMgr);
    }

    private cost = 0;
    private upArr: SkillUpInfo[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.cost = 0;
            this.upArr = [];
        });
    }

    /** The skills that are learned, or can be now. */
    getLearnedArr(): SkillUpInfo[] {
        const skills = this.heroSkills();
        return skills.flatMap((skillId, pos) => {
            const lev = s_skill.getSkillLev(skillId),
                row = costAt(pos, lev);
            if (!row || (pos > 0 && row.exp_cost <= 0)) return [];
            const isOpen = lev > 0 || (row.cost_num <= s_skill.getSkillLev(skills[0]) && MainCommon.CheckOpen(row.lev_req));
            return isOpen ? { pos, skillId, lev, costExp: row.exp_cost } : [];
        });
    }

    UpOnceArr(): SkillUpInfo[] {
        if (!this.upArr.length) this.skillUpOnce();
        return this.upArr;
    }

    UpOnceCost(): number {
        this.skillUpOnce();
        return this.cost;
    }

    /** Why the lowest of the skills can't rise. */
    getFailReason(entries: readonly SkillUpInfo[], showTip = false): E_SKILLUP_FAIL_REASON {
        const [lowest] = entries.slice().sort(this.sortLevAsc),
            row = lowest && costAt(lowest.pos, lowest.lev);
        if (!row) return E_SKILLUP_FAIL_REASON.NONE;
        const lacksLevel = !MainCommon.CheckTeamLev(row.lev_req);
        if (showTip && lacksLevel) ui.refuse(TEXT.teamLevelTooLow);
        else if (showTip) MainCommon.ItemUnEnoughTips(ONE_KEY_SKILL_LEV_COST_ITEMTYPE);
        return lacksLevel ? E_SKILLUP_FAIL_REASON.LEVEL_LIMIT : E_SKILLUP_FAIL_REASON.COST_LESS;
    }

    sortLevAsc(this: void, a: SkillUpInfo, b: SkillUpInfo): number {
        return a.lev - b.lev || a.pos - b.pos;
    }

    sortPosAsc(this: void, a: SkillUpInfo, b: SkillUpInfo): number {
        return a.pos - b.pos;
    }

    private heroSkills(): number[] {
        const hero = VQCardInfoMgr.Ins.GetHeroInfo();
        return hero ? [hero.GetAttr(CARD_ATTR.mainSkill, 0), ...Object.values<number>(hero.GetAttr(CARD_ATTR.skillMap, {}))] : [];
    }

    /** The lowest skill rises, the main one first among equals, until one can't. */
    private skillUpOnce(): void {
        const upArr = this.getLearnedArr(),
            held = VQComAttrMgr.Ins.QueryAmount(ONE_KEY_SKILL_LEV_COST_ITEMTYPE),
            plan = { upArr, baseLev: upArr[0]?.lev ?? 0, roleLev: ownAttr(ATTR.level), upExp: held };
        while (upArr.length && this.raise(plan, upArr.sort(this.sortLevAsc)[0]));
        this.upArr = upArr;
        this.cost = held - plan.upExp;
    }

    private raise(plan: UpOnceInfo, skill: SkillUpInfo): boolean {
        const next = costAt(skill.pos, skill.lev + 1);
        if (!next || !s_skill.Ins.Query(skill.skillId + 1) || !this.affords(plan, skill.pos, skill.lev)) return false;
        plan.upExp -= skill.costExp;
        skill.lev++;
        skill.costExp = next.exp_cost;
        if (skill.pos === 0) {
            plan.baseLev = skill.lev;
            this.learnNext(plan);
        }
        return true;
    }

    /** A higher main skill may open the next skill, which then joins the plan. */
    private learnNext(plan: UpOnceInfo): void {
        const skills = this.heroSkills(),
            pos = skills.findIndex((id, at) => !s_skill.getSkillLev(id) && !plan.upArr.some(it => it.pos === at) && costAt(at, 0));
        if (pos < 0 || !this.affords(plan, pos, 0)) return;
        plan.upExp -= costAt(pos, 0)!.exp_cost;
        plan.upArr.push({ pos, skillId: skills[pos], lev: 1, costExp: costAt(pos, 1)?.exp_cost ?? 0 });
    }

    private affords({ roleLev, baseLev, upExp }: UpOnceInfo, pos: number, lev: number): boolean {
        const row = costAt(pos, lev);
        return !!row && row.lev_req <= roleLev && row.cost_num <= baseLev && row.exp_cost <= upExp;
    }
}
