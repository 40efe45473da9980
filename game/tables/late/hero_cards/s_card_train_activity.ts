import { Ins } from '#core';
import { _SD, RowOf, TableOf, type Row } from '#game';

export class s_card_train_activity_item extends RowOf({
    id: 0,
    mainType: 0,
    rank: 0,
    package_id: 0,
    emoney: 0,
    /** What the package saves is shown from the price as well. */
    save_emoney: _SD(4),
}) {}

/** Training packages on offer, by card main type and rank. */
export class s_card_train_activity extends TableOf(s_card_train_activity_item) {
    static get Ins(): s_card_train_activity {
        return Ins(s_card_train_activity);
    }

    private readonly typeArr = this.rowsBy('mainType');

    QueryByMainType(mainType: number): Row[] {
        return this.typeArr[mainType] ?? [];
    }

    QueryCardTrainItem(mainType: number, rank: number): s_card_train_activity_item | undefined {
        return this.view(this.typeArr[mainType]?.find(row => this.look(row).rank === rank));
    }
}
