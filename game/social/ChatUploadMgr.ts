import { Ins } from '#core';

/** Copies chat lines to the chat monitor. @stub social */
export class ChatUploadMgr {
    static get Ins(): ChatUploadMgr {
        return Ins(ChatUploadMgr);
    }

    uploadChat(_type: number, _text: string, _target = 0): void {}
}
