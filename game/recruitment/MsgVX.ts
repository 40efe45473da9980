import { i64, rec, reply, requests, u8 } from '#core';
import { GloryFormation, GMPkFormationMgr, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX);

/** Asks for the formation of god mercenaries of a formation type. */
export const AskGmPvpFormation = ask<[formation: number]>(1, u8);
/** Card 0 empties the position. Answered by the formation, as the query is. */
export const SetGmPvpFormation = ask<[formation: number, position: number, card: number]>(73, u8, u8, i64);

export const reply1 = reply([rec(GloryFormation)], formation => GMPkFormationMgr.Ins.SetInfo(formation));
