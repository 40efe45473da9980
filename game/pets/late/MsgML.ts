import { flag, i64, many, Observer, payments, push, rec, reply, requests, requestsOnce, str, u16, u32, u8 } from '#core';
import {
    ACT_TYPE,
    EVT_COPY_CHAPTER_POINTS,
    EVT_COPY_PROGRESS,
    EVT_COPY_SWEPT,
    EVT_PET_ELEMENT_LOCKED,
    EVT_PET_ELEMENT_UNLOCKED,
    EVT_PET_ELEMENTS,
    EVT_PET_RENAMED,
    EVT_PET_VARIATION_STEP,
    EVT_PET_VARIATION_STOPPED,
    MSG_TYPE,
    PetCallMgr,
    PetCallOrder,
    SER_PET_NAME_LENGTH,
    ui,
    VQActInsChapterMgr,
    VQActInsMapMgr,
} from '#game';
import { PetChapterRecord, PetPassRecord } from '#late';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.ML),
    once = requestsOnce(MSG_TYPE.ML),
    pay = payments(MSG_TYPE.ML);

export const CreatePetRenameReq = ask<[card: number, name: string]>(112, i64, str(SER_PET_NAME_LENGTH));
/** Bit n - 1 of `locks` keeps element n from being rolled. */
export const SetPetEleLock = ask<[locks: number, card: number]>(113, u8, i64);
export const ReqPetEleUnlock = pay<[card: number]>(114, i64);
export const ReqPetEleChange = pay<[card: number]>(115, i64);
export const AddCardVarianceNumReq = pay<[card: number, autoBuy: boolean, steps: number]>(116, i64, flag, u8);

/** The card's new attributes have come before the answer. */
const answer = (event: number, refusal: number = TEXT.petActionFailed) =>
    reply([flag], ok => (ok ? Observer.dispatchEvent(event) : ui.refuse(refusal)));

export const reply112 = answer(EVT_PET_RENAMED, TEXT.nameForbidden);
export const reply113 = answer(EVT_PET_ELEMENT_LOCKED);
export const reply114 = answer(EVT_PET_ELEMENT_UNLOCKED);
export const reply115 = answer(EVT_PET_ELEMENTS);
export const reply116 = reply([flag], ok => Observer.dispatchEvent(ok ? EVT_PET_VARIATION_STEP : EVT_PET_VARIATION_STOPPED));

/** Buys an announced activity for premium money; its new progress is the answer. */
export const CreateActivityBuyReq = pay<[activityType: number]>(117, u32);

// Challenge and call

/** Takes today's award of every pass that has three stars. */
export const AskPetChallengeSweep = once(123);
export const reply123 = reply([flag], ok => (ok ? Observer.dispatchEvent(EVT_COPY_SWEPT) : ui.refuse(TEXT.sweepFailed)));

/** The passes that have changed, and the stars of their chapters. */
export const reply124 = push([many(u16, rec(PetPassRecord)), many(u16, rec(PetChapterRecord))], (passes, chapters) => {
    for (const it of passes)
        VQActInsMapMgr.Ins.SetActInsMapData(
            ACT_TYPE.petChallenge,
            it.u32MapId,
            it.u32Point,
            it.u8DailyAward,
            it.u8DailyFight,
            it.u8FirstAward,
        );
    for (const it of chapters) VQActInsChapterMgr.Ins.SetActInsChapterData(ACT_TYPE.petChallenge, it.u32ChapterId, it.u32Point);
    Observer.dispatchEvent(EVT_COPY_PROGRESS);
    Observer.dispatchEvent(EVT_COPY_CHAPTER_POINTS);
});

/** The pets that the player can call next: at login, and when he has got one of them. */
export const reply125 = push([many(u8, rec(PetCallOrder))], orders => PetCallMgr.Ins.setOrder(orders));
