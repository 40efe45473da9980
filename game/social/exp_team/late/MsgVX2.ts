import { deeds, i64, many, Observer, payments, push, rec, reply, requests, u16, u8 } from '#core';
import { EVT_EXP_TEAM_INVITATIONS, MSG_TYPE } from '#game';
import { ExpTeamBuyInfo, ExpTeamInfo, ExpTeamMgr, SelfExpTeamInfo } from '#late';

const ask = requests(MSG_TYPE.VX2),
    deed = deeds(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

/** Founds a team, or changes it: answered by the team that the player then has. */
export const AskExpTeamCreateReq = pay(221);
/** The player's experience team, or none: at login, and to all members when it has changed. */
export const reply221 = push([rec(SelfExpTeamInfo)], team => ExpTeamMgr.Ins.onExpTeamTeammateInfo(team));

export const AskExpTeamAcceptInviteReq = deed<[team: number]>(222, i64);
/** This reply also answers `MsgVX3.AskExpTeamAcceptGlobalInviteReq`. */
export const reply222 = push([u8], code => ExpTeamMgr.Ins.showAcceptInviteByCode(code));

/** Some of the invitations that the player has received; the answer has their number in all. */
export const AskExpTeamQueryInviteListReq = ask<[first: number, count: number]>(223, u16, u16);
export const reply223 = reply([u16, many(u8, rec(ExpTeamInfo))], (count, invitations) => {
    ExpTeamMgr.Ins.setInvitations(count, invitations);
    Observer.dispatchEvent(EVT_EXP_TEAM_INVITATIONS);
});

/** Speeds the team up: all members get idle gains. */
export const AskExpTeamBuyReq = pay(224);
/** The player has sped his team up, or a member has done it for him. */
export const reply224 = push([rec(ExpTeamBuyInfo)], info => ExpTeamMgr.Ins.buy_infos.update(info));

/** All tiers, at the login and on a new day. */
export const reply225 = push([many(u8, rec(ExpTeamBuyInfo))], infos => ExpTeamMgr.Ins.buy_infos.setAll(infos));

/** Takes a member out of the team; the player himself leaves it. */
export const AskExpTeamRemoveReq = deed<[member: number]>(226, i64).answeredBy(221);

/** Invites a player. @param kind 1 with a gift */
export const AskExpTeamInviteReq = ask<[player: number, kind: number]>(227, i64, u8);
export const reply227 = reply([u8], code => ExpTeamMgr.Ins.onExpTeamInviteRet(code));
