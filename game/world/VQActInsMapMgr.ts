import { Ins } from '#core';

/** What the player has done on the maps of chapters. */
export class VQActInsMapMgr {
    static get Ins(): VQActInsMapMgr { return Ins(VQActInsMapMgr); }

    GetActInsMapData(_activityType: number, _mapId: number): { u8FirstAward: number; u8DailyFight: number } | undefined {
        return undefined;
    }
}
