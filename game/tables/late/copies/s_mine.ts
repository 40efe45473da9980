import { Ins } from '#core';
import { _SD, ATTR, cellsFrom, KeyTable, ownAttr, RowOf, s_gift, type Row, type s_gift_item } from '#game';

const PUBLIC = 2;

/** A mine and what it produces. Each of its four gifts takes a player level. */
export class s_mine_item extends RowOf({
    id: 0,
    mine_type: 0,
    mine_quality: 0,
    item_type: 0,
    /** `award_rate` pieces each `award_interval`. */
    award_interval: 0,
    award_rate: 0,
    gift_interval: 0,
    gift_lev1: 0,
    gift1: 0,
    gift_lev2: 0,
    gift2: 0,
    gift_lev3: 0,
    gift3: 0,
    gift_lev4: 0,
    gift4: 0,
    robot_map: 0,
    page_order: 0,
    grid_x: 0,
    grid_y: 0,
    desc: '',
    img: '',
    reap: 0,
}) {
    readonly gift_lev_bg = this.places.gift_lev1;
    readonly gift_lev_ed = this.places.gift_lev4;

    get isPublic(): boolean {
        return this.mine_type === PUBLIC;
    }

    /** The first item of the highest gift that the player's level reaches. */
    get giftItem(): s_gift_item | undefined {
        const lev = ownAttr(ATTR.level),
            i = cellsFrom(this, 'gift_lev1', 4, 2).findLastIndex(need => need && need <= lev);
        return i < 0 ? undefined : s_gift.Ins.QueryImmFirst(cellsFrom(this, 'gift1', 4, 2)[i]);
    }
}

export class s_mine extends KeyTable(s_mine_item) {
    static get Ins(): s_mine {
        return Ins(s_mine);
    }

    private readonly pageObj = this.rowsBy('page_order');
    private pageMax = 0;

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { page_order } = this.look(row);
        this.pageMax = Math.max(this.pageMax, page_order);
    }

    QueryName(id: number): string {
        return this.Query(id)?.desc ?? '';
    }

    GetImg(id: number): string {
        return this.Query(id)?.img ?? '';
    }

    GetPageInfo(page: number): Row[] {
        return this.pageObj[page] ?? [];
    }

    GetPageId(page: number): number[] {
        return this.GetPageInfo(page).map(row => row[0]);
    }

    GetPageMax(): number {
        return this.pageMax;
    }

    /** What a mine has produced after a time. */
    GetAwardNum(id: number, time: number): number {
        const mine = this.Query(id);
        return mine ? Math.floor((mine.award_rate * time) / mine.award_interval) : 0;
    }

    GetGiftNum(id: number, time: number): number {
        const mine = this.Query(id);
        return mine ? Math.floor(time / mine.gift_interval) * (mine.giftItem?.item_data ?? 0) : 0;
    }
}
