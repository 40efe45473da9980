import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    ARENA_BOSS_OPEN_LEV,
    EVT_RELOGIN,
    EVT_WORLD_BOSSES,
    GetStoreData2,
    MainCommon,
    MINUTE_MS,
    SetStoreData2,
    ui,
    VQTimerMgr,
    WND,
    WndTurnMgr,
} from '#game';
import { bossesWithinReach, BossInfoMgr, getBossLeftAmount, hasReachedBoss, MsgML } from '#late';

/** What the device keeps: the maps whose boss the player doesn't want to hear of. */
const STORED = 'vq_boss_reminders';
const TYPE = ACT_TYPE.areaBoss;

/** Tells the player when a boss within his reach has come back, while he has fights left. */
export class BossRemindTimerMgr {
    static get Ins(): BossRemindTimerMgr {
        return Ins(BossRemindTimerMgr);
    }

    static atLogin(): void {
        BossRemindTimerMgr.Ins.StartTimer();
    }

    private silent: number[] | null = null;
    private dead = new Set<number>();
    /** The last boss that came back and hasn't been announced. */
    private due = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.stop, this);
    }

    StartTimer(): void {
        Observer.addEventListener(EVT_WORLD_BOSSES, this.noteReturns, this);
        VQTimerMgr.Ins.Register(this.ask, this, MINUTE_MS);
        this.ask();
    }

    private ask(): void {
        if (MainCommon.CheckOpen(ARENA_BOSS_OPEN_LEV)) MsgML.CreateQueryWorldBossInfoReq().send();
    }

    private stop(): void {
        Observer.removeEventListener(EVT_WORLD_BOSSES, this.noteReturns, this);
        this.silent = null;
        this.dead.clear();
        this.due = 0;
    }

    /** The maps whose reminder is off. */
    GetRemindArr(): readonly number[] {
        return (this.silent ??= GetStoreData2<number[]>(STORED) ?? []);
    }

    isOn(mapId: number): boolean {
        return !this.GetRemindArr().includes(mapId);
    }

    toggle(mapId: number): void {
        this.silent = this.isOn(mapId) ? [...this.GetRemindArr(), mapId] : this.GetRemindArr().filter(it => it !== mapId);
    }

    SaveRemindInfo(): void {
        SetStoreData2(STORED, this.GetRemindArr());
    }

    private noteReturns(): void {
        const bosses = BossInfoMgr.Ins.getBossInfos(TYPE) ?? [],
            open = bossesWithinReach().filter(hasReachedBoss),
            back = bosses.find(
                it => !it.isDead() && this.dead.has(it.nMapId) && this.isOn(it.nMapId) && open.some(map => map.id === it.nMapId),
            );
        this.dead = new Set(bosses.filter(it => it.isDead()).map(it => it.nMapId));
        if (!back) return;
        if (!this.due) WndTurnMgr.Ins.add(() => this.remind());
        this.due = back.nMapId;
    }

    private remind(): void {
        if (getBossLeftAmount(TYPE) > 0 && !BossInfoMgr.Ins.getBossInfo(this.due)?.isDead()) ui.openFor(WND.bossTip, this.due);
        this.due = 0;
    }
}
