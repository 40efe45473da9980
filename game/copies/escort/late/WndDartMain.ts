import { Tween } from '#engine';
import { Ins, Observer, UIEffect } from '#core';
import {
    ACT_TYPE,
    askToPay,
    ATTR,
    BattleMgr,
    CfgOpFunc,
    DART_ONE_KEY_VIP_LEV,
    EVT_DART,
    EVT_DART_BASE,
    EVT_DART_COUNTS,
    EVT_DART_DUMMIES,
    FLAG,
    getDartCircleNum,
    getDartSrcPosInfo,
    ITEM,
    JUMP,
    MainCommon,
    partN,
    PER_CIRCLE_COST_TIME,
    s_activity_instance,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import { CART, DartInfoMgr, ESCORT, getActTypeOpnLev, getBossLeftAmount, getDartRes, getMaxAmount, MsgQOLM, MsgVX } from '#late';
import type { EscortSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.shipDart,
    ROB_TYPE = ACT_TYPE.dartRob;
const TICK_MS = 500;
const STOPS = 10,
    COMPANIONS = 3;
/** The road's picture is smaller than the map that its points are measured on. */
const SCALE = 0.62;
/** Where a cart's picture stands in its skin. */
const FOOT = { x: 70, y: 100 };
/** How much of the road shows before the cart. */
const AHEAD = 120;
const ESCORT_PURCHASE = 8;
const BUTTON_TEXTS: Readonly<Record<number, number>> = {
    [ESCORT.arrived]: TEXT.claimGift,
    [ESCORT.moving]: TEXT.escortUnderWay,
    [ESCORT.atStop]: TEXT.faceRobber,
};

type Cart = EscortSkin['player_g'];

const mgr = () => DartInfoMgr.Ins;

/** Where a stop lies on the picture; 0 is the beginning of the road. */
function pointAt(stop: number): { x: number; y: number } {
    const { x, y } = getDartSrcPosInfo(stop);
    return { x: x * SCALE, y: y * SCALE };
}

/** Puts a cart between two stops and lets it drive on. @param done the part of the way behind it, 0 to 1 */
function drive(cart: Cart, from: number, done: number, ms: number, onArrived: () => void): void {
    Tween.removeAll(cart);
    const [a, b] = [from, from + 1].map(pointAt).map(({ x, y }) => ({ x: x - FOOT.x, y: y - FOOT.y }));
    cart.x = a.x + (b.x - a.x) * done;
    cart.y = a.y + (b.y - a.y) * done;
    cart.ani.scaleX = b.x < a.x ? -cart.ani.scaleY : cart.ani.scaleY;
    if (ms > 0) Tween.get(cart).to(b, ms).call(onArrived);
}

function showCart(cart: Cart, quality: number): void {
    UIEffect.DelSeqAni(cart.ani);
    UIEffect.AddEffectFront(cart.ani, getDartRes(quality));
}

/** The road of the escort: the player's cart on its way from stop to stop, and others for company. */
export class WndDartMain extends WndBase<EscortSkin> {
    static get Ins(): WndDartMain {
        return Ins(WndDartMain);
    }
    static wnd = { id: WND.escort, skin: 'EscortSkin', need_black: true };

    /** The state that the window was drawn for. */
    private shownState = 0;
    /** The stop to which the view was moved last. Between stops the player may look elsewhere. */
    private viewedStop = -1;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const name of ['qwyb', 'tzboss'] as const) this.AddEvt(name, this.onBtnFight);
        this.AddEvt('zjwc', this.onBtnOneKey);
        this.AddEvt('bt_jiebiao0', () => CfgOpFunc(JUMP.escortRob));
        this.AddEvt('bt_jiebiao1', () => ui.openFor(WND.escortLog));
        this.AddEvt('bt_buy0', () => ui.openFor(WND.buyPeopleBossAttempts, ROB_TYPE));
        this.AddEvt('add', this.addChubiao);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.escortRulesTitle, TEXT.escortRules));
    }

    override OnInit(): void {
        super.OnInit();
        this.viewedStop = -1;
        for (const event of [EVT_DART, EVT_DART_COUNTS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_DART_BASE, this.updDartInfo);
        this.listen(Observer, EVT_DART_DUMMIES, this.showCompanions);
        this.listen(VQAttrObserver, ATTR.vipLevel, this.updBtnInfo);
        this.bindDot(this.curSkin?.qwyb_flag, FLAG.dart);
        this.bindDot(this.curSkin?.jiebiao_flag0, FLAG.dartRob);
        this.every(TICK_MS, this.onTick);
        for (let n = 1; n <= COMPANIONS; n++) ui.ShowCtrl(partN(this.curSkin, 'player_g', n), false);
        MsgQOLM.DartDummyPlayerReq().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.shownState = mgr().getDartState();
        this.showStops();
        this.showOwnCart();
        this.updDartInfo();
        this.updBtnInfo();
        this.onTime();
    }

    // The road

    private showStops(): void {
        const info = mgr().getDartInfo(),
            shown = mgr().isDarting() ? info.maxCircleNum : 0;
        for (let i = 0; i < STOPS; i++) {
            const stop = partN(this.curSkin, 'boss', i)!,
                { x, y } = pointAt(i + 1);
            ui.ShowCtrl(stop, i < shown);
            stop.x = x - stop.width / 2;
            stop.y = y - stop.height / 2;
            ui.SetText(stop.num, i + 1);
            ui.SetImg(stop.bg, info.isFighted(i + 1) ? 'checkpoint_won_png' : 'checkpoint_ahead_png');
        }
    }

    private showOwnCart(): void {
        const skin = this.curSkin,
            { circleNum, qua, state } = mgr().getDartInfo(),
            left = state === CART.running ? mgr().getLeftTime() : 0,
            done = state === CART.running ? 1 - left / PER_CIRCLE_COST_TIME : 0;
        if (!skin) return;
        showCart(skin.player_g, qua);
        drive(skin.player_g, circleNum, done, left * 1000, this.OnUpdateUI.bind(this));
        const road = skin.sss.viewport!;
        if (circleNum !== this.viewedStop)
            road.scrollH = Math.max(0, Math.min(skin.player_g.x - AHEAD, road.contentWidth - skin.sss.width));
        this.viewedStop = circleNum;
    }

    /** Other carts drive from a stop that chance picks to the end of their road. */
    private showCompanions(): void {
        mgr()
            .getDartDummyInfos()
            .slice(0, COMPANIONS)
            .forEach(({ qua }, i) => {
                const cart = partN(this.curSkin, 'player_g', i + 1)!,
                    stops = getDartCircleNum(qua);
                const go = (from: number) => {
                    ui.ShowCtrl(cart, from < stops);
                    if (from < stops) drive(cart, from, 0, PER_CIRCLE_COST_TIME * 1000, () => go(from + 1));
                };
                showCart(cart, qua);
                go(Math.floor(Math.random() * stops));
            });
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        const skin = this.curSkin;
        for (const cart of [skin?.player_g, skin?.player_g1, skin?.player_g2, skin?.player_g3])
            if (cart) Tween.get(cart, { override: true });
    }

    // What the player sees and can do

    /** The hours end or begin without a word of the server. */
    private onTick(): void {
        if (mgr().getDartState() === this.shownState) this.onTime();
        else this.OnUpdateUI();
    }

    private onTime(): void {
        const skin = this.curSkin,
            state = mgr().getDartState(),
            { circleNum, maxCircleNum } = mgr().getDartInfo(),
            isDarting = state === ESCORT.moving || state === ESCORT.atStop,
            total = (maxCircleNum - circleNum - 1) * PER_CIRCLE_COST_TIME + mgr().getLeftTime(state === ESCORT.atStop),
            label = BUTTON_TEXTS[state] ?? TEXT.startEscort,
            left = getBossLeftAmount(TYPE),
            closesAt = s_activity_instance.Ins.getCurShowTimeEnd(TYPE);
        ui.SetText(skin?.time, isDarting ? ui.text(TEXT.cartArrivesIn, total) : '');
        ui.ShowCtrl(skin?.G1, !isDarting && !!closesAt);
        ui.SetText(skin?.finish_time, closesAt);
        ui.SetBtnText(skin?.tzboss, ui.text(label));
        ui.SetEnable(skin?.tzboss, state !== ESCORT.moving);
        ui.SetBtnText(skin?.qwyb, ui.text(label));
        ui.toggleAbleShow(skin?.qwyb, left > 0 || state === ESCORT.arrived);
        ui.SetStr(skin?.ybcs, TEXT.escortsToday, left, getMaxAmount(TYPE));
        ui.ShowCtrl(skin?.add, left <= 0);
        ui.SetStr(skin?.total_num0, TEXT.robberiesToday, getBossLeftAmount(ROB_TYPE), getMaxAmount(ROB_TYPE));
        ui.ShowCtrl(skin?.bt_buy0, getBossLeftAmount(ROB_TYPE) <= 0);
    }

    /** What the cart carries, and what robbers took. */
    private updDartInfo(): void {
        const skin = this.curSkin,
            { money, robbedAmount, u32ItemType, i64ItemNum, is_qua_max } = mgr().getDartInfo(),
            isDarting = mgr().isDarting();
        ui.ShowCtrl(skin?.G2, isDarting);
        ui.SetStr(skin?.bjcs, TEXT.timesRobbed, robbedAmount);
        ui.SetText(skin?.get_money, MainCommon.MoneyFormate(money));
        ui.showInLayout(skin?.award_G, isDarting && is_qua_max && !!u32ItemType);
        ui.SetImgEx(skin?.award_img, u32ItemType);
        ui.SetText(skin?.award_num, i64ItemNum);
    }

    private updBtnInfo(): void {
        const skin = this.curSkin,
            isDarting = mgr().isDarting(),
            nextVip = mgr().getNextVipLev(),
            cost = mgr().oneKeyCost;
        ui.showInLayout(skin?.yunbiao1, !isDarting);
        ui.showInLayout(skin?.tiaozhan, isDarting);
        ui.showInLayout(skin?.zjwc_g, isDarting);
        ui.toggleAbleShow(skin?.zjwc, MainCommon.CheckVipLev(DART_ONE_KEY_VIP_LEV), () => this.onBtnOneKey());
        if (!MainCommon.CheckVipLev(DART_ONE_KEY_VIP_LEV)) ui.SetStr(skin?.lev_tip_desc, TEXT.escortNeedsVip, DART_ONE_KEY_VIP_LEV);
        else if (cost) ui.SetStr(skin?.lev_tip_desc, TEXT.escortFinishPrice, cost);
        else ui.SetStr(skin?.lev_tip_desc, TEXT.escortFinishFree);
        if (isDarting && cost && nextVip) ui.SetStr(skin?.vip_free, TEXT.freeEscortFinishesByVip, nextVip, mgr().getMaxFreeCount(nextVip));
        else ui.SetText(skin?.vip_free, '');
    }

    /** Tells why nothing can be done, for the states that forbid it. */
    private isRefused(state: number): boolean {
        if (state === ESCORT.outsideHours) ui.refuse(TEXT.escortHours);
        else if (state === ESCORT.closed) ui.refuse(TEXT.needsLevel, getActTypeOpnLev(TYPE));
        else if (state === ESCORT.noneLeft) ui.refuse(TEXT.noEscortsLeft);
        return state <= ESCORT.closed;
    }

    private onBtnFight(): void {
        const state = mgr().getDartState();
        if (this.isRefused(state)) return;
        if (state === ESCORT.moving) ui.refuse(TEXT.cartOnTheWay);
        else if (state === ESCORT.atStop) BattleMgr.Ins.ReqBattleBoss(mgr().getCurMapId(), TYPE);
        else if (state === ESCORT.arrived) MsgVX.GetDatrAward().send();
        else ui.openFor(WND.escortCartChoice);
    }

    private onBtnOneKey(): void {
        const state = mgr().getDartState();
        if (this.isRefused(state) || state === ESCORT.arrived) return;
        if (state >= ESCORT.idle) ui.openFor(WND.escortCartChoice);
        else if (!MainCommon.CheckVipLev(DART_ONE_KEY_VIP_LEV)) ui.refuse(TEXT.escortNeedsVip, DART_ONE_KEY_VIP_LEV);
        else if (!mgr().oneKeyCost) MsgQOLM.OneKeyShipDartReq().send();
        else if (MainCommon.requireItems(ITEM.premiumMoney, mgr().oneKeyCost))
            askToPay(
                () => (mgr().isDarting() ? ui.text(TEXT.askPayEscortFinish, mgr().oneKeyCost) : ''),
                () => MsgQOLM.OneKeyShipDartReq().send(),
            );
    }

    /** Sells another escort. */
    private addChubiao(): void {
        if (getBossLeftAmount(TYPE) >= getMaxAmount(TYPE)) ui.refuse(TEXT.escortsStillLeft);
        else ui.openFor(WND.buyAttempts, ESCORT_PURCHASE);
    }
}
