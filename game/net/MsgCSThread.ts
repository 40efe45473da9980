import { Message, i32, i64, reply, requests, rest, u16, u8, type Field } from '#core';
import { ATTR, BattleMgr, Config, MSG_TYPE, ownAttr, SDKIconMgr, ShowWeekCSComModuleErr, ui } from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.CSThread);

/** A text to the end of the packet, without a length. */
const TAIL: Field<string> = { read: r => r.popString(r.left), write: (w, v) => w.pushString(v, v.length) };

/** Battles across servers, and the platform's head pictures of players. */
export class MsgCSThread extends Message {
    static CreateReqBattle = ask<[own: number, target: number, position: number, phase: number]>(1, i64, i64, i32, i32).from(
        (target: number, position: number, phase: number) => [ownAttr(ATTR.id), target, position, phase],
    );
    static CreateWeekReqBattle = ask<[own: number, ownPosition: number, target: number, position: number]>(3, i64, u16, i64, u16).from(
        (ownPosition: number, target: number, position: number) => [ownAttr(ATTR.id), ownPosition, target, position],
    );
    static QuerySDKLookFaceBySDKUID = ask<[channel: number, sdkUid: string]>(5, i32, TAIL).from((sdkUid: string) => [
        Config.CUR_SDK_TYPE,
        sdkUid,
    ]);
    static QuerySDKLookFaceByUID = ask<[player: number]>(7, i64);

    static reply2 = reply([u8], result => {
        if (result === 1) return;
        ui.refuse(TEXT.crossServerFightFailed);
        BattleMgr.Ins.OnReqBattleFailed();
    });
    static reply4 = reply([i64], code => ShowWeekCSComModuleErr(code));
    static reply6 = reply([rest], r => SDKIconMgr.Ins.parseSDKLookFaceBySDKUID(r));
    static reply8 = reply([rest], r => SDKIconMgr.Ins.parseSDKLookFaceByUID(r));
}
