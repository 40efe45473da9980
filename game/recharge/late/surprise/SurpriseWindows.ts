import { Ins, Observer, UIMgr } from '#core';
import { AddRmbMgr, askToPay, checkBagRoom, DEPTH, MainCommon, RechargeFirstMgr, s_item_type, ui, WND, WndConfirm, YES_NO } from '#game';
import { buyButton, SURPRISE_LINES, SurpriseGiftMgr, WndOffer, type OfferView, type PageButton, type SurpriseGood } from '#late';
import { TEXT } from '#texts';

/** The present offer of a line: what it holds, what it costs, and how long it stays. */
abstract class WndSurpriseGiftBase extends WndOffer {
    protected abstract readonly line: number;
    /** Shown for offers without a picture. */
    protected abstract readonly picture: string;
    private cardType = 0;
    /** The row on show: only this one can be bought. */
    private shown = 0;

    private get good(): SurpriseGood | undefined {
        return SurpriseGiftMgr.Ins.good(this.line, this.cardType);
    }

    openFor(cardType = 0): void {
        this.cardType = cardType;
        UIMgr.Ins.OpenWindow(SURPRISE_LINES[this.line].wnd);
    }

    override OnInit(): void {
        super.OnInit();
        const { changed, done } = SURPRISE_LINES[this.line];
        this.listen(Observer, changed, this.OnUpdateUI);
        if (done) this.listen(Observer, done, this.OnUpdateUI);
        SurpriseGiftMgr.Ins.setVisited(this.line, this.cardType);
    }

    override OnUpdateUI(): void {
        this.shown = this.good?.id ?? 0;
        super.OnUpdateUI();
    }

    protected offer(): OfferView | null {
        const { good, line, cardType } = this,
            offer = SurpriseGiftMgr.Ins.current(line, cardType);
        if (!good || !offer) return null;
        return {
            ...good,
            picture: good.picture || this.picture,
            name: String(good.name ?? ''),
            formerPrice: offer.isPaid ? 0 : good.formerPrice,
            cost: offer.isPaid ? undefined : good.price,
            button: this.buttonOf(good, offer.isPaid),
            // What is paid waits until it is claimed.
            left: offer.isPaid ? undefined : SurpriseGiftMgr.Ins.leftTime(line, cardType),
        };
    }

    private buttonOf(good: SurpriseGood, isPaid: boolean): PageButton | null {
        const canClaim = SurpriseGiftMgr.Ins.canGet(this.line),
            tap = () => this.onBuy();
        if (canClaim) return { text: ui.text(TEXT.claimSurprise), isLit: true, tap };
        return isPaid ? null : good.pkg ? buyButton(good.pkg, tap) : { text: ui.text(TEXT.buyPackage), tap };
    }

    private onBuy(): void {
        const { line, good } = this,
            { ask, needsFirstRecharge, question, questionKey } = SURPRISE_LINES[line];
        if (!good || good.id !== this.shown) {
            ui.refuse(TEXT.eventOver);
            this.OnUpdateUI();
        } else if (needsFirstRecharge && !RechargeFirstMgr.Ins.isGot()) {
            WndConfirm.Ins.openFor(ui.text(TEXT.askFirstRechargeForSurprise), YES_NO, null, () => ui.openFor(WND.firstRecharge));
        } else if (SurpriseGiftMgr.Ins.canGet(line)) {
            if (checkBagRoom()) ask(good.id);
        } else if (good.pkg) AddRmbMgr.Ins.PrepareToBuy2(good.pkg);
        else if (good.price && question) {
            const [item, count] = good.price,
                [text, ...args] = question(s_item_type.Ins.QueryName(item), count),
                buy = () => MainCommon.requireItems(item, count) && ask(good.id);
            askToPay(() => (this.good?.id === good.id ? ui.text(text, ...args) : ''), buy, questionKey);
        }
    }
}

export class WndSurpriseGift extends WndSurpriseGiftBase {
    static get Ins(): WndSurpriseGift {
        return Ins(WndSurpriseGift);
    }
    static wnd = { id: WND.surpriseGift1, skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly line = 1;
    protected readonly title = TEXT.surprisePackages;
    protected readonly picture = 'surprise_1_png';
}

export class WndSurpriseGift2 extends WndSurpriseGiftBase {
    static get Ins(): WndSurpriseGift2 {
        return Ins(WndSurpriseGift2);
    }
    static wnd = { id: WND.surpriseGift2, skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly line = 2;
    protected readonly title = TEXT.personalOffers;
    protected readonly picture = 'surprise_8_png';
}

export class WndSurpriseGift3 extends WndSurpriseGiftBase {
    static get Ins(): WndSurpriseGift3 {
        return Ins(WndSurpriseGift3);
    }
    static wnd = { id: WND.surpriseGift3, skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly line = 3;
    protected readonly title = TEXT.timedPackages;
    protected readonly picture = 'surprise_3_png';
}

export class WndSurpriseGift4 extends WndSurpriseGiftBase {
    static get Ins(): WndSurpriseGift4 {
        return Ins(WndSurpriseGift4);
    }
    static wnd = { id: WND.surpriseGift4, skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly line = 4;
    protected readonly title = TEXT.companionOffers;
    protected readonly picture = 'surprise_5_png';
}

export class WndSurpriseGift5 extends WndSurpriseGiftBase {
    static get Ins(): WndSurpriseGift5 {
        return Ins(WndSurpriseGift5);
    }
    static wnd = { id: WND.surpriseGift5, skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly line = 5;
    protected readonly title = TEXT.levelPackages;
    protected readonly picture = 'surprise_4_png';
}

export class WndSurpriseGift6 extends WndSurpriseGiftBase {
    static get Ins(): WndSurpriseGift6 {
        return Ins(WndSurpriseGift6);
    }
    static wnd = { id: WND.surpriseGift6, skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly line = 6;
    protected readonly title = TEXT.serverOpeningOffers;
    protected readonly picture = 'surprise_7_png';
}

export class WndSurpriseGift7 extends WndSurpriseGiftBase {
    static get Ins(): WndSurpriseGift7 {
        return Ins(WndSurpriseGift7);
    }
    static wnd = { id: WND.surpriseGift7, skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly line = 7;
    protected readonly title = TEXT.limitedLooks;
    protected readonly picture = 'surprise_6_png';
}

export class WndSurpriseGift8 extends WndSurpriseGiftBase {
    static get Ins(): WndSurpriseGift8 {
        return Ins(WndSurpriseGift8);
    }
    static wnd = { id: WND.surpriseGift8, skin: 'OfferPopupSkin', zVal: DEPTH.recharge, need_black: true };
    protected readonly line = 8;
    protected readonly title = TEXT.petOffers;
    protected readonly picture = 'surprise_5_png';
}
