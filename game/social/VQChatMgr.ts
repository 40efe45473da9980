import { Ins, type InBuffer } from '#core';

/** Private talk, by the other player. @stub social */
export class VQChatMgr {
    static get Ins(): VQChatMgr {
        return Ins(VQChatMgr);
    }

    ParseChatItem(_r: InBuffer, _type = 0): void {}
    ParseChatFailCode(_r: InBuffer): void {}
}
