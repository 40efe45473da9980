import { Observer, i32, push, requests, u8 } from '#core';
import { BsnsSerInfoMgr, EVT_ACTIVITY_INFO, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML2);

/** Asks how many days the server has been open. */
export const QuerySVRDayReq = ask(1);

/** Keeps the player's battle speed, 1 to 3; the server tells it as an attribute. */
export const SetSpdRate = ask<[rate: number]>(3, u8);

/** How long ago the server was opened and merged: when asked for, and with a new day. */
export const reply1 = push([i32, i32], (openDay, mixDay) => {
    BsnsSerInfoMgr.Ins.setDays(openDay, mixDay);
    Observer.dispatchEvent(EVT_ACTIVITY_INFO);
});
