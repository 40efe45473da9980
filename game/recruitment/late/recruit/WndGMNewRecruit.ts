import type { Button } from '#engine';
import { EFFECT_POS, Ins, Observer, UIMgr, UIEffect } from '#core';
import {
    CHOICE,
    ConfirmCmd,
    DEPTH,
    drawCost,
    drawPayment,
    EVT_ALTAR_SCORE,
    EVT_RECRUITED,
    EVT_WEEK_ACTIVITIES,
    FLAG,
    Flag,
    FREE_DRAW,
    GetCurDailyTime,
    GetMoneyCost,
    GOD_MER_ALTAR_OPEN_VIP,
    GOD_MER_EXTRA_OPEN_VIP,
    GodMerMgr,
    LOTTERY_RECRUIT,
    MainCommon,
    partN,
    PET_BASIC_CALL_LEV,
    PET_HIGH_LEVEL_CALL_LEV,
    RECRUIT_COUNTS,
    RECRUIT_DOT,
    RECRUIT_ORDER,
    s_gift,
    s_level_lottery,
    ui,
    VQComAttrMgr,
    WEEK_OFFER,
    weekOfferPrice,
    WND,
    WndSweepConfirm,
    YES_NO,
    type ChoiceId,
} from '#game';
import {
    altarPrice,
    drawsToSurePrize,
    hasExtraRecruits,
    hasFreeDraw,
    RECRUIT_TAP_MS,
    RECRUIT_TIP,
    recruitOrder,
    showPrizeBar,
    WndRecruitBase,
} from '#late';
import type { RecruitSkin } from '#types';
import { TEXT } from '#texts';

/** How the parts of each order's row begin, and the number of its currency's parts. */
const ROWS = [
    { order: RECRUIT_ORDER.basic, prefix: 'jc', purse: 3 },
    { order: RECRUIT_ORDER.friendship, prefix: 'yq', purse: 2 },
    { order: RECRUIT_ORDER.best, prefix: 'gj', purse: 1 },
] as const;

/** The recruit hall, with a row for each of the three orders. */
export class WndGMNewRecruit extends WndRecruitBase<RecruitSkin> {
    static get Ins(): WndGMNewRecruit {
        return Ins(WndGMNewRecruit);
    }
    static wnd = { id: WND.recruit, skin: 'RecruitSkin', zVal: DEPTH.recruitHall, need_black: true };

    openFor(_order?: number): void {
        UIMgr.Ins.OpenWindow(WND.recruit);
    }

    OpenByGiftType(_activationItem: number): void {
        this.openFor();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const { button, order, count } of this.drawButtons) {
            const draw = () => (order === RECRUIT_ORDER.best ? this.onBestLottrty(count, order) : this.onLottery(count, order));
            ui.AddClickCTEvt(button, draw, this, RECRUIT_TAP_MS);
        }
        this.AddEvt('gl', () => ui.openFor(WND.drawOdds, LOTTERY_RECRUIT));
        this.AddEvt('calls', () => ui.openFor(WND.callTabs));
        this.AddEvt('zhaomu', () => {
            if (MainCommon.CheckVipLev(GOD_MER_EXTRA_OPEN_VIP) && hasExtraRecruits()) ui.openFor(WND.extraRecruit);
            else ui.openFor(WND.recruitVipTip, RECRUIT_TIP.extraRecruit);
        });
        this.AddEvt('zhaomu1', () => {
            if (MainCommon.CheckVipLev(GOD_MER_ALTAR_OPEN_VIP)) ui.openFor(WND.altar);
            else ui.openFor(WND.recruitVipTip, RECRUIT_TIP.altar);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.bindDot(this.curSkin?.calls_flag, FLAG.gmCall);
        this.listen(Observer, EVT_RECRUITED, this.playLotteryAni);
        this.listen(Observer, EVT_ALTAR_SCORE, this.AltarShow);
        this.listen(Observer, EVT_WEEK_ACTIVITIES, this.updDiscountShow);
        this.listen(Observer, EVT_WEEK_ACTIVITIES, this.updCostShow);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        this.AltarShow();
        this.updDiscountShow();
        this.updLotteryShow(skin);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(recruitOrder(RECRUIT_ORDER.best).preview_gift), skin, 'g1_item', '', 0);
        UIEffect.AddModel(skin.ani1, 'laobanniang', 'd_show');
    }

    onBestLottrty(count: number, order: number): void {
        if (count !== 1 || !hasFreeDraw(order)) return this.askThenDraw(count, order, CHOICE.recruit);
        this.order = order;
        this.send(1);
    }

    /** Draws again, from the result. */
    onLottrtyConfirm(count: number, order = GodMerMgr.Ins.GetLotteryOrder()): void {
        if (order === RECRUIT_ORDER.best) this.askThenDraw(count, order, CHOICE.recruitAgain);
        else this.onLottery(count, order);
    }

    protected override get weeklyPrice(): number {
        return weekOfferPrice(WEEK_OFFER.draws);
    }

    protected override send(count: number, inPremium = 0): boolean {
        const isSent = super.send(count, inPremium);
        if (isSent) UIEffect.AddEffectFront(this.curSkin?.ani2, 'ui_jdt', EFFECT_POS.center, 1);
        return isSent;
    }

    /** Asks only when the order is open and the tickets don't cover the draws. */
    private askThenDraw(count: number, order: number, setting: ChoiceId): void {
        const row = recruitOrder(order),
            hasTickets = VQComAttrMgr.Ins.QueryAmount(row.replace_cost_item) >= GetMoneyCost(count),
            isOpen = s_level_lottery.Ins.CheckOpenLevAndVip(LOTTERY_RECRUIT, order);
        if (hasTickets || !isOpen || !WndSweepConfirm.Ins.needCheck(setting)) return this.onLottery(count, order);
        const price = () => drawPayment(row, count, { weeklyPrice: this.weeklyPrice })[1],
            question = new ConfirmCmd(() => ui.text(TEXT.askRecruitWithPremium, price(), count), YES_NO);
        question.SetOKCB(this, () => {
            // The player may have switched the question off, which changes the prices shown.
            this.updCostShow();
            this.onLottery(count, order);
        });
        WndSweepConfirm.Ins.OpenWindow(question, setting, price() !== drawCost(row, count, 0)[1]);
    }

    private get drawButtons() {
        const skin = this.curSkin;
        return ROWS.flatMap(({ order, prefix }) =>
            RECRUIT_COUNTS.flatMap((count, i) => {
                const button: Button | undefined = ui.getCtrl(skin, `${prefix}_bt${i + 1}`);
                return button ? [{ button, order, count, dot: ui.getCtrl(skin, `${prefix}_flag${i + 1}`) }] : [];
            }),
        );
    }

    protected updCostShow(): void {
        const skin = this.curSkin;
        if (!skin) return;
        for (const { order, purse } of ROWS) {
            const { isShow, isShowReplace } = GodMerMgr.Ins.updCostItemByOrder(order)!;
            ui.ShowCtrl(partN(skin, 'purse', purse), isShow);
            ui.SetImgEx(partN(skin, 'cost', purse), isShowReplace);
            ui.SetText(partN(skin, 'num', purse), VQComAttrMgr.Ins.QueryAmount(isShowReplace));
        }
        for (const { button, order, count } of this.drawButtons) {
            // While a question names the best order's price in money, its buttons name the price in tickets.
            const row = recruitOrder(order),
                asksFirst = order === RECRUIT_ORDER.best && WndSweepConfirm.Ins.needCheck(CHOICE.recruit),
                tickets = asksFirst ? Infinity : VQComAttrMgr.Ins.QueryAmount(row.replace_cost_item),
                [item, price] = drawPayment(row, count, { tickets, weeklyPrice: this.weeklyPrice }),
                isFree = count === 1 && hasFreeDraw(order),
                icon = ui.getCtrl(button, 'price_icon');
            ui.SetImgEx(icon, item);
            ui.showInLayout(icon, !isFree);
            // The free draw is open to all.
            ui.toggleAbleShow(button, isFree || s_level_lottery.Ins.CheckOpenLevAndVip(LOTTERY_RECRUIT, order));
            ui.SetBtnText(button, isFree ? ui.text(TEXT.freeRecruit) : MainCommon.MoneyFormate(price));
        }
    }

    protected onTime(): void {
        const isFree = hasFreeDraw(RECRUIT_ORDER.best);
        ui.ShowCtrl(this.curSkin?.time, isFree);
        ui.SetText(this.curSkin?.left_time1, isFree ? ui.text(TEXT.firstRecruitFreeToday) : ui.text(TEXT.freeRecruitIn, GetCurDailyTime()));
    }

    protected updCount(): void {
        ui.SetText(this.curSkin?.zh_num, drawsToSurePrize(RECRUIT_ORDER.best));
    }

    protected onFlag(): void {
        for (const { dot, order, count } of this.drawButtons) {
            const isFree = count === 1 && Flag.Get(FLAG.gmLottery, RECRUIT_DOT.freeDraw, order);
            ui.ShowCtrl(dot, !!(isFree || Flag.Get(FLAG.gmLottery, RECRUIT_DOT.tickets, order, count)));
        }
        ui.ShowCtrl(this.curSkin?.extra_flag, !!Flag.Get(FLAG.gmLottery, RECRUIT_DOT.freeDraw, FREE_DRAW.extra));
        ui.ShowCtrl(this.curSkin?.altar_flag, !!Flag.Get(FLAG.gmLottery, RECRUIT_DOT.freeDraw, FREE_DRAW.altar));
    }

    private AltarShow(): void {
        const skin = this.curSkin;
        if (skin)
            showPrizeBar(skin.pro1, GodMerMgr.Ins.GetCallInfo().Score, altarPrice(), [skin.ani5, 'ui_zszh07'], [skin.ani6, 'ui_jdt02']);
    }

    /** Fifty draws at once come with a level; a closed order says what opens it. */
    private updLotteryShow(skin: RecruitSkin): void {
        ui.showInLayout(skin.jc_g2, MainCommon.CheckTeamLev(PET_BASIC_CALL_LEV));
        ui.showInLayout(skin.gj_g3, MainCommon.CheckTeamLev(PET_HIGH_LEVEL_CALL_LEV));
        for (const { order } of ROWS) {
            const isOpen = s_level_lottery.Ins.CheckOpenLevAndVip(LOTTERY_RECRUIT, order);
            ui.SetText(partN(skin, 'opens', order), isOpen ? '' : ui.text(TEXT.recruitOpensAtLevel, recruitOrder(order).lev_need));
        }
    }

    private updDiscountShow(): void {
        for (const mark of [this.curSkin?.activity, this.curSkin?.activity1]) ui.ShowCtrl(mark, this.weeklyPrice > 0);
    }

    private playLotteryAni(): void {
        UIEffect.DelSeqAni(this.curSkin?.ani2);
    }
}
