import { Message, i32, i64, reply, requestsOnce, text, u8 } from '#core';
import { MSG_TYPE, ui } from '#game';
import { TEXT } from '#texts';

const once = requestsOnce(MSG_TYPE.DBThread2);

/** From which result code on the texts follow each other. */
const FIRST_ERROR = 40;
const LAST_ERROR = 47;
const FIRST_ERROR_TEXT = TEXT.codeUnknown;

const codeRequest = (op: number) => once<[player: number, code: string]>(op, i64, text(u8));

/** Gift codes: of the page, of the channel, and for the desktop entry and the app. */
export class MsgDBThread2 extends Message {
    static CreateACTIVEGIFTCODE_REQ = codeRequest(15);
    static CreateACTIVEGIFTCODE_EX_REQ = codeRequest(17);
    /** For codes that the channel checks first. */
    static CreateACTIVEGIFTCODE_TEST_REQ = codeRequest(19);

    static ShowErrCode(code: number): void {
        if (code >= FIRST_ERROR && code <= LAST_ERROR) ui.refuse(FIRST_ERROR_TEXT + code - FIRST_ERROR);
    }

    static reply16 = reply([i32], code => MsgDBThread2.ShowErrCode(code));
}
