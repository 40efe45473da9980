import { i32, many, rec, reply, requests, u16, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { VQMsbPkInfoMgr, VQPetPKLog, VQPetPKLogDetail } from '#late';

const ask = requests(MSG_TYPE.VX3);

// Fights of three teams

export const AskPetPKLog = ask(193);
export const reply193 = reply([many(u8, rec(VQPetPKLog))], log => VQMsbPkInfoMgr.Ins.parsePetPKLog(log));

export const AskPetPKLogDetail = ask<[record: number]>(194, u16);
export const reply194 = reply([rec(VQPetPKLogDetail)], detail => VQMsbPkInfoMgr.Ins.parsePetPKLogDetail(detail));

/** A fight didn't begin. */
export const reply195 = reply([i32], code => VQMsbPkInfoMgr.Ins.ProcessError(code));
