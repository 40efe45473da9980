import { getTimer } from '#engine';
import { Ins, Observer } from '#core';
import {
    ATTR,
    CHANNEL,
    CHAT_LINE,
    ChatInfoMgr,
    DATA_SET,
    EVT_RELOGIN,
    GetColorByQua,
    IsAutoUseItem,
    ITEM,
    LotteryItemMgr,
    onGroupOpened,
    ownAttr,
    s_item_type,
    s_team,
    showBattleResult,
    showGains,
    UIFlyWndMgr,
    VQComAttrMgr,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** Amounts gained, by item type or attribute id; of cards, counts by card type. */
export type Gains = Record<number, number>;

/** A group that has been open for so many ms has lost its closing bracket. */
const MAX_OPEN = 20000;
/** Awards that follow each other so closely, as those of one "claim all", are shown as one. */
const GATHER_MS = 500;
/** Counters that change with an award and are no part of it. */
const UNSHOWN: number[] = [ATTR.moneyExchanges, ATTR.flags];
/** What draws pay beside their prizes; their windows leave it out. */
export const DRAW_POINTS: readonly number[] = [ITEM.eggPoints, ITEM.luckyWheelPoints];

export function gainEntries(gains: Gains): [id: number, amount: number][] {
    return Object.entries(gains).map(([id, amount]) => [Number(id), amount]);
}

/** One toast for each gain, but for those that `skip` names. */
export function toastGains(gains: Gains, skip: (id: number) => boolean = () => false): void {
    for (const [id, amount] of gainEntries(gains)) {
        if (id === ITEM.exp || (amount > 0 && !UNSHOWN.includes(id) && !skip(id))) UIFlyWndMgr.Ins.openGetItemWindow(id, amount);
    }
}

/** Posts a line of the system in the chat. */
export function postGainLine(title: string, text: string): void {
    ChatInfoMgr.Ins.AddChat(title, text, 0, CHANNEL.all, 0, CHAT_LINE.system);
}

/**
 * The server brackets the pushes of one operation as a gain group. This collects them,
 * and when the group closes shows them as its method says (`gainActions.ts`).
 */
export class AMDynInfoMgr {
    static get Ins(): AMDynInfoMgr {
        return Ins(AMDynInfoMgr);
    }

    /** Gains of the open group, or of the last one. They are replaced, never emptied: whoever holds them keeps them. */
    private dynInfo: Gains = {};
    private dynCardInfo: Gains = {};
    /** What the last battle has won. Its result window may have to load first, and other gains come meanwhile. */
    battleGains: Gains = {};
    private _lockMethod: number[] = [];
    private _lockGuardT = 0;
    private award: { gains: Gains; time: number } = { gains: {}, time: 0 };
    private lockLucky = false;
    private realBind: number | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.DestroyGroup();
            this.award = { gains: {}, time: 0 };
            this.lockLucky = false;
            this.realBind = null;
        });
    }

    /** An award together with those that have just come. */
    gatherAward(gains: Gains): Gains {
        const time = getTimer(),
            all = time - this.award.time > GATHER_MS ? {} : { ...this.award.gains };
        for (const [id, amount] of gainEntries(gains)) all[id] = (all[id] ?? 0) + amount;
        this.award = { gains: all, time };
        return all;
    }

    LockGroup(method: number): void {
        if (!this.IsLock() || getTimer() - this._lockGuardT > MAX_OPEN) {
            this._lockGuardT = getTimer();
            this.DestroyGroup();
        }
        this.pushMethod(method);
        onGroupOpened(method);
    }

    /** Nested groups share their gains; the outermost shows them. */
    UNLockGroup(): void {
        const method = this.curLockMethod;
        if (this.popMethod()) return;
        const gains = this.dynInfo;
        if (gains[ITEM.exp] || gains[ATTR.level]) gains[ITEM.exp] = this.GetDExp(gains, ITEM.exp);
        // The levels are in the experience now and must not be counted again.
        delete gains[ATTR.level];
        showGains(method, { ...gains });
    }

    DestroyGroup(): void {
        LotteryItemMgr.Ins.forgetDecomposed();
        this.dynInfo = {};
        this.dynCardInfo = {};
        this._lockMethod = [];
    }

    IsLock(): boolean {
        return this._lockMethod.length > 0;
    }

    /** The innermost open method, 0 for none. */
    get curLockMethod(): number {
        return this._lockMethod.at(-1) ?? 0;
    }

    getCurrLockMethod(): number {
        return this.curLockMethod;
    }

    isCurrLockMethod(method: number): boolean {
        return this.curLockMethod === method;
    }

    pushMethod(method: number): void {
        this._lockMethod.push(method);
    }

    /** Returns whether a group is still open. */
    popMethod(): boolean {
        this._lockMethod.pop();
        return this.IsLock();
    }

    /** Counts only while a group is open. */
    addGain(id: number, amount: number): void {
        if (this.IsLock()) this.dynInfo[id] = (this.dynInfo[id] ?? 0) + amount;
    }

    /** Counts only while a group is open. */
    addCardGain(cardType: number, count = 1): void {
        if (this.IsLock()) this.dynCardInfo[cardType] = (this.dynCardInfo[cardType] ?? 0) + count;
    }

    /** Forgets the last gains: what is asked for now may bring nothing, not even an empty group. */
    forgetLast(): void {
        if (!this.IsLock()) this.dynInfo = {};
    }

    GetDynInfo(): Gains {
        return this.dynInfo;
    }

    GetDynCardInfo(): Gains {
        return this.dynCardInfo;
    }

    GetByType(id: number, none: number | null = null): number | null {
        return this.dynInfo[id] ?? none;
    }

    /** An entry of some gains; for experience, with that of the levels passed. */
    GetDExp(gains: Gains, id: number): number {
        let amount = gains[id] ?? 0;
        if (id !== ITEM.exp) return amount;
        const level = ownAttr(ATTR.level);
        for (let passed = gains[ATTR.level] ?? 0; passed > 0; passed--) amount += s_team.Ins.Query(level - passed)?.exp ?? 0;
        return amount;
    }

    /** While the lucky draw spins, the gift money that it won stays out of the store. */
    get LockLuky(): boolean {
        return this.lockLucky;
    }

    set LockLuky(on: boolean) {
        this.lockLucky = on;
        if (on || this.realBind === null) return;
        const held = this.realBind;
        this.realBind = null;
        VQComAttrMgr.Ins.Update(ITEM.giftMoney, held, DATA_SET.player);
    }

    /** Null while nothing is held back; 0 is an amount, too. */
    get realVal(): number | null {
        return this.realBind;
    }

    set realVal(giftMoney: number) {
        this.realBind = giftMoney;
    }

    /** Toasts some gains; those of the last group count as shown then. */
    ShowNormalFlyWnd(gains: Gains): void {
        toastGains(gains, IsAutoUseItem);
        this.dynInfo = {};
    }

    ShowLotteryFlyWnd(gains: Gains): void {
        toastGains(gains, id => DRAW_POINTS.includes(id));
    }

    /** Lists some gains in the chat. */
    AddGiftBoradDxt(gains: Gains): void {
        const pieces = gainEntries(gains).flatMap(([type, amount]) => {
            const row = s_item_type.Ins.Query(type);
            return row ? ui.text(TEXT.itemNameInColour, GetColorByQua(row.quantity), `${row.name}*${amount}`) : [];
        });
        postGainLine('', ui.text(TEXT.itemsGained, `${pieces.join('，')}。`));
    }

    /** Shows the result that fits the battle that has just ended. */
    CheckShowBattleRes(): void {
        this.battleGains = this.dynInfo;
        showBattleResult(this.dynInfo);
    }
}
