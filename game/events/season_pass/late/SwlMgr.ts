import { flag, Ins, MsgRecord, Observer, u32, u8 } from '#core';
import {
    DAY_SECONDS,
    EVT_RELOGIN,
    EVT_SEASON_PASS,
    EVT_SEASON_PASS_AWARD_GOT,
    EVT_SEASON_PASS_AWARD_REFUSED,
    EVT_SEASON_PASS_EXP_BOUGHT,
    EVT_SEASON_PASS_EXP_REFUSED,
    EVT_SEASON_PASS_LEVEL_UP,
    GOD_KING_CFG,
    MainCommon,
    s_achieve,
    SerTimeMgr,
    ui,
    UIFlyWndMgr,
} from '#game';
import { MsgVX2, s_swl_lev, s_swl_task, type s_swl_lev_item } from '#late';
import { TEXT } from '#texts';

/** `exp` counts from the season's begin. */
export class d_swl_lev_info extends MsgRecord({ lev: u8, exp: u32 }) {}

/** The highest levels whose gifts are taken. */
export class d_swl_award_info extends MsgRecord({ got_base_lev: u8, has_buy_unlocked: flag, got_advance_lev: u8 }) {}

/** The sets of tasks in force. */
export class d_swl_task_type extends MsgRecord({ daily_task_type: u32, weekly_task_type: u32, monthly_task_type: u32 }) {
    /** @param period 1 the day, 2 the week, 3 the month */
    getTaskType(period: number): number | undefined {
        return [this.daily_task_type, this.weekly_task_type, this.monthly_task_type][period - 1];
    }
}

const PERIODS = [1, 2, 3];
/** The texts for success and failure. */
const BUY_RESULT = [TEXT.passExpBought, TEXT.passExpPurchaseFailed] as const,
    CLAIM_RESULT = [TEXT.passAwardClaimed, TEXT.passAwardClaimFailed] as const;

function tell(isOk: boolean, [success, failure]: readonly [number, number]): void {
    if (isOk) UIFlyWndMgr.Ins.openSuccessTipWindow2(success);
    else ui.refuse(failure);
}

/** The pass of a month: tasks raise its level, and each level has a gift, and a second one for those who have bought it. */
export class SwlMgr {
    static get Ins(): SwlMgr {
        return Ins(SwlMgr);
    }

    lev_info = new d_swl_lev_info();
    award_info = new d_swl_award_info();
    task_type = new d_swl_task_type();
    readonly cfg = GOD_KING_CFG;
    /** The first record of a login is no rise. */
    private hasInitLevInfo = false;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.lev_info = new d_swl_lev_info();
            this.award_info = new d_swl_award_info();
            this.task_type = new d_swl_task_type();
            this.hasInitLevInfo = false;
        });
    }

    isOpen(showTip = false): boolean {
        return MainCommon.CheckOpen(GOD_KING_CFG.open_lev, GOD_KING_CFG.open_day, showTip);
    }

    /** Seconds until the month ends, by the server's clock. */
    get left_time(): number {
        const date = SerTimeMgr.Ins.ServerDate,
            daysInMonth = new Date(Date.UTC(date.getFullYear(), date.getMonth() + 1, 0)).getUTCDate();
        return Math.ceil(SerTimeMgr.Ins.getLeftTimeToday() + (daysInMonth - date.getDate()) * DAY_SECONDS);
    }

    /** The second gifts are bought. */
    get has_advance_unlocked(): boolean {
        return this.award_info.has_buy_unlocked;
    }

    // Levels

    isMaxLev(showTip = false): boolean {
        const isMax = this.lev_info.lev >= s_swl_lev.Ins.maxLev;
        if (isMax && showTip) ui.refuse(TEXT.passAtHighestLevel);
        return isMax;
    }
    getMoreExpByLev(level: number): number {
        return Math.max(0, (s_swl_lev.Ins.queryByLev(level)?.req_exp ?? 0) - this.lev_info.exp);
    }
    getNextLevReqExp(): number {
        return this.getMoreExpByLev(this.lev_info.lev + 1);
    }
    getMaxLevMoreExp(): number {
        return this.getMoreExpByLev(s_swl_lev.Ins.maxLev);
    }
    getNextLevItem(): s_swl_lev_item | undefined {
        return s_swl_lev.Ins.queryByLev(this.lev_info.lev + 1);
    }

    // What waits to be taken

    hasLevAwardCanGet(showTip = false): boolean {
        const { got_base_lev, got_advance_lev } = this.award_info,
            can = this.lev_info.lev > (this.has_advance_unlocked ? Math.min(got_base_lev, got_advance_lev) : got_base_lev);
        return can || (showTip && ui.refuse(TEXT.nothingToClaim));
    }
    hasDailyAwardCanGet(): boolean {
        const goal = s_achieve.Ins.QueryItemByAchieveType(GOD_KING_CFG.dailyGiftAchieveType);
        return !!goal && goal.CanGet() && !goal.IsDone();
    }
    hasTaskAwardCanGet(periods: readonly number[] = PERIODS): boolean {
        const tasks = periods.flatMap(period => s_swl_task.Ins.queryIdsByTaskType(this.task_type.getTaskType(period) ?? 0));
        return tasks.some(id => s_swl_task.Ins.query(id)?.can_award);
    }

    // Requests

    /** Takes the gifts of all levels reached. */
    reqQuickAward(): void {
        if (this.hasLevAwardCanGet(true)) MsgVX2.AskSwlQuickAward().send();
    }

    /** Returns whether the purchase was asked for. */
    reqBuyExp(count: number): boolean {
        if (this.isMaxLev(true)) return false;
        if (count > this.getMaxLevMoreExp()) return ui.refuse(TEXT.passExpMoreThanNeeded);
        const { swlExpCostItem, swlExpPrice } = GOD_KING_CFG;
        return MainCommon.requireItems(swlExpCostItem, swlExpPrice * count) && MsgVX2.AskSwlBuyExp(count).send();
    }

    // Answers

    setLevInfo(info: d_swl_lev_info): void {
        const rises = this.hasInitLevInfo && info.lev > this.lev_info.lev;
        this.lev_info = info;
        this.hasInitLevInfo = true;
        if (rises) Observer.dispatchEvent(EVT_SEASON_PASS_LEVEL_UP);
        Observer.dispatchEvent(EVT_SEASON_PASS);
    }
    setAwardInfo(info: d_swl_award_info): void {
        this.award_info = info;
        Observer.dispatchEvent(EVT_SEASON_PASS);
    }
    setTaskType(types: d_swl_task_type): void {
        this.task_type = types;
        Observer.dispatchEvent(EVT_SEASON_PASS);
    }
    setBuyExpRet(isOk: boolean): void {
        Observer.dispatchEvent(isOk ? EVT_SEASON_PASS_EXP_BOUGHT : EVT_SEASON_PASS_EXP_REFUSED);
        tell(isOk, BUY_RESULT);
    }
    setGetAwardRet(isOk: boolean): void {
        Observer.dispatchEvent(isOk ? EVT_SEASON_PASS_AWARD_GOT : EVT_SEASON_PASS_AWARD_REFUSED);
        tell(isOk, CLAIM_RESULT);
    }
}
