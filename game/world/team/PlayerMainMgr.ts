import { Event, getTimer, Timer } from '#engine';
import { CacheDelete, CacheNew, Ins, MapMgr, Observer, RandGet, RhythmMgr, RunPathInfo, SceneMgr, TimeOutData, type SimplePt } from '#core';
import {
    AutoExpBattle,
    BattleHelper,
    BattleMgr,
    doOnArrival,
    EVT_CANCEL_MAP_ACTION,
    EVT_RELOGIN,
    MapBaseBgEffect,
    MapCamera,
    MapPlayerTeam,
    ROLE_ACT,
    RUN_FOR,
    s_map_info,
    STAYS_PENDING,
    TRANSPORT_TIME,
    WndBattleChatEx,
    WndUIBottom,
    type IRunToCB,
    type MapPlayerBase,
    type s_map_item,
    type VQCmdBase,
} from '#game';

const FIRST_DT = 16;
/** A stage battle is asked for after so many ms, and up to so many more. */
const BATTLE_DT = 3000,
    BATTLE_DT_MORE = 2000;

/** The teams on the map. It sends the own hero about, keeps the camera on him, and asks for the battles of the stage. */
export class PlayerMainMgr implements IRunToCB {
    static get Ins(): PlayerMainMgr {
        return Ins(PlayerMainMgr);
    }

    /** Whether monsters and other figures of the map show; they don't during a battle. */
    static MAP_MODEL_DEF_VISIBLE = true;

    readonly heroTeam = new MapPlayerTeam();
    /** The own team comes first. */
    readonly teamSet = [this.heroTeam];
    /** What the hero is on his way to do: see `RUN_FOR`. */
    runDstType: number = RUN_FOR.nothing;
    private runDstParam: unknown = null;
    private monsid = 0;
    private mapData: s_map_item | null = null;
    /** The gate of a loop map. */
    private readonly mapEffects: MapBaseBgEffect[] = [];
    /** The map's file had not come when it was entered. */
    private awaitsMap = false;
    /** The monster position around which the other teams gather, -1 for none, and how far from it. */
    private calledPos = -1;
    private calledDis = 0;
    /** Paused from the console. */
    private stopForDB = false;
    private timerReqBattle: Timer | null = null;
    private readonly switchTimeout = new TimeOutData(this.onSwitchDue, this, TRANSPORT_TIME);
    private readonly camera = new MapCamera();
    private logT = 0;

    constructor() {
        SceneMgr.Ins.Stage?.addEventListener(Event.ENTER_FRAME, this.onFrame, this);
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
        Observer.addEventListener(EVT_CANCEL_MAP_ACTION, this.dropAction, this);
    }

    get hero(): MapPlayerBase {
        return this.heroTeam.hero;
    }

    private get otherTeams(): MapPlayerTeam[] {
        return this.teamSet.slice(1);
    }

    private onRelogin(): void {
        this.heroTeam.Release();
        this.ResetOtherTeam();
        this.timerReqBattle?.reset();
        this.dropAction();
        this.releaseGates();
        this.mapData = null;
        PlayerMainMgr.MAP_MODEL_DEF_VISIBLE = true;
    }

    private onFrame(): void {
        const now = getTimer(),
            dt = this.logT ? now - this.logT : FIRST_DT;
        this.logT = now;
        this.OnUpdate(dt);
    }

    OnUpdate(dt: number): void {
        if (this.awaitsMap && MapMgr.Ins.IsMapLoaded()) this.onMapLoaded();
        this.CameraFollow(dt);
    }

    private CameraFollow(dt: number): void {
        if (this.IsHeroOK() && !BattleMgr.Ins.IsInBattleShow()) this.camera.follow(this.hero, dt);
    }

    // The hero

    IsHeroOK(): boolean {
        return this.hero.IsInMap && this.hero.visible;
    }

    IsHeroBusy(): boolean {
        return !!this.runDstType && this.hero.IsInBusy;
    }

    /** Puts the team somewhere, and the camera on it at once. */
    SetHeroPos(x: number, y: number): void {
        this.heroTeam.SetTeamPos(x, y);
        this.camera.jumpTo(this.hero);
    }

    SetHeroDirTo(x: number, y: number): void {
        this.hero.RoleDirTo(x - this.hero.worldX, y - this.hero.worldY);
    }

    /** From the hero, squared. */
    GetDisTo2(x: number, y: number): number {
        return (x - this.hero.worldX) ** 2 + (y - this.hero.worldY) ** 2;
    }

    AddCmd(slot: number, command: VQCmdBase): void {
        this.hero.CmdMgr.AddCmd(slot, command);
    }

    /** Sends the hero to a point, unless he is on his way to do something. @param resetAutoCD he stays there until the next battle */
    RunTo(x: number, y: number, resetAutoCD = false): void {
        if (!this.IsHeroOK() || !MapMgr.Ins.IsMapLoaded() || this.runDstType) return;
        if (resetAutoCD) this.hero.ResetAutoCD();
        this.hero.CmdMgr.RunTo(x, y, this.hero);
    }

    /** Sends him to a point to do something there: see `RUN_FOR`. */
    RunToFor(x: number, y: number, type: number, param: unknown = null, monsId = 0): void {
        this.setAction(type, param, monsId);
        this.hero.CmdMgr.RunTo(x, y, this);
    }

    /** The same where he stands. */
    DoActImm(type: number, param: unknown = null, monsId = 0): void {
        this.setAction(type, param, monsId);
        this.onRunToEnd(true);
    }

    onRunToEnd(reached: boolean): void {
        const type = this.runDstType;
        if (!reached || !type) return;
        // The action may have sent the hero on already.
        if (doOnArrival(type, this.runDstParam, this.monsid) !== STAYS_PENDING && type === this.runDstType) this.dropAction();
    }

    StopRun(): void {
        this.dropAction();
        this.hero.CmdMgr.StopRun();
    }

    private setAction(type: number, param: unknown, monsId: number): void {
        this.runDstType = type;
        this.runDstParam = param;
        this.monsid = monsId;
    }

    private dropAction(): void {
        this.setAction(RUN_FOR.nothing, null, 0);
        this.showMarker();
    }

    // Battles of the stage

    OnResetHero(): void {
        if (this.timerReqBattle) return;
        this.timerReqBattle = new Timer(BATTLE_DT);
        this.timerReqBattle.addEventListener(Timer.TICK, this.onBattleDue, this);
    }

    /** Starts or stops walking and fighting by itself, as the state of the game allows. */
    UpdateTick(): void {
        const { isAuto, timerReqBattle: timer } = this;
        this.hero.SetAutoAct(isAuto);
        BattleMgr.Ins.stageBoss.hold(!isAuto && !BattleMgr.Ins.IsInBattle());
        if (!timer) return;
        if (isAuto) {
            timer.delay = BATTLE_DT + RandGet(BATTLE_DT_MORE);
            timer.start();
        } else timer.reset();
        this.showMarker();
    }

    private get isAuto(): boolean {
        return !this.stopForDB && BattleMgr.Ins.CanAutoRun();
    }

    private showMarker(): void {
        if (this.timerReqBattle) WndUIBottom.Ins[this.isAuto ? 'ShowEffect' : 'HideEffect']();
    }

    private onBattleDue(): void {
        if (AutoExpBattle.Ins.isHunting || this.IsHeroBusy() || this.isPreEnterMap) return;
        if (!WndBattleChatEx.Ins.checkResetAutoBoss()) BattleMgr.Ins.ReqBattle();
    }

    StartAtk(): void {
        this.UpdateTick();
    }

    StopAtk(): void {
        this.UpdateTick();
        this.hero.SetIdleAction(ROLE_ACT.idle);
    }

    StopAtkDB(): void {
        this.stopForDB = !this.stopForDB;
        this.UpdateTick();
    }

    OnStartBattle(): void {
        this.toggleTransportPointVisible(false);
        // The way to a boss goes on through the fights of the stage.
        if (this.runDstType === RUN_FOR.bossMap && BattleMgr.Ins.isStageFight) return;
        this.dropAction();
        PlayerMainMgr.MAP_MODEL_DEF_VISIBLE = false;
        for (const team of this.teamSet) team.OnStartBattle();
        if (this.hero.IsInMap) this.camera.jumpTo(this.hero);
        this.UpdateTick();
    }

    OnEndBattle(): void {
        this.toggleTransportPointVisible(true);
        PlayerMainMgr.MAP_MODEL_DEF_VISIBLE = true;
        for (const team of this.teamSet) team.OnEndBattle();
        // The battle has stopped those who were on their way.
        if (this.calledPos >= 0) for (const { hero } of this.otherTeams) this.gather(hero);
        this.UpdateTick();
    }

    // Other players

    HasOtherTeam(): boolean {
        return this.teamSet.length > 1;
    }

    AddTeam(team: MapPlayerTeam, fade = false): void {
        if (fade) team.FadeIn();
        if (this.calledPos >= 0) this.gather(team.hero);
        this.teamSet.push(team);
    }

    ResetOtherTeam(fade = false): void {
        for (const team of this.teamSet.splice(1)) {
            if (fade) team.FadeOut();
            else {
                team.Release();
                CacheDelete(team);
            }
        }
    }

    /** The other teams stand around a monster position; with -1 they roam again. */
    CallOtherTeamToPos(posIndex: number, distance: number): void {
        if (posIndex === this.calledPos && distance === this.calledDis) return;
        this.calledPos = posIndex;
        this.calledDis = distance;
        for (const { hero } of this.otherTeams) {
            if (posIndex < 0) hero.SetAutoAct(true);
            else this.gather(hero);
        }
    }

    private gather(role: MapPlayerBase): void {
        const place = BattleMgr.Ins.GetMapRCInfo()?.monsPosArr[this.calledPos];
        role.SetAutoAct(false);
        if (!place) return;
        const near = BattleHelper.Ins.GetRunForPos(role.worldX, role.worldY, ...place, this.calledDis);
        if (near) return void role.CmdMgr.RunTo(near.x, near.y);
        // A patrol would go on by itself.
        role.CmdMgr.StopRun();
        role.RoleDirTo(place[0] - role.worldX, place[1] - role.worldY);
    }

    OnSettingUpd(): void {
        for (const team of this.teamSet) team.OnSettingUpd();
    }

    // Loop maps, whose path ends at a gate to their next variant

    /** The hero is going through the gate. */
    get isPreEnterMap(): boolean {
        return this.hero.isTPing;
    }
    set isPreEnterMap(on: boolean) {
        this.hero.isTPing = on;
    }

    /** Where the gate stands; none on other maps. */
    get gatePos(): SimplePt | null {
        return this.mapEffects[0] ?? null;
    }

    OnEnterMap(mapData: s_map_item): void {
        this.mapData = mapData;
        this.calledPos = -1;
        this.calledDis = 0;
        this.releaseGates();
        this.awaitsMap = true;
        if (MapMgr.Ins.IsMapLoaded()) this.onMapLoaded();
    }

    private onMapLoaded(): void {
        const rpInfo = new RunPathInfo();
        this.awaitsMap = false;
        this.hero.ResetAutoCDShort();
        const path = BattleMgr.Ins.isSwitchLoopMap && MapMgr.Ins.GetOneRunPath(rpInfo, 0, 0) ? rpInfo.rp : null,
            end = path?.GetAllPts().at(-1);
        if (!path || !end) return;
        const gate = CacheNew(MapBaseBgEffect);
        gate.Create('chuansongmen', path.x + end.x, path.y + end.y, 1, 1, -1);
        gate.Load();
        gate.FadeIn();
        gate.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
        this.mapEffects.push(gate);
    }

    private releaseGates(): void {
        this.awaitsMap = false;
        for (const gate of this.mapEffects.splice(0)) {
            gate.Release();
            CacheDelete(gate);
        }
    }

    toggleTransportPointVisible(visible: boolean): void {
        for (const gate of this.mapEffects) gate.visible = visible;
    }

    private get nextVariant(): number | undefined {
        return this.mapData ? s_map_info.Ins.Query(this.mapData.tmx_id, BattleMgr.Ins.txmIndex)?.nextIndex : undefined;
    }

    /** Returns whether the hero has stepped into the gate. */
    trySwitchMap(): boolean {
        if (BattleMgr.Ins.CheckCanSwitchMap() || this.isPreEnterMap || this.nextVariant === undefined) return false;
        this.hero.enterGate();
        RhythmMgr.Ins.setTimeOut(this.switchTimeout);
        return true;
    }

    private onSwitchDue(): void {
        // The player may have sent him elsewhere since.
        if (this.runDstType || BattleMgr.Ins.CheckCanSwitchMap()) {
            this.isPreEnterMap = false;
            this.UpdateTick();
        } else if (this.isPreEnterMap && this.mapData) BattleMgr.Ins.PreEnterMap(this.mapData, this.nextVariant);
    }
}
