import { many, push, reply, rec, requests, u32, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { WeekActivityInfo, WeekActivityItem, WeekActivityMgr } from '#late';

const ask = requests(MSG_TYPE.VX3);

/** Progress in an activity of the week. */
export const QueryWeekActData = ask<[activity: number]>(246, u32);
export const reply246 = reply([rec(WeekActivityItem)], item => WeekActivityMgr.Ins.parseWeekActData(item));
/** Claims the lowest step that waits. */
export const AskGetWeekActReward = ask<[activity: number]>(247, u32).answeredBy(246);
/** The activities of this week that are open to the player: at login and after each change. */
export const reply248 = push([many(u8, rec(WeekActivityInfo))], list => WeekActivityMgr.Ins.parseWeekActList(list));
