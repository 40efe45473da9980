import { Ins } from '#core';

/** The treasure wheel. */
export class WndLotteryExCopy {
    static get Ins(): WndLotteryExCopy {
        return Ins(WndLotteryExCopy);
    }

    queryLotteryActInfo(): void {}
}
