import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    ATTR,
    ActivityMapData,
    BattleMgr,
    CIRCLE_BOSS2_OPN_LEV,
    CIRCLE_BOSS_OPN_LEV,
    DynFlag,
    EVT_ACTIVITY_27_PROGRESS,
    EVT_BOSS_ROUNDS,
    EVT_CIRCLE_BOSS2_PROGRESS,
    EVT_CIRCLE_BOSS_PROGRESS,
    EVT_CONTEND_LADDER,
    EVT_DART_PROGRESS,
    EVT_ELITE_COPY_PROGRESS,
    EVT_FIRST_STAGE_RECORD,
    EVT_GUILD_BATTLE_PROGRESS,
    EVT_RELOGIN,
    EVT_TOWER_PROGRESS,
    EVT_YEAR_BOSS_PROGRESS,
    ownAttr,
    PLATFORM_ACTION,
    ROUND_PT_NUM_2,
    SDKProxy,
    SendaiMgr,
    SYSTEM,
    TOWER_TYPES,
    VQAttrObserver,
    isBossChainType,
    isStageType,
    s_activity_instance,
    s_circleboss_rule,
    s_map,
    s_sys_open_limit,
    FLAG,
    Flag,
    type s_map_item,
} from '#game';

const CIRCLES: number[] = [ACT_TYPE.circleBoss, ACT_TYPE.circleBoss2, ACT_TYPE.shipDart];
/** Types with one entry, which each new record replaces. */
export const SINGLE_ENTRY_TYPES: readonly number[] = [
    ACT_TYPE.stage,
    ACT_TYPE.stageBoss,
    ACT_TYPE.petChallenge,
    ACT_TYPE.guideStage,
    38,
    39,
    40,
    ACT_TYPE.vieGuard,
    ACT_TYPE.activityBoss,
    ACT_TYPE.guideBoss,
    ACT_TYPE.eliteCopy,
    ACT_TYPE.expedition,
    ACT_TYPE.contendLadder,
    ...CIRCLES,
    ...TOWER_TYPES,
];
/** Types whose maps get an entry here while the server has sent none. */
const FILLED_TYPES: readonly number[] = [ACT_TYPE.materialCopy, ACT_TYPE.personalBoss, ACT_TYPE.areaBoss, ACT_TYPE.eightDayBoss];
/** Every entry of this type repeats the total. */
const UNSUMMED_TYPE = ACT_TYPE.equipmentCopy;

const EVENT_OF_TYPE: Record<number, number> = {
    [ACT_TYPE.stageBoss]: EVT_BOSS_ROUNDS,
    [ACT_TYPE.guideBoss]: EVT_BOSS_ROUNDS,
    [ACT_TYPE.guildBattle]: EVT_GUILD_BATTLE_PROGRESS,
    27: EVT_ACTIVITY_27_PROGRESS,
    [ACT_TYPE.yearBoss]: EVT_YEAR_BOSS_PROGRESS,
    [ACT_TYPE.circleBoss]: EVT_CIRCLE_BOSS_PROGRESS,
    [ACT_TYPE.circleBoss2]: EVT_CIRCLE_BOSS2_PROGRESS,
    [ACT_TYPE.shipDart]: EVT_DART_PROGRESS,
    [ACT_TYPE.expedition]: EVT_TOWER_PROGRESS,
    [ACT_TYPE.eliteCopy]: EVT_ELITE_COPY_PROGRESS,
    [ACT_TYPE.contendLadder]: EVT_CONTEND_LADDER,
};

/** `nLastAtkTime` of an entry that the client has derived. */
const DERIVED = -999;
const SWEEP_LEV_DELTA = 10;
const RULE_MAP_COLUMN = 5;

const mapOf = (id: number) => s_map.Ins.Query(id);

type Entries = Record<number, ActivityMapData>;

/** Attempts left and how far the player has come, by activity type and map. */
export class VQActivityMapMgr {
    static get Ins(): VQActivityMapMgr {
        return Ins(VQActivityMapMgr);
    }

    private activityMap: Record<number, Entries | undefined> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.ClearCache, this);
        VQAttrObserver.addEventListener(ATTR.level, () => {
            if (DynFlag.IsLoginEnd) for (const type of CIRCLES) this.updBossInfo(type);
        });
    }

    ClearCache(): void {
        this.activityMap = {};
    }

    SetActivityData(
        AType: number,
        nAmount: number,
        RemainAmount: number,
        BuyAmount: number,
        nLastAtkTime: number,
        nPhase: number,
        nRemainSweepAmount = 0,
        nLastRecoverTime = 0,
        nBattledTimes = 0,
        IsPhaseMax = false,
        i64PhaseMax = 0,
    ): void {
        const isFirst = !this.activityMap[AType],
            isTower = TOWER_TYPES.includes(AType);
        if (isFirst || SINGLE_ENTRY_TYPES.includes(AType)) this.activityMap[AType] = {};
        const entry = (this.activityMap[AType]![nPhase] ??= new ActivityMapData());
        entry.AType = AType;
        entry.nAmount = nAmount;
        entry.RemainAmount = RemainAmount;
        entry.BuyAmount = BuyAmount;
        entry.nLastAtkTime = nLastAtkTime;
        entry.nPhase = nPhase;
        entry.nRemainSweepAmount = nRemainSweepAmount;
        entry.nLastRecoverTime = nLastRecoverTime;
        entry.nBattledTimes = nBattledTimes;
        entry.IsPhaseMax = IsPhaseMax;
        entry.i64PhaseMax = i64PhaseMax || (isTower ? nPhase : 0);

        if (AType === ACT_TYPE.godTrial && DynFlag.IsLoginEnd)
            SDKProxy.Ins.TakeAction(PLATFORM_ACTION.reportFloor, { floorNumber: SendaiMgr.Ins.floorsPassed(AType) });
        if (isBossChainType(AType)) {
            this.updateNeedBossRound();
            Flag.NotifyUpdate(FLAG.bossFight);
            Flag.NotifyUpdate(FLAG.goNewMap);
        }
        const event = isTower ? EVT_TOWER_PROGRESS : EVENT_OF_TYPE[AType];
        if (event) Observer.dispatchEvent(event);
        if (isFirst && AType === ACT_TYPE.stage) Observer.dispatchEvent(EVT_FIRST_STAGE_RECORD);
    }

    /** How many stage fights the next boss takes. */
    updateNeedBossRound(): void {
        const battle = BattleMgr.Ins,
            chain = this.GetActivityItem(battle.normal_map_type);
        if (!chain) return;
        const fights = Math.max(1, ROUND_PT_NUM_2(chain.i64PhaseMax));
        battle.SetBossNeedRdNum(fights);
        battle.SetBossNeedTime(fights);
    }

    // Entries

    GetAllActivityMap(): Record<number, Entries | undefined> {
        return this.activityMap;
    }
    GetActivity(type: number): Entries | null {
        return this.activityMap[type] ?? null;
    }
    GetActivityData(type: number, mapId: number): ActivityMapData | null {
        return this.activityMap[type]?.[mapId] ?? null;
    }

    /** The entry with the lowest map id. */
    GetActivityItem(type: number): ActivityMapData | null {
        const entries = this.activityMap[type];
        for (const id in entries) return entries[+id];
        return null;
    }
    GetAttMapData(type: number): ActivityMapData | null {
        return this.GetActivityItem(type);
    }
    GetTypeTotalData(type: number = ACT_TYPE.stageBoss): ActivityMapData | null {
        return this.GetActivityItem(type);
    }

    private entriesOf(type: number): ActivityMapData[] {
        return Object.values(this.activityMap[type] ?? {});
    }

    /** The entries of a type, with those that the server leaves out. */
    GetActivityEx(type: number): Entries | null {
        const maps = s_map.Ins.GetMapArr(type),
            fill = (mapId: number) => this.SetActivityData(type, 0, s_activity_instance.Ins.GetFightNum(type), 0, 0, mapId);
        if (FILLED_TYPES.includes(type)) {
            for (const [id] of maps) if (!this.GetActivityData(type, id)) fill(id);
        } else if (CIRCLES.includes(type)) this.updBossInfo(type);
        else if (TOWER_TYPES.includes(type) && !this.activityMap[type] && maps.length) fill(maps[0][0]);
        return this.GetActivity(type);
    }

    /** Without a record from the server a circle begins at the first boss for the player's level. */
    updBossInfo(type: number): void {
        const entry = this.GetActivityItem(type);
        if (!CIRCLES.includes(type) || (entry && entry.nLastAtkTime !== DERIVED && mapOf(entry.nPhase))) return;
        const mapId: number | undefined = s_circleboss_rule.Ins.GetBegData(ownAttr(ATTR.level), type)?.[RULE_MAP_COLUMN];
        if (!mapId || (entry?.nPhase === mapId && entry.RemainAmount > 0)) return;
        const opensAt = [CIRCLE_BOSS_OPN_LEV, CIRCLE_BOSS2_OPN_LEV][CIRCLES.indexOf(type)] ?? s_sys_open_limit.Ins.getLev(SYSTEM.escort);
        this.SetActivityData(type, 0, opensAt <= ownAttr(ATTR.level) ? 1 : 0, 0, DERIVED, mapId);
    }
    UpdCircleBossInfo(): void {
        this.updBossInfo(ACT_TYPE.circleBoss);
    }
    UpdCircleBoss2Info(): void {
        this.updBossInfo(ACT_TYPE.circleBoss2);
    }
    updShipDartInfo(): void {
        this.updBossInfo(ACT_TYPE.shipDart);
    }

    // Ladders

    GetCurMapId(type: number): number {
        return this.GetActivityItem(type)?.i64PhaseMax ?? 0;
    }
    IsDone(type: number): boolean {
        return this.GetActivityItem(type)?.IsPhaseMax ?? false;
    }
    /** Chapters finished. */
    GetCurFloor(type: number): number {
        const map = mapOf(this.GetCurMapId(type));
        return map ? map.chapter - (this.IsDone(type) ? 0 : 1) : 0;
    }
    isMapDone(type: number, mapId: number): boolean {
        return this.IsDone(type) || this.GetCurMapId(type) > mapId;
    }
    /** @param strict false also counts the map that has only been reached */
    isFighted(mapId: number, strict = true): boolean {
        const entry = this.GetActivityItem(s_map.Ins.GetActTypeById(mapId));
        return !!entry && (entry.IsPhaseMax || entry.i64PhaseMax > mapId || (!strict && entry.i64PhaseMax === mapId));
    }
    /** Whether the player has won on a map: boss chains and towers name the one to fight next, other ladders the last one won. */
    hasWonOn(type: number, mapId: number): boolean {
        const namesNext = isBossChainType(type) || TOWER_TYPES.includes(type);
        return this.IsDone(type) || this.GetCurMapId(type) >= mapId + Number(namesNext);
    }
    GetPassedLev(type: number): number {
        return s_map.Ins.GetMapIndex(type, this.GetCurMapId(type));
    }

    /** The stage that the player may move on to, 0 for none. */
    getCanGoNextMapId(type: number = ACT_TYPE.stageBoss, checkLev = true): number {
        const chain = this.GetActivityItem(type),
            here = BattleMgr.Ins.GetCurMapData();
        if (!chain || !here || !(isStageType(here.activity_type) || isBossChainType(here.activity_type))) return 0;
        const hasLevel = (map: s_map_item) => !checkLev || map.needlev <= ownAttr(ATTR.level),
            next = mapOf(here.id + 1);
        if (next) return next.need_boss_id <= chain.i64PhaseMax && hasLevel(next) ? next.id : 0;
        // The guide's last map leads to the stage of the main chain's boss.
        const isGuide = here.activity_type === ACT_TYPE.guideStage || here.activity_type === ACT_TYPE.guideBoss,
            boss = isGuide && this.IsDone(ACT_TYPE.guideBoss) ? mapOf(this.GetCurMapId(ACT_TYPE.stageBoss)) : undefined;
        return boss && hasLevel(boss) ? boss.neednormal_Mapid : 0;
    }

    // Attempts

    /** Attempts left today on the open maps of a type. */
    GetFreeMapNum(type: number): number {
        return this.entriesOf(type).reduce((sum, it) => sum + (this.isOpen(it) ? it.RemainAmount : 0), 0);
    }
    CalcActDataBattleTimes(type: number): number {
        return this.total(type, 'nBattledTimes', type === UNSUMMED_TYPE || type === ACT_TYPE.supplyCopy);
    }
    CalcActDataAmmount(type: number): number {
        return this.total(type, 'nAmount', type === UNSUMMED_TYPE);
    }
    CanSweep(type: number): boolean {
        return Object.values(this.GetActivityEx(type) ?? {}).some(it => it.RemainAmount >= 1 && this.isOpen(it, SWEEP_LEV_DELTA));
    }
    /** Levels above a map's own from which it can be swept. */
    GetSweepLevDelta(): number {
        return SWEEP_LEV_DELTA;
    }

    private isOpen(entry: ActivityMapData, margin = 0): boolean {
        const map = s_map.Ins.Query(entry.nPhase);
        return !!map && map.needlev + margin <= ownAttr(ATTR.level);
    }

    private total(type: number, field: 'nAmount' | 'nBattledTimes', lastOnly: boolean): number {
        return this.entriesOf(type).reduce((sum, it) => (lastOnly ? 0 : sum) + it[field], 0);
    }
}
