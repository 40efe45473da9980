import { i64, many, payments, push, rec, u16, u32 } from '#core';
import { MSG_TYPE, TempBackpackItem, TMBoxMgr } from '#game';

const pay = payments(MSG_TYPE.VX2);

/** Opens one package of that soul item. */
export const UseSoulOpenPackageReq = pay<[itemType: number]>(60, u32);

// The temporary backpack
export const reply61 = push([many(u16, rec(TempBackpackItem))], entries => TMBoxMgr.Ins.TempBackpackItemList(entries));
export const reply62 = push([rec(TempBackpackItem)], entry => TMBoxMgr.Ins.AddTempBackpackItem(entry));
export const reply63 = push([i64, u32], (id, count) => TMBoxMgr.Ins.TempBackpackItemUpdateNum(id, count));
export const reply64 = push([i64], id => TMBoxMgr.Ins.TempBackpackItemDelete(id));
