import { Ins } from '#core';

/** What the player has done on the maps of chapters. */
export class VQActInsMapMgr {
    static get Ins(): VQActInsMapMgr {
        return Ins(VQActInsMapMgr);
    }

    GetActInsMapData(_activityType: number, _mapId: number): { u8FirstAward: number; u8DailyFight: number } | undefined {
        return undefined;
    }

    /** The map of a type that the player would fight next. */
    GetDefSelMapId(_activityType: number): number {
        return 0;
    }
}
