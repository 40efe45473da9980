import { Ins } from '#core';
import { keyTable, RowOf, s_team, valuesOf, type Dic, type Row } from '#game';

/** What a couple hands over at a level, and how many more times may be bought. */
export class s_couple_chuangong_item extends RowOf({ level: 0, exp: 0, max_count: 0 }) {}

export class s_couple_chuangong extends keyTable(s_couple_chuangong_item) {
    static get Ins(): s_couple_chuangong {
        return Ins(s_couple_chuangong);
    }

    private readonly nextDicInfo: Dic<number> = {};
    private maxLev = 0;

    /** The next level that allows more. */
    getNextCountLev(level: number): number {
        return (this.nextDicInfo[level] ??= Math.max(this.firstAbove(this.query(level)?.max_count ?? 0), level + 1));
    }

    /** The level that allows the most, as far as the team can rise. */
    getMaxCountLev(): number {
        if (!this.maxLev) {
            const most = Math.max(0, ...valuesOf<Row>(this.dicData).map(row => this.look(row).max_count));
            this.maxLev = most && Math.min(this.firstAbove(most - 1), s_team.Ins.maxLev);
        }
        return this.maxLev;
    }

    private firstAbove(count: number): number {
        return this.look(valuesOf<Row>(this.dicData).find(row => this.look(row).max_count > count))?.level ?? 0;
    }
}
