import { Ins } from '#core';
import { RowOf, s_item_type, TableOf, type s_item_type_item } from '#game';

export class s_french_ball_item extends RowOf({ id: 0, itemType: 0, costId: 0, costNum: 0, giftId: 0, needTime: 0, icon: '' }) {
    get CanOpenByCost(): boolean {
        return !this.costId || !this.costNum || !this.needTime;
    }
}

/** Balls that are opened at a cost, by their item type. */
export class s_french_ball extends TableOf(s_french_ball_item) {
    static get Ins(): s_french_ball {
        return Ins(s_french_ball);
    }

    private readonly obj = this.rowBy('itemType');

    Query(itemType: number): s_french_ball_item | undefined {
        return this.view(this.obj[itemType]);
    }

    QueryCostItemByID(itemType: number): s_item_type_item | undefined {
        const ball = this.Query(itemType);
        return ball && s_item_type.Ins.Query(ball.costId);
    }

    QueryCostNumItemByID(itemType: number): number {
        return this.Query(itemType)?.costNum ?? 0;
    }

    QueryIconByID(itemType: number): string {
        return this.Query(itemType)?.icon ?? '';
    }
}
