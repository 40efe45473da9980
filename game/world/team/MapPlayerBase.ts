import {
    CacheDelete,
    CacheNew,
    MapMgr,
    RandGet,
    RateHitTest,
    RhythmMgr,
    RunPathInfo,
    SceneMgr,
    TimeOutData,
    WorldInfoMgr,
    type SimplePt,
} from '#core';
import {
    ACT_TYPE,
    BattleHelper,
    BattleMgr,
    CMD,
    CMD_SLOT,
    FML_RUN_FOR_DIS,
    MapRoleBase,
    PlayerMainMgr,
    ROLE_ACT,
    s_star_pos,
    TRANSPORT_TIME,
    VQCmdMgr,
    VQRoleUIDXT,
    type IRunToFLCB,
    type MapPlayerTeam,
    type VQCmdRunToFL,
} from '#game';

/** `autoCD` of a figure that doesn't walk by itself. */
export const AUTO_OFF = -999;
/** Between two tries to set out, in ms. */
const AUTO_DT = 5000;
/** The hero waits where he was sent until a battle is over. */
const FOR_GOOD = 9999000;
/** In ten-thousandths: a figure that comes to rest shows crossed swords. */
const FIGHT_CHANCE = 4000;
/** In percent: a random point keeps a fifth of the map away from its edges. */
const INNER_CHANCE = 95;

/** A figure that walks the map: along its run paths by itself, or where it is sent. */
export class MapPlayerBase extends MapRoleBase implements IRunToFLCB {
    /** Is seen fighting now and then, as other players are. */
    MM_FIGHT = false;
    /** Is going through a gate. */
    isTPing = false;
    /** ms until it sets out by itself. */
    protected autoCD = AUTO_OFF;
    private rpInfo: RunPathInfo | null = null;
    /** The figure has come to the end of the path of a loop map. */
    private willTp = false;
    private readonly dstPt: SimplePt = { x: 0, y: 0 };
    private fightCtr: VQRoleUIDXT | null = null;
    private readonly teleport = new TimeOutData(this.onTeleported, this, TRANSPORT_TIME);

    /** @param team of a team's leader */
    constructor(private readonly team: MapPlayerTeam | null = null) {
        super();
    }

    get isMainPlayer(): boolean {
        return !this.MM_FIGHT;
    }
    get IsInMap(): boolean {
        return !!this.parent;
    }
    get fightEffect(): string {
        return 'zd_daojian';
    }

    override Load(): void {
        this.BaseLoader();
        SceneMgr.Ins.MapLayer_BaseObj.addChild(this);
        this.needCheckMask = true;
        this.autoCD = AUTO_OFF;
        this.MM_FIGHT = false;
        this.OnLoaded();
    }

    override Release(): void {
        this.autoCD = AUTO_OFF;
        this.MM_FIGHT = this.isTPing = false;
        RhythmMgr.Ins.delTimeOut(this.teleport);
        CacheDelete(this.rpInfo);
        this.rpInfo = null;
        this.hideDXTIcon();
        super.Release();
    }

    override ResetDisplay(): void {
        super.ResetDisplay();
        this.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
    }

    override OnUpdate(dt: number): void {
        if (!this.IsInMap || !this.visible) return this.m_talisman.OnUpdate(dt);
        super.OnUpdate(dt);
        this.fightCtr?.UpdatePos();
        this.OnTickAuto(dt);
    }

    // Walking by itself

    SetAutoAct(on: boolean): void {
        this.autoCD = on ? 30 : AUTO_OFF;
    }

    /** Changes the wait, if it walks by itself. */
    protected setAutoCD(ms: number): void {
        if (this.autoCD !== AUTO_OFF) this.autoCD = ms;
    }

    /** The figure was sent somewhere, and takes up the nearest path afterwards. */
    ResetAutoCD(): void {
        this.setAutoCD(this.MM_FIGHT ? 200 + RandGet(1000) : FOR_GOOD);
        this.rpInfo?.resetFlag();
    }

    ResetAutoCDShort(): void {
        this.setAutoCD(40 + 40 * RandGet(5));
    }

    private OnTickAuto(dt: number): void {
        if (this.autoCD === AUTO_OFF || (this.autoCD -= dt) > 0) return;
        this.autoCD = AUTO_DT;
        this.RandRun();
    }

    override SetIdleAction(type: number, force = true): boolean {
        if (type === ROLE_ACT.idle && this.MM_FIGHT && !this.isTPing && !this.CheckAct(type)) {
            if (RateHitTest(FIGHT_CHANCE)) this.createDaoJian();
            this.setAutoCD(3000 + RandGet(2000));
        }
        return super.SetIdleAction(type, force);
    }

    EnRunPath(): void {
        (this.rpInfo ??= CacheNew(RunPathInfo)).Reset();
    }

    RandRun(): void {
        if (this.CmdMgr.IsMoving || this.isTPing) return;
        if (this.MM_FIGHT) this.delDaoJian();
        const { mapType } = BattleMgr.Ins,
            point =
                mapType === ACT_TYPE.treasureMap ? this.GetRandPt() : mapType === ACT_TYPE.climbing ? this.GetCircleRpPt() : this.GetRpPt();
        if (point) this.HeroRunTo(point.x, point.y);
    }

    /** Patrols from that point on. */
    HeroRunTo(x: number, y: number): void {
        const command = VQCmdMgr.CreateCmd(CMD.patrol);
        command.InitParam(x, y, this);
        this.CmdMgr.AddCmd(CMD_SLOT.run, command);
    }

    /** The next point of the run path. On a loop map the walk ends at the gate. */
    GetRpPt(): SimplePt | null {
        const { rpInfo: walker, worldX: x, worldY: y } = this;
        this.willTp = false;
        if (!walker) return null;
        const gate = PlayerMainMgr.Ins.gatePos,
            point = walker.GetCurPt();
        this.willTp = !!gate && point?.x === gate.x && point.y === gate.y && walker.curIdx === walker.rp!.GetPtSize() - 1;
        if (this.willTp) return point;
        const next = walker.GetOnePt(x, y);
        if (next) return next;
        return MapMgr.Ins.GetOneRunPath(walker, x, y) ? walker.GetOnePt(x, y) : null;
    }

    /** The same where there may be no path: then it goes up to a monster. */
    GetCircleRpPt(): SimplePt {
        const next = this.rpInfo?.GetOnePt(this.worldX, this.worldY);
        if (next) return next;
        const monster = BattleMgr.Ins.GetRndMonsPos();
        return (monster && BattleHelper.Ins.GetRunForPos(this.worldX, this.worldY, ...monster, FML_RUN_FOR_DIS)) ?? this.GetRandPt();
    }

    /** Somewhere that can be walked on; each call writes the same point anew. */
    GetRandPt(): SimplePt {
        const { x, y, width, height } = WorldInfoMgr.Ins.GetWorldRect(),
            share = RandGet(100) < INNER_CHANCE ? 1 / 5 : 0;
        const within = (from: number, size: number) => {
            const margin = Math.floor(size * share);
            return Math.max(from, 0) + margin + RandGet(size + from - 2 * margin);
        };
        this.dstPt.x = within(x, width);
        this.dstPt.y = within(y, height);
        MapMgr.Ins.CheckDstPt(this.dstPt);
        return this.dstPt;
    }

    GetRandPtEx(): SimplePt {
        return this.GetRandPt();
    }

    SetRandPos(): void {
        const { x, y } = this.GetRandPt();
        this.SetPosWithTalisman(x, y);
    }

    onRunToEnd(reached: boolean): void {
        if (reached) this.team?.standBeside();
    }

    onRunToFLEnd(command: VQCmdRunToFL): boolean {
        const point = this.GetRpPt();
        if (!this.willTp) return !!point && command.ReBeg(point.x, point.y);
        this.willTp = false;
        if (this.isTPing) return false;
        if (this === PlayerMainMgr.Ins.hero) PlayerMainMgr.Ins.trySwitchMap();
        else {
            this.enterGate();
            RhythmMgr.Ins.setTimeOut(this.teleport);
        }
        return false;
    }

    enterGate(): void {
        this.isTPing = true;
        this.AddEffect('ui_csz', 0, 0, 2);
    }

    /** Figures other than the hero come out at the start of the same path. */
    private onTeleported(): void {
        const walker = this.rpInfo;
        this.isTPing = false;
        if (!walker?.rp) return;
        walker.curIdx = 0;
        const { x, y } = walker.GetCurPt()!;
        if (this.team) this.team.SetTeamPos(x, y);
        else this.SetPosWithTalisman(x, y);
        this.ResetAutoCDShort();
    }

    // Marks

    createDaoJian(): void {
        this.AddEffect(this.fightEffect, 0, -50, 0, -1);
    }

    delDaoJian(): void {
        this.DelEffectByTag(this.fightEffect);
    }

    delStarEffect(cardType: number, star: number): void {
        const row = s_star_pos.Ins.QueryByType(cardType, star);
        for (const tag of [row?.effect1, row?.effect2, row?.effect3]) if (tag) this.DelEffectByTag(tag);
    }

    /** Asks over this figure whether to fight one. @param type 0 for a player, else the kind of monster */
    showDXTIcon(role: MapPlayerBase, id: number, type: number): void {
        (this.fightCtr ??= new VQRoleUIDXT()).Create(this, role, id, type);
    }

    ShowIsKill(role: MapPlayerBase, id: number, type: number): void {
        this.showDXTIcon(role, id, type);
    }

    ShowIsKillB(role: MapPlayerBase, id: number, type: number): void {
        this.showDXTIcon(role, id, type);
    }

    hideDXTIcon(): void {
        this.fightCtr?.Close();
    }

    releaseIsKill(): void {
        this.hideDXTIcon();
    }

    /** Offers a tap on the map first to the question over the figure; returns what it hit. */
    hitByTap(stageX: number, stageY: number): 'icon' | 'figure' | null {
        const world = WorldInfoMgr.Ins;
        if (this.fightCtr?.onMapTap(stageX, stageY)) return 'icon';
        return this.visible && this.IsClicked(world.StageToWorld_X(stageX), world.StageToWorld_Y(stageY)) ? 'figure' : null;
    }
}
