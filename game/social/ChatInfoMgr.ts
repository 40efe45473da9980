import { Ins } from '#core';

/** Chat lines and broadcasts. */
export class ChatInfoMgr {
    static get Ins(): ChatInfoMgr { return Ins(ChatInfoMgr); }

    AddSys(_text: string, _important = false): void {}
}
