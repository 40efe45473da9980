import { i32, many, push, rec, u8 } from '#core';
import { VQMsbPkInfoMgr, VQPetPKLog, VQPetPKLogDetail } from '#late';

// Fights of three teams

/** The player's latest fights. No window shows them. */
export const reply193 = push([many(u8, rec(VQPetPKLog))], log => VQMsbPkInfoMgr.Ins.parsePetPKLog(log));

/** One of these fights. No window shows it. */
export const reply194 = push([rec(VQPetPKLogDetail)], detail => VQMsbPkInfoMgr.Ins.parsePetPKLogDetail(detail));

/** A fight didn't begin. */
export const reply195 = push([i32], code => VQMsbPkInfoMgr.Ins.ProcessError(code));
