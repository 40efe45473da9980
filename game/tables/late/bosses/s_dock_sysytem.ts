/*
 * Answers level, cost order and open state for the berths of each boat, from rows grouped by boat.
 * Lookups by boat and position run through `QueryEx`. Whether a berth is open isn't held here but
 * asked of `DockMgr` on each call, so the lists of closed berths follow the player's progress.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, valuesOf, type Dic, type Row } from '#game';
import { DockMgr } from '#late';

/**
 * The level reported for a berth without a row, so that it reads as far too high rather than as 0.
 */
const NEVER = 99999;

/** A berth of a boat. */
export class s_dock_sysytem_item extends RowOf({
    id: 0,
    boat_id: 0,
    /** Counted from 1. */
    boat_pos: 0,
    open_lev: 0,
    buy_lev: 0,
    cost_num: 0,
    gift_id: 0,
    /** Berths are bought in this order. */
    order: 0,
}) {
    get isOpen(): boolean {
        // The table counts positions from 1 and `DockMgr` from 0, so berth 1 is asked for as 0.
        return DockMgr.Ins.IsOpen(this.boat_id, this.boat_pos - 1);
    }
}

export class s_dock_sysytem extends KeyTable(s_dock_sysytem_item) {
    static get Ins(): s_dock_sysytem {
        return Ins(s_dock_sysytem);
    }

    private readonly obj = this.rowsBy('boat_id');

    getBoatObj(): Dic<Row[]> {
        // This is the table's own grouping, which the other lookups read too; callers must not
        // change it.
        return this.obj;
    }

    GetOpenLev(boat: number, pos: number): number {
        return this.QueryEx(boat, pos)?.open_lev ?? NEVER;
    }

    GetBuyLev(boat: number, pos: number): number {
        return this.QueryEx(boat, pos)?.buy_lev ?? NEVER;
    }

    QueryEx(boat: number, pos: number): s_dock_sysytem_item | undefined {
        return this.view(this.obj[boat]?.find(row => this.look(row).boat_pos === pos));
    }

    getOrder(boat: number, pos: number): number {
        // An order of 0 also becomes 1, not just that of a missing berth.
        return this.QueryEx(boat, pos)?.order || 1;
    }

    /** The boat's berths that aren't open yet. */
    GetBuyArr(boat: number): number[] {
        // Yields the first cell of each row, its id, not the position.
        return (this.obj[boat] ?? []).filter(row => !this.look(row).isOpen).map(row => row[0]);
    }

    GetBoatPos(boat: number): number {
        return this.obj[boat]?.length ?? 0;
    }

    /** All berths, or those not open yet, in the order in which they are bought. */
    getAllArrByOrder(onlyClosed: boolean): Row[] {
        const rows = valuesOf(this.obj)
            .flat()
            .filter(row => !onlyClosed || !this.look(row).isOpen);
        // `filter` has already made a new array, so sorting in place leaves the grouped rows as
        // they were.
        return rows.sort((a, b) => this.look(a).order - this.GetItem2(b).order);
    }
}
