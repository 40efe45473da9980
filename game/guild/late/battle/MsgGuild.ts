// The guilds' battle.
import { flag, i64, i8, many, Observer, payments, push, rec, reply, requests, rest, u32, u8 } from '#core';
import { EVT_GUILD_BEAST_HEALED, EVT_GUILD_BEAST_HEALTH, MSG_TYPE } from '#game';
import { FBHPInfoMgr, FmlBattleMgr, GuildBattleLine, GuildBattleState, ShowGuildErrCode } from '#late';

const ask = requests(MSG_TYPE.Guild),
    pay = payments(MSG_TYPE.Guild);

/** Asks whether the guild has an opponent. */
export const CheckBattleJoin = ask(172);
export const reply172 = reply([i8], army => FmlBattleMgr.Ins.setArmy(army));

export const AskkBattleInfo = ask(200);
export const reply200 = reply([rec(GuildBattleState)], state => FmlBattleMgr.Ins.setState(state));

/** @param side of `GUILD_SIDE` */
export const AskkBattleDetail = ask<[side: number]>(201, u8);
export const reply201 = reply([rest], r => FmlBattleMgr.Ins.SetShowInfo(r));

/** The rival has broken nodes, which hurts the beasts: all members hear it. */
export const reply202 = push([i64, i64], (before, after) => {
    FmlBattleMgr.Ins.SendMsg(before, after);
    QueryFBHPListReq().send();
});

/** @param key of the newest line that is known */
export const AskBattleLog = ask<[guild: number, key: number]>(203, i64, u32);
export const reply203 = reply([many(u8, rec(GuildBattleLine))], lines => {
    const mgr = FmlBattleMgr.Ins;
    // Two openings in a row may ask for the same lines.
    for (const it of lines.filter(line => line.key > mgr.LogKey)) {
        mgr.setLogKey(it.key);
        mgr.SetBattleLog(it.kind, it.spare, it.door, it.value1, it.value2, it.doorMask);
    }
});

/** One more fight. */
export const AskBuyBattleTime = pay(204);
/** The fight itself comes with the activity's record. */
export const reply204 = reply([u8], code => void (code && ShowGuildErrCode(code)));

// Bets on the weekend's battle

/** @param currency item type @param amount the whole stake */
export const AskGuess = pay<[stage: number, group: number, gpos: number, currency: number, amount: number]>(205, u8, u8, u8, u32, i64);
export const reply205 = reply([u8], code => void (code ? ShowGuildErrCode(code) : AskGuessLog().send()));
export const AskGuessLog = ask(206);
export const reply206 = reply([u8, rest], (count, r) => FmlBattleMgr.Ins.SetGuessLog(count, r));

// The health of the beasts

/** @param own whether those of the player's guild */
export const QueryFBHPReq = ask<[own: boolean]>(207, flag);
export const reply207 = reply([rest], r => {
    FBHPInfoMgr.Ins.UpdFBHPInfo(r);
    Observer.dispatchEvent(EVT_GUILD_BEAST_HEALTH);
});
export const QueryFBHPListReq = ask(208);
export const reply208 = reply([rest], r => {
    FBHPInfoMgr.Ins.ParseFBHPInfos(r);
    Observer.dispatchEvent(EVT_GUILD_BEAST_HEALTH);
});
export const QueryFBReHPReq = pay<[beast: number, count: number]>(209, u8, u8);
/** After a refusal nothing else is said. */
export const reply209 = reply([u8, rest], (code, r) => {
    if (code) return void ShowGuildErrCode(code);
    FBHPInfoMgr.Ins.ParseFBHPInfo(r);
    Observer.dispatchEvent(EVT_GUILD_BEAST_HEALED);
});
