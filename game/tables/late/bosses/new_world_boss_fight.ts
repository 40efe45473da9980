import { Ins } from '#core';
import {
    cellsFrom,
    getCurHHMM,
    keyTable,
    NEW_WORLD_BOSS_INFO,
    NEW_WORLD_BOSS_MAX_ROUND,
    ONE_ROUND_NEW_WORLD_BOSS_MAX_NUM,
    RowOf,
    valuesOf,
    type Dic,
    type Row,
} from '#game';
import { MsgQOLM } from '#late';

export class new_world_boss_fight_item extends RowOf({ id: 0, beg1: 0, end1: 0, beg2: 0, end2: 0, round: 0, map1: 0 }) {
    /** Begin of daily window 1 or 2, as HHMM. */
    getNewWorldBossBeg(slot: number): number {
        return cellsFrom(this, 'beg1', NEW_WORLD_BOSS_MAX_ROUND, 2)[slot - 1] ?? 0;
    }

    /** End of a window, excluded. */
    getNewWorldBossEnd(slot: number): number {
        return cellsFrom(this, 'end1', NEW_WORLD_BOSS_MAX_ROUND, 2)[slot - 1] ?? 0;
    }

    /** Boss map 1 to 7. */
    getMapId(n: number): number {
        return cellsFrom(this, 'map1', ONE_ROUND_NEW_WORLD_BOSS_MAX_NUM)[n - 1] ?? 0;
    }

    get maps(): number[] {
        return cellsFrom(this, 'map1', ONE_ROUND_NEW_WORLD_BOSS_MAX_NUM).filter(Boolean);
    }

    /** The window that holds a time of day, 0 for none. */
    windowAt(hhmm: number): number {
        for (let slot = 1; slot <= NEW_WORLD_BOSS_MAX_ROUND; slot++)
            if (hhmm >= this.getNewWorldBossBeg(slot) && hhmm < this.getNewWorldBossEnd(slot)) return slot;
        return 0;
    }

    isRunning(hhmm: number): boolean {
        return this.windowAt(hhmm) > 0;
    }

    /** When the next window begins; after the day's last one that is the first of the next day. */
    nextBegin(hhmm: number): number {
        const begins = Array.from({ length: NEW_WORLD_BOSS_MAX_ROUND }, (_, i) => this.getNewWorldBossBeg(i + 1)),
            later = begins.filter(begin => begin > hhmm);
        return Math.min(...(later.length ? later : begins));
    }
}

/** Rounds of the new world boss. Its rows stand among the constants. */
export class new_world_boss_fight extends keyTable(new_world_boss_fight_item) {
    static get Ins(): new_world_boss_fight {
        return Ins(new_world_boss_fight);
    }

    override keyIndex = new_world_boss_fight_item.prototype.places.round;
    private readonly maps: Dic<number> = {};
    private maxRound = 0;

    constructor() {
        super();
        this.initData();
    }

    /** Reads the rounds, once. */
    initData(): void {
        if (!this.maxRound) for (const row of valuesOf<readonly number[]>(NEW_WORLD_BOSS_INFO)) if (row.length) this.parseItem(row as Row);
    }

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { round, maps } = this.look(row);
        this.maxRound = Math.max(this.maxRound, round);
        for (const map of maps) this.maps[map] = round;
    }

    getRound(mapId: number): number | undefined {
        return this.maps[mapId];
    }

    queryByMapId(mapId: number): new_world_boss_fight_item | undefined {
        const round = this.getRound(mapId);
        return round === undefined ? undefined : this.query(round);
    }

    isBossInTime(mapId: number): boolean {
        return !!this.queryByMapId(mapId)?.isRunning(getCurHHMM());
    }

    /** The round that runs now, 0 for none. */
    getCurRound(): number {
        const now = getCurHHMM();
        for (let round = 1; round <= this.maxRound; round++) if (this.query(round)?.isRunning(now)) return round;
        return 0;
    }

    getMaxRound(): number {
        return this.maxRound;
    }

    /** Asks the server for the HP of every boss. */
    queryBossInfo(): void {
        MsgQOLM.querySecretBossHpReq(valuesOf<Row>(this.dicData).flatMap(row => this.look(row).maps)).send();
    }
}
