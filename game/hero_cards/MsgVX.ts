import { flag, i64, Observer, reply, requests, u32 } from '#core';
import { EVT_GOD_STAR_STOPPED, MSG_TYPE, onRankStepAnswer } from '#game';

const ask = requests(MSG_TYPE.VX);

/** Feeds experience items to a god mercenary or a pet. */
export const AskGmUp = ask<[card: number, item: number, count: number]>(45, i64, u32, u32);
/** Raises one by whole ranks, for money. */
export const AskGmUpEx = ask<[card: number, ranks: number]>(46, i64, u32);
/** Lights sub-stars of a god mercenary. */
export const AskGMStarUp = ask<[card: number, count: number, autoBuy: boolean]>(47, i64, u32, flag);

export const reply45 = reply([flag, i64], (ok, card) => onRankStepAnswer(ok, card));
export const reply46 = reply45;
export const reply47 = reply([flag], ok => {
    if (!ok) Observer.dispatchEvent(EVT_GOD_STAR_STOPPED);
});
