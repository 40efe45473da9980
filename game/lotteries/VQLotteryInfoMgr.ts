import { Ins } from '#core';
import type { Gains } from '#game';

/** What the lotteries remember. */
export class VQLotteryInfoMgr {
    static get Ins(): VQLotteryInfoMgr {
        return Ins(VQLotteryInfoMgr);
    }

    /** @stub lotteries */
    LotteryObj: Gains = {};

    /** @stub lotteries */
    OpenRing = false;

    /** @stub lotteries */
    readonly OpenLottery: number = 0;
}
