import { Ins, type InBuffer } from '#core';

/** Talk of the couple. @stub social */
export class MarriageChatMgr {
    static get Ins(): MarriageChatMgr {
        return Ins(MarriageChatMgr);
    }

    parseMsg(_r: InBuffer): void {}
}
