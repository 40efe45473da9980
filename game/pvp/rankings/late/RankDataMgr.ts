import { Ins, Observer } from '#core';
import { EVT_RELOGIN, SerTimeMgr } from '#game';
import { RankData, type RankDataInfo } from '#late';

type Entries = (RankDataInfo | undefined)[];

/** The rank lists that the server sends, by `RANK_TYPE`, or by the map whose boss they are about. Ask for one, and read it on `EVT_RANK`. */
export class RankDataMgr {
    static get Ins(): RankDataMgr {
        return Ins(RankDataMgr);
    }

    private readonly m_mapMyRank = new Map<number, RankData>();
    /** The lists of the last finished period. */
    private readonly m_mapLastRank = new Map<number, RankData>();
    /** Which list the reply that is being read fills; 0 for none. */
    private m_nTypeMsgLock = 0;
    private Lockmapid = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.m_mapMyRank.clear();
            this.m_mapLastRank.clear();
        });
    }

    /** @param map not 0 for the list of one map, which always starts empty; the others keep their pages until they shrink */
    CreateRank(rankType: number, ownPlace = 0, ownValue = 0, map = 0, total = 0): void {
        this.Lockmapid = map;
        this.writeHeader(this.m_mapMyRank, map || rankType, ownPlace, ownValue, total, !!map).SetRecordTime(SerTimeMgr.Ins.NowRel);
    }

    CreateLastRank(rankType: number, ownPlace = 0, ownValue = 0, total = 0, tookPart = false): void {
        this.writeHeader(this.m_mapLastRank, rankType, ownPlace, ownValue, total).SetIsParticipate(tookPart);
    }

    private writeHeader(lists: Map<number, RankData>, key: number, ownPlace: number, ownValue: number, total: number, isNew = false) {
        const list = lists.get(key) ?? new RankData();
        lists.set(key, list);
        if (isNew || total < list.GetTotalNum()) list.ClearRankData();
        list.SetUserTop(ownPlace);
        list.SetUserValue(ownValue);
        list.SetTotalNum(total);
        return list;
    }

    getRankByType(key: number): RankData | undefined {
        return this.m_mapMyRank.get(key);
    }

    getLastRankByType(rankType: number): RankData | undefined {
        return this.m_mapLastRank.get(rankType);
    }

    GetRankDate(key: number): Entries {
        return this.getRankByType(key)?.GetAllRankData() ?? [];
    }

    GetLastRankData(rankType: number): Entries {
        return this.getLastRankByType(rankType)?.GetAllRankData() ?? [];
    }

    /** @param index place from 0 */
    getRankDataByPos(key: number, index: number): RankDataInfo | undefined {
        return this.getRankByType(key)?.GetRankInfoByPos(index);
    }

    /** The player's own place from 1, 0 for none. */
    getUserTop(key: number): number {
        return this.getRankByType(key)?.GetUserTop() ?? 0;
    }

    getUserValue(key: number): number {
        return this.getRankByType(key)?.GetUserValue() ?? 0;
    }

    DeleteRankItem(key: number): void {
        this.getRankByType(key)?.ClearRankData();
        this.m_mapMyRank.delete(key);
    }

    GetAllRank(): ReadonlyMap<number, RankData> {
        return this.m_mapMyRank;
    }

    // While a reply is read

    LockRankForMsg(rankType: number): void {
        this.m_nTypeMsgLock = rankType;
    }
    UnLockRankForMsg(): void {
        this.m_nTypeMsgLock = 0;
    }
    CheckLockType(rankType: number): boolean {
        return this.m_nTypeMsgLock === rankType;
    }
    Checkmapid(map: number): boolean {
        return this.Lockmapid === map;
    }

    GetRankByMsgLock(): RankData | undefined {
        return this.m_nTypeMsgLock ? this.getRankByType(this.Lockmapid || this.m_nTypeMsgLock) : undefined;
    }
}
