import { Message, Observer, i64, reply, requests, rest, u8 } from '#core';
import { EVT_USER_PRIVILEGES, MSG_TYPE, UserInfoMgr } from '#game';

const ask = requests(MSG_TYPE.Buddy);

/** Friends and other players' public data; most of it comes with the extension script. */
export class MsgBuddy extends Message {
    static QueryListReq = ask<[listKind: number]>(1, u8).answeredBy(3, 2);
    static GetUserPriviegeInfoReq = ask<[player: number]>(45, i64);

    static reply46 = reply([u8, rest], (found, r) => {
        if (!found) return;
        UserInfoMgr.Ins.ParseUserPriviegeInfo(r);
        Observer.dispatchEvent(EVT_USER_PRIVILEGES);
    });
}
