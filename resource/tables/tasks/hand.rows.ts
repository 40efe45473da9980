// Where the guide's hand leads, for each goal that has a way.
import { TASK_GOAL } from '../../../game/constants/goalTypes';
import type { Rows } from '../rows';

/** A window by its name in `WND`, its control, and the ms to wait before the hand shows. */
type Step = [window: string, control: string, delay?: number];

const BOSS: Step[] = [
    ['stageBossPanel', 'fight'],
    ['stageBoss', 'fight'],
];
const MAIN_TASK: Step = ['activityPanel', 'tasks+mainG'];
/** `one_up` runs until the rank is full, and `class_up` leaves it. */
const RANK_UP: Step[] = [
    ['growthLine', 'one_up'],
    ['growthLine', 'class_up', 2500],
    ['role', 'close', 1000],
];

// prettier-ignore
const WAYS: [goal: number, value: number, ...Step[]][] = [
    // The new player's maps and the first stages
    [TASK_GOAL.guideSteps, 12, ...BOSS],
    [TASK_GOAL.guideSteps, 22, ...BOSS],
    [TASK_GOAL.guideSteps, 32, ...BOSS],
    [TASK_GOAL.stage, 100002, ...BOSS, MAIN_TASK],
    // The main line, from the window that a task opens back to the map
    [TASK_GOAL.stageBoss, 200001, BOSS[1], MAIN_TASK],
    [TASK_GOAL.piecesWorn, 1, ['roleHero', 'change'], ['role', 'close', 1000]],
    [TASK_GOAL.skillLevels, 1, ['roleSkills', 'firstSkill'], ['roleSkillTip', 'skillbook_study'], ['roleSkillTip', 'close', 1000], ['jobHub', 'close']],
    [TASK_GOAL.givenGod, 1, ['freeGodMercenary', 'get']],
    [TASK_GOAL.godsPlaced, 1, ['formation', 'gui_de1'], ['formation', 'bt_btl'], ['formation', 'close', 1000]],
    [TASK_GOAL.wingRank, 2, ...RANK_UP],
    [TASK_GOAL.composed, 1, ['equipmentCreation', 'compose_bt'], ['equipmentWorkshop', 'close', 1000]],
    [TASK_GOAL.mountRank, 2, ...RANK_UP],
    [TASK_GOAL.recruits, 1, ['recruit', 'gj_bt1'], ['recruit', 'close', 1000]],
    [TASK_GOAL.petRank, 2, ['petTraining', 'g1'], ['petTraining', 'g1', 300], ['petHub', 'close', 1000]],
    [TASK_GOAL.roleRank, 2, ['roleHero', 'levUp'], ['roleRankUp', 'advance'], ['roleRankUp', 'close', 1000], ['role', 'close']],
];

export default {
    s_guide: WAYS.flatMap(([type, value, ...steps], way) =>
        steps.map(([window, control, delay = 0], i) => ({
            id: way + 2,
            achieve_type: type,
            achieve_value: value,
            index: i + 1,
            skinClass: window,
            skinCtrl: control,
            delay,
        })),
    ),
} satisfies Rows;
