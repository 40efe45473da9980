import { Ins } from '#core';
import { KeyTable, RowOf, s_equip } from '#game';

/** Pieces of one grade that combine into a new one. */
export class s_equip_compose_item extends RowOf({ id: 0, giftId: 0, begId: 0, endId: 0, needNum: 0, costItem: 0, costNum: 0 }) {}

export class s_equip_compose extends KeyTable(s_equip_compose_item) {
    static get Ins(): s_equip_compose {
        return Ins(s_equip_compose);
    }

    private readonly arr = this.allRows();

    /** The recipe that a piece goes into. Orange pieces, and those of the last class, go into none. */
    QueryByPiece(type: number): s_equip_compose_item | undefined {
        const recipe = this.Query(s_equip.Ins.QueryCLev(type));
        return recipe && recipe.begId <= type && type <= recipe.endId ? recipe : undefined;
    }

    /** The highest grade that may be asked for. */
    getMaxLen(): number {
        return this.arr.length;
    }
}
