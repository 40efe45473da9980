import { Ins } from '#core';
import type { MapPlayerBase } from '#game';

/** The place on the stage where an experience boss stands. */
export interface ExpBossMapInfo {
    mIndex: number;
    mShowId: number;
    eCamp: number;
    wX: number;
    wY: number;
    mName: string;
    mColor: number;
    mSvrId: number;
}

/** The monsters of the ring task that stand on the stage map. */
export class MapMonsMgr {
    static get Ins(): MapMonsMgr {
        return Ins(MapMonsMgr);
    }

    // @stub world
    GetAllMonsInfo(): { nID: number; nMapID: number }[] {
        return [];
    }
    pushMapInfo(_place: ExpBossMapInfo): void {}
    Push(_role: MapPlayerBase): void {}
    clearMapRoles(): void {}
    Clear(): void {}

    /** @stub world */
    GetMonsNum(): number {
        return 0;
    }

    /** When the next ones come, in seconds of the server's clock. @stub world */
    GetNextTime(): number {
        return 0;
    }
}
