import { Ins } from '#core';

/** Asks the service that knows the battles across servers. @stub pvp */
export class KFBattleReqMgr {
    static get Ins(): KFBattleReqMgr {
        return Ins(KFBattleReqMgr);
    }

    /** Another server was entered: the service has another address. */
    OnSerConnected(): void {}
}
