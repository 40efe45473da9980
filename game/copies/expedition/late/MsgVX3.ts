import { deeds, flag, i64, many, Observer, rec, reply, requests, rest, u8 } from '#core';
import { EVT_EXPEDITION_BUFF, EVT_EXPEDITION_SQUAD, MSG_TYPE } from '#game';
import { ExpeditionUserInfo, VQExpeditionMgr } from '#late';

const ask = requests(MSG_TYPE.VX3),
    deed = deeds(MSG_TYPE.VX3);

/** What the server tells of a run: its state, then its cards. */
const RUN = [rec(ExpeditionUserInfo), rest] as const;

// The expedition

export const CreateQueryExpeditionCard = ask(170);
/** Cards are the hero, his pet and the four waiting ones, each with the id 0 if there is none, then the squad. */
export const reply170 = reply([...RUN], (info, cards) => VQExpeditionMgr.Ins.setRun(info, cards));

/** Picks the gods of a run. */
export const CreateExpeditionSelectCard = ask<[cards: readonly number[]]>(171, many(u8, i64));
export const reply171 = reply([flag, ...RUN], (ok, info, cards) => {
    VQExpeditionMgr.Ins.setRun(info, cards);
    Observer.dispatchEvent(EVT_EXPEDITION_SQUAD, ok);
});

/** @param choice 1 to 3 */
export const CreateSelectExpeditionBuff = deed<[choice: number]>(172, u8);
export const reply172 = reply([flag, ...RUN], (ok, info, cards) => {
    VQExpeditionMgr.Ins.setRun(info, cards);
    Observer.dispatchEvent(EVT_EXPEDITION_BUFF, ok);
});

/** Begins the day's run anew. */
export const resetExpedition = deed(173);
export const reply173 = reply([...RUN], (info, cards) => VQExpeditionMgr.Ins.setRun(info, cards));
