import { flag, i64, Observer, reply, requests, str, u32, u8 } from '#core';
import {
    EVT_PET_ELEMENT_LOCKED,
    EVT_PET_ELEMENT_UNLOCKED,
    EVT_PET_ELEMENTS,
    EVT_PET_RENAMED,
    EVT_PET_VARIATION_STEP,
    EVT_PET_VARIATION_STOPPED,
    MSG_TYPE,
    SER_PET_NAME_LENGTH,
    UIFlyWndMgr,
} from '#game';

const ask = requests(MSG_TYPE.ML);

export const CreatePetRenameReq = ask<[card: number, name: string]>(112, i64, str(SER_PET_NAME_LENGTH));
/** Bit n - 1 of `locks` keeps element n from being rolled. */
export const SetPetEleLock = ask<[locks: number, card: number]>(113, u8, i64);
export const ReqPetEleUnlock = ask<[card: number]>(114, i64);
export const ReqPetEleChange = ask<[card: number]>(115, i64);
export const AddCardVarianceNumReq = ask<[card: number, autoBuy: boolean, steps: number]>(116, i64, flag, u8);

/** The card's new attributes have come before the answer. */
const answer = (event: number) => reply([flag], ok => (ok ? Observer.dispatchEvent(event) : UIFlyWndMgr.Ins.openErrorTipWindow2(77160001)));

export const reply112 = answer(EVT_PET_RENAMED);
export const reply113 = answer(EVT_PET_ELEMENT_LOCKED);
export const reply114 = answer(EVT_PET_ELEMENT_UNLOCKED);
export const reply115 = answer(EVT_PET_ELEMENTS);
export const reply116 = reply([flag], ok => Observer.dispatchEvent(ok ? EVT_PET_VARIATION_STEP : EVT_PET_VARIATION_STOPPED));

/** Buys an announced activity for premium money; its new progress is the answer. */
export const CreateActivityBuyReq = ask<[activityType: number]>(117, u32);
