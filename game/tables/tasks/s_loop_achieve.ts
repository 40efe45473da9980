import { Ins } from '#core';
import { _SD, RowOf, TableOf, type Row } from '#game';

/** An entry of the achievement events that come again and again. What `param1` and `param2` mean depends on the type. */
export class s_loop_achieve_item extends RowOf({
    id: 0,
    /** 1 drops on battle maps, 2 lottery, 3 recharge level. */
    type: 0,
    group: 0,
    order: 0,
    achieveType: 0,
    remain_day: 0,
    shop_type: 0,
    shop_remain_day: 0,
    param1: 0,
    param2: 0,
    rule: '',
    shop_name: '',
    drop_gift: _SD(8),
    shop_gift: _SD(9),
    rmb_pkg: _SD(8),
}) {}

export class s_loop_achieve extends TableOf(s_loop_achieve_item) {
    static get Ins(): s_loop_achieve {
        return Ins(s_loop_achieve);
    }

    readonly itemDataTree = this.rowBy('type', 'group', 'order');

    queryItem(type: number, group: number, order: number): s_loop_achieve_item | undefined {
        return this.view(this.itemDataTree[type]?.[group]?.[order]);
    }

    /** The rows of a type, or of one of its groups. */
    queryItems(type: number, group = 0): Row[] {
        return group ? this.getTreeDatas(this.itemDataTree, type, group) : this.getTreeDatas(this.itemDataTree, type);
    }

    /** The activities of a type, as views that may be kept. */
    itemsOfType(type: number): s_loop_achieve_item[] {
        return this.queryItems(type).map(row => this.view(row)!);
    }

    queryShopType(type: number, group: number, order: number): number | undefined {
        return this.queryItem(type, group, order)?.shop_type;
    }
}
