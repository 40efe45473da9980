import { AllPKMgr, IPKDataMgr, RANK_TYPE } from '#game';

/** The player's place and fights in the arena. */
export class ComPKMgr extends IPKDataMgr {
    static get Ins(): IPKDataMgr {
        return AllPKMgr.Ins.GetData(RANK_TYPE.arena);
    }
}
