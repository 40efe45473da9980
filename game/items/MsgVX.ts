import { deeds, i64, many, Observer, reply, u16, u32 } from '#core';
import { EVT_SPLIT_DONE, MSG_TYPE } from '#game';

const deed = deeds(MSG_TYPE.VX);

/** Splits chips of god mercenaries, or broken artifacts. */
export const AskItemSplit = deed<[uid: number, count: number]>(65, i64, u32);
export const reply65 = reply([], () => Observer.dispatchEvent(EVT_SPLIT_DONE));

/** Splits artifacts. */
export const AskGMSoulSmelt = deed<[uids: number[]]>(66, many(u16, i64)).from((count: number, uids: number[]) => [uids.slice(0, count)]);
export const reply66 = reply([], () => Observer.dispatchEvent(EVT_SPLIT_DONE));
