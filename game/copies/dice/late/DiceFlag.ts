import { Ins } from '#core';
import { EVT_DICE_THROWS, EVT_DRAW_ACTIVITY, FLAG, FlagBase, type FlagTriggers } from '#game';
import { DicMgr, openDiceBoard } from '#late';

/** A throw is left on the open board, until that board was seen. */
export class DiceFlag extends FlagBase {
    static get Ins(): DiceFlag {
        return Ins(DiceFlag);
    }

    override flagID = FLAG.dice;
    private isSeen = false;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_DICE_THROWS, EVT_DRAW_ACTIVITY] };
    }

    protected override forgetRole(): void {
        this.isSeen = false;
    }

    setClick(): void {
        this.isSeen = true;
        this.OnNotifyToUpdate();
    }

    override UpdateOp(): void {
        const board = openDiceBoard();
        this.Reset();
        this.Set(!this.isSeen && !!board && DicMgr.Ins.GetLeftNum(board) > 0);
    }
}
