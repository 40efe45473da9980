import { i64, many, payments, push, rec, u16, u32 } from '#core';
import { MSG_TYPE, TempBackpackItem, TMBoxMgr } from '#game';

const pay = payments(MSG_TYPE.VX2);

/** Opens one package of that soul item. */
export const UseSoulOpenPackageReq = pay<[itemType: number]>(60, u32);

// The temporary backpack
/** The finds of the treasure map that the player hasn't taken yet, at login. */
export const reply61 = push([many(u16, rec(TempBackpackItem))], entries => TMBoxMgr.Ins.TempBackpackItemList(entries));
/** The player has found something: the client shows it. */
export const reply62 = push([rec(TempBackpackItem)], entry => TMBoxMgr.Ins.AddTempBackpackItem(entry));
/** The player has put a part of a find up for sale. */
export const reply63 = push([i64, u32], (id, count) => TMBoxMgr.Ins.TempBackpackItemUpdateNum(id, count));
/** The player has taken a find, or put the last of it up for sale. */
export const reply64 = push([i64], id => TMBoxMgr.Ins.TempBackpackItemDelete(id));
