import { flag, i64, Observer, payments, reply, u32 } from '#core';
import { EVT_GM_SKILL_LEARNED, EVT_GOD_STAR_STOPPED, MSG_TYPE, onRankStepAnswer, tipResult } from '#game';
import { TEXT } from '#texts';

const pay = payments(MSG_TYPE.VX);

/** Feeds experience items to a god mercenary or a pet. */
export const AskGmUp = pay<[card: number, item: number, count: number]>(45, i64, u32, u32).each(card => card);
/** Raises one by whole ranks, for money. */
export const AskGmUpEx = pay<[card: number, ranks: number]>(46, i64, u32).each(card => card);
/** Lights sub-stars of a god mercenary. */
export const AskGMStarUp = pay<[card: number, count: number, autoBuy: boolean]>(47, i64, u32, flag).each(card => card);

/** Learns a talent into a god mercenary's first empty box. */
export const AskGMSkillLearn = pay<[card: number, skill: number, spare: number]>(55, i64, u32, u32);

export const reply45 = reply([flag, i64], (ok, card) => onRankStepAnswer(ok, card));
export const reply46 = reply45;
export const reply47 = reply([flag], ok => {
    if (!ok) Observer.dispatchEvent(EVT_GOD_STAR_STOPPED);
});
export const reply55 = reply([flag], ok => {
    tipResult(ok, TEXT.newSkillLearned, TEXT.skillLearningFailed);
    if (ok) Observer.dispatchEvent(EVT_GM_SKILL_LEARNED);
});
