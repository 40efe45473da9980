import { Observer, many, reply, requests, rest, u32, u8 } from '#core';
import { BossFightMgr, EVT_BOSS_HEALTH, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.QOLM);

/** Asks for the health of the bosses on these maps. */
export const querySecretBossHpReq = ask<[maps: readonly number[]]>(2, many(u8, u32) as never);

export const reply2 = reply([rest], r => {
    BossFightMgr.Ins.parseBossFightInfos(r);
    Observer.dispatchEvent(EVT_BOSS_HEALTH);
});
