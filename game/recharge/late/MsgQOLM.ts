import { flag, i32, Observer, rec, reply, requests, requestsOnce, u8 } from '#core';
import { EVT_FLASH_AWARD, MSG_TYPE } from '#game';
import { SdkVipInfo, SdkVipMgr } from '#late';

const ask = requests(MSG_TYPE.QOLM),
    once = requestsOnce(MSG_TYPE.QOLM);

/** The award of a flash offer whose sum was reached in time. */
export const createGetFleshRcgAwardReq = once<[offer: number]>(218, i32);
export const reply218 = reply([flag], isDone => Observer.dispatchEvent(EVT_FLASH_AWARD, isDone));

/** Tells the channel's own VIP level; its record answers, as it does a claim. */
export const UpdSdkVipInfoReq = ask<[level: number]>(219, u8);
export const GetSdkVipGiftReq = ask<[level: number]>(220, u8).answeredBy(219);
export const reply219 = reply([rec(SdkVipInfo)], info => SdkVipMgr.Ins.parseVipInfo(info));
