import { Ins } from '#core';
import { KeyTable, RowOf, type Dic, type Row } from '#game';

/** A box of the jade pavilion. */
export class s_lottery_box4_item extends RowOf({
    id: 0,
    act_type: 0,
    number: 0,
    lev: 0,
    effectiveTimes: 0,
    duration: 0,
    completion_type: 0,
    itemId: 0,
    p_price: 0,
    o_price: 0,
    giftId: 0,
    /** 0 for all builds but that of the mini-games. */
    sdk_type: 0,
}) {}

export class s_lottery_box4 extends KeyTable(s_lottery_box4_item) {
    static get Ins(): s_lottery_box4 {
        return Ins(s_lottery_box4);
    }

    private readonly obj1: Dic<Row[]> = {};
    private readonly obj2: Dic<Row[]> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { act_type, sdk_type } = this.look(row);
        ((sdk_type ? this.obj2 : this.obj1)[act_type] ??= []).push(row);
    }

    GetActData(actType: number): Row[] {
        return this.obj1[actType] ?? [];
    }

    /** The rows of the mini-game build. */
    GetXYXActData(actType: number): Row[] {
        return this.obj2[actType] ?? [];
    }
}
