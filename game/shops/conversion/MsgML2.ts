import { flag, payments, reply, u8 } from '#core';
import { MSG_TYPE, ui } from '#game';
import { TEXT } from '#texts';

const pay = payments(MSG_TYPE.ML2);

export const CreateEMoney2MoneyReq = pay<[offer: number]>(151, u8);
export const reply151 = reply([flag], done => {
    if (!done) ui.refuse(TEXT.purchaseItemsMissing);
});
