import { flag, reply, requests, u8 } from '#core';
import { MSG_TYPE, UIFlyWndMgr } from '#game';

const ask = requests(MSG_TYPE.ML2);

export const CreateEMoney2MoneyReq = ask<[offer: number]>(151, u8);
export const reply151 = reply([flag], done => {
    if (!done) UIFlyWndMgr.Ins.openErrorTipWindow2(30000015);
});
