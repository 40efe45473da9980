import { deeds, flag, i64, many, payments, push, rec, reply, requests, requestsOnce, u16, u8 } from '#core';
import {
    EVT_AMULET_TAKEN_OFF,
    EVT_AMULET_WORN,
    EVT_AMULETS,
    EVT_ARTIFACT_UP,
    EVT_GOD_EQUIP_DONE,
    GodMerMgr,
    GodPieceExtra,
    MSG_TYPE,
    tellGearResult,
    ui,
    UIFlyWndMgr,
    VQItemInfo,
    WND,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.VX),
    deed = deeds(MSG_TYPE.VX),
    once = requestsOnce(MSG_TYPE.VX),
    pay = payments(MSG_TYPE.VX);

/** Raises an artifact by a level. `spent` are the artifacts that it uses up. */
export const AskGMSoulUp = pay<[artifact: number, spent: number[]]>(102, i64, many(u8, i64)).from(
    (artifact: number, count: number, spent: number[]) => [artifact, spent.slice(0, count)],
);
export const reply102 = reply([flag], done => tellGearResult(done, EVT_ARTIFACT_UP));

// What god mercenaries wear

export const AskGMEquipOn = ask<[card: number, item: number]>(103, i64, i64);
export const reply103 = reply([flag], done => tellGearResult(done, EVT_GOD_EQUIP_DONE));
export const AskGMEquipOff = ask<[card: number, item: number]>(104, i64, i64).answeredBy(103);
/** A god mercenary has put on a piece, or taken one off. */
export const reply104 = push([i64, i64, i64], (card, put, removed) => GodMerMgr.Ins.UpdEqpInfo(card, put, removed));
/** All pieces that a god mercenary wears, at login. */
export const reply105 = push([i64, many(u8, i64)], (card, items) => GodMerMgr.Ins.SetEqpInfo(card, items));

export const QueryGMEquipExAttr = ask<[item: number]>(106, i64);
export const reply106 = reply([i64, many(u8, rec(GodPieceExtra))], (item, extras) => GodMerMgr.Ins.setExAttrs(item, extras));

export const AskGMEquipEnhance = pay<[item: number]>(107, i64).each(item => item);
export const reply107 = reply([flag, flag], (paid, raised) => {
    if (paid && raised) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.equipmentEnhanced);
    else if (paid) ui.refuse(TEXT.equipmentEnhancementFailed);
    tellGearResult(paid, EVT_GOD_EQUIP_DONE);
});

export const AskGMEquipDismantle = deed<[items: number[]]>(108, many(u16, i64));
export const reply108 = reply([flag], done => tellGearResult(done, EVT_GOD_EQUIP_DONE));

// Amulets

/** A star-up. `places` holds its materials from place 1 on. */
export const stSJAmuletComposeReq = pay<[target: number, protect: boolean, materials: number[]]>(109, i64, flag, many(u8, i64)).from(
    (target: number, protect: boolean, count: number, places: Readonly<Record<number, VQItemInfo>>) => [
        target,
        protect,
        Object.values(places)
            .slice(0, count)
            .map(it => it.ID),
    ],
);
export const reply109 = reply([flag, i64], (done, target) => {
    tellGearResult(done, EVT_AMULETS);
    if (done) ui.openFor(WND.amuletStarUpResult, target);
});

export const AmuletWearReq = once<[card: number, slot: number, old: number, item: number]>(110, i64, u8, i64, i64);
export const reply110 = reply([flag], done => (done ? GodMerMgr.Ins.onAmuletMoved(EVT_AMULET_WORN) : tellGearResult(false)));
export const AmuletTakeOffReq = once<[card: number, slot: number, item: number]>(111, i64, u8, i64);
export const reply111 = reply([flag], done => (done ? GodMerMgr.Ins.onAmuletMoved(EVT_AMULET_TAKEN_OFF) : tellGearResult(false)));
