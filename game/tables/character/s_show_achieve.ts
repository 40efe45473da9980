import { Ins } from '#core';
import { KeyTable, RowOf, type Dic, type Row } from '#game';

/** An achievement that a player's page shows. */
export class s_show_achieve_item extends RowOf({
    id: 0,
    typeId: 0,
    achName: '',
    /** 1 for the page's first group. */
    showType: 0,
    achVal: 0,
    img_id: 0,
}) {}

export class s_show_achieve extends KeyTable(s_show_achieve_item) {
    static get Ins(): s_show_achieve {
        return Ins(s_show_achieve);
    }

    private readonly userDicData = this.rowsBy('typeId');

    QueryByType(typeId: number): Row[] {
        return this.userDicData[typeId] ?? [];
    }

    QueryShowTypeByTypeId(typeId: number): number {
        return this.look(this.userDicData[typeId]?.[0])?.showType ?? 1;
    }

    getUserInfo(): Dic<Row[]> {
        return this.userDicData;
    }
}
