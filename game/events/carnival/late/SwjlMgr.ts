import { Ins, Observer } from '#core';
import {
    BsnsSerInfoMgr,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    EVT_LOGIN,
    EVT_MERGE_LOGIN_BOUGHT,
    EVT_RELOGIN,
    SWJL_CFG,
    ui,
    UIFlyWndMgr,
    type BsnsSerInfo,
} from '#game';
import { claimAllSteps, MsgVX4, s_server_merge_swjl, s_server_merge_swjl_item } from '#late';
import { TEXT } from '#texts';

/** The tabs of the carnival. */
export const CARNIVAL = { login: 1, recharge: 2, challenge: 3, lottery: 4, ranking: 5 } as const;
/** First activity type of each tab; each run of the event takes the next one. */
const FIRST_TYPES: Readonly<Record<number, number>> = { 1: 11060, 2: 11080, 3: 2540, 4: 2560, 5: 11100 };
const MOST_RUNS = 20;
const NONE = -1;

/** The carnival of merged servers, which comes again and again: five announced activities, one for each of its tabs. */
export class SwjlMgr {
    static get Ins(): SwjlMgr {
        return Ins(SwjlMgr);
    }
    static atLogin(): void {
        SwjlMgr.Ins.checkActIdx();
    }

    /** The present run, from 0. */
    private actIdx = NONE;
    /** Decides which gifts the carnival has. */
    private mergeFlag = 0;

    constructor() {
        for (const event of [EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST, EVT_LOGIN]) Observer.addEventListener(event, this.checkActIdx, this);
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.actIdx = NONE;
            this.mergeFlag = 0;
        });
        this.checkActIdx();
    }

    private checkActIdx(): void {
        const run = Array.from({ length: MOST_RUNS }, (_, i) => i).find(i => BsnsSerInfoMgr.Ins.IsValid(FIRST_TYPES[CARNIVAL.login] + i));
        if (run === undefined || run === this.actIdx) return;
        this.actIdx = run;
        MsgVX4.AskMergeSwjlGetFlagReq().send();
    }

    getActIdx(): number {
        return this.actIdx;
    }
    getMergeFlag(): number {
        return this.mergeFlag;
    }

    // Activities

    /** The carnival runs as long as this activity does. */
    get CurCheckAct(): number {
        return FIRST_TYPES[CARNIVAL.lottery] + this.actIdx;
    }
    isOpen(): boolean {
        return BsnsSerInfoMgr.Ins.IsValid(this.CurCheckAct);
    }
    getLeftTime(): number {
        return this.isOpen() ? BsnsSerInfoMgr.Ins.GetLeftTime(this.CurCheckAct) : 0;
    }
    getCurActs(): number[] {
        return this.actIdx < 0 ? [] : Object.values(FIRST_TYPES).map(first => first + this.actIdx);
    }
    /** @param tab one of `CARNIVAL` */
    getActByTab(tab: number): number {
        return this.actIdx < 0 ? 0 : FIRST_TYPES[tab] + this.actIdx;
    }

    // Login gifts: the first is free

    private get purchases(): BsnsSerInfo | null {
        return BsnsSerInfoMgr.Ins.GetInfo(this.getActByTab(CARNIVAL.login));
    }
    /** Nothing until it is known which gifts are bought, as after midnight: the free one would seem to be next. */
    getItem(): s_server_merge_swjl_item | undefined {
        return this.purchases ? s_server_merge_swjl.Ins.getByFlag(this.mergeFlag) : undefined;
    }
    private get bought(): number {
        return this.purchases?.curPrg1 ?? 0;
    }
    /** The gift that is next, from 0; the last one once all are bought. */
    getBuyLoginIdx(): number {
        return Math.min(this.bought, s_server_merge_swjl_item.MAX_BUY_TIME - 1);
    }
    isAllLoginBuy(): boolean {
        return this.bought >= s_server_merge_swjl_item.MAX_BUY_TIME;
    }
    getBuyLoginGift(): number | undefined {
        return this.getItem()?.getGift(this.getBuyLoginIdx());
    }
    getBuyLoginCost(): readonly number[] {
        return SWJL_CFG.buy_login_cost[this.getBuyLoginIdx()];
    }

    /** Claims every step of an activity that waits. */
    OnOneKeyGetByActType(type: number): void {
        claimAllSteps(type);
    }

    // Answers

    parseMergeSwjlGetFlagRet(flag: number): void {
        this.mergeFlag = flag;
    }

    parseMergeSwjlBuyLoginRet(result: number): void {
        Observer.dispatchEvent(EVT_MERGE_LOGIN_BOUGHT, result);
        if (result) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.carnivalPackBought);
        else ui.refuse(TEXT.carnivalPurchaseFailed);
    }
}
