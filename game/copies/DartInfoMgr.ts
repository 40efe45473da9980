import { Ins } from '#core';

/** The player's dart escort. @stub copies */
export class DartInfoMgr {
    static get Ins(): DartInfoMgr {
        return Ins(DartInfoMgr);
    }

    /** The robbery was started from the hub of the timed activities. */
    isQuize = false;

    // What the main screen offers. @stub copies
    readonly isShowDartBtn: boolean = false;
    readonly isShowRobBtn: boolean = false;
    readonly isShowDartingBtn: boolean = false;
    readonly canFight: boolean = false;

    /** @stub copies */
    getDartInfo(): { circleNum: number; maxCircleNum: number } {
        return { circleNum: 0, maxCircleNum: 0 };
    }

    /** Seconds until the cart's next stop. @stub copies */
    getLeftTime(_withWait = false): number {
        return 0;
    }

    private readonly amounts = {
        buyShipTimes: 0,
        buyedRobAmount: 0,
        buyedRefreshAmount: 0,
        leftDartAmont: 0,
        leftRobAmount: 0,
        leftFreeRefreshAmount: 0,
        leftBuyRefreshAmount: 0,
    };

    getAmountInfo() {
        return this.amounts;
    }
}
