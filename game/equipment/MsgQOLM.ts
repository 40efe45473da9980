import { flag, i64, many, Observer, payments, push, rec, reply, requests, row, u32, u8 } from '#core';
import {
    EQUIP_MAX_NUM,
    EquipMgr,
    EquipPosStarInfo,
    EquipStarResult,
    EVT_JEWEL_LEVEL_UP,
    EVT_JEWEL_SLOTS,
    EVT_JEWELS,
    MSG_TYPE,
    NewJewelMgr,
    PositionJewels,
} from '#game';

const ask = requests(MSG_TYPE.QOLM),
    pay = payments(MSG_TYPE.QOLM);

/** Puts pieces on the role. The answer, which also comes at login, names all that is worn. */
export const EquipPlayerReq = ask<[uids: number[]]>(92, many(u8, i64));
export const reply92 = reply([row(EQUIP_MAX_NUM, i64)], uids => EquipMgr.Ins.setWorn(uids));

/** The stars of equipment positions: all at login, later those that have changed. */
export const reply93 = push([many(u8, rec(EquipPosStarInfo))], stars => EquipMgr.Ins.UpdatePosStarInfo(stars));
/** An equipment position has won a star, or failed to. No request asks for that. */
export const reply94 = push([rec(EquipStarResult)], result => EquipMgr.Ins.OnStarEnRet(result));

interface JewelInfo {
    jewelPos: number;
    jewelType: number;
}

/** Sets a jewel in a slot; with type 0 the slot's jewel goes back to the bag. */
export const EquipNewJewel = pay<[jewelPos: number, jewelType: number]>(95, u8, u32)
    .each(jewelPos => jewelPos)
    .from(({ jewelPos, jewelType }: JewelInfo) => [jewelPos, jewelType]);
/** The jewels and open slots of equipment positions: all at login, later those that have changed. */
export const reply95 = push([many(u8, rec(PositionJewels))], positions => {
    NewJewelMgr.Ins.parseJewelInfos(positions);
    Observer.dispatchEvent(EVT_JEWELS);
    Observer.dispatchEvent(EVT_JEWEL_SLOTS);
});

export const NewJewelLevUp = pay<[jewelPos: number]>(96, u8).each(jewelPos => jewelPos);
export const reply96 = reply([flag], done => {
    if (done) Observer.dispatchEvent(EVT_JEWEL_LEVEL_UP);
});
