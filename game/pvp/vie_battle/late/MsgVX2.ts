import { many, Observer, payments, push, rec, reply, requests, u32, u8 } from '#core';
import { EVT_VIE_ALTARS, EVT_VIE_HOLDER, EVT_VIE_LOG, MSG_TYPE } from '#game';
import { VieBattleBlood, VieBattleMgr, VieBattlePKLog as Log, VieBattlePosInfo } from '#late';

const ask = requests(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

// The altars

export const VieBattleRankScore = ask(193);
/** @param commonSince when the player took the common altar; 0 while he doesn't hold it */
export const reply193 = reply([u32, u32, u32, u32], (person, week, guild, commonSince) =>
    VieBattleMgr.Ins.SetCurScore(person, week, guild, commonSince),
);

export const VieBattlePKLog = ask<[altar: number]>(192, u8);
export const reply192 = reply([u8, many(u8, rec(Log))], (altar, logs) => {
    VieBattleMgr.Ins.clearLog(altar);
    logs.forEach((log, key) => VieBattleMgr.Ins.SetPKLogDic(log, altar, key));
    Observer.dispatchEvent(EVT_VIE_LOG);
});

/** Altars have new holders, or holders other health: everybody hears it. */
export const reply191 = push([many(u8, rec(VieBattlePosInfo))], holders => {
    holders.forEach(holder => VieBattleMgr.Ins.SetPosInfoDic(holder));
    Observer.dispatchEvent(EVT_VIE_ALTARS);
});
/** The player has hurt an altar's holder, who stays. */
export const reply190 = push([u8, u8], (altar, percent) => {
    VieBattleMgr.Ins.UpdPosHpById(altar, percent);
    Observer.dispatchEvent(EVT_VIE_HOLDER);
});
/** How a fight for an altar went. */
export const reply189 = push([rec(VieBattleBlood)], blood => VieBattleMgr.Ins.SetBloodInfo(blood));

/** The next level of the own inspiration, and of the guild's; the new levels come as attributes. */
export const VieBattleBuyInspire = pay(188);
export const VieBattleBuyCopyInspire = pay(187);
/** One more fight against the guards. */
export const VieBattleBuyNum = pay(186);
/** Takes an altar that nobody holds. */
export const VieBattleInspire = ask<[altar: number, none: number]>(185, u8, u8).from((altar: number) => [altar, 0]);
