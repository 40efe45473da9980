import { flag, i64, reply, requests, u8 } from '#core';
import { MSG_TYPE, UIFlyWndMgr } from '#game';

const ask = requests(MSG_TYPE.VX2);

/** Places a god mercenary in the co-op team. The positions are sent before the answer. */
export const AskSetCoopGodMerPos = ask<[slot: number, card: number]>(70, u8, i64);

export const reply70 = reply([flag], ok => {
    if (!ok) UIFlyWndMgr.Ins.openErrorTipWindow2(77110004);
});
