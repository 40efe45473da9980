import { Ins } from '#core';
import { BattleMgr, cellsFrom, RowOf, TableOf } from '#game';

export class s_common_item extends RowOf({ id: 0, type: 0, value0: 0 }) {
    /** Numbers and texts. */
    get values(): any[] {
        return cellsFrom(this, 'value0');
    }

    getCfgVal(i: number): any {
        return this.values[i];
    }
}

/** Small lists of parameters, grouped by a type. */
export class s_common extends TableOf(s_common_item) {
    static get Ins(): s_common {
        return Ins(s_common);
    }

    private readonly typeMap = this.rowsBy('type');

    override OnInitDone(resName: string, free?: boolean): boolean {
        BattleMgr.Ins.onFreeVipInfo();
        return super.OnInitDone(resName, free);
    }

    /**
     * Value `index` of the first row whose leading values are the given ones. Without any, the values of a type count on
     * from one row to the next.
     */
    getCfgVal(type: number, index: number, ...leading: unknown[]): any {
        const lists = this.typeMap[type]?.map(row => this.look(row).values);
        if (!lists) return undefined;
        if (leading.length) return lists.find(list => leading.every((value, i) => String(list[i]) === String(value)))?.[index];
        const width = lists[0].length;
        return lists[Math.floor(index / width)]?.[index % width];
    }
}
