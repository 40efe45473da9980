import { Ins } from '#core';
import { KeyTable, MainCommon, RowOf, s_item_type } from '#game';

export class s_amulet_recast_item extends RowOf({
    id: 0,
    amulet_type: 0,
    quality: 0,
    cost_item1: 0,
    cost_num1: 0,
    cost_item2: 0,
    cost_num2: 0,
    cost_item3: 0,
    cost_num3: 0,
    dismantle_cost_item1: 0,
    dismantle_cost_num1: 0,
}) {
    /** The first cost of a recast that the player lacks and can buy on the spot. */
    get canFastBuyType(): { itemtype: number; item_data: number } | null {
        const costs = [
            [this.cost_item1, this.cost_num1],
            [this.cost_item2, this.cost_num2],
            [this.cost_item3, this.cost_num3],
        ];
        const lacking = costs.find(([item, count]) => s_item_type.Ins.CanFastBuy(item) && !MainCommon.CheckItemNumEx(item, count));
        return lacking ? { itemtype: lacking[0], item_data: lacking[1] } : null;
    }
}

/** What recasting an amulet's skill costs, and taking the amulet apart. */
export class s_amulet_recast extends KeyTable(s_amulet_recast_item) {
    static get Ins(): s_amulet_recast {
        return Ins(s_amulet_recast);
    }

    private readonly types = this.rowsBy('amulet_type');

    QueryByQua(amuletType: number, quality: number): s_amulet_recast_item | undefined {
        return this.view(this.types[amuletType]?.find(row => this.look(row).quality === quality));
    }
}
