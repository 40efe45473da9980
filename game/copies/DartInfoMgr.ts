import { Ins } from '#core';

/** The player's dart escort. @stub copies */
export class DartInfoMgr {
    static get Ins(): DartInfoMgr {
        return Ins(DartInfoMgr);
    }

    /** The robbery was started from the hub of the timed activities. */
    readonly isQuize: boolean = false;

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
