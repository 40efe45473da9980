import { flag, i64, Observer, payments, push, rec, reply, requests, u32, u8 } from '#core';
import { DrawResult, EVT_ALTAR_RECRUITED, EVT_EXTRA_RECRUITED, GMCallInfo, GodMerMgr, LotteryItemMgr, MSG_TYPE, ui } from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

/** Places a god mercenary in the co-op team. The positions are sent before the answer. */
export const AskSetCoopGodMerPos = ask<[slot: number, card: number]>(70, u8, i64);

export const reply70 = reply([flag], ok => {
    if (!ok) ui.refuse(TEXT.cardPlaceRefused);
});

export const ExtraLotteryReq = pay<[order: number, times: number]>(75, u8, u8);
/** 0 chooses no card. */
export const SetAltarCardReq = ask<[cardType: number]>(76, u32);
export const AltarRecruitReq = pay<[cardType: number, count: number]>(77, u32, u8);

export const reply75 = reply([flag, rec(DrawResult)], (ok, result) => {
    if (!ok) return ui.refuse(TEXT.recruitFailed);
    LotteryItemMgr.Ins.SetInfo(result);
    Observer.dispatchEvent(EVT_EXTRA_RECRUITED);
});
/** Also sent whenever the altar's level or score changes. */
export const reply76 = push([rec(GMCallInfo)], info => GodMerMgr.Ins.setCallInfo(info));
export const reply77 = reply([flag, rec(DrawResult)], (ok, result) => {
    if (ok) LotteryItemMgr.Ins.SetInfo(result);
    else ui.refuse(TEXT.recruitFailed);
    Observer.dispatchEvent(EVT_ALTAR_RECRUITED);
});
