import { flag, i64, Observer, payments, push, reply, requests, rest, u32, u8 } from '#core';
import { EVT_EXP_RETURN, EVT_HEAD_RANK, ExpReturnMgr, MSG_TYPE, tipResult, ui } from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.ML2),
    pay = payments(MSG_TYPE.ML2);

/** Face 0 is the job's own. */
export const AskChangeFace = ask<[face: number]>(86, u32);
export const reply86 = reply([flag], ok => tipResult(ok, TEXT.faceChanged, TEXT.faceChangeFailed));

/** Takes the head card from a full rank to the next. */
export const AskRankBreak = pay<[card: number]>(87, i64);
export const reply87 = reply([flag], ok => {
    if (ok) Observer.dispatchEvent(EVT_HEAD_RANK);
    else ui.refuse(TEXT.headTitlePromotionFailed);
});

/** The worn ring comes with the cards' own message. */
export const AskHeadRingOn = ask<[card: number]>(88, i64);
export const reply88 = reply([flag], ok => tipResult(ok, TEXT.decorationChanged, TEXT.decorationChangeFailed));

export const ExpReturnReq = pay<[type: number, kind: number]>(89, u8, u8);
export const reply89 = reply([flag], ok => {
    if (!ok) ui.refuse(TEXT.expRetrievalFailed);
});

/** What the player has missed and can still have the experience of: at login and after each change. */
export const reply90 = push([rest], r => {
    ExpReturnMgr.Ins.ParseExpReturnInfos(r);
    Observer.dispatchEvent(EVT_EXP_RETURN);
});
