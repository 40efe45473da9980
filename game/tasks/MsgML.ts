import { Observer, i32, i8, payments, push, reply, requestsOnce, rest, times, u8 } from '#core';
import { ActSignMgr, EVT_TASK_REWARDED, LoopAchieveMgr, MSG_TYPE, showTaskResult, TaskMgr } from '#game';

const once = requestsOnce(MSG_TYPE.ML),
    pay = payments(MSG_TYPE.ML);

/** Claims a task's reward; with the type alone that of its chain's current task. */
export const createGetTaskReward = once<[type: number, chapter: number, order: number]>(128, i32, u8, i32).from(
    (type: number, chapter: number = 0, order: number = 0) => [type, chapter, order],
);
export const reply128 = reply([i8], result => {
    if (showTaskResult(result)) Observer.dispatchEvent(EVT_TASK_REWARDED);
});

/** Task records. */
export const reply129 = push([rest], r => times(r.popUint16(), r, () => TaskMgr.Ins.SetTaskDicEx(r)));

/** Pays for doing a guild task once more. */
export const CreateResetTask = pay<[type: number, chapter: number]>(130, i32, u8);
export const reply130 = reply([i8], result => void showTaskResult(result));

/** Buys what is missing of a ring task. */
export const createRingTaskOnce = pay<[achieveType: number]>(131, i32);
export const reply131 = reply([i8], result => void showTaskResult(result));

export const CreateGetSign = once<[slot: number]>(134, u8);
export const reply134 = reply([i8], result => void showTaskResult(result));

/** Today's sign-in: its gift, and the slots that are open and taken, one bit for each from the lowest. */
export const reply135 = push([i32, u8, u8], (gift, open, taken) => ActSignMgr.Ins.setState(gift, open, taken));

/** The loop activities that run. */
export const reply136 = push([rest], r => LoopAchieveMgr.Ins.setInfoList(r));
