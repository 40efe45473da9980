import {
    ACT_TYPE,
    ATTR,
    BATTLE_STEP,
    BATTLE_TYPE,
    BattleInfoMgr,
    CHAPTER_MAP_BEG,
    GuideNewMgr,
    GuideNewMgr2,
    isStageType,
    MAX_STAGES,
    ownAttr,
    RANK_TYPE,
    s_map,
    s_map_info,
    type s_map_info_item,
    type s_map_item,
} from '#game';

/** Where the player is, which battle runs, and what follows from that. Everybody asks it; the parts of `BattleMgr` write it. */
export class BattleState {
    /** Kind of the battle that was asked for or runs: see `ACT_TYPE`. */
    EType = 0;
    noBGM = false;
    /** A mode that fights by itself has begun the last battle. */
    isAutomatic = false;
    /** The running battle was fought earlier. */
    isReplay = false;
    /** The glory fight carries its buff. */
    glorybuff = false;
    curMapData: s_map_item | null = null;
    /** Variant of the map's tile map. */
    txmIndex = 0;

    m_eBattleStep: number = BATTLE_STEP.none;
    m_eBattleType: number = BATTLE_TYPE.map;
    /** Top type of a battle against a player. */
    m_eBattleTypeEx = 0;
    activityMapData: s_map_item | null = null;
    m_mapRCInfo: s_map_info_item | null = null;
    isScreenUp = false;
    m_bHasAward = false;
    isRequesting = false;
    private isSpecialRequest = false;
    private hasWon = false;
    private enteringMap: s_map_item | null = null;

    // The battle

    SetBattleStep(step: number): void {
        this.m_eBattleStep = step;
    }
    CheckBattleStep(step: number): boolean {
        return this.m_eBattleStep === step;
    }
    /** Also while a result window still holds the battle. */
    IsInBattle(): boolean {
        return this.m_eBattleStep !== BATTLE_STEP.none;
    }
    IsInBattleShow(): boolean {
        return this.m_eBattleStep >= BATTLE_STEP.opening && this.m_eBattleStep <= BATTLE_STEP.closing;
    }
    /** The battle screen is up; stage fights have none. */
    InUIBtlStatus(): boolean {
        return this.isScreenUp;
    }
    /** A battle runs that nothing may interrupt. */
    CheckInUnNorBattle(): boolean {
        return this.isScreenUp && this.IsInBattle();
    }
    InSerWarBattle(): boolean {
        return this.IsInBattle() && (this.EType === ACT_TYPE.serverWar || this.EType === ACT_TYPE.weekendServerWar);
    }
    get needShowMapBg(): boolean {
        return this.isScreenUp;
    }

    /** Comes with the report: until then a stage fight may be running. */
    SetBattleType(type: number, topType: number): void {
        this.m_eBattleType = type;
        this.m_eBattleTypeEx = topType;
    }
    GetBattleType(): number {
        return this.m_eBattleType;
    }
    GetBattleTypeEx(): number {
        return this.m_eBattleTypeEx;
    }
    SetActivityMapData(map: s_map_item | null): void {
        this.activityMapData = map;
    }
    /** The map that is fought on. */
    GetCurActMapData(): s_map_item | null {
        return this.activityMapData;
    }
    GetAttMapType(): number {
        return this.activityMapData?.activity_type ?? 0;
    }
    /** A fight of the climb, against its monsters or other players. Fights of other kinds that begin from there don't count. */
    get isClimbFight(): boolean {
        return this.GetAttMapType() === ACT_TYPE.climbing || this.GetBattleTypeEx() === RANK_TYPE.climb;
    }
    get isActivityBattle(): boolean {
        return !!this.activityMapData && !isStageType(this.GetAttMapType());
    }
    /** One of the fights that the team has by itself on its way. */
    get isStageFight(): boolean {
        return this.m_eBattleType === BATTLE_TYPE.map && !this.isActivityBattle;
    }
    /** No other player fights on the own side. */
    IsSingleBattle(): boolean {
        return BattleInfoMgr.Ins.GetTeamRoleNum() <= 1;
    }
    /** The boss is the last of its stage. */
    IsLastCHBattle(): boolean {
        const boss = this.activityMapData;
        return !!boss && s_map.Ins.Query(boss.id + 1)?.neednormal_Mapid !== boss.neednormal_Mapid;
    }

    SetWinFlag(hasWon: boolean): void {
        this.hasWon = hasWon;
    }
    get isWin(): boolean {
        return this.hasWon;
    }
    /** Known with the report, before the award is paid. */
    get hasAward(): boolean {
        return this.m_bHasAward;
    }

    /** @param isSpecial anything but a stage fight or a replay */
    SetReqState(isRequesting: boolean, isSpecial: boolean): void {
        this.isRequesting = isRequesting;
        this.isSpecialRequest = isSpecial;
    }
    IsReqingSpBtl(): boolean {
        return this.isRequesting && this.isSpecialRequest;
    }

    // The map

    GetCurMapData(): s_map_item | null {
        return this.curMapData;
    }
    GetMapRCInfo(): s_map_info_item | null {
        return this.m_mapRCInfo;
    }
    get mapType(): number {
        return this.curMapData?.activity_type ?? 0;
    }
    get isNormalMap(): boolean {
        return isStageType(this.mapType);
    }
    /** The player's stage, also while he is elsewhere. */
    getNorMapId(): number {
        if (this.isNormalMap) return this.curMapData!.id;
        let stage = ownAttr(ATTR.mainMap);
        // The player may have reached a stage on another device that only a later release has.
        while (stage > CHAPTER_MAP_BEG && stage < CHAPTER_MAP_BEG + MAX_STAGES && !s_map.Ins.Query(stage)) stage--;
        return stage;
    }
    /** The chain of bosses that belongs to that stage. */
    get normal_map_type(): number {
        return s_map.Ins.GetActTypeById(this.getNorMapId()) === ACT_TYPE.guideStage ? ACT_TYPE.guideBoss : ACT_TYPE.stageBoss;
    }
    /** The run path ends at a gate to the next variant. */
    get isSwitchLoopMap(): boolean {
        return this.isNormalMap && s_map_info.Ins.getTxmNum(this.curMapData!.tmx_id) > 1;
    }

    setEnteringMap(map: s_map_item | null): void {
        this.enteringMap = map;
    }
    getEnteringMap(): s_map_item | null {
        return this.enteringMap;
    }

    /** Taps may move the hero. */
    CanRun(): boolean {
        return !this.IsInBattle() && !this.enteringMap;
    }
    /** The team may walk and fight by itself. */
    CanAutoRun(): boolean {
        return this.CanRun() && this.isNormalMap && !GuideNewMgr.Ins.Delay && !GuideNewMgr2.Ins.holdsTeam;
    }
    CanAutoDoTask(): boolean {
        return this.CanRun() && !this.isRequesting;
    }
    /** True while the team must NOT pass the gate. */
    CheckCanSwitchMap(): boolean {
        return !this.CanRun() || this.IsReqingSpBtl();
    }
}
