import { TouchEvent, type DisplayObject } from '#engine';
import {
    ATTR,
    GetJobByLookID,
    GodMerMgr,
    ITEM,
    JOB_STAGE,
    MainCommon,
    ownAttr,
    PAPER_COLOR,
    s_item_type,
    s_skill,
    s_skill_sign,
    s_team_skill_auto,
    s_team_skill_cost,
    ui,
    VQComAttrMgr,
    WND,
    type s_team_skill_cost_item,
} from '#game';
import type { JobSkillSkin, SkillBookCostSkin } from '#types';
import { TEXT } from '#texts';

/** What the next level of a job skill costs: `cost_num` of the item `exp_cost`. */
export function costOfSkill(skillId: number): s_team_skill_cost_item | undefined {
    return s_team_skill_cost.Ins.QueryBySkillId(skillId, s_skill.getSkillLev(skillId));
}

/** What was paid for the levels of these skills, by ascending item type. */
export function refundOfSkills(skills: readonly number[]): [type: number, count: number][] {
    const totals: Record<number, number> = {};
    for (const skill of skills)
        for (let id = skill - 1, cost; (cost = costOfSkill(id)); id--) totals[cost.exp_cost] = (totals[cost.exp_cost] ?? 0) + cost.cost_num;
    return Object.entries(totals).map(([type, count]) => [Number(type), count]);
}

/**
 * The level-ups that recommended learning asks for, or the text that says why there are none. Each is measured against all the books
 * that the player holds; the server refuses those that the books don't cover.
 */
export function recommendedLevelUps(): { steps: [skill: number, slot: number][]; refusal: number } {
    const attrs = VQComAttrMgr.Ins,
        stage = GodMerMgr.Ins.GetJobSkillQua(),
        line = GetJobByLookID(ownAttr(ATTR.look)).rcFlag,
        steps: [number, number][] = [];
    const short = { level: false, stage: false, books: false };
    for (const type of s_team_skill_auto.Ins.QueryByType(line, stage - JOB_STAGE.first) ?? []) {
        const index = GodMerMgr.Ins.GetAllJobSkillId().findIndex(id => s_skill.getSkillType(id) === type),
            skill = GodMerMgr.Ins.GetJobSkillId(index),
            next = s_skill.getSkillLev(skill) > 0 && costOfSkill(skill);
        if (!next) continue;
        if (!MainCommon.CheckTeamLev(next.lev_req)) short.level = true;
        else if (stage < next.role_qua) short.stage = true;
        else
            for (let id = skill, cost; !s_skill.Ins.IsSkillMax(id) && (cost = costOfSkill(id)); id++)
                if (cost.cost_num <= attrs.QueryAmount(ITEM.roleSkillBook)) steps.push([id, index + 1]);
                else short.books = true;
    }
    return { steps, refusal: steps.length ? 0 : whyNone(short) };
}

function whyNone(short: { level: boolean; stage: boolean; books: boolean }): number {
    if (short.level) return TEXT.suggestedSkillsNeedTeamLevel;
    if (short.stage) return TEXT.suggestedSkillsNextTransfer;
    return short.books ? TEXT.itemMissing : TEXT.suggestedSkillsAllHighest;
}

type Cell = (DisplayObject & JobSkillSkin) | undefined;

/** The cell of a job skill: locked at level 0, and with a star for each level above the first. */
export function showJobSkill(cell: Cell, skillId = 0, stars = s_skill.getSkillLev(skillId) - 1): void {
    const row = skillId ? s_skill.Ins.Query(s_skill.Ins.GetEffectSkillId(skillId)) : undefined;
    ui.ShowCtrl(cell, !!row);
    if (!cell || !row) return;
    cell.skill_id = skillId;
    ui.SetImg(cell.icon, row.res);
    ui.SetImg(cell.lev, MainCommon.getSkillBg(skillId));
    ui.SetImg(cell.jiao_biao, s_skill_sign.Ins.GetIcon(skillId));
    ui.SetTextByEquipQua(cell.skillname, row.name, Math.min(row.quality, 9));
    ui.ShowCtrl(cell.lock, row.id !== skillId);
    ui.ShowCtrl(cell.star_chapter, stars > 0);
    ui.SetText(cell.starlev, stars);
}

const tipOf = (showNext: boolean) => (e: TouchEvent) => {
    const skill = (e.currentTarget as DisplayObject).skill_id!;
    ui.openFor(WND.roleSkillTip, GodMerMgr.Ins.GetJobSkillPos(skill), skill, false, showNext);
};
const TIP = { withNext: tipOf(true), plain: tipOf(false) };

/** The four skills of a stage; a tap opens a skill's tip. */
export function showStageSkills(
    skin: (Record<`skill${1 | 2 | 3 | 4}`, Cell> & { skill_G: DisplayObject }) | null,
    skills: number[],
    showNext: boolean,
): void {
    if (!skin) return;
    ui.ShowCtrl(skin.skill_G, skills.length > 0);
    [skin.skill1, skin.skill2, skin.skill3, skin.skill4].forEach((cell, i) => {
        showJobSkill(cell, skills[i]);
        ui.AddEvt(cell, TouchEvent.TAP, showNext ? TIP.withNext : TIP.plain);
    });
}

/** The books that a level or a star costs, and how many the player has. Returns whether they suffice. */
export function showBookCost(block: SkillBookCostSkin, itemType: number, needed: number): boolean {
    const held = VQComAttrMgr.Ins.QueryAmount(itemType),
        color = held >= needed ? PAPER_COLOR.green : PAPER_COLOR.red;
    MainCommon.SetItemById(block.skillbook_req, itemType);
    ui.AddEvt(block.skillbook_req, TouchEvent.END, MainCommon.ShowItemTip);
    ui.SetTextFlow(block.skillbook_reqnum, ui.text(TEXT.skillBooksNeeded, s_item_type.Ins.QueryName(itemType), color, needed));
    ui.SetTextFlow(block.skillbook_own, ui.text(TEXT.skillBooksHeld, color, held));
    return held >= needed;
}
