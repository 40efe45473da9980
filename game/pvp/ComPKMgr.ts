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

    /** The best arena rank ever reached; 0 for none. @stub pvp */
    GetHisTopRank(): number {
        return 0;
    }
}
