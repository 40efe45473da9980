import { Ins, type InBuffer } from '#core';
import { SerTimeMgr } from '#game';

/** The server's time of day: 1905 is five past seven in the evening. */
export function getCurHHMM(): number {
    const now = SerTimeMgr.Ins.ServerDate;
    return now.getHours() * 100 + now.getMinutes();
}

/** Bosses that many players fight, and their attempts. @stub bosses */
export class BossFightMgr {
    static get Ins(): BossFightMgr {
        return Ins(BossFightMgr);
    }

    parseBossFightInfos(_r: InBuffer): void {}

    /** Fights of a boss type that are left and were bought today. */
    getBuyInfo(_activityType: number): { buyCount: number; leftCount: number } | undefined {
        return undefined;
    }

    getMapQuality(_mapId: number): number {
        return 1;
    }
}
