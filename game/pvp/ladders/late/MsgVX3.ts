import { i32, push } from '#core';
import { WndArenaRes } from '#game';

/** Where a fight for a place has led; it comes before the battle. Places count from 1, 0 for none. @param bonus gift money for a new best place */
export const reply203 = push([i32, i32, i32, i32], (best, place, change, bonus) =>
    WndArenaRes.Ins.OnCachePKResult({ 1: best, 2: place, 5: change, 8: bonus }),
);
