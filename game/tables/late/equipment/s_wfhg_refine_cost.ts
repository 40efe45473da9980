import { Ins } from '#core';
import { KeyTable, MainCommon, RowOf, type Row } from '#game';

export class s_wfhg_refine_cost_item extends RowOf({ id: 0, card_type: 0, cost_item1: 0, cost_num1: 0, cost_item2: 0, cost_num2: 0 }) {}

/** What refining costs; found by row id and by card kind. */
export class s_wfhg_refine_cost extends KeyTable(s_wfhg_refine_cost_item) {
    static get Ins(): s_wfhg_refine_cost {
        return Ins(s_wfhg_refine_cost);
    }

    private readonly costArr = this.valuesIn('cost_item1', 'cost_item2');

    override parseItem(row: Row): void {
        super.parseItem(row);
        this.dicData[this.look(row).card_type] = row;
    }

    CanRefine(cardType: number, showTip = false): boolean {
        const cost = this.Query(cardType);
        return (
            !!cost &&
            MainCommon.CheckItemNumWithTip(cost.cost_item1, cost.cost_num1, showTip) &&
            MainCommon.CheckItemNumWithTip(cost.cost_item2, cost.cost_num2, showTip)
        );
    }

    get CostArr(): number[] {
        return this.costArr;
    }
}
