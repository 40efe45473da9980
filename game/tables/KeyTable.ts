import { VQDataMgrBase, type Row, type VQDataBase } from '#game';

/**
 * A table that is asked by its key. With its row view it is complete:
 *
 *     export class s_team extends KeyTable<s_team_item> {
 *         static get Ins(): s_team { return Ins(s_team); }
 *         item = s_team_item;
 *     }
 */
export abstract class KeyTable<V extends VQDataBase> extends VQDataMgrBase {
    /** The class of the table's row views. */
    abstract readonly item: new (row?: Row | null) => V;

    /** The row of a key: a view that may be kept, or with keep off one that is valid until the next such look-up. */
    Query(key: string | number, keep = true): V | undefined {
        return this.FrmItem(key, this.item, keep);
    }
}
