// Where the guide's hand leads, for each goal that has a way.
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
const WAYS: [achieveType: number, value: number, ...Step[]][] = [
    // The new player's maps and the first stages
    [10, 12, ...BOSS],
    [10, 22, ...BOSS],
    [10, 32, ...BOSS],
    [2, 100002, ...BOSS, MAIN_TASK],
    // The main line, from the window that a task opens back to the map
    [3, 200001, BOSS[1], MAIN_TASK],
    [11, 1, ['roleHero', 'change'], ['role', 'close', 1000]],
    [12, 1, ['roleSkills', 'firstSkill'], ['roleSkillTip', 'skillbook_study'], ['roleSkillTip', 'close', 1000], ['jobHub', 'close']],
    [19, 1, ['freeGodMercenary', 'get']],
    [13, 1, ['formation', 'gui_de1'], ['formation', 'bt_btl'], ['formation', 'close', 1000]],
    [16, 2, ...RANK_UP],
    [14, 1, ['equipmentCreation', 'compose_bt'], ['equipmentWorkshop', 'close', 1000]],
    [17, 2, ...RANK_UP],
    [15, 1, ['recruit', 'gj_bt1'], ['recruit', 'close', 1000]],
    [18, 2, ['petTraining', 'g1'], ['petTraining', 'g1', 300], ['petHub', 'close', 1000]],
    [23, 2, ['roleHero', 'levUp'], ['roleRankUp', 'advance'], ['roleRankUp', 'close', 1000], ['role', 'close']],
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
