import { deeds, Observer, i32, push, reply, requests, requestsOnce, rest, u32, u8 } from '#core';
import { EVT_ROOM, EVT_ROOM_JOIN_FAILED, MSG_TYPE } from '#game';
import { MissionTeamMgr, ROOM_LIST } from '#late';

const ask = requests(MSG_TYPE.ML),
    deed = deeds(MSG_TYPE.ML),
    once = requestsOnce(MSG_TYPE.ML);

// Rooms of three. Whatever changes the player's own room is answered by its record (190).

/** Opens a room on a map, with the player as its captain. */
export const createBuildCoop = once<[map: number]>(184, u32).answeredBy(190);
export const createCoopList = ask<[map: number]>(185, u32);
export const reply185 = reply([u32, ROOM_LIST], (map, rooms) => MissionTeamMgr.Ins.setRooms(map, rooms));
/** Joins any open room of a map. */
export const createFastJoinCoop = once<[map: number]>(186, u32).answeredBy(190, 187);
export const createJoinCoop = once<[room: number]>(187, i32).answeredBy(190, 187);
/** The player couldn't join: his own room's record, without a change, follows. */
export const reply187 = reply([], () => Observer.dispatchEvent(EVT_ROOM_JOIN_FAILED));
/** The captain removes a member. */
export const createCoopDelMem = deed<[seat: number]>(188, u8).answeredBy(190);
export const leaveCoop = ask(189);
/** Asks for the record of the own room. */
export const askOwnCoop = ask(190);
/** The player's own room, or none: to all members when it has changed, also to whoever has left it. */
export const reply190 = push([rest], r => {
    MissionTeamMgr.Ins.OnParseCoopDetail(r);
    Observer.dispatchEvent(EVT_ROOM);
});
/** The captain looks for players. */
export const callForMembers = ask(191);
/** A captain looks for players: everybody who may join hears it. */
export const reply191 = push([rest], r => MissionTeamMgr.Ins.OnParseBdCoopInfo(r));
