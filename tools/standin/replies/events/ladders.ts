import { ACT_TYPE, ELEMENT_TRIAL_TYPES, GOAL, TASK_GOAL } from '#game';
import { LADDER } from '#late';
import { progress } from '../../game/achievements';
import { progressOf } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { dailyGoal } from '../../game/dailyGoals';
import { taskLadder } from '../../game/taskLadders';

taskLadder(LADDER.stages, c => progress(c, TASK_GOAL.stage).reached);
dailyGoal(GOAL.mainLineGift);

/** The highest floor passed in a tower. */
const passedIn = (c: Connection, type: number) => {
    const record = progressOf(c, type);
    return record ? record.i64PhaseMax - Number(!record.IsPhaseMax) : 0;
};
taskLadder(LADDER.godTrial, c => passedIn(c, ACT_TYPE.godTrial));
taskLadder(LADDER.expedition, c => passedIn(c, ACT_TYPE.expedition));
[LADDER.elementTrial1, LADDER.elementTrial2, LADDER.elementTrial3].forEach((ladder, i) =>
    taskLadder(ladder, c => passedIn(c, ELEMENT_TRIAL_TYPES[i])),
);
