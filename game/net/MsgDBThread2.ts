import { Message, Observer, i32, i64, reply, requestsOnce, str, type Field } from '#core';
import {
    APP_DOWN_GIFTID,
    DESKTOP_GIFTID,
    EVT_GIFT_TAKEN,
    MSG_TYPE,
    OnActCodeCheckRet,
    ui,
    UIFlyWndMgr,
    UserDataMgr,
    WND,
    WX_DESKTOP_GIFTID,
} from '#game';
import { TEXT } from '#texts';

const once = requestsOnce(MSG_TYPE.DBThread2);

/** Result codes: taken already, and from which code on the texts of the others follow each other. */
const TAKEN = 46;
const FIRST_ERROR = 40;
const LAST_ERROR = 47;
const FIRST_ERROR_TEXT = TEXT.codeUnknown;

/** Server-kept values that remember the one-time gifts. */
export const DATA_DESKTOP_GIFT = 8;
export const DATA_APP_GIFT = 10;

/** A code behind its number of bytes, which the caller has counted. */
const CODE: Field<[code: string, bytes: number]> = {
    read(r) {
        const bytes = r.popUint8();
        return [r.popString(bytes), bytes];
    },
    write(w, [code, bytes]) {
        w.pushUint8(bytes);
        w.pushString(code, bytes);
    },
};

const codeRequest = (op: number) =>
    once<[player: number, code: [code: string, bytes: number]]>(op, i64, CODE).from((player: number, code: string, bytes: number) => [
        player,
        [code, bytes],
    ]);

/** Gift codes: of the page, of the channel, and for the desktop entry and the app. */
export class MsgDBThread2 extends Message {
    static CreateACTIVEGIFTCODE_REQ = codeRequest(15);
    static CreateACTIVEGIFTCODE_EX_REQ = codeRequest(17);
    /** For codes that the channel checks first. */
    static CreateACTIVEGIFTCODE_TEST_REQ = codeRequest(19);

    static ShowErrCode(code: number): void {
        if (code >= FIRST_ERROR && code <= LAST_ERROR) UIFlyWndMgr.Ins.openErrorTipWindow2(FIRST_ERROR_TEXT + code - FIRST_ERROR);
    }

    static reply16 = reply([i32], code => MsgDBThread2.ShowErrCode(code));

    static reply18 = reply([i32, str(200)], (code, gift) => {
        const once =
            gift === DESKTOP_GIFTID || gift === WX_DESKTOP_GIFTID ? DATA_DESKTOP_GIFT : gift === APP_DOWN_GIFTID ? DATA_APP_GIFT : 0;
        if (code !== 0 && code !== TAKEN) {
            MsgDBThread2.ShowErrCode(code);
        } else if (once) {
            UserDataMgr.Ins.SetData(once, 1);
            Observer.dispatchEvent(EVT_GIFT_TAKEN);
            if (gift === DESKTOP_GIFTID) ui.openFor(WND.giftShow, Number(gift), true);
        } else {
            ui.openFor(WND.channelGiftShow, Number(gift), code === TAKEN);
            if (code === 0) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.codeGiftMailed);
        }
    });

    static reply20 = reply([i32, str(64)], (code, gift) => {
        if (code === TAKEN) ui.openFor(WND.channelGiftShow, Number(gift), true);
        else OnActCodeCheckRet(gift, code === 0);
    });
}
