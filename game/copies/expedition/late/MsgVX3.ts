import { flag, i64, many, Observer, push, rec, reply, requests, rest, u8 } from '#core';
import { EVT_EXPEDITION, EVT_EXPEDITION_BUFF, EVT_EXPEDITION_SQUAD, EVT_FORMATION_SAVED, MSG_TYPE } from '#game';
import { ExpeditionUserInfo, VQExpeditionMgr } from '#late';

const ask = requests(MSG_TYPE.VX3);
const CARD_IDS = many(u8, i64);

// The expedition. Whatever changes it is followed by its state (170).

export const CreateQueryExpeditionCard = ask(170);
export const reply170 = push([rec(ExpeditionUserInfo), rest], (info, cards) => {
    VQExpeditionMgr.Ins.setInfo(info);
    VQExpeditionMgr.Ins.parseExpeditionCardList(cards);
    Observer.dispatchEvent(EVT_EXPEDITION);
});

/** Picks the gods of a run. */
export const CreateExpeditionSelectCard = ask<[cards: readonly number[]]>(171, CARD_IDS);
export const reply171 = reply([flag], ok => Observer.dispatchEvent(EVT_EXPEDITION_SQUAD, ok));

/** @param choice 1 to 3 */
export const CreateSelectExpeditionBuff = ask<[choice: number]>(172, u8);
export const reply172 = reply([flag], ok => Observer.dispatchEvent(EVT_EXPEDITION_BUFF, ok));

/** Begins the day's run anew. */
export const resetExpedition = ask(173);

/** Places gods of the squad, by position from 1; 0 for an empty one. */
export const setExpeditionFormation = ask<[cards: readonly number[]]>(174, CARD_IDS);
export const reply174 = reply([u8], ok => Observer.dispatchEvent(EVT_FORMATION_SAVED, ok));
