import { Ins } from '#core';
import { BattleMgr, RowOf, TableOf } from '#game';

export class s_common_item extends RowOf({ id: 0, type: 0 }) {
    getCfgVal(i: number): any {
        return this.valOf(i + 2);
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
        const rows = this.typeMap[type];
        if (!rows) return undefined;
        if (leading.length) return rows.find(row => leading.every((value, i) => String(row[i + 2]) === String(value)))?.[index + 2];
        const width = rows[0].length - 2;
        return rows[Math.floor(index / width)]?.[(index % width) + 2];
    }
}
