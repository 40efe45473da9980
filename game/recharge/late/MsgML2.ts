import { flag, requests } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML2);

/** Today's gift of the pet card; the attribute that says it is taken answers. */
export const GetPetCardReward = ask(218);
/** Awards of the eight-day recharge: that of the whole period, or those of all days that were paid. */
export const Get8DayRechargeAwardReq = ask<[wholePeriod: boolean]>(219, flag);
