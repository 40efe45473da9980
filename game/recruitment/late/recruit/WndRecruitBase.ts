import { Observer } from '#core';
import {
    ACTIVITY,
    ARTIFACT_SHOP_TAB,
    ATTR,
    BsnsSerInfoMgr,
    CHOICE,
    DRAW_RULES,
    drawPayment,
    EVT_EXTRA_RECRUIT_PROGRESS,
    EVT_RECRUIT_COUNTERS,
    FLAG,
    GM_SOUL_EQP_OPEN_LEV,
    GodMerMgr,
    HANDBOOK_TAB,
    isCycleOrder,
    ITEM,
    LOTTERY_RECRUIT,
    MainCommon,
    MAX_EXTRA_LOTTERY_NUM,
    MsgCard2,
    ownAttr,
    RECRUIT_ORDER,
    s_level_lottery,
    SessionMgr,
    SHOP,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndSweepConfirm,
    type s_level_lottery_item,
} from '#game';
import { resources, setTimeout } from '#engine';
import { showPrizeBar } from '#late';
import type { RecruitSkin } from '#types';

export const RECRUIT_TAP_MS = 500;
const TICK_MS = 500;
const PRELOAD_DELAY_MS = 500;

export const recruitOrder = (order: number): s_level_lottery_item => s_level_lottery.Ins.Query(LOTTERY_RECRUIT, order)!;

export function hasFreeDraw(order: number): boolean {
    return isCycleOrder(recruitOrder(order)) && ownAttr(ATTR.freeRecruits) > 0;
}

/** Never 0: a finished cycle begins anew. */
export function drawsToSurePrize(order: number): number {
    const { need_count } = recruitOrder(order);
    return need_count && need_count - (GodMerMgr.Ins.GetLotteryConut(LOTTERY_RECRUIT, order) % need_count);
}

export function hasExtraRecruits(times = 1): boolean {
    return GodMerMgr.Ins.GetAllExtraLotteryConut() >= MAX_EXTRA_LOTTERY_NUM * Math.max(1, times);
}

type SharedParts = Pick<RecruitSkin, 'skip_fight' | 'soul_shop' | 'rule' | 'shop' | 'handbook' | 'pro' | 'ani3' | 'ani4'>;

/** What both layouts of the recruit window do: the draw, the ways to other windows, the bar of the extra recruit. */
export abstract class WndRecruitBase<S extends SharedParts> extends WndBase<S> {
    protected order: number = RECRUIT_ORDER.basic;

    protected abstract updCostShow(): void;
    protected abstract updCount(): void;
    protected abstract onTime(): void;
    protected abstract onFlag(): void;

    /** Whether won cards are presented before the result. */
    checkShow(): boolean {
        return !SessionMgr.Ins.getSession(CHOICE.skipRecruitShow);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddEvtObj(skin.skip_fight, () => SessionMgr.Ins.setSession(CHOICE.skipRecruitShow, ui.IsSelected(skin.skip_fight)));
        this.AddEvtObj(
            skin.soul_shop,
            () => MainCommon.requireLevel(GM_SOUL_EQP_OPEN_LEV) && ui.openFor(WND.artifactShop, ARTIFACT_SHOP_TAB.artifacts),
        );
        this.AddEvtObj(skin.rule, () => ui.openFor(WND.drawRules, DRAW_RULES.recruit));
        this.AddEvtObj(skin.shop, () => ui.openFor(WND.shop, SHOP.godTrial));
        this.AddEvtObj(skin.handbook, () => ui.openFor(WND.handbooks, HANDBOOK_TAB.gods));
        setTimeout(() => void resources.loadGroup('recruit'), this, PRELOAD_DELAY_MS);
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ITEM.premiumMoney, ITEM.money, ITEM.friendPoints, ITEM.recruitTicket, ATTR.freeRecruits])
            this.listen(VQAttrObserver, id, this.updCostShow);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.listen(Observer, EVT_EXTRA_RECRUIT_PROGRESS, this.ExtraLotteryProShow);
        this.listen(Observer, EVT_RECRUIT_COUNTERS, this.updCount);
        this.listenFlag(FLAG.gmLottery, this.onFlag);
        this.every(TICK_MS, this.onTime);
        this.InitData();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.curSkin) return;
        ui.SetSelected(this.curSkin.skip_fight, !this.checkShow());
        this.ExtraLotteryProShow();
        this.updCostShow();
        this.onFlag();
        this.onTime();
        this.updCount();
    }

    override OnClosed(): void {
        super.OnClosed();
        ui.openFor(WND.auctionSellPrompt);
    }

    /** Draws. Also called from the result, when the hall may be closed. */
    onLottery(count: number, order = this.order): void {
        if (!s_level_lottery.Ins.CheckOpenLevAndVip(LOTTERY_RECRUIT, order, true)) return;
        this.order = order;
        const row = recruitOrder(order),
            [item, price] = drawPayment(row, count, {
                freeDraws: Number(hasFreeDraw(order)),
                tickets: VQComAttrMgr.Ins.QueryAmount(row.replace_cost_item),
                weeklyPrice: this.weeklyPrice,
            });
        // Only the server knows the price of thirty draws.
        if (count === 30 || item === ATTR.freeRecruits || MainCommon.CheckItemNum(item, price)) this.send(count);
        else if (WndSweepConfirm.Ins.needCheck(CHOICE.recruitWhenShort)) MainCommon.ItemUnEnoughTips(item, price);
        else this.askSend([price, count]);
    }

    /** Pays in premium money. */
    askSend([price, count]: [price: number, count: number]): void {
        if (MainCommon.requireItems(ITEM.premiumMoney, price)) this.send(count, 1);
    }

    protected get weeklyPrice(): number {
        return 0;
    }

    protected send(count: number, inPremium = 0): boolean {
        return GodMerMgr.Ins.recruit(this.order, count, inPremium);
    }

    private ExtraLotteryProShow(): void {
        const skin = this.curSkin;
        if (skin)
            showPrizeBar(
                skin.pro,
                GodMerMgr.Ins.GetProExtraLotteryConut(),
                MAX_EXTRA_LOTTERY_NUM,
                [skin.ani3, 'ui_jdt01'],
                [skin.ani4, 'ui_jdt02'],
            );
    }

    private InitData(): void {
        if (!BsnsSerInfoMgr.Ins.NeedRefreshContent(ACTIVITY.recruitDiscount)) return;
        MsgCard2.CreateActContentQuery(ACTIVITY.recruitDiscount).send();
        MsgCard2.CreateActPrgQuery(ACTIVITY.recruitDiscount).send();
    }
}
