import { Ins, Observer, UIMgr } from '#core';
import {
    BattleMgr,
    EVT_ACTIVITY_SWITCH,
    EVT_BATTLE_ENDED,
    EVT_BATTLE_LOST,
    EVT_CIRCLE_BOSS_PROGRESS,
    EVT_MAP,
    EVT_RELOGIN,
    GOD_RELIC_OFFSET,
    PlayerMainMgr,
    putUpBoss,
    RUN_FOR,
    s_map,
    takeOffMap,
    VQActivityMapMgr,
    type MapPlayerBase,
    type s_map_item,
} from '#game';

/** Short trips from the stage to a boss's own map, of which the server knows nothing. */
export class BattleChgMapMgr {
    static get Ins(): BattleChgMapMgr {
        return Ins(BattleChgMapMgr);
    }

    private dstMapData: s_map_item | null = null;
    private monsRole: MapPlayerBase | null = null;
    /** Where the hero stood on the stage. */
    private logPos: [x: number, y: number] = [0, 0];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.ClearCache, this);
        Observer.addEventListener(EVT_MAP, this.onMap, this);
        Observer.addEventListener(EVT_BATTLE_LOST, this.goToBoss, this);
        Observer.addEventListener(EVT_BATTLE_ENDED, () => this.monsRole?.delDaoJian(), this);
        Observer.addEventListener(EVT_CIRCLE_BOSS_PROGRESS, this.onCircle, this);
    }

    /** The player may leave the boss's map by any way, so each change of the map is checked. */
    private onMap(): void {
        if (this.dstMapData?.id !== BattleMgr.Ins.curMapData?.id) this.ClearCache();
    }

    /** Enters the map, and the hero runs up to its boss and fights. */
    ChgMap(map: s_map_item): void {
        const team = PlayerMainMgr.Ins,
            battle = BattleMgr.Ins;
        UIMgr.Ins.CloseAllWindow();
        if (!battle.canReqActivityBattle(true)) return;
        // After a lost fight the hero sets out anew.
        if (map.id === this.dstMapData?.id && team.runDstType === RUN_FOR.bossMap) return;
        Observer.dispatchEvent(EVT_ACTIVITY_SWITCH);
        if (!this.ClearCache()) this.logPos = [team.hero.worldX, team.hero.worldY];
        this.dstMapData = map;
        team.hero.delDaoJian();
        battle.EnterMapImm(map);
        if (battle.curMapData?.id !== map.id) return;
        this.monsRole = putUpBoss(map.boss_show_id, map.BossName, 0, map.id);
        this.goToBoss();
    }

    private goToBoss(): void {
        const { dstMapData: map, monsRole: boss } = this,
            [x, y] = GOD_RELIC_OFFSET;
        if (map && boss) PlayerMainMgr.Ins.RunToFor(boss.worldX + x, boss.worldY + y, RUN_FOR.bossMap, map);
    }

    setMonsInFight(): void {
        this.monsRole?.createDaoJian();
    }

    /** A beaten boss doesn't stand there any more. */
    private onCircle(): void {
        const { dstMapData: map } = this,
            record = map && VQActivityMapMgr.Ins.GetActivityItem(map.activity_type);
        if (!record || (record.nPhase === map.id && !record.IsPhaseMax)) return;
        takeOffMap(this.monsRole);
        this.monsRole = null;
    }

    BackToMap(): void {
        const battle = BattleMgr.Ins,
            stage = s_map.Ins.Query(battle.getNorMapId()),
            team = PlayerMainMgr.Ins;
        if (!this.ClearCache() || !stage) return;
        battle.EnterMap(stage);
        const { mW, mH } = battle.GetMapRCInfo()!;
        team.SetHeroPos(...this.logPos);
        team.SetHeroDirTo(mW / 2, mH / 2);
    }

    /** Forgets the trip; returns whether there was one. */
    ClearCache(): boolean {
        const wasUnderWay = !!this.dstMapData;
        takeOffMap(this.monsRole);
        this.dstMapData = this.monsRole = null;
        return wasUnderWay;
    }
}
