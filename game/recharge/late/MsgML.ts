import { requests, u8 } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML);

/** Today's award of a tier of the daily recharge, from 0. */
export const CreateDailyFirstRechargeAwardReq = ask<[tier: number]>(226, u8);
/** Today's gift of a paid VIP level; the attribute with a bit for each answers. */
export const createVipDayGet = ask<[level: number]>(227, u8);
