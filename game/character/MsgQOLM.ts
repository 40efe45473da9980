import { Observer, flag, payments, reply, requests, str, u32, u8 } from '#core';
import { ATTR, DATA_SET, EVT_JOB_CONVERTED, MSG_TYPE, ui, VQAttrObserver, VQComAttrMgr, _MAX_NAMESIZE } from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.QOLM),
    pay = payments(MSG_TYPE.QOLM);

/** Changes the hero's job, and his name with it. */
export const ConvertJobReq = pay<[job: number, name: string]>(1, u8, str(_MAX_NAMESIZE));

export const reply1 = reply([flag, u32, str(_MAX_NAMESIZE)], (ok, look, name) => {
    if (!ok) return ui.refuse(TEXT.nameUnusable);
    Object.assign(VQComAttrMgr.Ins.QueryDataSet(DATA_SET.identity), { [ATTR.look]: look, [ATTR.name]: name });
    VQAttrObserver.dispatchEvent(ATTR.look);
    VQAttrObserver.dispatchEvent(ATTR.name);
    Observer.dispatchEvent(EVT_JOB_CONVERTED);
});

/** The server orders the hero's skills, and answers with the new order. */
export const AutoSetSkillOrderReq = ask<[]>(80);
