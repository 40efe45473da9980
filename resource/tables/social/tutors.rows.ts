// The daily tasks of pupils, and what their tutors get for them.
import { JUMP } from '../../../game/constants/jumpIds';
import { GOAL_CATEGORY, PUPIL_GOAL } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, goalRow, type Rows } from '../rows';

/** Type of the goal, how often, where to do it (`CfgOpFunc`), and the tutor's gift. */
const TASKS: [type: number, times: number, jump: number, gift: number][] = [
    [PUPIL_GOAL.login, 1, 0, 457900],
    [PUPIL_GOAL.bosses, 3, JUMP.taskStageBoss, 457910],
    [PUPIL_GOAL.enhancements, 3, JUMP.equipmentEnhance, 457913],
    [PUPIL_GOAL.recruits, 1, JUMP.taskRecruit, 457914],
    [PUPIL_GOAL.materialCopies, 1, JUMP.materialCopy, 457911],
    [PUPIL_GOAL.purchases, 1, JUMP.taskPurchase, 457912],
];

export default {
    s_achieve: TASKS.map(([type, times], i) => goalRow(GOAL_CATEGORY.tutorTasks, i + 1, { AchieveType: type, GoalVal: times })),
    s_achieve_op: TASKS.map(([type, , jump]) => [type, jump, 0, 0, 0]),
    s_gift: TASKS.flatMap(([, , , gift]) => giftRows(gift, [ITEM.tutorPoints, 3], [ITEM.money, 5000])),
} satisfies Rows;
