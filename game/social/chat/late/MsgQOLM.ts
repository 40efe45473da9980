import { push, rest, u8 } from '#core';
import { AddWorldBroadCast } from '#late';

/** What everybody is told of a player's deeds; the kind says how it goes on (`BROADCASTS`). */
export const reply198 = push([u8, rest], AddWorldBroadCast);
