import { Event, player, Timer } from '#engine';
import { Ins, mtime, Observer, UIMgr, VQTimeMgr } from '#core';
import {
    ChatInfoMgr,
    DAY_SECONDS,
    DynFlag,
    EVT_LOGIN,
    EVT_RECONNECTED,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    EVT_SERVER_TICK,
    EVT_TIME_OF_DAY,
    MsgTimeSyn,
    SerDate,
    VQComStr,
    WND,
} from '#game';
import { TEXT } from '#texts';

const HEARTBEAT_DT = 15000;
/** Every night at this time the server may be restarted, and players are told so. The day has changed at midnight. */
const NOTICE = { from: 42000, to: 43000, text: TEXT.dailyUpdateNotice };

/** The game server's clock and calendar. */
export class SerTimeMgr {
    static get Ins(): SerTimeMgr {
        return Ins(SerTimeMgr);
    }

    /** Server clock minus device clock in ms. */
    TimeDifValve = 0;
    /** Day of the month at the last sync; 0 before the first one of a login. */
    ServerDay = 0;
    private m_todayHHMMSS = -1;
    private m_prevHHMMSS = -1;
    private readonly m_serTimeChgInterval = 20000;
    private readonly m_scheduleMap = new Set<number>();
    private readonly TimerHeartbeat = new Timer(HEARTBEAT_DT);
    private readonly TimerSerTimeChg = new Timer(this.m_serTimeChgInterval);
    private readonly m_ServerDate = new SerDate();
    private readonly m_tmpServerDate = new SerDate();

    constructor() {
        this.TimerHeartbeat.addEventListener(Timer.TICK, this.Heartbeat, this);
        this.TimerSerTimeChg.addEventListener(Timer.TICK, this.OnSerTimeChg, this);
        Observer.addEventListener(EVT_LOGIN, this.OnLogin, this);
        Observer.addEventListener(EVT_RELOGIN, this.OnRelogin, this);
        Observer.addEventListener(EVT_RECONNECTED, this.syncAgain, this);
        player.stage.addEventListener(Event.ACTIVATE, this.syncAgain, this);
        VQTimeMgr.Ins.onJump = ms => {
            // Nothing ends or begins before the server has said what time it is.
            if (!this.TimerHeartbeat.running) return;
            this.TimeDifValve -= ms;
            this.Heartbeat();
        };
    }

    /** Takes the server's time, in seconds since 1970. */
    SetTimeDifValve(seconds: number): void {
        this.TimeDifValve = seconds * 1000 - mtime();
        const day = this.ServerDate.getDate();
        if (this.ServerDay && this.ServerDay !== day) Observer.dispatchEvent(EVT_SERVER_DAY);
        this.ServerDay = day;
        if (this.m_todayHHMMSS === -1) this.OnSerTimeChg();
    }

    GetTimeDifValve(): number {
        return this.TimeDifValve;
    }

    /** Server time in ms since 1970. */
    get NowRel(): number {
        return mtime() + this.TimeDifValve;
    }

    /** Server time in whole seconds since 1970. */
    get NowRelSec(): number {
        return Math.floor(this.NowRel / 1000);
    }

    /** The server's date and time of day. One shared object: read it at once. */
    get ServerDate(): SerDate {
        return this.m_ServerDate.setMoment(this.NowRel);
    }

    /** The server's date at a time in seconds. Another shared object. */
    GetSerDateByTS(seconds: number): SerDate {
        return this.m_tmpServerDate.setMoment(seconds * 1000);
    }

    /** A new date that shows the server's date and time in the device's own zone. */
    FrmDateWithZone(): Date {
        const d = this.ServerDate;
        return new Date(d.getFullYear(), d.getMonth(), d.getDate(), d.getHours(), d.getMinutes(), d.getSeconds(), d.getMilliseconds());
    }

    GetServerDay(): number {
        return this.ServerDay;
    }

    /** Time of day of the last tick as one number; -1 before the first. */
    GetTodayHHMMSS(): number {
        return this.m_todayHHMMSS;
    }

    /** The server's next midnight, in seconds since 1970. */
    GetTodayMaxTS(): number {
        return Math.round(this.NowRel / 1000 + this.getLeftTimeToday());
    }

    /** Seconds to the next midnight of the server. */
    getLeftTimeToday(): number {
        return DAY_SECONDS - this.ServerDate.sinceMidnight / 1000;
    }

    /** Asks for an event each day at a time of day (hhmmss). */
    scheduleInDay(time: number): void {
        this.m_scheduleMap.add(time);
    }

    unscheduleInDay(time: number): void {
        this.m_scheduleMap.delete(time);
    }

    Heartbeat(): void {
        MsgTimeSyn.CreateGetTime().send();
    }

    /** Asks for the time anew: one that waited for the page to wake up, or for a new connection, is wrong. */
    private syncAgain(): void {
        if (this.TimerHeartbeat.running) this.Heartbeat();
    }

    private OnLogin(): void {
        this.TimerHeartbeat.start();
        this.TimerSerTimeChg.start();
    }

    private OnRelogin(): void {
        this.ServerDay = 0;
        this.m_todayHHMMSS = this.m_prevHHMMSS = -1;
        this.TimerHeartbeat.reset();
        this.TimerSerTimeChg.reset();
    }

    private OnSerTimeChg(): void {
        this.m_prevHHMMSS = this.m_todayHHMMSS;
        const now = (this.m_todayHHMMSS = this.ServerDate.HHMMSS);
        if (DynFlag.RcCfgLoaded && now >= NOTICE.from && now <= NOTICE.to && !UIMgr.Ins.IsWndVisible(WND.broadcast))
            ChatInfoMgr.Ins.AddSys(VQComStr.Ins.Get(NOTICE.text), true);
        Observer.dispatchEvent(EVT_SERVER_TICK);
        this.checkSchedule();
    }

    /** On the first tick after a login the times of the last two hours count as passed just now. */
    private checkSchedule(): void {
        const now = this.m_todayHHMMSS,
            prev = this.m_prevHHMMSS;
        for (const t of [...this.m_scheduleMap].sort((a, b) => a - b)) {
            const due = prev === -1 ? now >= t && now - t < this.m_serTimeChgInterval : now >= t && prev < t;
            if (due) Observer.dispatchEvent(EVT_TIME_OF_DAY, t);
        }
    }
}
