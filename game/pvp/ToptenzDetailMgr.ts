import { Ins, Observer } from '#core';
import { EVT_RANK_DETAILS, EVT_RELOGIN, type ToptenzLookInfo, type ToptenzUserInfo } from '#game';

/** Records of the first places of each ranking, as far as they were asked for. */
class TopPlaces<T> {
    private readonly records = new Map<string, T>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.records.clear());
    }

    /** @param places each with its place, from 0 */
    put(rankType: number, places: [place: number, record: T][]): void {
        for (const [place, record] of places) this.records.set(`${rankType} ${place + 1}`, record);
        Observer.dispatchEvent(EVT_RANK_DETAILS);
    }

    /** @param position from 1 */
    GetRankPosInfo(rankType: number, position: number): T | undefined {
        return this.records.get(`${rankType} ${position}`);
    }
}

/** The top players with their teams. @stub pvp: no totals, no robots, no top lists of the arena and the god trial. */
export class ToptenzDetailMgr extends TopPlaces<ToptenzUserInfo> {
    static get Ins(): ToptenzDetailMgr {
        return Ins(ToptenzDetailMgr);
    }
}

/** The top players with their looks. */
export class ToptenzLookMgr extends TopPlaces<ToptenzLookInfo> {
    static get Ins(): ToptenzLookMgr {
        return Ins(ToptenzLookMgr);
    }
}
