import {
    AchieveMgr,
    ATTR,
    GetJobByLookID,
    GetJobRCFlagByLookID,
    GOAL,
    GOAL_CATEGORY,
    GodMerMgr,
    JOB_STAGE,
    ownAttr,
    s_achieve,
    s_common,
    s_job_transfer_skill,
    s_job_transfer_skill_item,
    s_player_job_transfer,
    s_player_job_transfer_item,
    type s_achieve_item,
    type s_gift_item,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** Where `s_common` names the stages. */
const STAGE_NAMES = { type: 10, column: 8 };

/** The skills that a job gains at a stage, each at its first level. */
export function skillsOfStage(jobType: number, stage: number): number[] {
    const row = s_job_transfer_skill.Ins.Query(jobType, stage);
    if (!row) return [];
    const { unlock_skill1, unlock_skill2, unlock_skill3, unlock_skill4 } = new s_job_transfer_skill_item(row);
    return [unlock_skill1, unlock_skill2, unlock_skill3, unlock_skill4].filter(Boolean);
}

/** What a job must achieve to reach a stage; undefined for a stage that can't be reached. */
export function conditionsOfStage(jobType: number, stage: number): s_achieve_item[] | undefined {
    return s_player_job_transfer.Ins.Query(jobType, stage)?.flatMap(row => {
        const { achieve_type, achieve_value } = new s_player_job_transfer_item(row);
        return s_achieve.Ins.QueryForTask(achieve_type, achieve_value) ?? [];
    });
}

export function giftOfStage(stage: number): s_gift_item[] {
    return s_achieve.Ins.QuerySomeAch(GOAL_CATEGORY.jobStages, GOAL.jobStageGifts, stage)?.GiftArr ?? [];
}

/** A stage's own name, the same for all jobs. */
const gradeOf = (stage: number): string => (s_common.Ins.getCfgVal(STAGE_NAMES.type, STAGE_NAMES.column, stage) ?? '') as string;

/** The jobs whose titles no table has. */
const TITLES: Record<number, number | undefined> = { 4: TEXT.mysticOfGrade, 5: TEXT.shadowOfGrade };

/** What players of a job line (1 to 5) are called at a stage. */
function lineTitle(line: number, stage: number): string {
    const text = TITLES[line];
    return text ? ui.text(text, gradeOf(stage)) : (s_player_job_transfer.Ins.getJobDescByRcFlag(line, stage) ?? '');
}

/** A job line's name without a stage. */
export const jobName = (line: number): string => lineTitle(line, JOB_STAGE.first).replace(gradeOf(JOB_STAGE.first), '');

/** What a player is called by his job and stage. */
export const jobTitle = (look: number, stage: number): string => lineTitle(GetJobRCFlagByLookID(look), stage);

/** A stage of the player's own job; without an argument the one that he has. */
export function ownJobStage(stage = GodMerMgr.Ins.GetJobSkillQua()) {
    const look = ownAttr(ATTR.look),
        { typeId } = GetJobByLookID(look);
    return {
        stage,
        name: jobTitle(look, stage),
        emblem: `job_stage_${Math.max(JOB_STAGE.first, stage)}_png`,
        skills: skillsOfStage(typeId, stage),
        conditions: conditionsOfStage(typeId, stage),
        gift: giftOfStage(stage),
    };
}

/** The stage to come, or the last one when it is reached. */
export function nextJobStage(): ReturnType<typeof ownJobStage> {
    return ownJobStage(Math.min(GodMerMgr.Ins.GetJobSkillQua() + 1, JOB_STAGE.last));
}

export function isConditionMet(goal: s_achieve_item): boolean {
    return AchieveMgr.Ins.IsOk(goal.AchieveType, goal.GoalVal);
}

/** The player has all that his next stage asks for. */
export function canChangeJob(showTip = false): boolean {
    const { conditions } = ownJobStage(GodMerMgr.Ins.GetJobSkillQua() + 1),
        isMet = conditions?.every(isConditionMet);
    if (isMet === false && showTip) ui.refuse(TEXT.transferConditionsNotMet);
    return !!isMet;
}
