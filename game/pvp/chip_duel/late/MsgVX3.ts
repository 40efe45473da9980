import { flag, i32, i64, many, payments, rec, reply, requests, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { ChipPKAtkLogInfo, ChipPKDefLogInfo, ChipPKInfo, ChipPKMgr } from '#late';

const ask = requests(MSG_TYPE.VX3),
    pay = payments(MSG_TYPE.VX3);

// The duel for chips; results are 0 for none, else codes that `ShowMoudelError` may know

export const AskQueryChipBattle = ask(196);
export const reply196 = reply([rec(ChipPKInfo)], info => ChipPKMgr.Ins.parseSendChipBattleInfoList(info));

/** Chooses a chip and looks for a rival. @param isRefresh pays for another one */
export const AskChipBattleMatch = pay<[isRefresh: boolean, chip: number]>(197, flag, i32);
export const reply197 = reply([i32], result => ChipPKMgr.Ins.parseChipBattleMatchRet(result));

/** @param difficulty 1 to 3 @param skip leaves out the show of the battle */
export const AskProcessChipBattle = pay<[difficulty: number, skip: boolean]>(198, u8, flag);
export const reply198 = reply([i32], result => ChipPKMgr.Ins.parseProcessChipBattleRet(result));

/** Uses all free fights at once. */
export const AskOneKeyChipBattle = pay(199);
export const reply199 = reply([flag], ok => ChipPKMgr.Ins.parseOneKeyChipBattleRet(ok));

export const AskUserChipBattleRecordReq = ask(200);
export const reply200 = reply([many(u8, rec(ChipPKAtkLogInfo))], logs => ChipPKMgr.Ins.parseChipLogs(logs));

export const AskQueryUserChipBattleAvengeReq = ask(201);
/** All of the log, or what has changed of it. The first byte isn't used. */
export const reply201 = reply([u8, many(u8, rec(ChipPKDefLogInfo))], (_, logs) => ChipPKMgr.Ins.parseUserChipBattleAvengeList(logs));

/** Takes chips back. @param index of the log's entry */
export const AskProcessAvengeChipBattleReq = pay<[index: number, player: number]>(202, u8, i64);
export const reply202 = reply([i32], code => ChipPKMgr.Ins.parseAvengeChipBattleRet(code));
