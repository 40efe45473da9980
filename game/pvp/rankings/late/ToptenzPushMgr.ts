import { i32, i64, i8, Ins, MsgRecord, Observer, str, u32, u8, UIMgr } from '#core';
import { _MAX_NAMESIZE, EVT_RELOGIN, RANK_PUSH_TOP_3, TOPTENZ_YESTERDAY_RESULT_NOTIFY, ui, VQTimerMgr, WND } from '#game';

/** A player at the top, as the server announces him. Places count from 0; −1 is none. */
export class TopUserInfo extends MsgRecord({
    idUser: i64,
    szName: str(_MAX_NAMESIZE),
    battlePower: i64,
    lookface: u32,
    vip: u8,
    battlePowerToptenzPos: u8,
    friendToptenzPos: i8,
    petToptenzPos: i8,
    /** A ranking of the server's first days that he leads too; 0 for none. */
    svrBeginToptenzType: u32,
    svrBeginToptenzPos: i32,
}) {}

/** A place of yesterday's ranking; empty behind the last one. */
export class ToptenzUserName extends MsgRecord({ szName: str(_MAX_NAMESIZE) }) {}

/** How a ranking stood at the day's close: the first names, the own place from 0, and the date as YYMMDD. */
export interface YesterdayResult {
    rankType: number;
    names: string[];
    ownPosition: number;
    date: number;
}

const NEXT_PUSH_MS = 1;

/** News about the rankings that come unasked: leading players, one after another, and yesterday's result. */
export class ToptenzPushMgr {
    static get Ins(): ToptenzPushMgr {
        return Ins(ToptenzPushMgr);
    }

    static atLogin(): void {
        ToptenzPushMgr.Ins.showResult();
    }

    private queue: TopUserInfo[] = [];
    private result: YesterdayResult | null = null;
    /** The result was not shown yet. */
    isHaveData = false;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.queue = [];
            this.result = null;
            this.isHaveData = false;
            VQTimerMgr.Ins.UnRegister(this.showNext, this);
        });
    }

    addUsers(users: readonly TopUserInfo[]): void {
        this.queue.push(...users);
        this.showNext();
    }

    /** The oldest first. */
    getRankData(): readonly TopUserInfo[] {
        return this.queue;
    }

    /** The oldest was shown: the next one follows. */
    delRankData(): void {
        this.queue.shift();
        if (this.queue.length) VQTimerMgr.Ins.Register(this.showNext, this, NEXT_PUSH_MS);
    }

    private showNext(): void {
        VQTimerMgr.Ins.UnRegister(this.showNext, this);
        if (RANK_PUSH_TOP_3 && this.queue.length && !UIMgr.Ins.IsWndOpn(WND.topPlayerPush)) UIMgr.Ins.OpenWindow(WND.topPlayerPush);
    }

    setResult(result: YesterdayResult): void {
        this.result = { ...result, names: result.names.filter(Boolean) };
        this.isHaveData = true;
        this.showResult();
    }

    getResult(): YesterdayResult | null {
        return this.result;
    }

    private showResult(): void {
        if (TOPTENZ_YESTERDAY_RESULT_NOTIFY && this.isHaveData) ui.openFor(WND.rankSettlement);
    }
}
