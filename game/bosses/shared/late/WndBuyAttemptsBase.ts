import { Observer } from '#core';
import {
    ACT_TYPE,
    ATTR,
    EVT_ACTIVITY_MAPS,
    EVT_BOSS_BUYS,
    EVT_DART_COUNTS,
    ITEM,
    MainCommon,
    MsgCard2,
    PAPER_COLOR,
    s_vip_2,
    ui,
    VQAttrObserver,
    WndBase,
} from '#game';
import {
    fightPurchasesLeft,
    fightsPerPurchase,
    getBossBuyCostType,
    getBossBuyedAmount,
    getBossCostNum,
    getBossFightCostType,
    getBossSacType,
    getBossVipType,
    MsgML,
    nextVipForFights,
} from '#late';
import type { BuyAttemptsSkin } from '#types';
import { TEXT } from '#texts';

/** What one purchase brings, by activity type; the first serves all others. */
const STR_FIGHTS: Readonly<Record<number, number>> = {
    0: TEXT.purchaseAddsFights,
    [ACT_TYPE.circleBoss]: TEXT.purchaseRepeatsRelic,
    [ACT_TYPE.circleBoss2]: TEXT.purchaseRepeatsRelic,
    [ACT_TYPE.shipDart]: TEXT.purchaseAddsEscorts,
};

/** Buys fights of an activity type. */
export function sendFightPurchase(type: number): boolean {
    return type === ACT_TYPE.areaBoss
        ? MsgML.createReqWBossBuyTimes().send()
        : MsgCard2.CreateSacrifice(getBossSacType(type), getBossBuyedAmount(type)).send();
}

/** Sells fights: their price, how many purchases are left today, and what the next VIP level adds. */
export abstract class WndBuyAttemptsBase extends WndBase<BuyAttemptsSkin> {
    /** The activity type whose fights are sold. */
    protected abstract readonly actType: number;
    protected get limitsPurchases(): boolean {
        return true;
    }
    /** A player who has bought all of today's fights is led to the VIP level that allows more. */
    protected readonly leadsToVip: boolean = false;
    /** The player may choose not to be asked again. */
    protected readonly mayBeSkipped: boolean = false;

    /** Why nothing is sold now, as a text; 0 if it is. */
    protected get hindrance(): number {
        return 0;
    }

    protected abstract buy(): void;

    protected get purchasesLeft(): number {
        return fightPurchasesLeft(this.actType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('btn_do', this.buy);
    }

    override OnInit(): void {
        super.OnInit();
        const costs = [ITEM.premiumMoney, getBossFightCostType(this.actType), ATTR.vipLevel].filter(Boolean);
        for (const id of costs) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        for (const event of [EVT_ACTIVITY_MAPS, EVT_BOSS_BUYS, EVT_DART_COUNTS]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, actType: type, purchasesLeft, hindrance } = this,
            next = nextVipForFights(type);
        if (!skin) return;
        ui.SetStr(skin.cooldown, STR_FIGHTS[type] ?? STR_FIGHTS[0], fightsPerPurchase(type));
        ui.SetImgEx(skin.pic, getBossBuyCostType(type));
        ui.SetTextByFlag(skin.need_emoney, String(getBossCostNum(type)), this.canPay(), PAPER_COLOR.green, PAPER_COLOR.red);
        ui.showInLayout(skin.left_times, this.limitsPurchases);
        ui.SetTextFlow(
            skin.left_times,
            ui.text(TEXT.purchasesLeftToday, purchasesLeft ? PAPER_COLOR.green : PAPER_COLOR.red, purchasesLeft),
        );
        const more = next ? ui.text(TEXT.purchasesPerDayAtVip, next, s_vip_2.Ins.Query(getBossVipType(type), next)) : '';
        ui.showInLayout(skin.next, !!more);
        ui.SetText(skin.next, more);
        ui.toggleAbleShow(
            skin.btn_do,
            !hindrance && (purchasesLeft > 0 || (this.leadsToVip && next > 0)),
            hindrance || more || TEXT.noPurchasesLeftToday,
        );
        ui.showInLayout(skin.check, this.mayBeSkipped);
    }

    private canPay(): boolean {
        return MainCommon.CheckItemNumEx(getBossBuyCostType(this.actType), getBossCostNum(this.actType));
    }

    /** Whether the player holds the price; if not, he is told how to get it. */
    protected checkPrice(): boolean {
        if (this.canPay()) return true;
        MainCommon.ItemUnEnoughTips(getBossBuyCostType(this.actType), getBossCostNum(this.actType));
        return false;
    }
}
