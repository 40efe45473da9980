import { Ins } from '#core';

/** Codes by which players invite others. */
export class InviteCodeMgr {
    static get Ins(): InviteCodeMgr { return Ins(InviteCodeMgr); }

    querySelfCode(): void {}
}
