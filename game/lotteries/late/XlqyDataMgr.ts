import { Ins } from '#core';

/** The treasure draw in force. @stub lotteries */
export class XlqyDataMgr {
    static get Ins(): XlqyDataMgr {
        return Ins(XlqyDataMgr);
    }

    GetCurLotteryType(): number {
        return 0;
    }

    GetXlqyTreasureRank(_lotteryType: number): number {
        return 0;
    }
}
