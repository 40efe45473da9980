import { i64, Ins, MsgRecord, Observer, str, u32 } from '#core';
import { _MAX_NAMESIZE, EVT_RELOGIN } from '#game';

/** Who struck the last blow, and when (server seconds). */
export class BossKiller extends MsgRecord({ kTime: u32, bPower: i64, pName: str(_MAX_NAMESIZE) }) {}

/** Who has beaten the boss that was asked about last, the latest first. */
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
