import { Ins, type InBuffer } from '#core';

/** Top list of the experience teams. */
export class ExpTeamToptenzMgr {
    static get Ins(): ExpTeamToptenzMgr { return Ins(ExpTeamToptenzMgr); }

    /** The list may have changed since it was asked for. */
    CheckUpd = true;

    ParseExpTeamToptenzInfoStart(_r: InBuffer): void {}
    ParseExpTeamToptenzInfo(_r: InBuffer): void {}
}
