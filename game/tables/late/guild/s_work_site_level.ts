/*
 * Indexes the levels of work sites by site and level, and finds a level either directly or by the
 * queue size or position count it offers. The searches scan one site's levels in the order that
 * valuesOf gives and stop at the first match. A row asks the table for its site's top level to
 * tell whether it is the last.
 */
import { Ins } from '#core';
import { cellsFrom, RowOf, TableOf, valuesOf } from '#game';

export class s_work_site_level_item extends RowOf({
    id: 0,
    work_site: 0,
    lv: 0,
    levelup_cost_item_type1: 0,
    levelup_cost_item_num1: 0,
    levelup_cost_item_type2: 0,
    levelup_cost_item_num2: 0,
    levelup_cost_item_type3: 0,
    levelup_cost_item_num3: 0,
    levelup_time: 0,
    base_product: 0,
    work_time: 0,
    max_queue: 0,
    max_award_cache: 0,
    max_profit: 0,
    profit_pos_num: 0,
    time_pos_num: 0,
    min_time: 0,
}) {
    /** Type, number, type, number ... */
    get levelup_cost_items(): number[] {
        return cellsFrom(this, 'levelup_cost_item_type1', 6);
    }

    /**
     * Compares with the table's top level at each read, so the table has to be loaded before this
     * is used.
     */
    get isMaxLv(): boolean {
        return this.lv === s_work_site_level.Ins.QueryMaxLv(this.work_site);
    }

    /** @param kind 1 positions for profit, 2 for time */
    queryPosNum(kind: number): number | undefined {
        return kind === 1 ? this.profit_pos_num : kind === 2 ? this.time_pos_num : undefined;
    }
}

export class s_work_site_level extends TableOf(s_work_site_level_item) {
    static get Ins(): s_work_site_level {
        return Ins(s_work_site_level);
    }

    /** Site, level. */
    private readonly obj = this.rowBy('work_site', 'lv');

    /**
     * Needs an exact level; one past the top gives undefined rather than the top row.
     */
    Query(site: number, lv: number): s_work_site_level_item | undefined {
        return this.view(this.obj[site]?.[lv]);
    }

    /**
     * Takes the last row as the highest, which holds only while valuesOf lists the levels in
     * rising order. A site without rows gives 0.
     */
    QueryMaxLv(site: number): number {
        return this.look(valuesOf(this.obj[site]).at(-1))?.lv ?? 0;
    }

    /** The lowest level with a queue of that size. */
    queryByMaxQueue(site: number, size: number): s_work_site_level_item | undefined {
        return this.view(valuesOf(this.obj[site]).find(row => this.look(row).max_queue === size));
    }

    /**
     * The count must match exactly. A kind other than 1 or 2 finds nothing, since its position
     * number is undefined.
     */
    queryByMaxPosNum(site: number, kind: number, count: number): s_work_site_level_item | undefined {
        return this.view(valuesOf(this.obj[site]).find(row => this.look(row).queryPosNum(kind) === count));
    }

    /**
     * 0 means that no level of the site has a queue of exactly this size.
     */
    queryLvByMaxQueue(site: number, size: number): number {
        return this.queryByMaxQueue(site, size)?.lv ?? 0;
    }
}
