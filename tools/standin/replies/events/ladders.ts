import { LADDER } from '#late';
import { progress } from '../../game/achievements';
import { dailyGoal } from '../../game/dailyGoals';
import { taskLadder } from '../../game/taskLadders';

/** Counts the farthest stage. */
const STAGE_REACHED = 2;

taskLadder(LADDER.stages, c => progress(c, STAGE_REACHED).reached);
dailyGoal(115018);
