import { Ins, Observer, UIEffect } from '#core';
import {
    ACT_TYPE,
    ATTR,
    CHOICE,
    DART_GOLD_EXTRA_INFO,
    EVT_DART,
    EVT_DART_BASE,
    EVT_DART_COUNTS,
    GetQuaDesc,
    ITEM,
    MainCommon,
    ownAttr,
    partN,
    s_item_type,
    SECOND_MS,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndSweepConfirm,
} from '#game';
import {
    DART_MAX_QUA,
    DART_MIN_QUA,
    DartInfoMgr,
    ESCORT,
    getBossBuyCostType,
    getBossCostNum,
    getBossLeftAmount,
    getDartMoney,
    getDartRes,
    getMaxAmount,
    MsgQOLM,
    REFRESH,
} from '#late';
import type { EscortCartsSkin, EscortStartSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.dartRefresh;
const QUALITIES = Array.from({ length: DART_MAX_QUA }, (_, i) => DART_MIN_QUA + i);
const [EXTRA_AMOUNT] = Object.values(DART_GOLD_EXTRA_INFO)[0];
/** Why no cart leaves now. */
const REFUSALS: Readonly<Record<number, number | undefined>> = {
    [ESCORT.outsideHours]: TEXT.escortHours,
    [ESCORT.noneLeft]: TEXT.noEscortsLeft,
    [ESCORT.moving]: TEXT.cartOnTheWay,
    [ESCORT.atStop]: TEXT.cartOnTheWay,
    [ESCORT.arrived]: TEXT.cartAlreadyArrived,
};

const mgr = () => DartInfoMgr.Ins;

/** The five carts and what they bring. Chance decides which one the player gets. */
export class WndDartSelect extends WndBase<EscortCartsSkin> {
    static get Ins(): WndDartSelect {
        return Ins(WndDartSelect);
    }
    static wnd = { id: WND.escortCartChoice, skin: 'EscortCartsSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('sxpz', this.onBtnRefresh);
        this.AddClickCTEvt('yunbiao', this.onBtnShip);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.cartRulesTitle, TEXT.cartRules));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_DART, EVT_DART_BASE, EVT_DART_COUNTS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.dartRefreshTicket, this.updBtnInfo);
        // The buttons follow the hours of the escort.
        this.every(SECOND_MS, this.updBtnInfo);
        for (const quality of QUALITIES) UIEffect.AddEffectFront(partN(this.curSkin, 'cart', quality)?.ani, getDartRes(quality));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { qua, u32ItemType, i64ItemNum } = mgr().getDartInfo();
        if (!skin) return;
        for (const quality of QUALITIES) {
            const cart = partN(skin, 'cart', quality)!;
            ui.SetText(cart.req, MainCommon.MoneyFormate(getDartMoney(ownAttr(ATTR.level), quality)));
            ui.SetTextByQua(cart.desc, GetQuaDesc(quality), quality);
            ui.SetImg(cart.img_bg, quality === qua ? 'row_on_png' : 'row_png');
        }
        ui.SetStr(skin.quality, TEXT.currentCart, GetQuaDesc(qua));
        ui.SetImgEx(skin.award_img, u32ItemType || ITEM.giftMoney);
        ui.SetText(skin.award_num, i64ItemNum || EXTRA_AMOUNT);
        ui.SetStr(skin.total_num1, TEXT.freeCartRefreshes, getBossLeftAmount(TYPE), getMaxAmount(TYPE));
        this.updBtnInfo();
    }

    private updBtnInfo(): void {
        const skin = this.curSkin,
            state = mgr().getRefreshState(),
            item = getBossBuyCostType(TYPE),
            amount = getBossCostNum(TYPE),
            isTicket = item === ITEM.dartRefreshTicket;
        const refusal = REFUSALS[mgr().getDartState()],
            mayRefresh = !refusal || refusal === TEXT.noEscortsLeft;
        ui.toggleAbleShow(skin?.yunbiao, !refusal, refusal);
        ui.SetEnable(skin?.sxpz, state !== REFRESH.best);
        ui.toggleAbleShow(skin?.sxpz, mayRefresh, refusal);
        ui.ShowCtrl(skin?.cost_g, state === REFRESH.noneLeft);
        ui.SetImgEx(skin?.cost_icon1, item);
        if (isTicket) ui.SetStr(skin?.cost_num1, TEXT.refreshPriceAndOwned, amount, VQComAttrMgr.Ins.QueryAmount(item));
        else ui.SetStr(skin?.cost_num1, TEXT.ticketPrice, amount);
    }

    private onBtnRefresh(): void {
        const state = mgr().getRefreshState();
        if (state === REFRESH.allowed) MsgQOLM.RefreshDart().send();
        else if (state === REFRESH.noneLeft) this.onBuyRefreshAmount();
    }

    private onBuyRefreshAmount(): void {
        const item = getBossBuyCostType(TYPE),
            amount = getBossCostNum(TYPE);
        WndSweepConfirm.Ins.askOrAct(
            ui.text(TEXT.askPayCartRefresh, amount, s_item_type.Ins.QueryName(item)),
            // A player who wants no question about tickets is still asked about money.
            item === ITEM.premiumMoney ? CHOICE.refreshCarts : CHOICE.refreshCartsByTicket,
            () => {
                if (!mgr().canBuyRefresh()) MainCommon.ItemUnEnoughTips(item, amount);
                else MsgQOLM.RefreshDart().send();
            },
        );
    }

    private onBtnShip(): void {
        if (mgr().getDartInfo().is_qua_max) this.start();
        else ui.openFor(WND.escortStartConfirm);
    }

    start(): void {
        if (MsgQOLM.StartShipDart().send()) this.SimpleClose();
    }
}

/** Asks before a lesser cart leaves. */
export class WndDartStart extends WndBase<EscortStartSkin> {
    static get Ins(): WndDartStart {
        return Ins(WndDartStart);
    }
    static wnd = { id: WND.escortStartConfirm, skin: 'EscortStartSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('no', this.SimpleClose);
        this.AddEvt('yes', () => {
            this.SimpleClose();
            WndDartSelect.Ins.start();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { qua } = mgr().getDartInfo();
        UIEffect.DelSeqAni(this.curSkin?.ani);
        UIEffect.AddEffectFront(this.curSkin?.ani, getDartRes(qua));
        ui.SetStr(this.curSkin?.quality, TEXT.currentCart, GetQuaDesc(qua));
    }
}
