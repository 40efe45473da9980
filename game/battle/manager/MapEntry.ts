import { player, resources } from '#engine';
import { MapMgr, Observer, RandGet, RhythmMgr, TimeOutData, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattleDisplay,
    DATA_SET,
    EVT_ACTIVITY_SWITCH,
    EVT_MAP,
    EVT_MAP_ENTERED,
    isStageType,
    log,
    MapMonsMgr,
    MsgML,
    ownAttr,
    PlayerMainMgr,
    putUpBoss,
    ReconnetMgr,
    RoleInfoMgr,
    s_map,
    s_map_info,
    SpMapMgr,
    TRANSITION,
    ui,
    VQActivityMapMgr,
    VQComAttrMgr,
    WND,
    WndBattleChatEx,
    type BattleMgr,
    type ExpBossMapInfo,
    type s_map_item,
} from '#game';
import { TEXT } from '#texts';

/** Milliseconds from the end of a transition until the team walks. */
const ENTRY_DONE_DELAY = 100;

const isInTransition = () => UIMgr.Ins.IsWndOpn(WND.mapTransition) || UIMgr.Ins.IsWndOpn(WND.firstMapTransition);

/**
 * Moves the player to another map. `TryEnterMap` asks the server, behind a transition or without one; on its answer `PreEnterMap`
 * loads the map and `EnterMap` puts the team on it.
 */
export class MapEntry {
    /** The server's last answer, and the map that it was about. */
    enterMapRet = false;
    enterMapRetMapId = 0;
    private answers = 0;
    private tryMapData: s_map_item | null = null;
    /** The map that is being loaded. */
    private dstMapData: s_map_item | null = null;
    private willOpenAutoBoss = false;
    /** What the player wants to do on the stage when he is back there. */
    private onStage: (() => unknown) | null = null;
    private readonly takenPlaces = new Set<number>();
    private readonly entryDoneTimer = new TimeOutData(this.OnEnterMapEnd, this, ENTRY_DONE_DELAY);

    constructor(private readonly battle: BattleMgr) {}

    /** The player leaves the server. */
    reset(): void {
        this.tryMapData = this.dstMapData = this.onStage = null;
        this.willOpenAutoBoss = false;
    }

    get isLoadingMap(): boolean {
        return !!this.dstMapData;
    }

    canEnterMap(map: s_map_item): boolean {
        return map.can_fight && !this.battle.CheckInUnNorBattle() && !this.battle.getEnteringMap();
    }

    /**
     * @param notify tells the automatic modes that the player leaves; without it the boss fights go on by themselves on the new map
     * @param transition one of `TRANSITION`, 0 for none
     */
    TryEnterMap(map: s_map_item, notify = true, transition = 0, keepAutoMode = false): boolean {
        // A transition leads to one map only, and stays for a moment after the entry.
        if (this.battle.requests.refuseIfBusy() || this.tryMapData || isInTransition()) return false;
        // The battle that is on its way would be lost, and its attempt with it.
        if (player.touch.tap && this.battle.IsReqingSpBtl()) return ui.refuse(TEXT.battleRunning);
        if (notify) Observer.dispatchEvent(EVT_ACTIVITY_SWITCH);
        if (map.id === this.battle.curMapData?.id) return false;
        if (this.battle.curMapData) MsgML.Create_EndMap(this.battle.curMapData.id).send();
        this.tryMapData = map;
        if (!keepAutoMode) this.willOpenAutoBoss = !notify;
        PlayerMainMgr.Ins.isPreEnterMap = false;
        this.beginEntry(map);
        if (transition) ui.openFor(transition === TRANSITION.first ? WND.firstMapTransition : WND.mapTransition, map.id, transition);
        else this.OnShowReadyForTryEnterMap(map);
        return true;
    }

    /** The last stage that the page knows may stand for the player's own, which the server must keep. */
    private serverIdOf(map: s_map_item): number {
        const own = ownAttr(ATTR.mainMap);
        return map.id === this.battle.getNorMapId() && !s_map.Ins.Query(own) ? own : map.id;
    }

    private beginEntry(map: s_map_item): void {
        this.battle.setEnteringMap(map);
        RhythmMgr.Ins.delTimeOut(this.entryDoneTimer);
        PlayerMainMgr.Ins.StopRun();
        SpMapMgr.Ins.UpdateTick();
    }

    /**
     * Asks for the map, again if that is lost: a transition can't be closed. If no answer comes then, either, the player stays where he is.
     */
    OnShowReadyForTryEnterMap(map: s_map_item, isLastTry = false): void {
        const request = MsgML.Create_EnterMap(this.serverIdOf(map)),
            last = this.answers;
        request.sendReliably();
        ReconnetMgr.Ins.whenAnswered(() => {
            if (last !== this.answers || this.tryMapData?.id !== map.id) return;
            if (isLastTry) this.onEnterMapAnswer(map.id, false);
            else this.OnShowReadyForTryEnterMap(map, true);
        }, request);
    }

    onEnterMapAnswer(mapId: number, isAccepted: boolean): void {
        this.answers++;
        this.enterMapRetMapId = mapId;
        this.enterMapRet = isAccepted;
        Observer.dispatchEvent(EVT_MAP_ENTERED);
        if (!isInTransition()) this.OnShowReadyForEnterMapRet();
    }

    OnShowReadyForEnterMapRet(): void {
        const map = this.tryMapData,
            here = this.battle.curMapData;
        this.tryMapData = null;
        if (map && this.enterMapRet) {
            UIMgr.Ins.CloseWindow(WND.worldMap);
            return void this.PreEnterMap(map);
        }
        if (map) {
            ui.refuse(TEXT.mapEntryRefused);
            if (here && this.enterMapRetMapId !== here.id) MsgML.Create_EnterMap(this.serverIdOf(here)).send();
            else log.PrintError('OnEnterMapRet error');
        }
        this.OnEnterMapEnd();
    }

    /** Loads a map, or another variant of this one, and enters it. */
    PreEnterMap(map: s_map_item, variant = 0): boolean {
        if (map.id === this.battle.curMapData?.id && (!isStageType(map.activity_type) || variant === this.battle.txmIndex)) {
            this.OnEnterMapEnd();
            return true;
        }
        this.beginEntry(map);
        this.battle.QuitBattle();
        if (map.activity_type === ACT_TYPE.stage) VQComAttrMgr.Ins.Update(ATTR.mainMap, this.serverIdOf(map), DATA_SET.player);
        this.dstMapData = map;
        this.battle.txmIndex = variant;
        const file = `${s_map_info.Ins.Query(map.tmx_id, variant)?.name}_tmx`;
        void resources.load(file).then(() => this.dstMapData === map && this.OnRCLoadedSuc());
        return true;
    }

    OnRCLoadedSuc(): void {
        const map = this.dstMapData;
        this.dstMapData = null;
        if (map) this.EnterMap(map);
        if (!isInTransition()) this.OnEnterMapEnd();
    }

    /** Without asking the server. */
    EnterMapImm(map: s_map_item): void {
        this.battle.QuitBattle();
        this.battle.txmIndex = 0;
        this.EnterMap(map);
    }

    EnterMap(map: s_map_item): void {
        const team = PlayerMainMgr.Ins;
        team.isPreEnterMap = false;
        if (this.battle.curMapData && !isInTransition()) BattleDisplay.Ins.beginMapShow();
        if (!this.ChgBgMapRc(map.tmx_id, this.battle.txmIndex)) return;
        const { bornX, bornY, mW, mH } = this.battle.m_mapRCInfo!;
        this.battle.curMapData = map;
        this.takenPlaces.clear();
        VQActivityMapMgr.Ins.updateNeedBossRound();
        this.battle.stageBoss.onBossProgress();
        this.battle.team.UpdateMyTeam();
        this.updMapMons();
        team.SetHeroPos(bornX, bornY);
        team.SetHeroDirTo(mW / 2, mH / 2);
        SpMapMgr.Ins.OnEnterMap(map);
        Observer.dispatchEvent(EVT_MAP);
        if (this.willOpenAutoBoss) WndBattleChatEx.Ins.OpenAutoboss();
        this.willOpenAutoBoss = false;
    }

    /** Shows another tile map; true also while its file is on its way. */
    ChgBgMapRc(tmxId: number, index: number): boolean {
        const rc = s_map_info.Ins.Query(tmxId, index);
        if (!rc) return false;
        this.battle.m_mapRCInfo = rc;
        return MapMgr.Ins.CreateMap(`${rc.name}_tmx`, rc.wL, rc.wT, rc.wL + rc.mW, rc.wT + rc.mH);
    }

    /** A transition has gone. */
    setEnterMapDoneTimer(): void {
        RhythmMgr.Ins.setTimeOut(this.entryDoneTimer);
    }

    OnEnterMapEnd(): void {
        if (this.dstMapData) return;
        this.battle.setEnteringMap(null);
        SpMapMgr.Ins.UpdateTick();
        const { onStage } = this;
        this.onStage = null;
        if (this.battle.isNormalMap) onStage?.();
    }

    /** False when the player is there already, or can't leave. */
    BackToNorMap(): boolean {
        const stage = s_map.Ins.Query(this.battle.getNorMapId());
        return !!stage && !this.battle.isNormalMap && this.TryEnterMap(stage);
    }

    /** The player leaves all windows for the stage. @param then what he wants to do there */
    leaveForStage(then?: () => unknown): void {
        if (!this.battle.canReqActivityBattle(true)) return;
        UIMgr.Ins.CloseAllWindow();
        if (this.battle.isNormalMap) then?.();
        else if (this.BackToNorMap()) this.onStage = then ?? null;
    }

    /** All bosses of a stage are beaten. */
    HasChapterDone(mapId: number): boolean {
        const progress = VQActivityMapMgr.Ins,
            boss = s_map.Ins.Query(progress.GetCurMapId(ACT_TYPE.stageBoss));
        return progress.IsDone(ACT_TYPE.stageBoss) || (!!boss && boss.neednormal_Mapid > mapId);
    }

    // Places of monsters

    /** Takes the index of a free place, -1 when there is none. The first place is the boss's. */
    GetOnePos(): number {
        const free = (this.battle.m_mapRCInfo?.monsPosArr ?? []).map((_, i) => i).filter(i => i && !this.takenPlaces.has(i));
        if (!free.length) return -1;
        const index = free[RandGet(free.length)];
        this.takenPlaces.add(index);
        return index;
    }
    ReleaseOnePos(index: number): void {
        this.takenPlaces.delete(index);
    }
    GetRndMonsPos(): [x: number, y: number] | undefined {
        const places = this.battle.m_mapRCInfo?.monsPosArr;
        return places?.[RandGet(places.length)];
    }

    /** Gives each experience boss a place on the stage; the first one is put there. */
    updMapMons(): void {
        const monsters = MapMonsMgr.Ins,
            places = this.battle.m_mapRCInfo?.monsPosArr ?? [];
        if (!places.length) return;
        monsters.Clear();
        if (this.battle.mapType !== ACT_TYPE.stage) return;
        const markers = monsters
            .GetAllMonsInfo()
            .slice(0, places.length)
            .flatMap(({ nID, nMapID }, mIndex): ExpBossMapInfo[] => {
                const map = s_map.Ins.Query(nMapID),
                    [wX, wY] = places[mIndex];
                if (!map || !RoleInfoMgr.Ins.Query(map.boss_show_id)) return [];
                return [{ mIndex, mShowId: map.boss_show_id, wX, wY, mName: map.name, mSvrId: nID }];
            });
        for (const marker of markers) monsters.pushMapInfo(marker);
        this.UpdateMons(markers[0]);
    }

    /** Shows this experience boss in place of the one that stood on the map. */
    UpdateMons(marker: ExpBossMapInfo | null | undefined): void {
        if (!marker) return;
        MapMonsMgr.Ins.clearMapRoles();
        const role = this.battle.mapType === ACT_TYPE.stage && putUpBoss(marker.mShowId, marker.mName, marker.mIndex, marker.mSvrId);
        if (role) MapMonsMgr.Ins.Push(role);
    }
}
