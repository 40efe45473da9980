import { Ins } from '#core';
import { cellsFrom, getCurHHMM, keyTable, RowOf, SECRET_BOSS_INFO, SECRET_BOSS_MAX_ROUND, valuesOf, type Row } from '#game';
import { MsgQOLM } from '#late';

/** A secret boss and its windows of the day. */
export class secret_boss_fight_item extends RowOf({
    map_id: 0,
    /** The card that the player must own. */
    need_pet: 0,
    round: 0,
    /** As HHMM, the end excluded. */
    beg1: 0,
    end1: 0,
    beg2: 0,
    end2: 0,
}) {
    /** @param n counted from 1 */
    getSecretBossBeg(n: number): number {
        return cellsFrom(this, 'beg1', SECRET_BOSS_MAX_ROUND, 2)[n - 1] ?? 0;
    }

    getSecretBossEnd(n: number): number {
        return cellsFrom(this, 'end1', SECRET_BOSS_MAX_ROUND, 2)[n - 1] ?? 0;
    }
}

/** The secret bosses. Their rows are constants, filed on first use. */
export class secret_boss_fight extends keyTable(secret_boss_fight_item) {
    static get Ins(): secret_boss_fight {
        return Ins(secret_boss_fight);
    }

    private isInit = false;
    private readonly roundDicInfo = this.rowsBy('round');
    private maxRound = 0;

    initData(): void {
        if (this.isInit) return;
        this.isInit = true;
        for (const row of Object.values(SECRET_BOSS_INFO)) if (row?.length) this.parseItem([...row]);
    }

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { round } = this.look(row);
        this.maxRound = Math.max(this.maxRound, round);
    }

    getRounds(round: number): Row[] | undefined {
        return this.roundDicInfo[round];
    }

    getMaxRound(): number {
        return this.maxRound;
    }

    /** True in one of the boss's windows; the end minute is outside. */
    isBossInTime(mapId: number): boolean {
        const boss = this.query(mapId),
            now = getCurHHMM();
        for (let n = 1; boss && n <= SECRET_BOSS_MAX_ROUND; n++)
            if (boss.getSecretBossBeg(n) <= now && now < boss.getSecretBossEnd(n)) return true;
        return false;
    }

    /** The round in force, 0 for none. */
    getCurRound(): number {
        return this.look(valuesOf<Row>(this.dicData).find(row => this.isBossInTime(row[0])))?.round ?? 0;
    }

    /** Asks the server for the bosses' health. */
    queryBossInfo(): void {
        MsgQOLM.querySecretBossHpReq(Object.keys(this.dicData).map(Number)).send();
    }
}
