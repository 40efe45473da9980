import { i64, many, requests, u8 } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX);

/** Raises an artifact by a level. `spent` are the artifacts that it uses up. */
export const AskGMSoulUp = ask<[artifact: number, spent: number[]]>(102, i64, many(u8, i64)).from(
    (artifact: number, count: number, spent: number[]) => [artifact, spent.slice(0, count)],
);
