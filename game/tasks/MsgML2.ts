import { Observer, i32, i8, reply, requestsOnce, u8 } from '#core';
import { EVT_TASK_CHAPTER, EVT_TASK_REWARDED, MSG_TYPE, showTaskResult, TaskMgr } from '#game';

const once = requestsOnce(MSG_TYPE.ML2);

export const GetTaskChapterReward = once<[type: number, chapter: number]>(128, i32, u8);
export const reply128 = reply([i8], result => {
    if (showTaskResult(result)) Observer.dispatchEvent(EVT_TASK_REWARDED);
    else TaskMgr.Ins.needGo = 0;
    Observer.dispatchEvent(EVT_TASK_CHAPTER);
});
