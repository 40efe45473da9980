import { flag, i64, MsgRecord, payments, push, rec, reply, requests, u32 } from '#core';
import { ChatInfoMgr, MSG_TYPE, OfflineGiftMgr } from '#game';

const ask = requests(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

/** Claims what the chest has gathered, at the price of the time in it. */
export const AskGetOfflineGift = pay(16);
export const reply16 = reply([flag], isClaimed => OfflineGiftMgr.Ins.setGiftRet(isClaimed));

/** What was earned while logged out, in so many seconds; and what the privilege adds. */
export class OfflineReport extends MsgRecord({ offlineTime: u32, money: i64, exp: i64, privilege_money: i64, privilege_exp: i64 }) {}
/** Claims what the report of the login names. The answer is what still waits for the privilege. */
export const AskGetOfflineIncome = ask(17);
export const reply17 = reply([rec(OfflineReport)], rest =>
    ChatInfoMgr.Ins.setOfflineInfo(rest.privilege_money || rest.privilege_exp ? rest : null),
);
/** What the player has earned while he was away, at login. */
export const reply18 = push([rec(OfflineReport)], report => ChatInfoMgr.Ins.setOfflineInfo(report));
