import { Ins, MsgRecord, Observer, u32, u8 } from '#core';
import {
    ACT_TYPE,
    checkTime,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    getCurHHMM,
    getLeftTime2HHMM,
    getLeftTime2Str,
    getNewWorldBossQua,
    GetPeoPleBossQua,
    HOUR_SECONDS,
    MainCommon,
    RANK_TYPE,
    s_map,
    WndBag,
    ui,
} from '#game';
import { getBossLeftAmount, MsgQOLM, new_world_boss_fight, secret_boss_fight } from '#late';
import { TEXT } from '#texts';

/** Whether a boss can be fought now; if not, why. */
export const BOSS_FIGHT = { unknown: 0, open: 1, dead: 2, noFights: 3, needsLevel: 4, closed: 6, bagFull: 7 } as const;

/** How a world boss is doing. One that the server hasn't told of counts as dead. */
export class BossFightInfo extends MsgRecord({ mapId: u32, hpPer: u8 }) {
    private get round() {
        return new_world_boss_fight.Ins.queryByMapId(this.mapId);
    }

    /** Between its fights a boss has full health. */
    get curHpPer(): number {
        return BossFightMgr.Ins.isInTime(this.mapId) ? this.hpPer : 100;
    }

    get is_dead(): boolean {
        return this.hpPer <= 0;
    }

    /** Seconds until the running fight ends, 0 between the fights. */
    get left_time(): number {
        const slot = this.round?.windowAt(getCurHHMM()) ?? 0;
        return slot ? Math.max(0, getLeftTime2HHMM(this.round!.getNewWorldBossEnd(slot))) : 0;
    }

    /** When the next fight begins. */
    get reborn_desc(): string {
        const begin = this.round?.nextBegin(getCurHHMM()) ?? 0;
        return ui.text(TEXT.bossAppearsAtTime, checkTime(Math.floor(begin / 100)), checkTime(begin % 100));
    }

    get state_desc(): string {
        const map = s_map.Ins.Query(this.mapId),
            left = this.left_time;
        if (!map) return '';
        if (!BossFightMgr.Ins.isInTime(this.mapId)) return map.can_fight ? this.reborn_desc : ui.text(TEXT.worldBossNotOpen);
        if (this.is_dead) return ui.text(TEXT.worldBossBeaten);
        return ui.text(TEXT.timeLeft, getLeftTime2Str(left, left < 60, left >= HOUR_SECONDS, left >= 60));
    }
}

/** The player's fights of today against bosses of an activity type. */
export class BossBuyInfo extends MsgRecord({ mapType: u8, leftCount: u8, buyCount: u8 }) {}

/** The world bosses, which are fought at fixed times, and how many fights are left. */
export class BossFightMgr {
    static get Ins(): BossFightMgr {
        return Ins(BossFightMgr);
    }

    static atLogin(): void {
        secret_boss_fight.Ins.initData();
        new_world_boss_fight.Ins.queryBossInfo();
        secret_boss_fight.Ins.queryBossInfo();
        BossFightMgr.Ins.askForFights();
    }

    private readonly fightDicInfo = new Map<number, BossFightInfo>();
    private readonly buyDicInfo = new Map<number, BossBuyInfo>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.fightDicInfo.clear();
            this.buyDicInfo.clear();
        });
        Observer.addEventListener(EVT_SERVER_DAY, this.askForFights, this);
    }

    private askForFights(): void {
        MsgQOLM.querySecretBossCountReq(ACT_TYPE.worldBoss).send();
    }

    getFightInfo(mapId: number): BossFightInfo {
        let info = this.fightDicInfo.get(mapId);
        if (!info) this.fightDicInfo.set(mapId, (info = BossFightInfo.of({ mapId })));
        return info;
    }

    /** Nothing before the server has told. */
    getBuyInfo(mapType: number): BossBuyInfo | undefined {
        return this.buyDicInfo.get(mapType);
    }

    parseBossFightInfo(info: BossFightInfo): void {
        this.fightDicInfo.set(info.mapId, info);
    }

    parseBossFightInfos(infos: BossFightInfo[]): void {
        for (const info of infos) this.parseBossFightInfo(info);
    }

    parseBossBuyInfo(info: BossBuyInfo): void {
        this.buyDicInfo.set(info.mapType, info);
    }

    /** One of `BOSS_FIGHT`. */
    getBossFightState(mapId: number): number {
        const map = s_map.Ins.Query(mapId);
        if (!map) return BOSS_FIGHT.unknown;
        if (!MainCommon.CheckOpen(map.needlev)) return BOSS_FIGHT.needsLevel;
        if (this.getFightInfo(mapId).is_dead) return BOSS_FIGHT.dead;
        if (!this.isInTime(mapId)) return BOSS_FIGHT.closed;
        if (getBossLeftAmount(map.activity_type) <= 0) return BOSS_FIGHT.noFights;
        return WndBag.Ins.IsBagEnough() ? BOSS_FIGHT.open : BOSS_FIGHT.bagFull;
    }

    canFight(mapId: number): boolean {
        const state = this.getBossFightState(mapId);
        return state === BOSS_FIGHT.open || state === BOSS_FIGHT.bagFull;
    }

    /** The ranking by damage to the bosses of an activity type, 0 for none. */
    getRankType(activityType: number): number {
        if (activityType === ACT_TYPE.worldBoss) return RANK_TYPE.worldBoss;
        if (activityType === ACT_TYPE.areaBoss) return RANK_TYPE.mapBoss;
        return activityType === ACT_TYPE.godTrial ? RANK_TYPE.godTrial : 0;
    }

    // World bosses are fought in rounds, from 1

    getCurRound(activityType: number): number {
        return Math.max(1, activityType === ACT_TYPE.worldBoss ? new_world_boss_fight.Ins.getCurRound() : 1);
    }

    getMaxRound(activityType: number): number {
        return Math.max(1, activityType === ACT_TYPE.worldBoss ? new_world_boss_fight.Ins.getMaxRound() : 1);
    }

    getRound(mapId: number): number {
        return Math.max(1, new_world_boss_fight.Ins.getRound(mapId) ?? 1);
    }

    isInTime(mapId: number): boolean {
        return s_map.Ins.GetActTypeById(mapId) === ACT_TYPE.worldBoss && new_world_boss_fight.Ins.isBossInTime(mapId);
    }

    /** The quality that a boss is drawn in, 1 to 6. */
    getMapQua(mapId: number): number {
        const map = s_map.Ins.Query(mapId);
        if (map?.activity_type === ACT_TYPE.worldBoss) return getNewWorldBossQua(map.needlev);
        return map?.activity_type === ACT_TYPE.areaBoss ? GetPeoPleBossQua(map.needlev) : 3;
    }
}
