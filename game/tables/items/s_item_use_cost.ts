import { Ins } from '#core';
import { ATTR, KeyTable, ownAttr, RowOf, s_item_type, type Row } from '#game';

export class s_item_use_cost_item extends RowOf({
    itemType: 0,
    costItemType: 0,
    costItemNumber: 0,
    originalPrice: 0,
    pkgID: 0,
    /** The use request takes another method id. */
    showSwapSettle: 0,
    defaultOpenNum: 0,
}) {
    get needLevel(): number {
        return s_item_type.Ins.Query(this.itemType)?.use_lev ?? 0;
    }

    get meetLevelCondition(): boolean {
        return ownAttr(ATTR.level) >= this.needLevel;
    }

    get isFree(): boolean {
        return !this.costItemType || !this.costItemNumber;
    }
}

/** What items give when they are used, free or for another item. */
export class s_item_use_cost extends KeyTable(s_item_use_cost_item) {
    static get Ins(): s_item_use_cost {
        return Ins(s_item_use_cost);
    }

    QueryArr(itemType: number): Row | undefined {
        return this.dicData[itemType];
    }

    IsValidItem(itemType: number): boolean {
        return !!this.dicData[itemType];
    }

    getDefaultUseNum(itemType: number): number {
        return this.Query(itemType)?.defaultOpenNum ?? 0;
    }
}
