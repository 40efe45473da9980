import { deeds, i64, many, Observer, push, rec, reply, requests, text, u16, u8 } from '#core';
import { EVT_EXP_TEAM_HISTORY, EVT_EXP_TEAM_NOTICE, EVT_EXP_TEAM_SUGGESTIONS, MSG_TYPE } from '#game';
import { ExpTeamGlobalInvitation, ExpTeamHistoryInfo, ExpTeamInviteInfo, ExpTeamMgr } from '#late';

const ask = requests(MSG_TYPE.VX3),
    deed = deeds(MSG_TYPE.VX3);
/** The length of the notice in bytes doesn't fit into one byte. */
const NOTICE = text(u16);

/** Answered as an invitation to the player alone: by `MsgVX2` 222. */
export const AskExpTeamAcceptGlobalInviteReq = deed<[invitation: number]>(228, i64).answeredIn(MSG_TYPE.VX2, 222);

export const SetExpTeamAnnounceReq = ask<[notice: string]>(229, NOTICE);
/** Comes with each change of the team, too. */
export const reply229 = push([NOTICE], notice => {
    if (notice === ExpTeamMgr.Ins.announce) return;
    ExpTeamMgr.Ins.announce = notice;
    Observer.dispatchEvent(EVT_EXP_TEAM_NOTICE);
});

/** Takes the place of a leader who has been away for long. */
export const RobLeaderReq = deed(230).answeredIn(MSG_TYPE.VX2, 221);

export const AskTeamMemberCoopAndSpeedupInfoReq = ask(231);
export const reply231 = reply([many(u8, rec(ExpTeamHistoryInfo))], infos => {
    ExpTeamMgr.Ins.history = infos;
    Observer.dispatchEvent(EVT_EXP_TEAM_HISTORY);
});

/** Looks for members: answered by players to invite, and told to the whole server. @param job 0 for any @param card 0 for none */
export const AskExpTeamRandomInviteReq = ask<[job: number, levelGap: number, card: number]>(232, u8, u8, u8);
export const reply232 = reply([many(u8, rec(ExpTeamInviteInfo))], players => {
    ExpTeamMgr.Ins.suggestions = players;
    Observer.dispatchEvent(EVT_EXP_TEAM_SUGGESTIONS);
});

/** A leader looks for members: everybody hears it. */
export const reply233 = push([rec(ExpTeamGlobalInvitation)], invitation => ExpTeamMgr.Ins.addGlobalInvitationChat(invitation));
