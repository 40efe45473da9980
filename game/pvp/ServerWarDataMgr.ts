import { Ins } from '#core';

/** The war between servers. @stub pvp */
export class ServerWarDataMgr {
    static get Ins(): ServerWarDataMgr {
        return Ins(ServerWarDataMgr);
    }

    OnLoginEnd(): void {}

    /** @stub pvp */
    GetStarTotal(): number {
        return 0;
    }

    /** @stub pvp */
    GetBtlTimesTotal(): number {
        return 0;
    }
}
