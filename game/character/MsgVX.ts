import { flag, Observer, payments, push, reply, u16, u32, u8 } from '#core';
import { EVT_SPIRIT_FED, MSG_TYPE, SoulMgr, ui } from '#game';
import { TEXT } from '#texts';

const pay = payments(MSG_TYPE.VX);

/** Feeds the spirit once. */
export const AskSoulUp = pay<[]>(86);
export const reply86 = reply([flag], ok => Observer.dispatchEvent(EVT_SPIRIT_FED, ok));

export const AskSoulUnlock = pay<[level: number, slot: number]>(87, u16, u8);
export const reply87 = reply([flag], ok => {
    if (!ok) ui.refuse(TEXT.soulGateOpeningFailed);
});

/** One of `SPIRIT_ATTR`, at login and when it changes. */
export const reply88 = push([u8, u32], (kind, value) => SoulMgr.Ins.UpdAttr(kind, value));
