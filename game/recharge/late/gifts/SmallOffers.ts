import { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BitTest,
    checkBagRoom,
    DEPTH,
    EVT_PLATFORM_VIP_GIFTS,
    EVT_SHOP_GOODS,
    MainCommon,
    MsgCard2,
    MsgDBThread2,
    ownAttr,
    s_gift,
    s_item_use_cost,
    s_vip_2,
    SHOP,
    ui,
    VIP_RIGHT,
    VQAttrObserver,
    VQComAttrMgr,
    VQShopMgr,
    WND,
    WndBase,
    WndConfirm,
    SerTimeMgr,
    EVT_ITEMS,
    VipWelfareFlag,
    YES_NO,
    type s_shop_item,
} from '#game';
import {
    EventGoodTbl,
    type EventStep,
    EventStepTbl,
    type EventTab,
    MsgML,
    type OfferView,
    toRecharge,
    WndEventPage,
    WndOffer,
    SdkVipMgr,
} from '#late';
import type { EventWindowSkin, GiftCodeSkin } from '#types';
import { TEXT } from '#texts';

// Gift codes

/** Where players type a gift code. */
export class WndGiftCode extends WndBase<GiftCodeSkin> {
    static get Ins(): WndGiftCode {
        return Ins(WndGiftCode);
    }
    static wnd = { id: WND.giftCode, skin: 'GiftCodeSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('code', this.showButton, this, Event.CHANGE);
        this.AddClickCTEvt('sure', this.onSure, this, 1000);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showButton();
    }

    private get code(): string {
        return ui.GetText(this.curSkin?.code).trim();
    }

    private showButton(): void {
        ui.toggleAbleShow(this.curSkin?.sure, !!this.code, TEXT.typeGiftCode);
    }

    private onSure(): void {
        const { code } = this;
        MsgDBThread2.CreateACTIVEGIFTCODE_EX_REQ(ownAttr(ATTR.id), code).send();
    }
}

/** The gift of a code. */
export class WndSdkGiftShow extends WndOffer {
    static get Ins(): WndSdkGiftShow {
        return Ins(WndSdkGiftShow);
    }
    static wnd = { id: WND.channelGiftShow, skin: 'OfferPopupSkin', zVal: DEPTH.rechargePopUp, need_black: true };
    protected readonly title = TEXT.giftPackage;
    private gift = 0;
    private isTaken = false;

    OpenFor(gift: number, isTaken = false): void {
        this.gift = gift;
        this.isTaken = isTaken;
        UIMgr.Ins.OpenWindow(WND.channelGiftShow);
    }

    protected offer(): OfferView {
        const level = SdkVipMgr.Ins.getVipLev();
        return {
            picture: 'surprise_1_png',
            name: ui.text(this.isTaken ? TEXT.packageAlreadyClaimed : TEXT.packageJustClaimed),
            gift: this.gift,
            note: level > 0 ? ui.text(TEXT.vipOfGift, level) : '',
            button: { text: ui.text(TEXT.ok), tap: () => this.SimpleClose() },
        };
    }
}

// The VIP level that some channels keep themselves

export class WndSdkVipGift extends WndEventPage<EventWindowSkin> {
    static get Ins(): WndSdkVipGift {
        return Ins(WndSdkVipGift);
    }
    static wnd = { id: WND.channelVipGifts, skin: 'EventWindowSkin', zVal: DEPTH.recharge, need_black: true };

    protected override get head(): string {
        return 'event_recharge_png';
    }
    protected get title(): string {
        return ui.text(TEXT.platformVipGifts);
    }
    protected override get text(): string {
        return ui.text(TEXT.platformVipLevel, SdkVipMgr.Ins.getVipLev());
    }
    protected leftTime(): undefined {}

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PLATFORM_VIP_GIFTS, () => (SdkVipMgr.Ins.isShow() ? this.OnUpdateUI() : this.SimpleClose()));
    }

    protected showList(): void {
        const mgr = SdkVipMgr.Ins;
        this.fill(
            s_vip_2.Ins.GetAll(VIP_RIGHT.channelGift)
                // Only the present level's gift can be taken: that of a level which was passed is gone.
                .filter(({ vip, val }) => val && vip && (vip >= mgr.getVipLev() || mgr.isGot(vip)))
                .map(({ vip, val }): EventStep => ({
                    title: ui.text(TEXT.vipOfGift, vip),
                    items: s_gift.Ins.QueryImm(val),
                    canGet: vip === mgr.getVipLev() && mgr.canGet(),
                    hasGet: mgr.isGot(vip),
                    claim: () => mgr.askGift(),
                })),
            EventStepTbl,
        );
    }
}

// What the paid VIP levels bring each day and week

const [DAILY, WEEKLY] = [1, 2];

export class WndVipWelfare extends WndEventPage {
    static get Ins(): WndVipWelfare {
        return Ins(WndVipWelfare);
    }
    static wnd = { id: WND.vipWelfare, skin: 'EventPageSkin' };

    OpenFor(tab = DAILY): void {
        this.curTab = tab;
        UIMgr.Ins.OpenWindow(WND.vipWelfare);
    }

    protected override get head(): string {
        return 'event_recharge_png';
    }
    protected get title(): string {
        return ui.text(TEXT.vipWelfare);
    }
    protected override get text(): string {
        return ui.text(this.curTab === WEEKLY ? TEXT.vipWeeklyGoods : TEXT.claimVipGiftDaily);
    }
    protected override get tabs(): readonly EventTab[] {
        return [
            { id: DAILY, label: ui.text(TEXT.vipDailyGifts), isLit: this.steps.some(it => it.canGet) },
            { id: WEEKLY, label: ui.text(TEXT.vipWeeklyOffers), isLit: !VipWelfareFlag.Ins.Click },
        ];
    }
    protected leftTime(): number {
        return this.curTab === WEEKLY ? VQShopMgr.Ins.getLeftTime(SHOP.vipWeekly) : SerTimeMgr.Ins.getLeftTimeToday();
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ATTR.vipLevel, ATTR.vipGiftsTaken]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
    }

    /** The gifts that are left, up to the level after the player's own. */
    private get steps(): EventStep[] {
        const level = ownAttr(ATTR.vipLevel),
            isTaken = (vip: number) => BitTest(ownAttr(ATTR.vipGiftsTaken), vip);
        return s_vip_2.Ins.GetVipDayArr()
            .filter(({ val }) => val)
            .map(({ vip, val }) => ({
                title: ui.text(TEXT.dailyGiftOfVip, vip),
                items: s_gift.Ins.QueryImm(val),
                canGet: vip <= level && !isTaken(vip),
                hasGet: isTaken(vip),
                claim: () => MsgML.createVipDayGet(vip).send(),
                go: toRecharge,
            }));
    }

    protected showList(): void {
        if (this.curTab !== WEEKLY) return this.fill(this.steps, EventStepTbl);
        VipWelfareFlag.Ins.Click = true;
        const shop = VQShopMgr.Ins.GetShopArr(SHOP.vipWeekly),
            isLast = (good: s_shop_item) => !good.left && !good.keepsPlace;
        if (!shop?.length) this.askOnce(() => VQShopMgr.Ins.askForGoods(SHOP.vipWeekly));
        this.fill(
            [...(shop ?? [])].sort((a, b) => Number(isLast(a)) - Number(isLast(b)) || a.vipLev - b.vipLev),
            VipGoodTbl,
        );
    }
}

/** A good for some levels and VIP levels only. */
class VipGoodTbl extends EventGoodTbl {
    protected override onBuy(): void {
        const { left, saleLev, vipLev } = this.data;
        if (left && !MainCommon.requireLevel(saleLev, ui.text(TEXT.unlocksAtLevel, saleLev))) return;
        if (left && ownAttr(ATTR.vipLevel) < vipLev)
            WndConfirm.Ins.openFor(ui.text(TEXT.askRechargeForVipGoods, vipLev), YES_NO, null, MainCommon.onAddRMB);
        else if (!left || checkBagRoom()) super.onBuy();
    }
}

// The package of a beginner, which opens at a level

export class WndBeginnerPkg extends WndOffer {
    static get Ins(): WndBeginnerPkg {
        return Ins(WndBeginnerPkg);
    }
    static wnd = { id: WND.beginnerPackage, skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly title = TEXT.beginnerPackage;

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.listen(Observer, EVT_ITEMS, this.OnUpdateUI);
    }

    protected offer(): OfferView | null {
        const item = VQComAttrMgr.Ins.queryBeginnerPkg(),
            row = item ? s_item_use_cost.Ins.Query(item) : undefined;
        if (!row) return null;
        const missing = row.needLevel - ownAttr(ATTR.level);
        return {
            picture: 'surprise_1_png',
            gift: row.pkgID,
            note: missing > 0 ? ui.text(TEXT.levelsUntilPackageOpens, missing) : ui.text(TEXT.packageCanBeOpened),
            button: {
                text: ui.text(missing > 0 ? TEXT.keepLevelling : TEXT.openPackage),
                isLit: missing <= 0,
                tap() {
                    if (missing > 0) UIMgr.Ins.CloseWindow(WND.beginnerPackage);
                    else if (!row.isFree) ui.openFor(WND.paidGiftUse, item);
                    else if (checkBagRoom()) MsgCard2.CreateUSEITEM_REQ(item, 1).send();
                },
            },
        };
    }
}
