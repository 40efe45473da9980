// The bosses of the areas, which all players of a server fight.
import { flag, many, Observer, payments, rec, reply, requests, u32, u8 } from '#core';
import { EVT_BOSS_BOUGHT, EVT_BOSS_KILLERS, EVT_WORLD_BOSSES, MSG_TYPE, ui } from '#game';
import { BossInfoMgr, BossKiller, BossRecordInfoMgr, WorldBossData } from '#late';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.ML),
    pay = payments(MSG_TYPE.ML);

/** Asks for all bosses if no maps are given. */
export const CreateQueryWorldBossInfoReq = ask<[maps: number[]]>(160, many(u8, u32)).from((maps: number[] = []) => [maps]);
export const reply160 = reply([many(u8, rec(WorldBossData))], bosses => {
    BossInfoMgr.Ins.parseBossInfos(bosses);
    Observer.dispatchEvent(EVT_WORLD_BOSSES);
});

export const CreateQueryWorldBossKillerReq = ask<[map: number]>(161, u32);
export const reply161 = reply([many(u8, rec(BossKiller))], killers => {
    BossRecordInfoMgr.Ins.setRecordInfos(killers);
    Observer.dispatchEvent(EVT_BOSS_KILLERS);
});

/** Buys one more fight. */
export const createReqWBossBuyTimes = pay(162);
export const reply162 = reply([flag], isBought => {
    if (isBought) Observer.dispatchEvent(EVT_BOSS_BOUGHT);
    else ui.refuse(TEXT.noPurchasesLeftToday);
});
