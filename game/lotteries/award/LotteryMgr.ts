import { Ins, Observer } from '#core';
import { EVT_LOTTERY_RECORD } from '#game';

/** The draws of one lottery. */
export interface LotteryItem {
    lotteryType: number;
    total: number;
    today: number;
    leftFree: number;
}

/** Draws of each lottery, as the server last told them. */
export class LotteryMgr {
    static get Ins(): LotteryMgr {
        return Ins(LotteryMgr);
    }

    readonly obj: Record<number, LotteryItem | undefined> = {};

    SetLottery(info: LotteryItem): void {
        this.obj[info.lotteryType] = info;
        Observer.dispatchEvent(EVT_LOTTERY_RECORD);
    }

    IsFree(lotteryType: number): boolean {
        return (this.obj[lotteryType]?.leftFree ?? 0) > 0;
    }
}
