import { Ins, Observer, UIMgr } from '#core';
import {
    BattleMgr,
    CLIMB_BOSS,
    DxtMgr,
    DXTMOSSCALE,
    DxtPlayerMgr,
    EVT_RELOGIN,
    PlayerMainMgr,
    putUpMonster,
    ROLE_ATTR,
    RUN_FOR,
    runUpTo,
    s_map,
    takeOffMap,
    ui,
    VQTimerMgr,
    WND,
    type MapPlayerBase,
} from '#game';
import { TEXT } from '#texts';

/** What the question over a figure is about. */
const FIGHT = { player: 0, boss: 1 };
/** A player stands for no map of his own. */
const NO_MAP = -1;
const AUTO_MS = 1000,
    CHASE_MS = 500;

/** The bosses on a floor of the climb, taps on them and on other players, and the automatic challenges. */
export class DxtMapMonsMgr {
    static get Ins(): DxtMapMonsMgr {
        return Ins(DxtMapMonsMgr);
    }

    /** The floor of which the bosses are known, and their states by number, from 1. */
    private floor = 0;
    private dxtMonsInfo = new Map<number, number>();
    private readonly deqMons = new Map<number, MapPlayerBase>();
    private isActived = false;
    private isAuto = false;
    /** The player who is being run after. */
    private killid = 0;
    /** The figure over which the question stands. */
    private selected: MapPlayerBase | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.OnOutMap, this);
    }

    OnEnterMap(): void {
        this.clear();
        this.isActived = true;
        this.UpdBossModel();
        DxtPlayerMgr.Ins.OnEnterMap();
        this.UpdateTick();
    }

    OnOutMap(): void {
        // The player may go elsewhere before the map of a floor has come.
        if (BattleMgr.Ins.getEnteringMap()?.id !== DxtMgr.Ins.curmapId) DxtMgr.Ins.curmapId = 0;
        if (!this.isActived) return;
        this.isActived = false;
        this.clear();
        DxtPlayerMgr.Ins.OnOutMap();
        DxtMgr.Ins.curmapId = 0;
        BattleMgr.Ins.UpdateHeroRolePart();
        VQTimerMgr.Ins.UnRegister(this.OnTick, this);
    }

    private clear(): void {
        this.stopChase();
        this.selected = null;
        for (const role of this.deqMons.values()) takeOffMap(role);
        this.deqMons.clear();
    }

    // Bosses

    /** A list names all bosses of a floor, or those that have changed. */
    parseDxtMonTotal(floor: number, bosses: readonly { id: number; status: number }[]): void {
        if (floor !== this.floor) this.dxtMonsInfo = new Map();
        this.floor = floor;
        for (const { id, status } of bosses) this.dxtMonsInfo.set(id, status);
        this.UpdBossModel();
    }

    /** One of `CLIMB_BOSS`; none for a boss that isn't there. */
    getBossStatus(id: number): number | undefined {
        return this.dxtMonsInfo.get(id);
    }

    private UpdBossModel(): void {
        const map = s_map.Ins.Query(this.floor),
            places = BattleMgr.Ins.GetMapRCInfo()?.monsPosArr ?? [];
        if (!this.isActived || !map || BattleMgr.Ins.curMapData?.id !== map.id) return;
        for (let id = 1; id <= places.length; id++) {
            const status = this.getBossStatus(id),
                known = this.deqMons.get(id);
            if (status === undefined || status === CLIMB_BOSS.beaten) {
                known?.FadeOut();
                this.deqMons.delete(id);
            } else if (!known) {
                const attrs = { [ROLE_ATTR.key]: id, [ROLE_ATTR.mapId]: map.id, [ROLE_ATTR.scale]: DXTMOSSCALE },
                    role = putUpMonster({ look: map.boss_show_id, name: map.BossName, position: id - 1, attrs });
                if (!role) continue;
                role.FadeIn();
                if (status === CLIMB_BOSS.fighting) role.createDaoJian();
                this.deqMons.set(id, role);
            }
        }
    }

    /** The nearest free boss. */
    private GetFstMons(): [id: number, role: MapPlayerBase] | undefined {
        const { worldX, worldY } = PlayerMainMgr.Ins.hero,
            distance = (it: MapPlayerBase) => (it.worldX - worldX) ** 2 + (it.worldY - worldY) ** 2;
        return [...this.deqMons]
            .filter(([id]) => this.getBossStatus(id) === CLIMB_BOSS.free)
            .reduce<[number, MapPlayerBase] | undefined>(
                (best, it) => (!best || distance(it[1]) < distance(best[1]) ? it : best),
                undefined,
            );
    }

    // Challenges

    /** Each challenge switches the automatic ones off; the bar switches them on again after the pause. */
    SetkAuto(on: boolean): void {
        this.isAuto = on;
        if (!on) this.stopChase();
    }

    UpdateTick(): void {
        VQTimerMgr.Ins.UnRegister(this.OnTick, this);
        if (this.isActived) VQTimerMgr.Ins.Register(this.OnTick, this, AUTO_MS);
    }

    private OnTick(): void {
        const team = PlayerMainMgr.Ins;
        // The hero first arrives where the player has sent him.
        if (!this.isAuto || !team.IsHeroOK() || team.hero.IsInBusy) return;
        if ([WND.collectProgress, WND.drawResult].some(id => UIMgr.Ins.IsWndOpn(id))) return;
        const boss = this.GetFstMons();
        if (boss?.[1].visible) this.DoRunFor(boss[1], boss[0], FIGHT.boss);
    }

    /** @returns whether the hero still has to run */
    DoRunFor(role: MapPlayerBase, id: number, type: number): boolean {
        if (type === FIGHT.boss) return runUpTo(role, RUN_FOR.climbingBoss, DxtMgr.Ins.curmapId, id);
        return runUpTo(role, RUN_FOR.climbingPlayer, NO_MAP, id);
    }

    /** Runs after a player until the hero stands before him. */
    killPlayer(_role: MapPlayerBase, id: number): void {
        this.stopChase();
        this.killid = id;
        VQTimerMgr.Ins.Register(this.DoRunForPlayer, this, CHASE_MS);
    }

    private DoRunForPlayer(): void {
        const role = DxtPlayerMgr.Ins.roleOf(this.killid);
        if (!role || BattleMgr.Ins.CheckInUnNorBattle() || !this.DoRunFor(role, this.killid, FIGHT.player)) this.stopChase();
    }

    stopChase(): void {
        VQTimerMgr.Ins.UnRegister(this.DoRunForPlayer, this);
    }

    // Taps

    HitTest(stageX: number, stageY: number): boolean {
        const figures = [
            ...[...this.deqMons].map(([id, role]) => ({ id, role, type: FIGHT.boss })),
            ...DxtPlayerMgr.Ins.getPlayMolel().map(([id, role]) => ({ id, role, type: FIGHT.player })),
        ];
        if (this.selected?.hitByTap(stageX, stageY) === 'icon') return true;
        const target = figures.find(({ role }) => role.hitByTap(stageX, stageY));
        if (this.selected !== target?.role) this.selected?.hideDXTIcon();
        this.selected = target?.role ?? null;
        if (!target) return false;
        const { id, role, type } = target;
        if (type === FIGHT.boss && this.getBossStatus(id) === CLIMB_BOSS.fighting) {
            role.createDaoJian();
            ui.refuse(TEXT.climbTargetInFight);
        } else {
            if (type === FIGHT.boss) role.delDaoJian();
            role.ShowIsKill(role, id, type);
        }
        return true;
    }

    OnUpdateVisible(): void {
        for (const role of this.deqMons.values()) role.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
    }
}
