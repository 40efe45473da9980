import { Ins } from '#core';
import {
    ACT_TYPE,
    ATTR,
    FormatArray,
    KeyTable,
    MainCommon,
    ownAttr,
    RoleInfoMgr,
    RowOf,
    s_activity_instance,
    VQActInsChapterMgr,
    VQActInsMapMgr,
    VQActivityMapMgr,
    VQComStr,
    VQComStr2,
    type Dic,
    type Row,
} from '#game';
import { TEXT } from '#texts';

export class s_map_item extends RowOf({
    id: 0,
    ownName: '',
    /** The power of the map's enemies. */
    battle_power: 0,
    needlev: 0,
    boss_gift: 0,
    activity_type: 0,
    /** The tile map. */
    tmx_id: 0,
    descId: 0,
    /** Map that this one belongs to; its name stands before this one's. */
    neednormal_Mapid: 0,
    /** Gifts and gains shown for the map. */
    per_min_money: 0,
    per_min_exp: 0,
    rapid_gift_fight: 0,
    boss_show_gift: 0,
    /** The boss as a role. */
    boss_show_id: 0,
    /** Map that must have been reached before. */
    need_boss_id: 0,
    /** Seconds until a killed boss is back. */
    reborn_time: 0,
    chapter: 0,
    sweep_gift: 0,
    /** Rounds of a fight. */
    max_round: 30,
}) {
    get name(): string {
        return this.neednormal_Mapid ? parentName(this) + this.ownName : this.ownName;
    }

    getChapterName(): string {
        return this.neednormal_Mapid ? parentName(this) : this.ownName;
    }

    /** Place of the map in its chapter, from 0. */
    get getChapterIndex(): number {
        return (this.id % 1000) - 1;
    }

    get map_des(): string {
        return this.descId ? VQComStr2.Ins.Get(this.descId) : '';
    }

    get BossName(): string {
        return RoleInfoMgr.Ins.Query(this.boss_show_id)?.name ?? '';
    }

    get can_fight(): boolean {
        return MainCommon.CheckOpen(this.needlev);
    }

    get remind_area_desc(): string {
        return String(this.needlev);
    }

    get remind_desc(): string {
        if (this.can_fight) return VQComStr.Ins.Get(TEXT.remindsOfReturn);
        return VQComStr.Ins.Format(
            this.activity_type === ACT_TYPE.areaBoss ? TEXT.areaBossNeedsLevel : TEXT.needsLevel,
            this.remind_area_desc,
        );
    }
}

const { id: ID, needlev: NEED_LEV, activity_type: TYPE, neednormal_Mapid: PARENT, chapter: CHAPTER } = s_map_item.prototype.places;

/** The shared view would be turned away from the map that asks, so its parent gets a view of its own. */
function parentName(map: s_map_item): string {
    return s_map.Ins.Query(map.neednormal_Mapid)?.name ?? '';
}

/** Every map that can be fought on, by activity type in the table's order. */
export class s_map extends KeyTable(s_map_item) {
    static get Ins(): s_map {
        return Ins(s_map);
    }

    private readonly mapTypeDic: Dic<Row[]> = {};
    private readonly areaDicInfo: Dic<Dic<Row[]>> = {};
    private readonly cacheArr: Dic<Row[]> = {};
    private readonly hasSortArr = new Set<number>();

    override parseItem(row: Row): void {
        super.parseItem(row);
        const type: number = row[TYPE];
        // The maps of the stages are found by their id alone.
        if (type !== ACT_TYPE.stage) (this.mapTypeDic[type] ??= []).push(row);
        if (type === ACT_TYPE.areaBoss) ((this.areaDicInfo[type] ??= {})[row[PARENT]] ??= []).push(row);
    }

    override OnInitDone(name: string, release = false): boolean {
        this.GetMapArrOOpenLev(ACT_TYPE.guildKillTask);
        return super.OnInitDone(name, release);
    }

    QueryName(mapId: number): string {
        return this.Query(mapId)?.name ?? '';
    }

    QueryChapterName(mapId: number): string {
        return this.Query(mapId)?.getChapterName() ?? '';
    }

    QueryBossName(mapId: number): string {
        return this.Query(mapId)?.BossName ?? '';
    }

    GetActTypeById(mapId: number): number {
        return this.Query(mapId)?.activity_type ?? -1;
    }

    // Maps of an activity type

    GetMapArr(type: number): Row[] {
        return this.mapTypeDic[type] ?? [];
    }

    mapsOf(type: number): s_map_item[] {
        return this.views(this.GetMapArr(type));
    }

    /** The same list, from now on by open level. */
    GetMapArrOOpenLev(type: number): Row[] {
        const maps = this.GetMapArr(type);
        if (maps.length && !this.hasSortArr.has(type)) {
            this.hasSortArr.add(type);
            maps.sort((a, b) => a[NEED_LEV] - b[NEED_LEV] || a[ID] - b[ID]);
        }
        return maps;
    }

    /** Only the maps that stand in a chapter. */
    getSingleShowMaps(type: number): Row[] {
        return (this.cacheArr[type] ??= this.GetMapArr(type).filter(row => row[CHAPTER]));
    }

    /** Boss maps by the area that they belong to. */
    getAreaMapDicInfo(type: number): Dic<Row[]> | undefined {
        return this.areaDicInfo[type];
    }

    /** Place of a map in its type from 1, -1 for none. */
    GetPosByType(type: number, mapId: number): number {
        return this.GetMapArr(type).findIndex(row => row[ID] === mapId) + 1 || -1;
    }

    GetMapIndex(type: number, mapId: number, zeroBased = false): number {
        const at = this.GetMapArr(type).findIndex(row => row[ID] === mapId);
        return Math.max(0, zeroBased ? at : at + 1);
    }

    GetCopyMapIdFirst(type: number): number {
        return this.GetMapArr(type)[0]?.[ID] ?? 0;
    }

    QueryFst(type: number): s_map_item | undefined {
        return this.pick(this.GetMapArr(type)[0]);
    }

    QueryEnd(type: number): s_map_item | undefined {
        return this.pick(this.GetMapArr(type).at(-1));
    }

    /** The map to show at a level: the one before the first that is too high, else the first of the highest. */
    QueryByLev(type: number, level: number): s_map_item | undefined {
        const maps = this.GetMapArr(type),
            next = maps.findIndex(row => row[NEED_LEV] > level);
        if (next >= 0) return this.pick(maps[next - 1]);
        return this.pick(maps.reduce<Row | undefined>((best, row) => (!best || row[NEED_LEV] > best[NEED_LEV] ? row : best), undefined));
    }

    /** Attempts that the open maps give in a day. */
    GetOpenMapNum(type: number): number {
        const lev = ownAttr(ATTR.level),
            open = this.GetMapArrOOpenLev(type).filter(row => row[NEED_LEV] <= lev).length;
        return open * (s_activity_instance.Ins.Query(type)?.amount ?? 1);
    }

    /** The page of maps that holds an index, and the place of its first map from 1. */
    GetMapGroup(type: number, index: number, size = 3, allMaps = true): { arr: Row[]; id: number } {
        const pages = FormatArray(allMaps ? this.GetMapArr(type) : this.getSingleShowMaps(type), size);
        if (!pages) return { arr: [], id: -1 };
        const page = Math.max(0, Math.min(Math.floor(index / size), pages.length - 1));
        return { arr: pages[page], id: page * size + 1 };
    }

    GetMapGroupGodTrial(type: number, index: number, size = 3): Row[] {
        const maps = this.GetMapArr(type),
            from = Math.max(0, Math.min(index - 4, maps.length - size));
        return maps.slice(from, from + size);
    }

    // What the player may fight

    /** 0 when the map is open, else the level it needs; -1 for an unknown map. */
    CanFight(mapId: number, showTip = false): number {
        const lev = this.Query(mapId)?.needlev;
        return lev === undefined ? -1 : MainCommon.CheckOpen(lev, 1, showTip) ? 0 : lev;
    }

    /** The next map of the type is there and open. */
    IsMaxMap(type: number): boolean {
        const next = this.GetMapArr(type)[VQActivityMapMgr.Ins.CalcActDataAmmount(type)];
        return !!next && this.CanFight(next[ID]) === 0;
    }

    // Chapters

    GetSubCArr(type: number, chapter: number): number[] {
        return this.GetMapArr(type)
            .filter(row => row[CHAPTER] === chapter)
            .map(row => row[ID]);
    }

    CheckFight(mapId: number): boolean {
        const map = this.Query(mapId);
        if (!map) return false;
        const { activity_type: type, chapter } = map,
            firstInType = this.getSingleShowMaps(type)[0];
        if (this.getSingleShowMaps(type).find(row => row[CHAPTER] === chapter)?.[ID] === mapId) {
            return firstInType[ID] === mapId || !!VQActInsChapterMgr.Ins.GetActInsChapterData(type, chapter);
        }
        return VQActInsMapMgr.Ins.GetActInsMapData(type, mapId - 3)?.u8FirstAward === 1;
    }

    /** The first map of a chapter that was not fought today, else its last. */
    FirstFight(type: number, chapter: number): number | undefined {
        const maps = this.GetSubCArr(type, chapter);
        return maps.find(id => VQActInsMapMgr.Ins.GetActInsMapData(ACT_TYPE.supplyCopy, id)?.u8DailyFight !== 1) ?? maps.at(-1);
    }

    /** The map after this one in its chapter; the last one leads to itself. */
    NextFight(mapId: number): number {
        const map = this.Query(mapId);
        if (!map) return 0;
        const maps = this.GetSubCArr(map.activity_type, map.chapter),
            at = maps.indexOf(mapId);
        return at < 0 ? mapId : (maps[at + 1] ?? mapId);
    }

    private pick(row: Row | undefined): s_map_item | undefined {
        return this.fresh(row);
    }
}
