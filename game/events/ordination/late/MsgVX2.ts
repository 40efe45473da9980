import { flag, Observer, payments, reply, requests } from '#core';
import { EVT_ORDINATION_GIFT, MSG_TYPE } from '#game';
import { ExchangeKingMgr } from '#late';

const ask = requests(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

export const OrdinSJExciteReq = ask(241);
/** Whether the reward for all gods has been taken. */
export const reply241 = reply([flag], isTaken => ExchangeKingMgr.Ins.setTaken(isTaken));
export const OrdinSJExciteGetReq = ask(242).answeredBy(241);
/** The daily gift once more, for premium money. */
export const OrdinReqDailyBuy = pay(243);
export const reply243 = reply([flag], () => Observer.dispatchEvent(EVT_ORDINATION_GIFT));
