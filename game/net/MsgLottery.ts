import { Message, MsgRecord, i32, many, rec, reply, requests, u32, u8 } from '#core';
import { MSG_TYPE, ui, WND } from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.Lottery);

/** Lottery types whose result has its own window. */
const SHOWN_LOTTERIES = [1, 2, 3];

export class DrawnItem extends MsgRecord({ itemType: u32, item_data: u32 }) {}

export class MsgLottery extends Message {
    static AskLottery = ask<[lotteryType: number, count: number]>(1, u8, i32);

    /** One list for all draws: the result window shows the latest. */
    static readonly cacheArr: DrawnItem[] = [];

    static reply2 = reply([i32, u8, many(u8, rec(DrawnItem))], (lotteryType, result, items) => {
        const { cacheArr } = MsgLottery;
        cacheArr.splice(0, cacheArr.length, ...items);
        if (!result) ui.refuse(TEXT.drawFailed);
        else if (SHOWN_LOTTERIES.includes(lotteryType)) ui.openForArr(WND.drawResult, cacheArr);
    });
}
