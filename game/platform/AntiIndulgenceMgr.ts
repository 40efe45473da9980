import { Ins, Observer } from '#core';
import {
    EVT_LOGIN,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    FORBID_OPN_BEG_T,
    FORBID_OPN_END_T,
    FORBID_OPN_FLAG,
    GetNumberFlagOpenDate,
    getTimeServer_HHMMSS,
    LIMIT_ONLINE_TIMER_HOLIDAYS,
    MINUTE_MS,
    OK_ONLY,
    SDKProxy,
    SerTimeMgr,
    USER_DATA,
    UserDataMgr,
    VQTimerMgr,
    WndConfirm,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** Limits the daily play time and keeps players out at night. It is started only where the page switches it on. */
export class AntiIndulgenceMgr {
    static get Ins(): AntiIndulgenceMgr {
        return Ins(AntiIndulgenceMgr);
    }

    readonly onlineTimer = LIMIT_ONLINE_TIMER_HOLIDAYS;
    isShowConfirm = false;
    private _isRunning = false;

    start(): void {
        Observer.addEventListener(EVT_LOGIN, this.onLoginEnd, this);
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
        Observer.addEventListener(EVT_SERVER_DAY, this.onDayPass, this);
    }

    get isRunning(): boolean {
        return this._isRunning;
    }
    /** Starts the countdown from zero, or stops it. */
    set isRunning(v: boolean) {
        this._isRunning = v;
        this.isShowConfirm = false;
        this.resetOnlineTimer();
    }

    /** Today's play time is used up. */
    get hasShown(): boolean {
        return UserDataMgr.Ins.GetData(USER_DATA.playTimeUsedUntil) > SerTimeMgr.Ins.NowRelSec;
    }

    private onLoginEnd(): void {
        if (this.IsForbidTime(FORBID_OPN_FLAG, FORBID_OPN_BEG_T, FORBID_OPN_END_T)) this.showForbidConfirm();
        else if (this.hasShown) this.showConfirm();
        else this.isRunning = true;
    }

    private onRelogin(): void {
        this.isRunning = false;
    }

    private onDayPass(): void {
        this.isRunning = true;
    }

    private resetOnlineTimer(): void {
        if (this.isRunning) VQTimerMgr.Ins.Register(this.onOnlineTimer, this, this.onlineTimer, 1);
        else VQTimerMgr.Ins.UnRegister(this.onOnlineTimer, this);
    }

    private onOnlineTimer(): void {
        if (this.hasShown) return;
        UserDataMgr.Ins.SetData(USER_DATA.playTimeUsedUntil, SerTimeMgr.Ins.GetTodayMaxTS());
        this.showConfirm();
    }

    showConfirm(): void {
        this.isRunning = false;
        this.logOutAfter(ui.text(TEXT.minorPlayTimeUsed, this.onlineTimer / MINUTE_MS));
    }

    showForbidConfirm(): void {
        this.logOutAfter(ui.text(TEXT.minorNightRest));
    }

    private logOutAfter(text: string): void {
        const sdk = SDKProxy.Ins;
        WndConfirm.Ins.openFor(text, OK_ONLY, sdk, sdk.Logout, sdk.Logout);
        this.isShowConfirm = true;
    }

    /** Times are HHMMSS, both included; an end before the beginning lies in the next day. */
    IsForbidTime(weekdays: number, begin: number, end: number): boolean {
        if (GetNumberFlagOpenDate(weekdays, SerTimeMgr.Ins.ServerDate.getDay()) < 0) return false;
        const now = getTimeServer_HHMMSS();
        return begin <= end ? now >= begin && now <= end : now >= begin || now <= end;
    }
}
