import { Message, UIMgr, i32, push, reply, requests, u32 } from '#core';
import { DynFlag, MSG_TYPE, NAME_FAULTS, ReconnetMgr, ui, vqToRaviLocTargetEvent, WND, WndCreateRole } from '#game';

const ask = requests(MSG_TYPE.DBThread);

const FAILED = 1;
/** Role creation results: event and its label. Any other says that it failed. */
const CREATE_RESULTS: Record<number, [event: string, label: string]> = {
    0: ['newbie_suc', '创角成功'],
    1: ['newbie_fail', '创角失败-建号失败'],
    3: ['newbie_fail_invalid', '创角失败-用户名非法'],
    4: ['newbie_fail_too_long', '创角失败-用户名过长'],
    5: ['newbie_fail_duplicated', '创角失败-名字重复'],
};

export class MsgDBThread extends Message {
    static CreatePing = ask<[ping: number]>(14, u32);

    /** Answers `MsgNewbie`: the role is made, or why not. */
    static reply5 = push([i32], result => {
        // A second tap may have asked for the role again, which exists by now.
        if (!DynFlag.IsNewBie) return;
        const known = result in CREATE_RESULTS ? result : FAILED;
        vqToRaviLocTargetEvent(...CREATE_RESULTS[known]);
        DynFlag.IsNewBie = !!result;
        if (!result) return UIMgr.Ins.CloseAllWindow();
        ui.refuse(NAME_FAULTS[known]);
        if (!UIMgr.Ins.IsWndOpn(WND.createRole)) WndCreateRole.Ins.CheckOpen(true);
    });

    static reply14 = reply([u32], ping => ReconnetMgr.Ins.RecPing(ping));
}
