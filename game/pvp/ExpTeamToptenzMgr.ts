import { Ins, type InBuffer } from '#core';

/** Top list of the experience teams. @stub pvp */
export class ExpTeamToptenzMgr {
    static get Ins(): ExpTeamToptenzMgr {
        return Ins(ExpTeamToptenzMgr);
    }

    /** The list may have changed since it was asked for. */
    CheckUpd = true;

    /** Below 1 while the player has no place. */
    readonly PosValve: number = 0;
    /** Place, from 1, and number of teams. */
    readonly UserPos: number = 0;
    readonly ToptenzRecNum: number = 0;

    ParseExpTeamToptenzInfoStart(_r: InBuffer): void {}
    ParseExpTeamToptenzInfo(_r: InBuffer): void {}
}
