// World bosses: their health, the player's fights of today, and digging where one has fallen.
import { flag, many, Observer, payments, push, rec, requests, u32, u8 } from '#core';
import { ACT_TYPE, EVT_BOSS_BUYS, EVT_BOSS_DIGS, EVT_BOSS_HEALTH, MSG_TYPE, ui, VQActInsMapMgr } from '#game';
import { BossBuyInfo, BossDig, BossDigMgr, BossFightInfo, BossFightMgr } from '#late';

const ask = requests(MSG_TYPE.QOLM),
    pay = payments(MSG_TYPE.QOLM);

/** Asks for the health of the bosses on these maps. */
export const querySecretBossHpReq = ask<[maps: readonly number[]]>(2, many(u8, u32) as never);
/** Everybody also hears it unasked, whenever a boss was struck. */
export const reply2 = push([many(u8, rec(BossFightInfo))], bosses => {
    BossFightMgr.Ins.parseBossFightInfos(bosses);
    Observer.dispatchEvent(EVT_BOSS_HEALTH);
});

/** Asks how many fights of a boss type are left today. */
export const querySecretBossCountReq = ask<[activityType: number]>(160, u8);
/** The player's fights of today against a kind of boss: when asked for, and after a purchase. */
export const reply160 = push([rec(BossBuyInfo)], fights => {
    BossFightMgr.Ins.parseBossBuyInfo(fights);
    Observer.dispatchEvent(EVT_BOSS_BUYS);
});

export const digSecretBossReq = pay<[map: number]>(161, u32);
/** Also comes at the login, and with the new day. */
export const reply161 = push([flag, many(u8, rec(BossDig))], (isDone, digs) => {
    for (const { map, times } of digs) VQActInsMapMgr.Ins.SetActInsMapData(ACT_TYPE.worldBoss, map, 0, times, 0, 0);
    if (!isDone && digs.length) ui.refuse(BossDigMgr.Ins.whyRefused(digs[0].map));
    Observer.dispatchEvent(EVT_BOSS_DIGS);
});

/** The player begins the run of the circle bosses anew. */
export const ResetCircleBossPro = pay(162).answeredIn(MSG_TYPE.H5, 92);
export const ResetCircleBoss2Pro = pay(163).answeredIn(MSG_TYPE.H5, 92);
