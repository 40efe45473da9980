import { ui } from '#game';
import { TEXT } from '#texts';

/** How the server answers requests about tasks. A claim that was made before is no error. */
export const TASK_RESULT = { done: 1, repeated: 0, unfinished: -1, refused: -2 } as const;

/** Tells the player of a refusal. @returns whether the request was carried out */
export function showTaskResult(result: number): boolean {
    if (result < 0) ui.refuse(result === TASK_RESULT.unfinished ? TEXT.taskUnfinished : TEXT.taskConditionUnmet);
    return result === TASK_RESULT.done;
}
