import { Ins } from '#core';
import { KeyTable, MainCommon, RowOf } from '#game';

export class s_achieve_limit_item extends RowOf({
    achType: 0,
    lev: 0,
    openDay: 0,
    /** Map that must have been fought. */
    mapId: 0,
}) {}

/** What opens the achievements of a type; types without a row are open. */
export class s_achieve_limit extends KeyTable(s_achieve_limit_item) {
    static get Ins(): s_achieve_limit {
        return Ins(s_achieve_limit);
    }

    AchOpenLev(type: number): number {
        return this.Query(type)?.lev ?? 0;
    }

    AchOpenDay(type: number): number {
        return this.Query(type)?.openDay ?? 0;
    }

    AchMapId(type: number): number {
        return this.Query(type)?.mapId ?? 0;
    }

    checkOpen(type: number, showTip = false): boolean {
        const row = this.Query(type);
        return !row || MainCommon.CheckOpen(row.lev, row.openDay, showTip);
    }
}
