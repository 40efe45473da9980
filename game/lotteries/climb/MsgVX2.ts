import { i64, many, push, rec, reply, requests, u32, u8 } from '#core';
import { ClimbBoss, DxtMapMonsMgr, DxtMgr, DxtPlayerMgr, DxtUserInfo, MSG_TYPE, ui } from '#game';

const ask = requests(MSG_TYPE.VX2);

export const AskEnterClimb = ask<[run: number]>(246, u8);
/** The player stands on a floor now: after he was let in, and after each challenge that moves him. */
export const reply246 = push([i64, u32], (_player, floor) => DxtMgr.Ins.ParseMapPlayerEnterInfo(floor));

/** Asks for more players of the floor. */
export const QueryClimbBattleUserReq = ask<[wanted: number, floor: number, known: number[]]>(247, u8, u32, many(u8, i64));
export const reply247 = reply([u32, many(u8, rec(DxtUserInfo))], (_, players) => DxtPlayerMgr.Ins.ParseMapPlayerInfo(players));
/** A player has left the floor: those who have met him there hear it. */
export const reply248 = push([i64, u32], player => DxtPlayerMgr.Ins.deletePlayer(player));

export const AskRankBestPlayer = ask<[run: number]>(249, u8);
/** 0 for nobody. */
export const reply249 = reply([i64], player => DxtMgr.Ins.setBestPlayer(player));

/** The bosses of a floor: all who stand there hear it, when they come and when a boss has changed. */
export const reply250 = push([u32, many(u8, rec(ClimbBoss))], (floor, bosses) => DxtMapMonsMgr.Ins.parseDxtMonTotal(floor, bosses));

/** What a challenge has brought. It comes before the award, whose gains are told elsewhere. */
export const reply251 = push([u32], score => ui.callInsFn('WndDxtResult', 'setScore', score));
