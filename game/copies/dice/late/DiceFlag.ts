import { Ins } from '#core';
import { EVT_DICE_THROWS, EVT_DRAW_ACTIVITY, FLAG, FlagBase, type FlagTriggers } from '#game';
import { DicMgr, openDiceBoard } from '#late';

/** A throw is left on the open board, until that board was seen. */
export class DiceFlag extends FlagBase {
    static get Ins(): DiceFlag {
        return Ins(DiceFlag);
    }

    override flagID = FLAG.dice;
    private seenBoard = 0;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_DICE_THROWS, EVT_DRAW_ACTIVITY] };
    }

    protected override forgetRole(): void {
        this.seenBoard = 0;
    }

    setClick(): void {
        this.seenBoard = openDiceBoard();
        this.OnNotifyToUpdate();
    }

    override UpdateOp(): void {
        const board = openDiceBoard();
        this.Reset();
        // The next day of the board lights the dot again.
        if (!board) this.seenBoard = 0;
        this.Set(board !== this.seenBoard && DicMgr.Ins.GetLeftNum(board) > 0);
    }
}
