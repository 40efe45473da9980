import { player } from '#engine';
import { Ins, Observer } from '#core';
import {
    ACTIVITY,
    ATTR,
    BattleMgr,
    BsnsSerInfoMgr,
    CHANNEL,
    ChatInfoMgr,
    entryAt,
    EVT_MARRIAGE,
    EVT_MATE,
    EVT_MATE_EXP_RECEIVED,
    EVT_MATE_EXP_SENT,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    GetSex,
    HOUR_SECONDS,
    ITEM,
    MainCommon,
    MARRIAGE_BROADCAST_INTERVAL,
    MARRIAGE_DIVORCE_INTERVAL,
    MARRIAGE_OPN_LEV,
    MARRIAGE_PACKAGE_INFO,
    MARRIAGE_TRANSFER_COSTS,
    ownAttr,
    SerTimeMgr,
    ui,
    UIFlyWndMgr,
    WND,
    WndTurnMgr,
} from '#game';
import { MarriageApplyMgr, MarriageInfo, MsgQOLM, s_couple_chuangong, VQBuddyInfoMgr } from '#late';
import { TEXT } from '#texts';

const WEDDING = 1;

/** What the player can do, or why he can't. */
export const APPLY = { unknown: 0, ready: 1, noPackage: 2, married: 3, sameSex: 4, tooLow: 5, taken: 6, ownLevel: 7, divorced: 8 } as const;
export const AGREE = { ready: 1, married: 2, divorced: 3 } as const;
export const PACKAGE = { none: 0, first: 1, tooDear: 2, waits: 3, best: 4, better: 5, married: 6, worse: 7 } as const;
export const TRANSFER = { ready: 1, canBuy: 2, single: 3, limit: 4, tooDear: 5 } as const;
export const RECEIVE = { ready: 1, nothing: 2, single: 3 } as const;
export const SEEK = { ready: 1, waits: 2, ownLevel: 3, married: 4, noPackage: 5, divorced: 6 } as const;

/** Hours to wait after a divorce. */
export const DIVORCE_HOURS = Math.ceil(MARRIAGE_DIVORCE_INTERVAL / HOUR_SECONDS);

/** The server's codes when the other player has married meanwhile, or the player himself. */
const TAKEN = 131,
    MARRIED = 132;
/** Why the server refused, by its code. */
const REFUSALS: Record<number, readonly [text: number, value?: number] | undefined> = {
    130: [TEXT.proposalPlayerMissing],
    [TAKEN]: [TEXT.proposalPlayerMarried],
    [MARRIED]: [TEXT.youAreMarried],
    133: [TEXT.proposalOtherSexOnly],
    134: [TEXT.proposalNeedsWedding],
    135: [TEXT.marriageNeedsBothLevels, MARRIAGE_OPN_LEV],
    136: [TEXT.marriageAfterDivorce, DIVORCE_HOURS],
    138: [TEXT.messageRefused],
};

/** The other player may accept at any time: a player who fights or types then isn't disturbed. */
function showWedding(): void {
    const show = () => ui.openFor(WND.fullScreenEffect, WEDDING);
    if (BattleMgr.Ins.CheckInUnNorBattle() || player.isTyping) WndTurnMgr.Ins.add(show);
    else show();
}

/** The player's marriage: his spouse, the package that he proposes with, and what a couple does for each other. */
export class MarriageMgr {
    static get Ins(): MarriageMgr {
        return Ins(MarriageMgr);
    }

    static atLogin(): void {
        MarriageMgr.Ins.queryMateInfo();
    }

    /** This object is never replaced, so callers may keep it. */
    private readonly info = new MarriageInfo();
    /** The login has brought the player's marriage, so a wedding from now on is news. */
    private isKnown = false;
    private lastSeek = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            Object.assign(this.info, new MarriageInfo());
            this.isKnown = false;
            this.lastSeek = 0;
        });
        Observer.addEventListener(EVT_SERVER_DAY, () => BsnsSerInfoMgr.Ins.CheckInit(ACTIVITY.marriageDiscount));
        Observer.addEventListener(EVT_MATE_EXP_SENT, () => ui.openFor(WND.coupleTransferProgress, 1));
        Observer.addEventListener(EVT_MATE_EXP_RECEIVED, () => ui.openFor(WND.coupleTransferProgress, 2));
    }

    parseInfo(info: MarriageInfo): void {
        const before = this.info.idMate,
            { idMate } = info;
        Object.assign(this.info, info);
        if (idMate !== before) {
            if (before) ChatInfoMgr.Ins.forget(CHANNEL.couple);
            if (!before && this.isKnown) showWedding();
            if (idMate) this.askFor(idMate);
            Observer.dispatchEvent(EVT_MATE);
        }
        this.isKnown = true;
        Observer.dispatchEvent(EVT_MARRIAGE);
    }

    private askFor(player: number): void {
        VQBuddyInfoMgr.Ins.QueryCBInfo(player, true);
        VQBuddyInfoMgr.Ins.QuerySUInfo(player, true);
    }

    getInfo(): MarriageInfo {
        return this.info;
    }

    /** The spouse's player id, 0 without one. */
    getIdMate(): number {
        return this.info.idMate;
    }
    isMarried(): boolean {
        return this.info.idMate !== 0;
    }
    /** The player has a package, and with it a ring. */
    isBuyed(): boolean {
        return this.info.ringLev !== 0;
    }
    queryMateInfo(): void {
        VQBuddyInfoMgr.Ins.QuerySUInfo(this.getIdMate());
        VQBuddyInfoMgr.Ins.QueryCBInfo(this.getIdMate());
    }

    // Packages

    /** The item that stands for a package. */
    getRingItem(type: number): number {
        return MARRIAGE_PACKAGE_INFO[type]?.showType ?? 0;
    }
    /** The types of the packages, the best first. */
    getSortConfigs(): number[] {
        const types = Object.keys(MARRIAGE_PACKAGE_INFO).map(Number);
        return types.sort((a, b) => MARRIAGE_PACKAGE_INFO[b]!.weight - MARRIAGE_PACKAGE_INFO[a]!.weight);
    }
    getBestType(): number {
        return this.getSortConfigs()[0]!;
    }
    isBetterType(a: number, b: number): boolean {
        return (MARRIAGE_PACKAGE_INFO[a]?.weight ?? 0) > (MARRIAGE_PACKAGE_INFO[b]?.weight ?? 0);
    }
    isDiscount(): boolean {
        return BsnsSerInfoMgr.Ins.IsValid(ACTIVITY.marriageDiscount);
    }
    getCostNum(type: number): number {
        const row = MARRIAGE_PACKAGE_INFO[type];
        return (this.isDiscount() ? row?.discountNum : row?.costNum) ?? 0;
    }

    /** One of `PACKAGE`. */
    getFeastState(type: number): number {
        const { ringLev } = this.info,
            row = MARRIAGE_PACKAGE_INFO[type];
        if (this.isMarried()) return PACKAGE.married;
        if (ringLev === this.getBestType()) return PACKAGE.best;
        if (this.info.getRebuyLftTime()) return PACKAGE.waits;
        if (ringLev && !this.isBetterType(type, ringLev)) return PACKAGE.worse;
        if (!row) return PACKAGE.none;
        if (!MainCommon.CheckItemNumEx(row.costType, this.getCostNum(type))) return PACKAGE.tooDear;
        return ringLev ? PACKAGE.better : PACKAGE.first;
    }
    getRebuyFeastState(): number {
        return this.getFeastState(this.getBestType());
    }

    // Proposals

    /** One of `APPLY`: whether the player can propose to another one. */
    getApplyState(player: number): number {
        const card = VQBuddyInfoMgr.Ins.GetUserInfo(player);
        if (this.isMarried()) return APPLY.married;
        if (!MainCommon.CheckTeamLev(MARRIAGE_OPN_LEV)) return APPLY.ownLevel;
        if (this.info.getDivorceLftTime()) return APPLY.divorced;
        if (!card) return APPLY.unknown;
        if (card.isMarried()) return APPLY.taken;
        if (card.u8Level < MARRIAGE_OPN_LEV) return APPLY.tooLow;
        if (GetSex(card.u32LookFace) === GetSex(ownAttr(ATTR.look))) return APPLY.sameSex;
        return this.isBuyed() ? APPLY.ready : APPLY.noPackage;
    }

    getAgreeState(): number {
        if (this.isMarried()) return AGREE.married;
        return this.info.getDivorceLftTime() ? AGREE.divorced : AGREE.ready;
    }

    askDivorce(): void {
        if (this.isMarried()) MsgQOLM.DivorceReq().send();
    }

    /** The player has just looked for a spouse in the chat. */
    setBrdTime(seconds: number): void {
        this.lastSeek = seconds;
    }
    /** Seconds until he may do so again. */
    getBrdLftTime(): number {
        return Math.max(0, MARRIAGE_BROADCAST_INTERVAL - (SerTimeMgr.Ins.NowRelSec - this.lastSeek));
    }
    getBrdState(): number {
        if (this.isMarried()) return SEEK.married;
        if (!this.isBuyed()) return SEEK.noPackage;
        if (!MainCommon.CheckTeamLev(MARRIAGE_OPN_LEV)) return SEEK.ownLevel;
        if (this.info.getDivorceLftTime()) return SEEK.divorced;
        return this.getBrdLftTime() ? SEEK.waits : SEEK.ready;
    }

    // Experience for each other

    /** Price of one more transfer. */
    getTransferCost(): number {
        return entryAt(MARRIAGE_TRANSFER_COSTS, this.info.buyedTransferCount);
    }
    getTransferState(): number {
        const { buyedTransferCount, transferLftCount } = this.info,
            limit = s_couple_chuangong.Ins.query(ownAttr(ATTR.level))?.max_count ?? 0;
        if (!this.isMarried()) return TRANSFER.single;
        if (buyedTransferCount >= limit) return TRANSFER.limit;
        if (transferLftCount > 0) return TRANSFER.ready;
        return MainCommon.CheckItemNumEx(ITEM.premiumMoney, this.getTransferCost()) ? TRANSFER.canBuy : TRANSFER.tooDear;
    }
    getRecvState(): number {
        if (!this.isMarried()) return RECEIVE.single;
        return this.info.recvTransferCount > 0 ? RECEIVE.ready : RECEIVE.nothing;
    }

    /** Shows why the server has refused something that concerns another player; 0 means that he has got the proposal. */
    showErrCode(code: number, player: number): void {
        if (!code) return UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.proposalSent);
        // Both players have accepted at the same time.
        if (code === MARRIED && player === this.getIdMate()) return;
        const [text, value] = REFUSALS[code] ?? [TEXT.marriageActionFailed, code];
        ui.refuse(text, value);
        if (code === TAKEN) MarriageApplyMgr.Ins.delApplyId(player);
        this.askFor(player);
    }
}
