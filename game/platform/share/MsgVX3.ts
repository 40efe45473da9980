import { many, push, rec, requests, u16, u32, u8 } from '#core';
import { InviteTaskRecord, MSG_TYPE, ShareMgr } from '#game';

export const RecvInviteTaskAwardReq = requests(MSG_TYPE.VX3)<[kind: number, phase: number]>(156, u8, u32);
/** What has been claimed of all invite tasks; also pushed at login. */
export const reply156 = push([many(u16, rec(InviteTaskRecord))], records => ShareMgr.Ins.setTasks(records));
