import { Observer, i32, i8, reply, requests, rest, times, u8 } from '#core';
import { EVT_TASK_REWARDED, MSG_TYPE, showTaskResult, TaskMgr } from '#game';

const ask = requests(MSG_TYPE.ML);

/** Claims a task's reward; with the type alone that of its chain's current task. */
export const createGetTaskReward = ask<[type: number, chapter: number, order: number]>(128, i32, u8, i32).from(
    (type: number, chapter: number = 0, order: number = 0) => [type, chapter, order],
);
export const reply128 = reply([i8], result => {
    if (showTaskResult(result)) Observer.dispatchEvent(EVT_TASK_REWARDED);
});

/** Task records. */
export const reply129 = reply([rest], r => times(r.popUint16(), r, () => TaskMgr.Ins.SetTaskDicEx(r)));

/** Pays for doing a guild task once more. */
export const CreateResetTask = ask<[type: number, chapter: number]>(130, i32, u8);
export const reply130 = reply([i8], result => void showTaskResult(result));

/** Buys what is missing of a ring task. */
export const createRingTaskOnce = ask<[achieveType: number]>(131, i32);
export const reply131 = reply([i8], result => void showTaskResult(result));
