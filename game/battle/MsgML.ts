import { Observer, flag, reply, requests, u32, u8 } from '#core';
import { BattleMgr, EVT_MAP_ENTERED, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML);

/** @param mode 0 a battle, 1 a sweep up to the map */
export const Create_BattleReq = ask<[map: number, mode: number, auto: number, extra: number]>(1, u32, u8, u32, u32).from(
    (map: number, mode: number = 0, auto: number = 0, extra: number = 0) => [map, mode, auto, extra],
);
export const Create_EndMap = ask<[map: number]>(2, u32);
export const Create_EnterMap = ask<[map: number]>(3, u32);

export const reply3 = reply([u32, flag], (map, accepted) => {
    BattleMgr.Ins.enterMapRetMapId = map;
    BattleMgr.Ins.enterMapRet = accepted;
    Observer.dispatchEvent(EVT_MAP_ENTERED);
});
