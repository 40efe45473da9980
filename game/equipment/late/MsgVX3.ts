import { deeds, flag, i64, Observer, payments, reply, requests, u16, u8 } from '#core';
import { EquipPosEnhanceMgr, EVT_AMULET_ATTRS, EVT_AMULETS, EVT_EQUIP_ONE_KEY_ENHANCED, MSG_TYPE, tellGearResult } from '#game';

const ask = requests(MSG_TYPE.VX3),
    deed = deeds(MSG_TYPE.VX3),
    pay = payments(MSG_TYPE.VX3);

/** Enhances a position as far as its magic rank, the team's level and the stones allow. */
export const EquipPosOneKeyEnhanchReq = pay<[pos: number]>(92, u8).each(pos => pos);
export const reply92 = reply([u8, u16], (pos, level) => {
    EquipPosEnhanceMgr.Ins.EquipPosEnhanceLevUpdate(pos, level);
    Observer.dispatchEvent(EVT_EQUIP_ONE_KEY_ENHANCED);
});

// Amulets

const amuletChanged = (done: boolean) => tellGearResult(done, EVT_AMULET_ATTRS, EVT_AMULETS);

/** Sets `ITEM_ATTR.amuletMark`. */
export const AskSetAmuletType = pay<[amulet: number, mark: number]>(102, i64, u8);
export const reply102 = reply([flag], amuletChanged);
export const queryAmuletAttributeRecastInfoReq = ask<[amulet: number]>(103, i64);
export const reply103 = reply([flag], amuletChanged);
export const RefineAmuletAttributeReq = pay<[amulet: number, autoBuy: boolean]>(104, i64, flag);
export const reply104 = reply([flag], amuletChanged);
export const SaveAmuletAttributeReq = deed<[amulet: number]>(105, i64);
export const reply105 = reply([flag], amuletChanged);
/** The two amulets exchange their first three skills; the levels stay where they are. */
export const ExchangeAmuletSkillReq = pay<[receiver: number, giver: number]>(106, i64, i64);
export const reply106 = reply([flag], amuletChanged);
/** Trades an amulet for a new one of its type. */
export const AmuletRerollReq = pay<[amulet: number]>(107, i64);
export const reply107 = reply([flag], amuletChanged);
