import { Ins } from '#core';

/** Draws of each lottery. @stub lotteries */
export class LotteryMgr {
    static get Ins(): LotteryMgr {
        return Ins(LotteryMgr);
    }

    SetLottery(_info: { lotteryType: number; total: number; today: number; leftFree: number }): void {}
}
