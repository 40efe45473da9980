import { Ins } from '#core';
import type { Gains } from '#game';

/** What the lotteries remember. @stub lotteries */
export class VQLotteryInfoMgr {
    static get Ins(): VQLotteryInfoMgr {
        return Ins(VQLotteryInfoMgr);
    }

    LotteryObj: Gains = {};

    OpenRing = false;

    readonly OpenLottery: number = 0;

    /** Seconds until the open lottery ends. */
    readonly LastTime: number = 0;
}
