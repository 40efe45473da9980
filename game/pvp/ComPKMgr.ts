import { Ins } from '#core';

/** The player's place and fights in the arena. @stub pvp */
export class ComPKMgr {
    static get Ins(): ComPKMgr {
        return Ins(ComPKMgr);
    }

    SetHisTopRank(_value: number): void {}
    SetResetTiems(_value: number): void {}
    SetFightTimes(_value: number): void {}
    SetLastFightTime(_value: number): void {}
    SetLastCountRevertTime(_value: number): void {}
}
