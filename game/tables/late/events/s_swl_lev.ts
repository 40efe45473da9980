import { CacheMgr, Ins } from '#core';
import { RowOf, s_gift, s_gift_item, TableOf, type Row } from '#game';
import { SwlMgr } from '#late';

/** A level of the season pass. */
export class s_swl_lev_item extends RowOf({ id: 0, lev: 0, req_exp: 0, base_gift: 0, advance_gift: 0 }) {
    private readonly _giftItems: s_gift_item[] = [];

    baseGiftLocked(): boolean {
        return this.lev > SwlMgr.Ins.lev_info.lev;
    }

    advanceGiftLocked(): boolean {
        return this.baseGiftLocked() || !SwlMgr.Ins.has_advance_unlocked;
    }

    get can_get_base_gift(): boolean {
        return !this.baseGiftLocked() && !this.got_base_gift;
    }

    get can_get_advance_gift(): boolean {
        return !this.advanceGiftLocked() && !this.got_advance_gift;
    }

    get got_base_gift(): boolean {
        return SwlMgr.Ins.award_info.got_base_lev >= this.lev;
    }

    get got_advance_gift(): boolean {
        return SwlMgr.Ins.award_info.got_advance_lev >= this.lev;
    }

    /** All that the player gains at the level, one entry for each item; valid until the next call. */
    getGiftItems(): s_gift_item[] {
        CacheMgr.Clear(this._giftItems);
        const gifts = SwlMgr.Ins.has_advance_unlocked ? [this.base_gift, this.advance_gift] : [this.base_gift];
        for (const [itemtype, item_data] of sumGifts(gifts))
            this._giftItems.push(Object.assign(CacheMgr.New(s_gift_item), { itemtype, item_data }));
        return this._giftItems;
    }
}

/** Items and their numbers over several gifts, by item type. */
function sumGifts(gifts: number[]): [itemtype: number, item_data: number][] {
    const sums: Record<number, number> = {};
    for (const { itemtype, item_data } of gifts.flatMap(gift => s_gift.Ins.QueryImm(gift)))
        sums[itemtype] = (sums[itemtype] ?? 0) + item_data;
    return Object.entries(sums).map(([type, num]) => [Number(type), num]);
}

export class s_swl_lev extends TableOf(s_swl_lev_item) {
    static get Ins(): s_swl_lev {
        return Ins(s_swl_lev);
    }

    private readonly lev2arr_map = this.rowBy('lev');
    private readonly ids = this.valuesIn('id');
    maxLev = 0;
    private allExtraGifts: s_gift_item[] | undefined;

    override parseItem(row: Row): void {
        super.parseItem(row);
        this.maxLev = Math.max(this.maxLev, this.look(row).lev);
    }

    query(id: number): s_swl_lev_item | undefined {
        return this.at(id);
    }

    queryByLev(lev: number): s_swl_lev_item | undefined {
        return this.view(this.lev2arr_map[lev]);
    }

    queryAllIds(): number[] {
        return this.ids;
    }

    /** All that the advanced pass adds. */
    queryAllExtraGifts(): s_gift_item[] {
        return (this.allExtraGifts ??= sumGifts(this.ids.map(id => this.query(id)!.advance_gift)).map(([itemtype, item_data]) =>
            Object.assign(new s_gift_item(), { itemtype, item_data }),
        ));
    }
}
