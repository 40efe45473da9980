import { flag, i64, Observer, reply, requests, rest, u32, u8 } from '#core';
import { EVT_PET_BECAME_VARIANT, EVT_PET_SHOW_INFO, MSG_TYPE, PetShowOffMgr } from '#game';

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
export const reply113 = reply([], () => Observer.dispatchEvent(EVT_PET_BECAME_VARIANT));
