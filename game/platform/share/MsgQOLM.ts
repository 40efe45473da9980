import { i64, many, push, rec, reply, requests, rest, u16, u32, u8 } from '#core';
import { InvitedUserInfo, InvitedUserLook, MSG_TYPE, ShareMgr } from '#game';

const ask = requests(MSG_TYPE.QOLM);

/** Makes this role the one that holds the account's invitations. */
export const SetInviter = ask<[]>(156);
/** All invited players; also pushed at login and after each change. */
export const reply156 = push([many(u16, rec(InvitedUserInfo))], users => ShareMgr.Ins.setInvited(users));

export const QueryInvitedLooks = ask<[players: number[]]>(157, many(u16, i64));
export const reply157 = reply([many(u16, rec(InvitedUserLook))], looks => ShareMgr.Ins.setLooks(looks));

/** Pages count from 0. */
export const QueryShareLevPage = ask<[level: number, page: number]>(158, u32, u8);
/** A page of the rewards for invited players: when asked for, and after a claim. */
export const reply158 = push([rest], r => ShareMgr.Ins.SetInfo(r));

/** The reward for the invited player at a place of the list, counted from 1. His page is sent again. */
export const AskShareLevAward = ask<[level: number, order: number]>(159, u32, u16);
