import { reply, requests, u32 } from '#core';
import { MSG_TYPE } from '#game';
import { FestivalActMgr } from '#late';

const ask = requests(MSG_TYPE.VX3);

/** The grand prize of the festival's draw: the gift that holds it. */
export const msgvx3GetTreasureBigPackageidReq = ask(244);
export const reply244 = reply([u32], giftId => FestivalActMgr.Ins.setLotteryItemArr(giftId));
