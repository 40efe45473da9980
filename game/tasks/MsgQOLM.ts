import { Observer, reply, requests, rest, u32, u8 } from '#core';
import { ChapterTaskMgr, EVT_CHAPTER_TIMERS, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.QOLM);

/** Asks when the player reached a level, for one of `LEVEL_PERIOD`. */
export const queryLevUpTimestamp = ask<[lev: number, kind: number]>(128, u32, u8);
export const reply128 = reply([rest], r => {
    ChapterTaskMgr.Ins.parseCTInfo(r);
    Observer.dispatchEvent(EVT_CHAPTER_TIMERS);
});
