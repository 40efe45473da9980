import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

/** A cell of a dice board. */
export class s_dice_game_item extends RowOf({
    pos: 0,
    /** 1 for a gift. */
    event: 0,
    param: 0,
    /** The board. */
    etype: 0,
}) {}

export class s_dice_game extends TableOf(s_dice_game_item) {
    static get Ins(): s_dice_game {
        return Ins(s_dice_game);
    }

    private readonly epos = this.rowsBy('etype');

    /** @param index the cell's place on its board, from 0 */
    Query(index: number, board = 1): s_dice_game_item | undefined {
        const row = this.epos[board]?.[index];
        return this.fresh(row);
    }

    GetPosNum(board: number): number {
        return this.epos[board]?.length ?? 0;
    }
}
