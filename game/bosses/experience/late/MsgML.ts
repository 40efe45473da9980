import { i32, i64, many, Observer, payments, push, rec, u32, u8 } from '#core';
import { EVT_MAP_MONSTER_RESPAWN, ExpBossInfo, MapMonsMgr, MSG_TYPE } from '#game';

const pay = payments(MSG_TYPE.ML);

/** Pays for a star of an experience boss; `reply168` brings it. */
export const createExpBossUpLev = pay<[boss: number]>(167, i64).answeredBy(168);

/** All experience bosses. */
export const reply167 = push([many(u8, rec(ExpBossInfo))], bosses => MapMonsMgr.Ins.setMonsInfos(bosses));
/** An experience boss has come or changed. */
export const reply168 = push([i64, i32, u8], (boss, map, stars) => MapMonsMgr.Ins.AddMonsInfo(boss, map, stars));
/** The player has beaten one of them. */
export const reply169 = push([i64], boss => MapMonsMgr.Ins.DelMonsInfo(boss));
/** When the next one comes. */
export const reply170 = push([u32], time => {
    MapMonsMgr.Ins.SetNextTime(time);
    Observer.dispatchEvent(EVT_MAP_MONSTER_RESPAWN);
});
