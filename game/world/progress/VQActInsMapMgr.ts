import { Ins, Observer } from '#core';
import { ACT_TYPE, EVT_RELOGIN, GetPointByTurn, MainCommon, PET_CHALLENGE_SWEEP_VIP_LEV, VQActivityMapMgr, s_map } from '#game';

export interface ActInsMapInfo {
    u32MapId: number;
    /** Stars, 3 at most. */
    u32Point: number;
    u8DailyAward: number;
    u8DailyFight: number;
    u8FirstAward: number;
}

/** One of the best clearances of a map; `time` 0 marks an empty slot. */
export interface RecordItem {
    svr: number;
    nameStr: string[];
    round: number;
    time: number;
}

const RECORD_SLOTS = 5;
const ANY_CHAPTER = -1;

type ByMap = Record<number, ActInsMapInfo>;

/** What the player has done on the maps of chapters. */
export class VQActInsMapMgr {
    static get Ins(): VQActInsMapMgr {
        return Ins(VQActInsMapMgr);
    }

    private ActInsMapDic: Record<number, ByMap | undefined> = {};
    private actRecord: Record<number, (RecordItem | undefined)[] | undefined> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.ActInsMapDic = {};
            this.actRecord = {};
        });
    }

    SetActInsMapData(
        type: number,
        u32MapId: number,
        u32Point: number,
        u8DailyAward: number,
        u8DailyFight: number,
        u8FirstAward: number,
    ): void {
        (this.ActInsMapDic[type] ??= {})[u32MapId] = { u32MapId, u32Point, u8DailyAward, u8DailyFight, u8FirstAward };
    }
    GetActInsMapDic(): Record<number, ByMap | undefined> {
        return this.ActInsMapDic;
    }
    GetActInsMapDatas(type: number): ByMap | undefined {
        return this.ActInsMapDic[type];
    }
    GetActInsMapData(type: number, mapId: number): ActInsMapInfo | undefined {
        return this.ActInsMapDic[type]?.[mapId];
    }

    private mapsOf(type: number): ActInsMapInfo[] {
        return Object.values(this.ActInsMapDic[type] ?? {});
    }

    IsCanSweep(type: number): boolean {
        return (
            MainCommon.CheckVipLev(PET_CHALLENGE_SWEEP_VIP_LEV) &&
            !!VQActivityMapMgr.Ins.GetActivityItem(type)?.nRemainSweepAmount &&
            this.mapsOf(type).some(it => it.u32Point === GetPointByTurn(1) && !it.u8DailyAward)
        );
    }
    IsFighted(type: number): boolean {
        return this.mapsOf(type).some(it => it.u8DailyFight);
    }

    /** The first map whose award of today is still there. */
    GetNotGotenMapId(type: number, chapter = ANY_CHAPTER): number {
        const fits = ({ u32MapId, u8DailyAward }: ActInsMapInfo) => {
            const map = s_map.Ins.Query(u32MapId);
            return !!map && !u8DailyAward && (chapter === ANY_CHAPTER || map.chapter === chapter);
        };
        return this.mapsOf(type).find(fits)?.u32MapId ?? 0;
    }
    GetNotFightedMapId(type: number): number {
        const reached = VQActivityMapMgr.Ins.GetCurMapId(type);
        return reached && s_map.Ins.CanFight(reached + 1) === 0 ? reached + 1 : reached;
    }
    /** The map that a window selects first. */
    GetDefSelMapId(type: number, chapter = ANY_CHAPTER): number {
        return this.GetNotGotenMapId(type, chapter) || this.GetNotFightedMapId(type);
    }

    /** The whole chapter was fought today. */
    CheckPass(type: number, chapter: number): boolean {
        return this.holdsForChapter(type, chapter, 'u8DailyFight');
    }
    /** The whole chapter has been passed once. */
    HasPass(type: number, chapter: number): boolean {
        return this.holdsForChapter(type, chapter, 'u8FirstAward');
    }
    private holdsForChapter(type: number, chapter: number, mark: keyof ActInsMapInfo): boolean {
        const maps = this.ActInsMapDic[type];
        return !!maps && s_map.Ins.GetSubCArr(type, chapter).every(id => maps[id]?.[mark] === 1);
    }

    SetRecord(mapId: number, index: number, record: RecordItem | null | undefined): void {
        if (record) (this.actRecord[mapId] ??= Array.from({ length: RECORD_SLOTS }))[index] = record;
    }
    GetRecord(mapId: number): (RecordItem | undefined)[] {
        return this.actRecord[mapId] ?? [];
    }

    /** A supply map may be swept. */
    CanSwapSupMap(mapId: number): boolean {
        const map = this.GetActInsMapData(ACT_TYPE.supplyCopy, mapId);
        return map?.u8FirstAward === 1 && map.u8DailyFight !== 1;
    }
    CanSwapSupCp(chapter: number): boolean {
        return s_map.Ins.GetSubCArr(ACT_TYPE.supplyCopy, chapter).some(id => this.CanSwapSupMap(id));
    }
}
