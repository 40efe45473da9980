import { CacheNew, Observer, UIMgr, WorldInfoMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    AutoBattleMgr,
    BattleMgr,
    EVT_GUILD_MAP_BOSS,
    EVT_RELOGIN,
    isMapCovered,
    PlayerMainMgr,
    putUpMonster,
    ROLE_ATTR,
    RUN_FOR,
    RunMapEffect,
    runUpTo,
    s_map,
    takeOffMap,
    ui,
    VQAttrObserver,
    VQTimerMgr,
    WND,
    type MapPlayerBase,
    type s_map_item,
} from '#game';

/** Role attribute `monsterKind`. The first three are task monsters, of which one of each stands on a map. */
export const MONSTER_KIND = { guildTask: 0, guildKill: 1, treasure: 2, box: 72, luckyBox: 73, guildBoss: 74 } as const;

const TASK_KINDS = [MONSTER_KIND.guildTask, MONSTER_KIND.guildKill, MONSTER_KIND.treasure];
/** Kinds of tasks, as their windows check them. */
const TASK = { kill: 5, treasure: 10 };
/** What the hero runs to a monster for, by its kind. */
const PURPOSES: Record<number, number | undefined> = {
    [MONSTER_KIND.guildTask]: RUN_FOR.guildTask,
    [MONSTER_KIND.guildKill]: RUN_FOR.guildMonster,
    [MONSTER_KIND.treasure]: RUN_FOR.treasureMonster,
    [MONSTER_KIND.box]: RUN_FOR.treasureBox,
    [MONSTER_KIND.luckyBox]: RUN_FOR.treasureBox,
};
const AUTO_MS = 3000;
const FACING_RIGHT = 32;
/** Pixels of the chest that a beaten boss leaves. */
const BOX_SIZE = 70;

/** Base of the managers of maps with task monsters and a boss. A derived one fills `MONS_MAP` in `OnUpdMonsInfo`. */
export class MapMonsMgrBase {
    /** The map on which the task monster of each kind is fought. */
    protected readonly MONS_MAP: Record<number, s_map_item | undefined> = {};
    protected readonly deqMons = new Map<number, MapPlayerBase>();
    /** The kinds that the hero goes for by himself. */
    private readonly AUTO_FLAG = new Set<number>();
    protected bossModel: MapPlayerBase | RunMapEffect | null = null;
    /** The boss's state that the figure shows. */
    private shownBoss = '';
    /** The manager's map is the current one. */
    protected isActived = false;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
        Observer.addEventListener(EVT_GUILD_MAP_BOSS, this.UpdBossModel, this);
        VQAttrObserver.addEventListener(ATTR.level, this.OnUpdMonsInfo, this);
    }

    private onRelogin(): void {
        this.AUTO_FLAG.clear();
        this.OnOutMap();
    }

    OnEnterMap(): void {
        this.isActived = true;
        this.OnUpdMonsInfo();
        this.UpdateTick();
        this.shownBoss = '';
        this.UpdBossModel();
    }

    OnOutMap(): void {
        this.isActived = false;
        for (const it of [this.bossModel, ...this.deqMons.values()]) takeOffMap(it);
        this.bossModel = null;
        this.deqMons.clear();
        this.stopTimer();
    }

    /** On entering and with each level. */
    OnUpdMonsInfo(): void {}

    /** The map's boss, for maps that have one. */
    protected bossState(): { mapId: number; hp: number; isGiftTaken: boolean } | undefined {
        return undefined;
    }

    protected canRunToMons(): boolean {
        return true;
    }

    // Going for monsters automatically

    UpdateTick(): void {
        const timers = VQTimerMgr.Ins;
        if (!this.isActived || !BattleMgr.Ins.CanAutoDoTask()) this.stopTimer();
        else if (!timers.IsHasRegister(this.onAutoTick, this)) timers.Register(this.onAutoTick, this, AUTO_MS);
    }

    private stopTimer(): void {
        VQTimerMgr.Ins.UnRegister(this.onAutoTick, this);
    }

    SetkAuto(kind: number, on: boolean): void {
        if (on) this.AUTO_FLAG.add(kind);
        else this.AUTO_FLAG.delete(kind);
        this.stopTimer();
        this.UpdateTick();
    }

    /** A hero on his way to that monster stops, too. */
    stopAuto(kind: number): void {
        if (!this.CheckAuto(kind)) return;
        this.SetkAuto(kind, false);
        if (PlayerMainMgr.Ins.runDstType === PURPOSES[kind]) PlayerMainMgr.Ins.StopRun();
    }

    CheckAuto(kind: number): boolean {
        return this.AUTO_FLAG.has(kind);
    }

    /** The hero went for the monster by himself, and a fight would close what the player has opened meanwhile. */
    hasToWait(kind: number): boolean {
        return this.CheckAuto(kind) && isMapCovered();
    }

    private onAutoTick(): void {
        const team = PlayerMainMgr.Ins;
        if (
            !team.IsHeroOK() ||
            team.IsHeroBusy() ||
            isMapCovered() ||
            AutoBattleMgr.Ins.isComingBack ||
            [WND.collectProgress, WND.drawResult].some(id => UIMgr.Ins.IsWndOpn(id))
        )
            return;
        const kind = TASK_KINDS.find(it => this.CheckAuto(it) && this.GetFstMons(it)?.visible);
        if (kind !== undefined) this.DoRunFor(this.GetFstMons(kind)!);
    }

    // Monsters

    GetFstMons(kind: number): MapPlayerBase | undefined {
        return this.deqMons.get(kind);
    }

    /** Moves the task monster that is fought on that map. */
    UpdTaskPos(mapId: number): void {
        if (!this.isActived) return;
        const type = s_map.Ins.GetActTypeById(mapId);
        if (type === ACT_TYPE.treasureTask) this.UpdTaskPosByType(MONSTER_KIND.treasure);
        else this.UpdTaskPosByType(type === ACT_TYPE.guildKillTask ? MONSTER_KIND.guildKill : MONSTER_KIND.guildTask);
    }

    UpdTaskPosByType(kind: number): void {
        const map = this.MONS_MAP[kind],
            old = this.deqMons.get(kind),
            battle = BattleMgr.Ins;
        if (!map) return;
        if (old) battle.ReleaseOnePos(old.AttrMgr.GetVal(ROLE_ATTR.slot));
        old?.FadeOut();
        this.deqMons.delete(kind);
        const position = battle.GetOnePos(),
            role = this.putUp(map, kind, position);
        if (!role) return battle.ReleaseOnePos(position);
        if (kind === MONSTER_KIND.guildTask) for (const effect of ['ts_1', 'ts_2']) role.AddEffect(effect, 0, 30, 0, -1);
        this.deqMons.set(kind, role);
    }

    private putUp(map: s_map_item, kind: number, position: number): MapPlayerBase | null {
        const attrs = { [ROLE_ATTR.monsterKind]: kind, [ROLE_ATTR.mapId]: map.id, [ROLE_ATTR.slot]: position },
            role = putUpMonster({ look: map.boss_show_id, name: map.BossName, position, attrs, facing: FACING_RIGHT });
        role?.FadeIn();
        return role;
    }

    /** The boss while it lives, then its chest until that is taken. */
    UpdBossModel(): void {
        const place = BattleMgr.Ins.GetMapRCInfo()?.monsPosArr[0];
        if (!this.isActived || !place) return;
        const state = this.bossState(),
            map = state && s_map.Ins.Query(state.mapId),
            shown = map ? [map.id, state.hp > 0, state.isGiftTaken].join() : '';
        // The server tells the boss's health every few seconds.
        if (this.bossModel && shown === this.shownBoss) return;
        this.shownBoss = shown;
        this.bossModel?.FadeOut();
        this.bossModel = null;
        if (!map) return;
        if (state.hp > 0) this.bossModel = this.putUp(map, MONSTER_KIND.guildBoss, 0);
        else if (!state.isGiftTaken) {
            const box = (this.bossModel = CacheNew(RunMapEffect));
            box.Create('bangpai_box_guan', ...place, 1, 1, -1);
            box.Load();
            box.FadeIn();
            box.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
        }
    }

    DoRunFor(role: MapPlayerBase): void {
        const kind = role.AttrMgr.GetVal(ROLE_ATTR.monsterKind);
        if (kind === MONSTER_KIND.guildKill && !ui.callInsFn('WndFamilyAct', 'CheckTask', TASK.kill)) return;
        if (kind === MONSTER_KIND.treasure && !ui.callInsFn('WndTreasureMap', 'CheckTask', TASK.treasure)) return;
        runUpTo(role, PURPOSES[kind] ?? RUN_FOR.nothing, role.AttrMgr.GetVal(ROLE_ATTR.mapId));
    }

    TryRunForBoss(): boolean {
        if (!this.bossModel?.visible) return false;
        // Beside the boss the fight begins at once, and a hero who runs is refused.
        PlayerMainMgr.Ins.StopRun();
        runUpTo(this.bossModel, RUN_FOR.guildBoss);
        return true;
    }

    /** Returns whether the tap has hit something. */
    HitTest(stageX: number, stageY: number): boolean {
        if (this.isBossHit(stageX, stageY) && this.TryRunForBoss()) return true;
        const monster = this.canRunToMons() && [...this.deqMons.values()].find(it => it.hitByTap(stageX, stageY));
        if (monster) this.DoRunFor(monster);
        return !!monster;
    }

    private isBossHit(stageX: number, stageY: number): boolean {
        const boss = this.bossModel,
            world = WorldInfoMgr.Ins;
        if (!(boss instanceof RunMapEffect)) return !!boss?.hitByTap(stageX, stageY);
        const above = boss.worldY - world.StageToWorld_Y(stageY);
        return Math.abs(world.StageToWorld_X(stageX) - boss.worldX) <= BOX_SIZE / 2 && above >= 0 && above <= BOX_SIZE;
    }

    OnUpdateVisible(): void {
        for (const it of [this.bossModel, ...this.deqMons.values()]) if (it) it.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
    }
}
