import { push, rest } from '#core';
import { AddWorldBroadCast } from '#late';

const FIND_TUTOR = 6;

/** A player looks for a tutor: kind 6 of `BROADCASTS`, without its number. */
export const reply21 = push([rest], r => AddWorldBroadCast(FIND_TUTOR, r));
