import { reply, rest } from '#core';
import { AddWorldBroadCast } from '#late';

const FIND_TUTOR = 6;

export const reply21 = reply([rest], r => AddWorldBroadCast(FIND_TUTOR, r));
