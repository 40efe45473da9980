import { Ins, Observer } from '#core';
import { ComPKMgr, EVT_RELOGIN, GM_PK_DAY_NUM, IPKDataMgr, PVP_CD_RECOVER_T, PVP_FREE_RESET_T, RANK_TYPE } from '#game';

const PK_MAP = 1001;
const GLORY = [GM_PK_DAY_NUM, 0, PK_MAP] as const;

/** Free fights a day, seconds until one comes back, map. */
const PARAM: Readonly<Record<number, readonly [freeFights: number, revertTime: number, map: number]>> = {
    [RANK_TYPE.arena]: [PVP_FREE_RESET_T, PVP_CD_RECOVER_T, PK_MAP],
    [RANK_TYPE.glory]: GLORY,
    [RANK_TYPE.glory + 1]: GLORY,
    [RANK_TYPE.glory + 2]: GLORY,
};

/** What the player knows of the ladders on which players fight each other, by `RANK_TYPE`. */
export class AllPKMgr {
    static get Ins(): AllPKMgr {
        return Ins(AllPKMgr);
    }

    private readonly ladders = new Map<number, IPKDataMgr>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.ladders.clear());
    }

    GetData(pkType: number): IPKDataMgr {
        let data = this.ladders.get(pkType);
        if (!data) {
            data = new (pkType === RANK_TYPE.arena ? ComPKMgr : IPKDataMgr)(pkType, ...(PARAM[pkType] ?? []));
            this.ladders.set(pkType, data);
        }
        return data;
    }
}
