import { Ins } from '#core';

/** Red dots of the lotteries. @stub lotteries */
export class LotteryFlag {
    static get Ins(): LotteryFlag {
        return Ins(LotteryFlag);
    }

    Notify(): void {}
}
