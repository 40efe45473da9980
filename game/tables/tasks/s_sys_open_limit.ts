import { Ins } from '#core';
import { MainCommon, RowOf, TableOf } from '#game';

/** When a system of the game opens, and when its entry begins to show. */
export class s_sys_open_limit_item extends RowOf({
    id: 0,
    open_day: 0,
    open_lev: 0,
    open_day_preview: 0,
    open_lev_preview: 0,
    /** Closed and hidden for all. */
    disabled: false,
    sViplev: 0,
    freeVipLev: 0,
}) {}

/** A system without a row is open. */
export class s_sys_open_limit extends TableOf(s_sys_open_limit_item) {
    static get Ins(): s_sys_open_limit {
        return Ins(s_sys_open_limit);
    }

    get(id: number): s_sys_open_limit_item | undefined {
        return this.at(id);
    }

    /** Whether the player may use a system; with showTip a refusal says why. skip asks only whether it is switched off. */
    checkOpen(id: number, showTip = false, skip = false): boolean {
        const row = this.get(id);
        if (!row || row.disabled || skip) return !row?.disabled;
        const { open_lev, open_day, sViplev, freeVipLev } = row;
        return (
            MainCommon.CheckOpen(open_lev, open_day, showTip) &&
            MainCommon.CheckVipLev(sViplev, showTip) &&
            MainCommon.CheckFreeVipLev(freeVipLev, showTip)
        );
    }

    /** Whether a system's entry shows, be it locked. */
    checkPreview(id: number, skip = false): boolean {
        const row = this.get(id);
        if (!row || row.disabled || skip) return !row?.disabled;
        return MainCommon.CheckOpen(row.open_lev_preview, row.open_day_preview);
    }

    getLev(id: number): number {
        return this.get(id)?.open_lev || 1;
    }

    getDay(id: number): number {
        return this.get(id)?.open_day || 1;
    }

    getSVipLev(id: number): number {
        return this.get(id)?.sViplev || 1;
    }
}
