import { Ins } from '#core';
import { _SD, RowOf, TableOf, type Dic, type Row } from '#game';

/** A step of a guide that points at a control. */
export class s_guide_item extends RowOf({
    id: 0,
    achieve_type: 0,
    achieve_value: 0,
    /** Rows without one only start a guide. */
    index: 0,
    x: 0,
    y: 0,
    w: 0,
    h: 0,
    skinClass: '',
    skinCtrl: '',
    desc: '',
    /** ms */
    delay: _SD(11, 0),
    flip_x: _SD(12, 0),
    flip_y: _SD(13, 0),
}) {}

/** Guides by id and by the achievement that starts them; the steps run in the order of the file. */
export class s_guide extends TableOf(s_guide_item) {
    static get Ins(): s_guide {
        return Ins(s_guide);
    }

    override dicData: Dic<Row[]> = {};
    private readonly achieve2ArrMap: Dic<Dic<Row[]>> = {};

    override parseItem(row: Row): void {
        const { id, index, achieve_type, achieve_value } = this.look(row),
            steps = (this.dicData[id] ??= []);
        if (index > 0) steps.push(row);
        ((this.achieve2ArrMap[achieve_type] ??= {})[achieve_value] ??= []).push(row);
    }

    Query(id: number): Row[] | undefined {
        return this.dicData[id];
    }

    QueryByAchieves(type: number, value: number): Row[] | undefined {
        return this.achieve2ArrMap[type]?.[value];
    }
}
