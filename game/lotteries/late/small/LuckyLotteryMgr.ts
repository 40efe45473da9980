import { i32, Ins, MsgRecord, Observer, str, u32, UIMgr } from '#core';
import { _MAX_NAMESIZE, AMDynInfoMgr, EVT_LUCKY_RECORDS, EVT_LUCKY_RESULT, EVT_RELOGIN, ui, WND, type Gains } from '#game';

/** A draw of any player. Their keys rise. */
export class LuckyRecord extends MsgRecord({ key: u32, name: str(_MAX_NAMESIZE), costItem: u32, costNum: i32, getNum: i32 }) {}

export const LUCKY_RECORDS = 30;

/** The daily draw on eight slots. The money won is held back until the light has stopped. */
export class LuckyLotteryMgr {
    static get Ins(): LuckyLotteryMgr {
        return Ins(LuckyLotteryMgr);
    }

    /** The slot that was won, from 1. */
    StopIndex = 0;
    LuckyList: LuckyRecord[] = [];
    private gains: Gains = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.LuckyList = [];
            this.gains = {};
        });
    }

    /** The last record that is known. */
    get Key(): number {
        return this.LuckyList.at(-1)?.key ?? 0;
    }

    /** What each slot pays, from the first. */
    readonly amounts: readonly number[] = [3000, 10000, 3000, 5000, 2000, 1500, 2000, 5000];

    /** Keeps the gains until the light stops on them. If the turntable was closed meanwhile, they are shown at once. */
    storeLucky(gains: Gains): void {
        if (UIMgr.Ins.IsWndOpn(WND.luckyTurntable)) this.gains = gains;
        else ui.openFor(WND.drawResult, gains);
    }

    /** Lets go of what was held back, and returns it. */
    flyLucky(): Gains {
        const { gains } = this;
        this.gains = {};
        AMDynInfoMgr.Ins.LockLuky = false;
        return gains;
    }

    /** @param slot 0 for a refusal */
    setResult(slot: number): void {
        this.StopIndex = slot;
        Observer.dispatchEvent(EVT_LUCKY_RESULT);
    }

    addRecords(records: LuckyRecord[]): void {
        const news = records.filter(it => it.key > this.Key);
        if (!news.length) return;
        this.LuckyList = [...this.LuckyList, ...news].slice(-LUCKY_RECORDS);
        Observer.dispatchEvent(EVT_LUCKY_RECORDS);
    }
}
