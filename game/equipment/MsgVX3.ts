import { Observer, reply, requests, u16, u8 } from '#core';
import { EquipPosEnhanceMgr, EVT_EQUIP_ONE_KEY_ENHANCED, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX3);

/** Enhances a position as far as its magic rank, the team's level and the stones allow. */
export const EquipPosOneKeyEnhanchReq = ask<[pos: number]>(92, u8);
export const reply92 = reply([u8, u16], (pos, level) => {
    EquipPosEnhanceMgr.Ins.EquipPosEnhanceLevUpdate(pos, level);
    Observer.dispatchEvent(EVT_EQUIP_ONE_KEY_ENHANCED);
});
