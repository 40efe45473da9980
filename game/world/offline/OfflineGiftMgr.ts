import { Ins, Observer } from '#core';
import {
    ATTR,
    BattleMgr,
    EVT_OFFLINE_CLAIM_TIME,
    EVT_RELOGIN,
    FreeVipMgr,
    HOUR_SECONDS,
    ITEM,
    MainCommon,
    MsgVX2,
    OFFLINE_GIFT,
    OK_ONLY,
    ownAttr,
    s_free_vip,
    s_item_type,
    SerTimeMgr,
    TaskMgr,
    ui,
    VQAttrObserver,
    VQTimerMgr,
    WND,
    WndBattleChat,
    WndTurnMgr,
    WndConfirm,
    type AwardRecord,
    type Gains,
} from '#game';
import { TEXT } from '#texts';

/** How the gains of the award window came. */
export const OFFLINE_AWARD = { claim: 0, giftItem: 1 } as const;

/** The chest that fills with the time since its last claim, and the items that stand for hours of it. */
export class OfflineGiftMgr {
    static get Ins(): OfflineGiftMgr {
        return Ins(OfflineGiftMgr);
    }

    /** Seconds that the last claim or use of items stood for. */
    prevTotalTime = 0;
    private awards: AwardRecord[] = [];
    private readonly expChange = { prevLevel: 0, prevExp: 0, currLevel: 0, currExp: 0 };
    private isMaxTipShown = false;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.isMaxTipShown = false));
        VQAttrObserver.addEventListener(ATTR.lastOfflineClaimAt, () => Observer.dispatchEvent(EVT_OFFLINE_CLAIM_TIME));
    }

    /** Seconds that count. */
    get total_idle_time(): number {
        return Math.max(0, Math.min(Math.floor(SerTimeMgr.Ins.NowRelSec) - ownAttr(ATTR.lastOfflineClaimAt), this.getMaxOfflineTime()));
    }

    get is_max(): boolean {
        return this.total_idle_time >= this.getMaxOfflineTime();
    }

    getMaxOfflineTime(): number {
        return s_free_vip.Ins.maxIdleTime(FreeVipMgr.Ins.GetLevel());
    }

    isOpen(showTip = false): boolean {
        return MainCommon.CheckOpen(OFFLINE_GIFT.open_lev, 1, showTip) && TaskMgr.Ins.hasDoneGuideNew();
    }

    canGet(showTip = false): boolean {
        if (!this.isOpen(showTip)) return false;
        return this.total_idle_time >= OFFLINE_GIFT.interval_time || (showTip && ui.refuse(TEXT.idleChestEmpty));
    }

    /** How the chest looks now, or looked at the last claim. */
    getEntryShow(usePrevious = false) {
        const time = usePrevious ? this.prevTotalTime : this.total_idle_time,
            tiers = OFFLINE_GIFT.entry_show;
        return tiers.findLast(tier => time >= tier.min) ?? tiers[0];
    }

    private get isNearlyFull(): boolean {
        return this.getMaxOfflineTime() - this.total_idle_time <= OFFLINE_GIFT.max_tip_ahead_timer;
    }

    /** Tells the player once in a login that the chest is nearly full, unless he empties it first. */
    checkMaxTip(): void {
        if (this.isMaxTipShown || !this.isOpen() || BattleMgr.Ins.InUIBtlStatus() || !this.isNearlyFull) return;
        this.isMaxTipShown = true;
        WndTurnMgr.Ins.add(() => {
            this.isMaxTipShown = this.isNearlyFull;
            if (this.isNearlyFull) WndConfirm.Ins.openFor(ui.text(TEXT.idleChestNearlyFull), OK_ONLY);
        });
    }

    // Claims

    /** Returns whether it was asked for. */
    reqGetGift(): boolean {
        if (!this.canGet(true)) return false;
        this.noteBefore(this.total_idle_time);
        return MsgVX2.AskGetOfflineGift().send();
    }

    setGiftRet(isClaimed: boolean): void {
        if (!isClaimed) return void ui.refuse(TEXT.idleChestClaimFailed);
        this.noteAfter();
        WndBattleChat.Ins.openChest();
        VQTimerMgr.Ins.setTimeOut('offlineAward', OFFLINE_GIFT.award_ani_show.wnd_delay, () => ui.openFor(WND.offlineAward), this);
    }

    isOfflineItem(itemType: number): boolean {
        return !!this.getOfflineItem(itemType);
    }

    getOfflineItem(itemType: number): { time: number } | undefined {
        return OFFLINE_GIFT.gift_items[itemType];
    }

    /** Call it before their use is answered. */
    setUseGiftItem(itemType: number, count: number): void {
        this.noteBefore(count * (this.getOfflineItem(itemType)?.time ?? 0) * HOUR_SECONDS);
    }

    /** @param type one of `OFFLINE_AWARD` */
    openOffline(type: number): void {
        this.noteAfter();
        ui.openFor(WND.offlineAward, type);
    }

    setCurrAwardsInfo(gains: Gains): void {
        this.awards = Object.entries(gains)
            .map(([type, amount]) => ({ itemtype: Number(type), item_data: amount }))
            .filter(it => it.item_data > 0 && s_item_type.Ins.Query(it.itemtype));
    }

    getCurrAwards(): readonly AwardRecord[] {
        return this.awards;
    }

    getExpChgStatus(): { prevLevel: number; prevExp: number; currLevel: number; currExp: number } {
        return { ...this.expChange };
    }

    private noteBefore(seconds: number): void {
        this.prevTotalTime = seconds;
        this.expChange.prevLevel = ownAttr(ATTR.level);
        this.expChange.prevExp = ownAttr(ITEM.exp);
    }

    private noteAfter(): void {
        this.expChange.currLevel = ownAttr(ATTR.level);
        this.expChange.currExp = ownAttr(ITEM.exp);
    }
}
