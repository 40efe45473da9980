import { i32, i64, Ins, MsgRecord, Observer, str, u32, u8 } from '#core';
import {
    _MAX_NAMESIZE,
    EVT_LOTTERIES,
    EVT_LOTTERY_DRAWS,
    EVT_LOTTERY_FREE_DRAWS,
    EVT_LOTTERY_LOG,
    EVT_LOTTERY_STAGE,
    EVT_RELOGIN,
} from '#game';

export class GeneralLotteryItem extends MsgRecord({
    lotteryType: u8,
    lotteryNum: u32,
    freeNum: u8,
    freeNumRecoverTime: i64,
    DailyLotteryNum: u32,
}) {}

/** A notable win of any player. */
export class GeneralLotteryLog extends MsgRecord({ userName: str(_MAX_NAMESIZE), itemType: i64, itemNum: i32 }) {}

/** The codes by which the server changes one field of a lottery. */
export const LOTTERY_FIELD = { lotteryNum: 1, freeNum: 2, freeNumRecoverTime: 3, DailyLotteryNum: 4 } as const;

/** These show their stage on the main city's marks. */
const hasStages = (type: number) => (type >= 11 && type <= 15) || (type >= 21 && type <= 25);

/** Counters, free draws and win logs of the lotteries that the server runs by one rule. */
export class GeneralLotteryMgr {
    static get Ins(): GeneralLotteryMgr {
        return Ins(GeneralLotteryMgr);
    }

    private readonly info = new Map<number, GeneralLotteryItem>();
    private readonly log = new Map<number, GeneralLotteryLog[]>();
    /** The lottery whose log is arriving, 0 for none. */
    private lockType = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.info.clear();
            this.log.clear();
            this.lockType = 0;
        });
    }

    SetInfo(items: GeneralLotteryItem[]): void {
        for (const item of items) {
            this.info.set(item.lotteryType, item);
            if (hasStages(item.lotteryType)) Observer.dispatchEvent(EVT_LOTTERY_STAGE);
        }
        Observer.dispatchEvent(EVT_LOTTERIES);
    }

    UpdInfo(type: number, code: number, value: number): void {
        const item = this.info.get(type),
            field = (Object.keys(LOTTERY_FIELD) as (keyof typeof LOTTERY_FIELD)[]).find(it => LOTTERY_FIELD[it] === code);
        if (!item || !field) return;
        item[field] = value;
        Observer.dispatchEvent(field === 'freeNum' || field === 'freeNumRecoverTime' ? EVT_LOTTERY_FREE_DRAWS : EVT_LOTTERY_DRAWS);
    }

    /** Begins a new log; `SetLog` appends to it. */
    ClearLog(type: number): void {
        this.lockType = type;
        if (type) this.log.set(type, []);
    }

    SetLog(wins: GeneralLotteryLog[]): void {
        if (!this.lockType) return;
        this.GetLog(this.lockType).push(...wins);
        Observer.dispatchEvent(EVT_LOTTERY_LOG);
    }

    GetLog(type: number): GeneralLotteryLog[] {
        return this.log.get(type) ?? [];
    }

    GetLotteryItem(type: number): GeneralLotteryItem | undefined {
        return this.info.get(type);
    }

    GetFreeTime(type: number): number {
        return this.info.get(type)?.freeNum ?? 0;
    }

    GetTotalNum(type: number): number {
        return this.info.get(type)?.lotteryNum ?? 0;
    }
}
