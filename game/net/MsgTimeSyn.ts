import { Message, push, requests, u32 } from '#core';
import { MSG_TYPE, SerTimeMgr } from '#game';

const ask = requests(MSG_TYPE.TimeSyn);

export class MsgTimeSyn extends Message {
    static CreateGetTime = ask(1);

    /** The server's time: at login, when asked for, and at midnight, as the client learns of the new day by it. */
    static reply2 = push([u32], seconds => SerTimeMgr.Ins.SetTimeDifValve(seconds));
}
