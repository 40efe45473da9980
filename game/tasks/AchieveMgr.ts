import { Ins, type InBuffer } from '#core';

/** Progress of the achievements. */
export class AchieveMgr {
    static get Ins(): AchieveMgr { return Ins(AchieveMgr); }

    OnPrgUpdate(_count: number, _r: InBuffer): void {}
}
