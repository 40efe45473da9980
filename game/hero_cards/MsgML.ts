import { flag, i64, Observer, payments, reply, requests, u32, u8 } from '#core';
import {
    CARD_KIND,
    EVT_CARD_ACTIVATED,
    EVT_CARD_CHANGED,
    EVT_CARD_SKILL_UP,
    EVT_CARD_STAR_UP,
    EVT_LOOK_APPLIED,
    EVT_SOUL_BEAD,
    MSG_TYPE,
    onRankStepAnswer,
    ui,
    VQCardInfoMgr,
    WND,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.ML),
    pay = payments(MSG_TYPE.ML);

/** One step in a card's rank, or from a full rank to the next. `item` is spent in place of the step's cost. */
export const CreateMerCardRankUpReq = pay<[card: number, spare: number, autoBuy: number, item: number, fast: number]>(
    45,
    i64,
    u8,
    u8,
    u32,
    u8,
)
    .each(card => card)
    .from((card: number, spare: number = 0, autoBuy: number = 0, item: number = 0, fast: number = 0) => [card, spare, autoBuy, item, fast]);
export const CreateMerCardSoulRankUpReq = pay<[card: number]>(46, i64);
export const CreateMerCardActivateReq = pay<[cardType: number]>(47, u32).each(cardType => cardType);
/** Puts a look on (1) or takes it off (0). */
export const CreateEquipCardTypeReq = ask<[card: number, on: number, mainType: number]>(48, i64, u8, u8);
/** Places a card on a battle position, or on a wait position; 0 takes it off. The positions are sent before the answer. */
export const CreatSET_CARDPOS = ask<[pos: number, card: number, waits: boolean]>(49, u8, i64, flag).from(
    (pos: number, card: number, waits: boolean = false) => [pos, card, waits],
);

export const reply45 = reply([flag, i64, flag], (ok, card, critical) => onRankStepAnswer(ok, card, critical));

/** @param newSkill a skill that the soul level has brought to a pet, or 0 */
export const reply46 = reply([flag, i64, u32], (ok, cardId, newSkill) => {
    if (!ok) return ui.refuse(TEXT.starUpConditionsNotMet);
    Observer.dispatchEvent(EVT_CARD_STAR_UP, { cardId });
    const card = VQCardInfoMgr.Ins.GetCardInfoById(cardId);
    if (card?.mainType === CARD_KIND.godMercenary) ui.openFor(WND.soulRankShow, card);
    if (card?.mainType !== CARD_KIND.mercenary) return;
    if (newSkill) ui.callWndFn(WND.petStarUpResult, 'setNewSkillId', newSkill);
    ui.openFor(WND.petStarUpResult, card);
});

export const reply47 = reply([flag], ok => {
    if (!ok) return ui.refuse(TEXT.activationMaterialsShort);
    Observer.dispatchEvent(EVT_CARD_ACTIVATED);
    Observer.dispatchEvent(EVT_CARD_CHANGED);
});

export const reply48 = reply([flag], ok => {
    if (!ok) return ui.refuse(TEXT.lookUnusable);
    Observer.dispatchEvent(EVT_LOOK_APPLIED);
    Observer.dispatchEvent(EVT_CARD_CHANGED);
});

export const reply49 = reply([flag], ok => {
    if (!ok) ui.refuse(TEXT.cardPlaceRefused);
});

export const CreateExciteSoulBeadReq = pay<[mainType: number]>(57, u8);
/** Raises a skill of a growth line to a level; slots count from 0. */
export const CreateCardTrainSkillUpReq = pay<[mainType: number, slot: number, level: number]>(58, u8, u8, u8).each((mainType, slot) => [
    mainType,
    slot,
]);

/** @param rankNeeded the rank that the line lacks, or 0 */
export const reply57 = reply([flag, u8], (ok, rankNeeded) => {
    if (ok) Observer.dispatchEvent(EVT_SOUL_BEAD);
    else ui.refuse(rankNeeded ? TEXT.needsLookRank : TEXT.lookConditionsNotMet, rankNeeded);
});

export const reply58 = reply([flag], ok => {
    if (ok) Observer.dispatchEvent(EVT_CARD_SKILL_UP);
    else ui.refuse(TEXT.lookConditionsNotMet);
});
