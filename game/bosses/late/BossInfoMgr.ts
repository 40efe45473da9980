import { Ins } from '#core';

/** How the bosses that many players fight are doing. @stub bosses */
export class BossInfoMgr {
    static get Ins(): BossInfoMgr {
        return Ins(BossInfoMgr);
    }

    /** `leftTime` is the seconds until a dead boss is back. */
    getState(_mapId: number): { leftTime: number; stateText: string; attackCount: number; hpPercent: number } {
        return { leftTime: 0, stateText: '', attackCount: 0, hpPercent: 100 };
    }
}
