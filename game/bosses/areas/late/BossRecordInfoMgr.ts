import { i64, Ins, MsgRecord, Observer, str, u32 } from '#core';
import { _MAX_NAMESIZE, EVT_RELOGIN } from '#game';

/** The player who struck the last blow on a boss, and when (server seconds). */
export class BossKiller extends MsgRecord({ kTime: u32, bPower: i64, pName: str(_MAX_NAMESIZE) }) {}

/** The players who have beaten the boss that was asked about last, the latest first. */
export class BossRecordInfoMgr {
    static get Ins(): BossRecordInfoMgr {
        return Ins(BossRecordInfoMgr);
    }

    /** Undefined until the server has answered. */
    private killers: BossKiller[] | undefined;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.killers = undefined));
    }

    getRecoredInfos(): BossKiller[] | undefined {
        return this.killers;
    }

    setRecordInfos(killers?: BossKiller[]): void {
        this.killers = killers;
    }
}
