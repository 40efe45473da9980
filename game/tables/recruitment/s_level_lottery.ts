/*
 * Finds the levels of a lottery and tells which are open to the player. Lookups first narrow the
 * table to one lottery type through the private rows method, then pick by level, card or previewed
 * gift. The player's VIP level is read afresh on each check, so nothing here needs updating when
 * it changes.
 */
import { Ins } from '#core';
import { ATTR, MainCommon, ownAttr, RowOf, s_gift, TableOf, valuesOf, type Row } from '#game';

/** A level of a lottery; a player or a VIP level opens it. */
export class s_level_lottery_item extends RowOf({
    id: 0,
    lotter_type: 0,
    lottery_level: 0,
    lev_need: 0,
    normal_gift: 0,
    super_gift: 0,
    /** Draws until the super prize is certain. */
    need_count: 0,
    cost_item: 0,
    one_cost_num: 0,
    preview_gift: 0,
    preview_gift2: 0,
    vip_lev_need: 0,
    card_id_limit: 0,
    ten_cost_num: 0,
    need_count2: 0,
    super_gift2: 0,
    /** A ticket that pays as well. */
    replace_cost_item: 0,
}) {}

export class s_level_lottery extends TableOf(s_level_lottery_item) {
    static get Ins(): s_level_lottery {
        return Ins(s_level_lottery);
    }

    Query(type: number, level: number): s_level_lottery_item | undefined {
        return this.view(this.rows(type).find(row => this.look(row).lottery_level === level));
    }

    QueryByCardLimit(type: number, card: number): s_level_lottery_item | undefined {
        return this.view(this.rows(type).find(row => this.look(row).card_id_limit === card));
    }

    /** The highest level that is open to the player. */
    GetLevelFirst(type: number): number {
        const vip = ownAttr(ATTR.vipLevel);
        // VIP level and player level are followed apart, each keeping the lottery level of the
        // highest need met. If VIP opens level 4 and the player level opens level 5, the result is
        // 5.
        const byVip = { need: 0, level: 0 },
            byLev = { need: 0, level: 0 };
        for (const row of this.rows(type)) {
            const { vip_lev_need, lev_need, lottery_level } = this.look(row);
            // The need must exceed the best so far, which starts at 0, so a row with a need of 0
            // doesn't count on this path.
            if (vip_lev_need <= vip && vip_lev_need > byVip.need) {
                byVip.need = vip_lev_need;
                byVip.level = lottery_level;
            }
            if (lev_need > byLev.need && MainCommon.CheckOpen(lev_need)) {
                byLev.need = lev_need;
                byLev.level = lottery_level;
            }
        }
        return Math.max(byVip.level, byLev.level);
    }

    CheckOpenLevAndVip(type: number, level: number, showTip = false): boolean {
        const row = this.Query(type, level);
        // VIP is tested first, so a tip can come up only when the VIP level falls short.
        return !!row && (ownAttr(ATTR.vipLevel) >= row.vip_lev_need || MainCommon.CheckOpen(row.lev_need, 1, showTip));
    }

    QueryLev(type: number, level: number): number {
        return this.Query(type, level)?.lev_need ?? 0;
    }

    QueryVipLev(type: number, level: number): number {
        return this.Query(type, level)?.vip_lev_need ?? 0;
    }

    /** The lottery level to show to a player who wants an item. */
    GetOrderByGift(item: number, type: number): number {
        const row = item
            ? this.rows(type).find(it => {
                  const { lev_need, preview_gift } = this.look(it);
                  // The player level alone is tested here, and the first matching row wins.
                  return MainCommon.CheckOpen(lev_need) && s_gift.Ins.QueryIncludeNum(preview_gift, item) > 0;
              })
            : undefined;
        // Without an item, or when no open level previews it, the highest open level is shown.
        return row ? this.look(row).lottery_level : this.GetLevelFirst(type);
    }

    private rows(type: number): Row[] {
        return valuesOf<Row>(this.dicData).filter(row => this.look(row).lotter_type === type);
    }
}
