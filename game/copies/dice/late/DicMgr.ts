import { Ins, Observer, UIMgr } from '#core';
import {
    AMDynInfoMgr,
    DICE_NUM_COST,
    DICE_NUM_COST2,
    EVT_DICE_CARDS,
    EVT_DICE_MONEY,
    EVT_DICE_POSITION,
    EVT_DICE_ROLLED,
    EVT_DICE_SPENDING,
    EVT_DICE_STEPS,
    EVT_DICE_THROWS,
    EVT_DRAW_ACTIVITY,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    ITEM,
    VQAttrObserver,
    WND,
    type Gains,
} from '#game';
import { MsgML2, openDiceBoard, type PosInfo } from '#late';

type ByBoard<T> = Record<number, T | undefined>;

/** The two dice boards as the server has them, and the results of throws that wait to be played. */
export class DicMgr {
    static get Ins(): DicMgr {
        return Ins(DicMgr);
    }

    static atLogin(): void {
        for (const board of [2, 1]) MsgML2.QueryDicePos(board).send();
        DicMgr.Ins.askForThrows();
    }

    /** Asks how many throws are left: a new day and what the player spends bring more. */
    private askForThrows(): void {
        const board = openDiceBoard();
        if (board) MsgML2.QueryDiceLeft(board).send();
    }

    private curPos: ByBoard<number> = {};
    private totalStep: ByBoard<number> = {};
    private buyState: ByBoard<number> = {};
    private tmoney: ByBoard<number> = {};
    private leftNum: ByBoard<number> = {};
    private totalCost: ByBoard<number> = {};
    private posInfo: ByBoard<Pick<PosInfo, 'rs' | 'rp' | 'pos' | 'rp2'>[]> = {};

    /** Gains of the last walk, and of the last event, until they are shown. */
    CacheInfo: Gains = {};
    GInfo: Gains = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
        for (const event of [EVT_DRAW_ACTIVITY, EVT_SERVER_DAY]) Observer.addEventListener(event, this.askForThrows, this);
        VQAttrObserver.addEventListener(ITEM.premiumMoney, this.askForThrows, this);
    }

    private clear(): void {
        this.curPos = {};
        this.totalStep = {};
        this.buyState = {};
        this.tmoney = {};
        this.leftNum = {};
        this.totalCost = {};
        this.posInfo = {};
        this.CacheInfo = {};
        this.GInfo = {};
    }

    setWalkGains(gains: Gains): void {
        this.keepGains('CacheInfo', gains);
    }
    setEventGains(gains: Gains): void {
        this.keepGains('GInfo', gains);
    }
    /** Holds gains back until the throw has been played. If its board was closed meanwhile, they show at once. */
    private keepGains(kind: 'CacheInfo' | 'GInfo', gains: Gains): void {
        this[kind] = gains;
        if (![WND.diceBoard, WND.secondDiceBoard].some(id => UIMgr.Ins.IsWndOpn(id))) this.showGains(kind);
    }

    /** Shows gains that were held back until their walk or event has been played. */
    showGains(kind: 'CacheInfo' | 'GInfo'): void {
        AMDynInfoMgr.Ins.ShowNormalFlyWnd(this[kind]);
        this[kind] = {};
    }

    /** The square of the piece, from 0. */
    GetCurPos(board = 1): number {
        return this.curPos[board] ?? 0;
    }
    SetCurPos(square: number, board = 1): void {
        this.curPos[board] = square;
        Observer.dispatchEvent(EVT_DICE_POSITION);
    }

    /** Squares walked, by which the players are ranked. */
    GetTotalStep(board = 1): number {
        return this.totalStep[board] ?? 0;
    }
    SetTotalStep(steps: number, board = 1): void {
        this.totalStep[board] = steps;
        Observer.dispatchEvent(EVT_DICE_STEPS);
    }

    /** Dice cards: 0 none, 1 the first, 2 the second, which throws two dice. */
    GetBuyState(board = 1): number {
        return this.buyState[board] ?? 0;
    }
    SetBuyState(cards: number, board = 1): void {
        this.buyState[board] = cards;
        Observer.dispatchEvent(EVT_DICE_CARDS);
    }

    /** What the pool holds. */
    GetTmoney(board = 1): number {
        return this.tmoney[board] ?? 0;
    }
    SetTmoney(money: number, board = 1): void {
        this.tmoney[board] = money;
        Observer.dispatchEvent(EVT_DICE_MONEY);
    }

    GetLeftNum(board = 1): number {
        return this.leftNum[board] ?? 0;
    }
    SetLeftNum(throws: number, board = 1): void {
        this.leftNum[board] = throws;
        Observer.dispatchEvent(EVT_DICE_THROWS);
    }

    SetTotalCost(spent: number, board = 1): void {
        this.totalCost[board] = spent;
        Observer.dispatchEvent(EVT_DICE_SPENDING);
    }
    /** What must be spent until the next free throw. */
    GetNeedCost(board = 1): number {
        const cost = board === 1 ? DICE_NUM_COST : DICE_NUM_COST2;
        return cost - ((this.totalCost[board] ?? 0) % cost);
    }

    // Throws

    /** The board's window takes what it has played from the front. */
    GetCurPosInfo(board = 1) {
        return this.posInfo[board];
    }
    SetRoll(rs: number, rp: number, pos: number, rp2 = 0, board = 1): void {
        (this.posInfo[board] ??= []).push({ rs, rp, pos, rp2 });
        this.curPos[board] = pos;
        Observer.dispatchEvent(EVT_DICE_ROLLED);
    }
    ClearRollState(board = 1): void {
        delete this.posInfo[board];
    }
}
