import { Ins, Observer, SceneMgr, UIMgr } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    CLIMB,
    DxtMapMonsMgr,
    DxtMgr,
    EVT_MAP_MONSTERS,
    EVT_RELOGIN,
    FmlMapMonsMgr,
    GuideNewMgr,
    MapMonsMgr,
    MapPlayerMgr,
    MapRoleBase,
    PlayerMainMgr,
    ROLE_ATTR,
    TaskMgr,
    TreasureMapMgr,
    ui,
    WND,
    WndBattleAct,
    WndBattleChat,
    WndBattleChatEx,
    WndBattleCom,
    WndMainAchieve,
    WndTask,
    type s_map_item,
} from '#game';

type MapKind = 'stage' | 'guide' | 'guild' | 'treasure' | 'climbing' | 'circleBoss';

/** By activity type; every other map counts as a stage. */
const KINDS: Record<number, MapKind | undefined> = {
    [ACT_TYPE.guildMap]: 'guild',
    [ACT_TYPE.treasureMap]: 'treasure',
    [ACT_TYPE.climbing]: 'climbing',
    [ACT_TYPE.circleBoss]: 'circleBoss',
    [ACT_TYPE.circleBoss2]: 'circleBoss',
    [ACT_TYPE.guideCollect]: 'guide',
    [ACT_TYPE.guideTarget]: 'guide',
    [ACT_TYPE.guidePerson]: 'guide',
};
/** The panels that lie over maps, one at a time. */
const PANELS = [WND.activityPanel, WND.circleBossBar, WND.guildMapPanel, WND.treasureMap, WND.climbingBar, WND.secondClimbingBar];

/** Routes map entries, battles and taps to the managers and windows that the kind of the map needs. */
export class SpMapMgr {
    static get Ins(): SpMapMgr {
        return Ins(SpMapMgr);
    }

    private m_curMapData: s_map_item | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
        Observer.addEventListener(EVT_MAP_MONSTERS, this.onMonsters, this);
    }

    private get kind(): MapKind {
        return KINDS[this.m_curMapData?.activity_type ?? 0] ?? 'stage';
    }

    private get isSecondClimb(): boolean {
        return DxtMgr.Ins.CheckEtype(this.m_curMapData!.id) === CLIMB.second;
    }

    /** The managers of the maps that have monsters of their own. */
    private get monsterManagers() {
        return { guild: FmlMapMonsMgr.Ins, treasure: TreasureMapMgr.Ins, climbing: DxtMapMonsMgr.Ins };
    }

    private get monsterManager() {
        const { kind } = this;
        return kind === 'guild' || kind === 'treasure' || kind === 'climbing' ? this.monsterManagers[kind] : null;
    }

    private onRelogin(): void {
        this.m_curMapData = null;
        UIMgr.Ins.CloseWindow(WND.battleControls);
        GuideNewMgr.Ins.clearNPCs();
    }

    private onMonsters(): void {
        if (this.m_curMapData && (this.kind === 'stage' || this.kind === 'climbing')) BattleMgr.Ins.updMapMons();
    }

    isInActivityMap(type: number): boolean {
        return this.m_curMapData?.activity_type === type;
    }

    OnEnterMap(map: s_map_item): void {
        this.m_curMapData = map;
        const { kind, monsterManager } = this,
            team = PlayerMainMgr.Ins,
            bossPanel = WndBattleChatEx.Ins;
        team.OnEnterMap(map);
        for (const other of Object.values(this.monsterManagers)) if (other !== monsterManager) other.OnOutMap();
        if (kind === 'guide') {
            GuideNewMgr.Ins.OnEnterMap();
            WndTask.Ins.GoPos();
        } else {
            this.openPanel(map);
            if (kind === 'stage' || kind === 'climbing') team.StartAtk();
            else team.StopAtk();
        }
        monsterManager?.OnEnterMap();
        if (kind === 'stage') GuideNewMgr.Ins.OnOutMap(TaskMgr.Ins.GetMapChapter(map.id));
        if (map.activity_type === ACT_TYPE.guideStage && !TaskMgr.Ins.hasDoneGuideNew()) GuideNewMgr.Ins.OnEnterMap();

        bossPanel.SetShowGroup();
        UIMgr.Ins.OpenWindow(WND.stageBossPanel);
        MapPlayerMgr.Ins.OnEnterMap(map);
        // The panel counts from its opening, since its skin may still be on its way.
        bossPanel.SetVisible(kind === 'stage' || UIMgr.Ins.IsWndVisible(WND.activityPanel));
        WndBattleCom.Ins.SetBattle();
    }

    private openPanel(map: s_map_item): void {
        const panel = {
            stage: WND.activityPanel,
            guide: WND.activityPanel,
            guild: WND.guildMapPanel,
            treasure: WND.treasureMap,
            circleBoss: WND.circleBossBar,
            climbing: this.isSecondClimb ? WND.secondClimbingBar : WND.climbingBar,
        }[this.kind];
        for (const id of PANELS) if (id !== panel) UIMgr.Ins.CloseWindow(id);
        if (panel === WND.circleBossBar) ui.openFor(panel, map.activity_type);
        else UIMgr.Ins.OpenWindow(panel);
    }

    /** Starts or stops what the hero does by himself on this kind of map. */
    UpdateTick(): void {
        (this.monsterManager ?? PlayerMainMgr.Ins).UpdateTick();
    }

    OnReconnectSuc(): void {
        this.UpdateTick();
    }

    SetSwap(): void {
        if (this.kind === 'guild') FmlMapMonsMgr.Ins.UpdateTick();
    }

    /** A battle has begun or ended. */
    SetBattle(): void {
        const isShown = BattleMgr.Ins.InUIBtlStatus(),
            { kind } = this;
        if (kind === 'guild' || kind === 'treasure') {
            ui.callInsFn('WndFamilyAct', 'SetBattle');
            ui.callInsFn('WndTreasureMap', 'SetBattle');
            if (!isShown) this.replaceTaskMonster();
        } else if (kind === 'climbing') ui.callInsFn(this.isSecondClimb ? 'WndFengshenAct' : 'WndDengXianAct', 'SetBattle');
        else if (kind === 'circleBoss') ui.callInsFn('WndCircleBossAct', 'SetBattle', this.m_curMapData!.activity_type);
        else {
            WndBattleAct.Ins.SetBattle();
            if (isShown) WndMainAchieve.Ins.OnEnterBattle();
            else WndMainAchieve.Ins.OnEndBattle();
            WndTask.Ins.SetBattle(isShown);
        }
        WndBattleChat.Ins.SetBattle();
        WndBattleChatEx.Ins.SetBattle();
        WndBattleCom.Ins.SetBattle();
        if (isShown) UIMgr.Ins.OpenWindow(WND.battleControls);
        else UIMgr.Ins.CloseWindow(WND.battleControls);
    }

    /** The monster that was just fought comes back in another place. */
    private replaceTaskMonster(): void {
        const map = BattleMgr.Ins.GetCurActMapData();
        if (map?.activity_type === ACT_TYPE.guildKillTask) FmlMapMonsMgr.Ins.UpdTaskPos(map.id);
        else if (map?.activity_type === ACT_TYPE.treasureTask) TreasureMapMgr.Ins.UpdTaskPos(map.id);
    }

    /** Returns whether something on the map has taken the tap. */
    HitTest(stageX: number, stageY: number): boolean {
        if (!this.isInActivityMap(ACT_TYPE.stage)) return this.monsterManager?.HitTest(stageX, stageY) ?? false;
        const boss = MapMonsMgr.Ins.HitTest(stageX, stageY);
        if (boss) ui.openFor(WND.experienceBoss, boss.AttrMgr.GetVal(ROLE_ATTR.key));
        return !!boss;
    }

    /** The figures of the map hide during a battle. */
    OnUpdateVisible(): void {
        (this.monsterManager ?? MapMonsMgr.Ins).OnUpdateVisible();
        for (const it of SceneMgr.Ins.MapLayer_BaseObj.children)
            if (it instanceof MapRoleBase) it.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
    }
}
