import { Message, UIMgr, i32, push, reply, requests, u32 } from '#core';
import { MSG_TYPE, NAME_FAULTS, ReconnetMgr, UIFlyWndMgr, vqToRaviLocTargetEvent } from '#game';

const ask = requests(MSG_TYPE.DBThread);

/** Role creation results: event and its label. */
const CREATE_RESULTS: Record<number, [event: string, label: string]> = {
    0: ['newbie_suc', '创角成功'],
    1: ['newbie_fail', '创角失败-建号失败'],
    3: ['newbie_fail_invalid', '创角失败-用户名非法'],
    4: ['newbie_fail_too_long', '创角失败-用户名过长'],
    5: ['newbie_fail_duplicated', '创角失败-名字重复'],
};

export class MsgDBThread extends Message {
    static CreatePing = ask<[ping: number]>(14, u32);

    static reply5 = push([i32], result => {
        const known = CREATE_RESULTS[result];
        if (!known) return;
        vqToRaviLocTargetEvent(known[0], known[1]);
        if (result) UIFlyWndMgr.Ins.openErrorTipWindow2(NAME_FAULTS[result]);
        else UIMgr.Ins.CloseAllWindow();
    });

    static reply14 = reply([u32], ping => ReconnetMgr.Ins.RecPing(ping));
}
