import { requests, u8 } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML2);

/** Asks where the player stands on a dice board. */
export const QueryDicePos = ask<[board: number]>(2, u8).from((board: number = 1) => [board]);
