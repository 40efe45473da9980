import { Ins } from '#core';
import { cellsFrom, KeyTable, RowOf } from '#game';

/** Names and icons that an item has for the jobs from the second on: two columns for each job. */
export class s_item_ext_item extends RowOf({ id: 0, name2: '', icon2: 0 }) {
    /** The player's job, set at the end of every login. */
    static JOB_TYPE = 1;

    GetNameByJob(): string {
        return cellsFrom(this, 'name2', Infinity, 2)[s_item_ext_item.JOB_TYPE - 2] ?? '';
    }

    GetIconTypeByJob(): number {
        return cellsFrom(this, 'icon2', Infinity, 2)[s_item_ext_item.JOB_TYPE - 2] ?? 0;
    }

    /** True when icons may depend on the job. */
    static NeedRdr(): boolean {
        return s_item_ext_item.JOB_TYPE !== 1;
    }

    static RdrIconType(iconType: number, ext?: s_item_ext_item | null): number {
        return s_item_ext_item.NeedRdr() && ext ? ext.GetIconTypeByJob() : iconType;
    }
}

export class s_item_ext extends KeyTable(s_item_ext_item) {
    static get Ins(): s_item_ext {
        return Ins(s_item_ext);
    }
}
