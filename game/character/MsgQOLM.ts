import { Observer, flag, reply, requests, str, u8 } from '#core';
import { EVT_JOB_CONVERTED, MSG_TYPE, UIFlyWndMgr, _MAX_NAMESIZE } from '#game';

const ask = requests(MSG_TYPE.QOLM);

/** A new player chooses the job, and a name with it. */
export const ConvertJobReq = ask<[job: number, name: string]>(1, u8, str(_MAX_NAMESIZE));

export const reply1 = reply([flag], ok => {
    if (ok) Observer.dispatchEvent(EVT_JOB_CONVERTED);
    else UIFlyWndMgr.Ins.openErrorTipWindow2(30000011);
});
