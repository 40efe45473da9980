import { Ins } from '#core';

/** The treasure wheel. @stub lotteries */
export class WndLotteryExCopy {
    static get Ins(): WndLotteryExCopy {
        return Ins(WndLotteryExCopy);
    }

    queryLotteryActInfo(): void {}
}
