import { flag, push, reply, requestsOnce, rest, u32 } from '#core';
import { ActiveSysMgr, MSG_TYPE, ui } from '#game';
import { TEXT } from '#texts';

const once = requestsOnce(MSG_TYPE.ML);

/** Raises a liveness track by one level; its new record comes before the answer. */
export const createActEqpLevUp = once<[type: number]>(92, u32);
export const reply92 = reply([flag], isRaised => {
    if (!isRaised) ui.refuse(TEXT.expShort);
});

/** All liveness records, at login. */
export const reply93 = push([rest], r => ActiveSysMgr.Ins.SetEquipList(r));
/** A liveness record has changed. */
export const reply94 = push([rest], r => ActiveSysMgr.Ins.UpdateEquip(r));
