import { flag, i32, i64, many, Observer, push, rec, reply, requests, rest, u32, u8 } from '#core';
import { ACTIVITY, EVT_DRAW_LOG, EVT_PET_BECAME_VARIANT, EVT_PET_SHOW_INFO, EVT_ROULETTE_LOG, MSG_TYPE, PetShowOffMgr } from '#game';
import { RRecordInfo, VQRouletteRecordMgr } from '#late';

const ask = requests(MSG_TYPE.ML2);

/** Asks for a card that was shown off, by the values of its link in the chat. */
export const GetPetCardSkilShownReq = ask<[owner: number, card: number, kind: number, first: number, second: number]>(
    112,
    i64,
    i64,
    u8,
    u32,
    u32,
);

export const reply112 = reply([flag, rest], (ok, r) => {
    if (ok) PetShowOffMgr.Ins.ParseShowInfo(r);
    Observer.dispatchEvent(EVT_PET_SHOW_INFO);
});

/** A rebirth has made the pet a variant. */
export const reply113 = push([], () => Observer.dispatchEvent(EVT_PET_BECAME_VARIANT));

/** Asks who has lately won what in an activity. */
export const QueryLuckWheelListReq = ask<[recordType: number]>(123, u32);

/** The latest prizes of an activity: when asked for; those of recruitment also at login and after each draw. */
export const reply123 = push([u32, many(i32, rec(RRecordInfo))], (type, records) => {
    VQRouletteRecordMgr.Ins.setRecords(type, records);
    Observer.dispatchEvent(type === ACTIVITY.petDungeon ? EVT_ROULETTE_LOG : EVT_DRAW_LOG);
});
