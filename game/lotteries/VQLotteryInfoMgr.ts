import { i64, Ins, MsgRecord, Observer, u32, u8 } from '#core';
import {
    BitTest,
    EGG_TIME_MAX,
    EVT_RELOGIN,
    EVT_WHEEL_DOUBLE,
    EVT_WHEEL_FREE_DRAWS,
    EVT_WHEEL_TOTAL,
    SerTimeMgr,
    type Gains,
    type ShownItem,
} from '#game';

/** Draws and resets of a board; bit k of the flag is set when place k has been won. */
export class LotteryInfo extends MsgRecord({ u8Times: u8, u8ResetTimes: u8, i64GiftFlag: i64, u32Count: u32 }) {}

/** The event whose turn it is; only one is open at a time. */
export const DRAW_ACTIVITY = { none: 0, wheel: 1, eggs: 2, dice: 3, secondDice: 4 } as const;

/** What the draw boards share: the open draw event, the state of boxes and eggs, and what was won and is yet to be shown. */
export class VQLotteryInfoMgr {
    static get Ins(): VQLotteryInfoMgr {
        return Ins(VQLotteryInfoMgr);
    }

    /** One of `DRAW_ACTIVITY`. */
    OpenLottery: number = DRAW_ACTIVITY.none;

    /** What the last draw gave, until its board has shown it. */
    LotteryArr: ShownItem[] | null = null;
    LotteryObj: Gains | null = null;

    private lottery: LotteryInfo | null = null;
    private egg: LotteryInfo | null = null;
    private end = 0;
    private freeTime = 0;
    private total = 0;
    private double = false;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.OpenLottery = DRAW_ACTIVITY.none;
            this.lottery = this.egg = this.LotteryArr = this.LotteryObj = null;
            this.freeTime = this.total = 0;
            this.double = false;
        });
    }

    SetLotteryInfo(u8Times: number, u8ResetTimes: number, i64GiftFlag: number, u32Count: number): void {
        const lottery = this.GetLotteryInfo();
        lottery.u8Times = u8Times;
        lottery.u8ResetTimes = u8ResetTimes;
        lottery.i64GiftFlag = i64GiftFlag;
        lottery.u32Count = u32Count;
    }

    /** The boxes; all zero until the server has told. */
    GetLotteryInfo(): LotteryInfo {
        return (this.lottery ??= new LotteryInfo());
    }

    SetEggInfo(i64GiftFlag: number, u32Count: number): void {
        this.egg ??= new LotteryInfo();
        this.egg.i64GiftFlag = i64GiftFlag;
        this.egg.u32Count = u32Count;
    }

    get EggFlag(): number {
        return this.egg?.i64GiftFlag ?? 0;
    }

    get EggPoint(): number {
        return this.egg?.u32Count ?? 0;
    }

    /** Eggs broken in this cycle. */
    get EggPrg(): number {
        let broken = 0;
        for (let egg = 1; egg <= EGG_TIME_MAX; egg++) broken += Number(this.IsOpen(egg));
        return broken;
    }

    IsOpen(egg: number): boolean {
        return BitTest(this.EggFlag, egg);
    }

    get OpenRing(): boolean {
        return this.OpenLottery === DRAW_ACTIVITY.wheel;
    }
    get OpenEgg(): boolean {
        return this.OpenLottery === DRAW_ACTIVITY.eggs;
    }
    get OpenDice(): boolean {
        return this.OpenLottery === DRAW_ACTIVITY.dice;
    }
    get OpenSnow(): boolean {
        return this.OpenLottery === DRAW_ACTIVITY.secondDice;
    }

    /** In seconds. */
    SetEggTime(_start: number, end: number): void {
        this.end = end;
    }

    /** Seconds until the open event ends, below 0 once it has. */
    get LastTime(): number {
        return this.OpenLottery ? this.end - SerTimeMgr.Ins.NowRelSec : 0;
    }

    // The treasure wheel

    get FreeTime(): number {
        return this.freeTime;
    }
    set FreeTime(count: number) {
        this.freeTime = count;
        Observer.dispatchEvent(EVT_WHEEL_FREE_DRAWS);
    }

    get Total(): number {
        return this.total;
    }
    set Total(count: number) {
        this.total = count;
        Observer.dispatchEvent(EVT_WHEEL_TOTAL);
    }

    get Double(): boolean {
        return this.double;
    }
    set Double(on: boolean) {
        this.double = on;
        Observer.dispatchEvent(EVT_WHEEL_DOUBLE);
    }
}
