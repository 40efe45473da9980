import { GiftDailyMgr } from '#late';
import { flag, i64, reply, requests, u8 } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML2);

/** Today's gift of the pet card; the attribute that says it is taken answers. */
export const GetPetCardReward = ask(218);
/** Awards of the eight-day recharge: that of the whole period, or those of all days that were paid. */
export const Get8DayRechargeAwardReq = ask<[wholePeriod: boolean]>(219, flag);
/** One of the three daily packages. */
export const QueryBuyDailyGiftGetReq = ask<[gift: number]>(220, u8);
/** What was bought and claimed of them today. */
export const reply220 = reply([i64], mask => GiftDailyMgr.Ins.SetMask(mask));
