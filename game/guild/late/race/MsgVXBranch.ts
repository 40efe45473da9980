import { flag, i64, many, payments, push, rec, reply, requests, u32, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { ATTACKS, AttackTeams, FamilyRaceMgr, FORTS, RaceBox } from '#late';

const ask = requests(MSG_TYPE.VXBranch),
    pay = payments(MSG_TYPE.VXBranch);
const mgr = () => FamilyRaceMgr.Ins;

// The guilds' race

export const AskMsbGuildPkMatchId = ask(9);
/** @param rival 0 without one @param winner 0 until the race is over */
export const reply10 = reply([i64, i64], (rival, winner) => mgr().parseMsbGuildPkMatchIdRet(rival, winner));

export const AskQueryMsbGuildPkNodeInfo = ask<[ownSide: boolean]>(11, flag);
/** @param side 0 for the player's own, unlike in the request */
export const reply12 = reply([u8, FORTS], (side, forts) => mgr().parseMsbGuildPkNodeInfo(!side, forts));

export const AskProcessMsbGuildPkNodeReq = ask<[fort: number, stars: number]>(13, u8, u8);
export const reply14 = reply([u8], code => mgr().parseProcessMsbGuildPkNodeRet(code));

/** Attacks on a fort of the rival; 0 for all. */
export const AskQueryMsbGuildPkNodeRecordList = ask<[fort: number]>(15, u8);
export const reply16 = reply([u8, ATTACKS], (fort, attacks) => mgr().parseMsbGuildPkNodeRecordList(fort, attacks));

export const AskReplayMsbGuildPkReq = ask<[fort: number, record: number]>(17, u8, u8);

export const AskMsgvxbranchQueryPkNodeRecordDetailReq = ask<[fort: number, record: number]>(18, u8, u8);
export const reply19 = reply([rec(AttackTeams)], teams => mgr().parsePkNodeRecordDetailRet(teams));

export const AskMsbGuildPkBox = ask(20);
export const reply21 = reply([many(u8, rec(RaceBox))], boxes => mgr().parseMsbGuildPkBoxList(boxes));

export const AskEMsbGuildPkBoxReq = pay<[place: number]>(22, u8);
/** 0 when the box is the player's. */
export const reply23 = reply([u8], code => mgr().parseReceiveMsbGuildPkBoxRet(code));

export const AskMsbGuildPkSkill = ask(24);
export const reply25 = reply([u32], skill => mgr().parsePkSkill(skill));

/** Attacks that the player has made in this race. */
export const reply26 = push([u8], fights => mgr().parseUpdateUserMsbGuildPkInfo(fights));
