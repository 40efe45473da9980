import { flag, payments, push, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { GodRelicMgr } from '#late';

const pay = payments(MSG_TYPE.VX3);

/** Exchanges at the god relic. @param paysMoney for the relic pieces that are missing */
export const CircleBossAwardReq = pay<[paysMoney: boolean]>(160, flag);
/** Also comes at the login, and with the new day. */
export const reply160 = push([u8, u8], (openType, convertAmount) => GodRelicMgr.Ins.setState(openType, convertAmount));
