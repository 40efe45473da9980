import { Message, MsgRecord, Observer, i32, many, rec, reply, requests, rest, u32, u8 } from '#core';
import { EVT_WEEK_LUCK, EVT_WEEK_LUCK_GOT, EVT_WEEK_LUCK_RESET, MSG_TYPE, ui, UIFlyWndMgr, WeekLuckMgr, WND } from '#game';

const ask = requests(MSG_TYPE.Lottery);

/** Lottery types whose result has its own window. */
const SHOWN_LOTTERIES = [1, 2, 3];

export class DrawnItem extends MsgRecord({ itemType: u32, item_data: u32 }) {}

/** Lotteries, and the cards of the week's luck. */
export class MsgLottery extends Message {
    static AskLottery = ask<[lotteryType: number, count: number]>(1, u8, i32);
    static GetWeekLuckReq = ask<[place: number]>(7, u8);
    static BuyWeekLuckReq = ask<[count: number, lotteryType: number]>(12, u8, i32);
    static ResetWeekLuckReq = ask<[lotteryType: number]>(14, i32);

    /** One list for all draws: the result window shows the latest. */
    static readonly cacheArr: DrawnItem[] = [];

    static reply2 = reply([i32, u8, many(u8, rec(DrawnItem))], (lotteryType, result, items) => {
        const { cacheArr } = MsgLottery;
        cacheArr.splice(0, cacheArr.length, ...items);
        if (!result) UIFlyWndMgr.Ins.openErrorTipWindow2(34000662);
        else if (SHOWN_LOTTERIES.includes(lotteryType)) ui.openForArr(WND.drawResult, cacheArr);
    });

    static reply8 = reply([u8, u8], (result, place) => {
        if (result === 1) Observer.dispatchEvent(EVT_WEEK_LUCK_GOT, place);
        else UIFlyWndMgr.Ins.openErrorTipWindow2(40007918);
    });

    static reply10 = reply([rest], r => WeekLuckMgr.Ins.ParseLuckInfos(r));
    static reply11 = reply([], () => Observer.dispatchEvent(EVT_WEEK_LUCK));
    static reply13 = reply([i32, u8], (_type, result) => {
        if (result !== 1) UIFlyWndMgr.Ins.openErrorTipWindow2(40007919);
    });

    static reply15 = reply([u8, i32], result => {
        if (result === 1) Observer.dispatchEvent(EVT_WEEK_LUCK_RESET);
        else UIFlyWndMgr.Ins.openErrorTipWindow2(40007920);
    });
}
