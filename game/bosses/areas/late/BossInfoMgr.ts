import { i32, Ins, MsgRecord, Observer, u8 } from '#core';
import { EVT_RELOGIN, getLeftTime2MMSS, s_map, SerTimeMgr, ui } from '#game';
import { TEXT } from '#texts';

/** The count-down ends a little late, so that the boss is back when it does. */
const MARGIN_SECONDS = 0.3;

/** A boss that many players fight, and that comes back some time after its death. */
export class WorldBossData extends MsgRecord({
    nMapId: i32,
    /** Health in percent. */
    nCurHpPer: u8,
    /** In server seconds. */
    nLastDeathTime: i32,
    /** Players who have struck it. */
    nAtkAmount: u8,
}) {
    get map_type(): number {
        return s_map.Ins.Query(this.nMapId)?.activity_type ?? 0;
    }

    /** When it comes back, in server seconds. */
    get reborn_time(): number {
        const map = s_map.Ins.Query(this.nMapId);
        return map ? this.nLastDeathTime + map.reborn_time : 0;
    }

    isDead(): boolean {
        return this.nCurHpPer <= 0;
    }

    /** Seconds until it is back; 0 while it lives. */
    getLeftTime(): number {
        return this.isDead() ? Math.max(0, Math.floor(this.reborn_time - SerTimeMgr.Ins.NowRelSec + MARGIN_SECONDS)) : 0;
    }

    getLeftTimeDesc(): string {
        return getLeftTime2MMSS(this.getLeftTime());
    }

    getStateDesc(): string {
        return this.isDead() ? this.getLeftTimeDesc() : ui.text(TEXT.bossCanBeFought);
    }
}

/** The bosses that live on shared maps. */
export class BossInfoMgr {
    static get Ins(): BossInfoMgr {
        return Ins(BossInfoMgr);
    }

    private readonly typeDicInfo = new Map<number, WorldBossData>();
    /** By activity type, in the order in which the server first told of them. */
    private readonly bossDicInfo = new Map<number, WorldBossData[]>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.typeDicInfo.clear();
            this.bossDicInfo.clear();
        });
    }

    getBossInfo(mapId: number): WorldBossData | undefined {
        return this.typeDicInfo.get(mapId);
    }

    getBossInfos(mapType: number): WorldBossData[] | undefined {
        return this.bossDicInfo.get(mapType);
    }

    /** -1 for a boss that isn't listed. */
    getIndex(boss: WorldBossData | null | undefined): number {
        return boss ? (this.getBossInfos(boss.map_type)?.findIndex(it => it.nMapId === boss.nMapId) ?? -1) : -1;
    }

    updBossInfo(boss: WorldBossData): void {
        const list = this.getBossInfos(boss.map_type) ?? [],
            at = this.getIndex(boss);
        this.bossDicInfo.set(boss.map_type, list);
        list[at < 0 ? list.length : at] = boss;
    }

    parseBossInfo(boss: WorldBossData): void {
        this.typeDicInfo.set(boss.nMapId, boss);
        this.updBossInfo(boss);
    }

    parseBossInfos(bosses: WorldBossData[]): void {
        for (const boss of bosses) this.parseBossInfo(boss);
    }
}
