import { escapeMarkup } from '#engine';
import { Ins, Observer, TapMeaning, UIEffect, UIMgr } from '#core';
import {
    ACT_TYPE,
    askToPay,
    BaseItemRenderer,
    BattleMgr,
    CHOICE,
    DART_PER_ROB_MAX_VAL,
    DART_PER_ROB_MIN_VAL,
    EVT_BATTLE_REFUSED,
    EVT_DART,
    EVT_DART_COUNTS,
    EVT_DART_LOG,
    EVT_DART_ROB_LIST,
    dateText,
    GetQuaDesc,
    ITEM,
    MainCommon,
    MINUTE_MS,
    s_item_type,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import {
    DartInfoMgr,
    fightPurchasesLeft,
    fightsPerPurchase,
    getBossBuyCostType,
    getBossCostNum,
    getBossLeftAmount,
    getDartMoney,
    getDartRes,
    getMaxAmount,
    MsgQOLM,
    nextVipForFights,
    Pager,
    ROB,
    type DartLogInfo,
    type RobDartInfo,
} from '#late';
import type { EscortLogRowSkin, EscortLogSkin, EscortRobRowSkin, EscortRobSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.dartRob;
const ROWS = 5;
/** Why a robbery was refused, by the server's code. */
const REFUSALS: Record<number, number> = {
    120: TEXT.cartAlreadyArrived,
    121: TEXT.cartRobbedTooOften,
    122: TEXT.alreadyRobbedToday,
    123: TEXT.noRobberiesLeft,
};

const mgr = () => DartInfoMgr.Ins;
/** What a robber takes of a load. @param share in 1/10,000 */
export const robbedOf = (amount: number, share: number): number => Math.floor((amount * share) / 10000);

/** Carts that may be robbed. */
export class WndDartRob extends WndBase<EscortRobSkin> {
    static get Ins(): WndDartRob {
        return Ins(WndDartRob);
    }
    static wnd = { id: WND.escortRobList, skin: 'EscortRobSkin', need_black: true };

    private readonly pager = new Pager({
        rows: ROWS,
        total: () => mgr().getRobTotalNum(),
        ask: (first, last) => MsgQOLM.QueryDartInfos(first, Math.max(Math.min(last, mgr().getRobTotalNum() - 1), ROWS - 1)).send(),
    });

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.jiebiaolist, [], DartRobTbl);
        this.AddEvt('button_left', () => this.pager.turn(-1));
        this.AddEvt('button_right', () => this.pager.turn(1));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.robberyRulesTitle, TEXT.robberyRules));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_DART_ROB_LIST, EVT_DART, EVT_DART_COUNTS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.dartRobTicket, this.OnUpdateUI);
        this.listen(Observer, EVT_BATTLE_REFUSED, e => this.onBtlFailed(e.data));
        // Carts arrive, and at the end of the hours all are gone.
        this.every(MINUTE_MS, () => this.pager.ask());
        this.pager.page = 0;
        this.pager.ask();
    }

    private onBtlFailed(code: number): void {
        if (code) this.pager.ask();
        ui.refuse(REFUSALS[code] ?? TEXT.cartCannotBeRobbed);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            carts = [...mgr().getRobInfos()];
        // A list that has become too short for the page shows its last one.
        if (this.pager.turn(0)) return;
        ui.SetListData(skin?.jiebiaolist, carts, this.pager.page);
        this.showNone(skin?.none, !carts.length);
        this.pager.show(skin);
        ui.SetStr(skin?.total_num1, TEXT.robberiesToday, getBossLeftAmount(TYPE), getMaxAmount(TYPE));
    }
}

/** All robberies of today are used up, and no more can be bought. */
function tellNoneForSale(): void {
    const vip = nextVipForFights(TYPE);
    if (vip) ui.refuse(TEXT.moreRobberiesByVip, vip);
    else ui.refuse(TEXT.noRobberiesLeft);
}

class DartRobTbl extends BaseItemRenderer<EscortRobRowSkin, RobDartInfo> {
    static skin = 'EscortRobRowSkin';

    override OnCreateTbl(): void {
        this.AddEvt('fight', this.onTipsFight);
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            money = getDartMoney(data.lev, data.qua),
            isPaid = mgr().getRobState() === ROB.noneLeft,
            canRob = !isPaid || fightPurchasesLeft(TYPE) > 0,
            range = (amount: number) =>
                [DART_PER_ROB_MIN_VAL, DART_PER_ROB_MAX_VAL].map(it => MainCommon.MoneyFormate(robbedOf(amount, it))).join('-');
        TapMeaning.Ins.setSubject(this, data.idUser);
        UIEffect.DelSeqAni(parts.biaoche);
        UIEffect.AddEffectFront(parts.biaoche, getDartRes(data.qua));
        ui.SetText(parts.player_name, data.pName);
        ui.SetText(parts.battle_power0, MainCommon.MoneyFormate(data.power));
        ui.SetText(parts.family, data.show_family_name);
        ui.SetText(parts.req, range(money));
        ui.showInLayout(parts.award_G, !!data.u32ItemType);
        ui.SetImgEx(parts.award_img, data.u32ItemType);
        ui.SetText(parts.award_req, range(data.i64ItemNum));
        ui.toggleAbleShow(parts.fight, canRob, tellNoneForSale);
        ui.ShowCtrl(parts.cost_g0, isPaid && canRob);
        ui.SetImgEx(parts.cost_icon0, getBossBuyCostType(TYPE));
        ui.SetStr(parts.cost_num0, TEXT.ticketPrice, getBossCostNum(TYPE));
    }

    /** A robbery that must be paid for is asked about. */
    private onTipsFight(): void {
        const { data } = this,
            state = mgr().getRobState();
        if (state === ROB.outsideHours) return void ui.refuse(TEXT.escortHours);
        if (state === ROB.allowed) return rob(data);
        if (state !== ROB.noneLeft) return;
        const question = () =>
            ui.text(TEXT.askPayRobbery, getBossCostNum(TYPE), s_item_type.Ins.QueryName(getBossBuyCostType(TYPE)), fightsPerPurchase(TYPE));
        askToPay(
            () => (mgr().getRobState() === ROB.noneLeft ? question() : ''),
            () => {
                if (mgr().canBuyRob()) rob(data);
                else MainCommon.ItemUnEnoughTips(getBossBuyCostType(TYPE), getBossCostNum(TYPE));
            },
            getBossBuyCostType(TYPE) === ITEM.premiumMoney ? CHOICE.robCart : CHOICE.robCartByTicket,
        );
    }
}

/** The cart's id travels in the field that holds a place in other fights. */
function rob({ idUser, dartId }: RobDartInfo): void {
    mgr().isQuize = UIMgr.Ins.IsWndVisible(WND.timedActivityHub);
    BattleMgr.Ins.ReqArenaBattle(idUser, dartId + 1, 0, TYPE);
}

/** Attacks on the player's carts. */
export class WndDartLog extends WndBase<EscortLogSkin> {
    static get Ins(): WndDartLog {
        return Ins(WndDartLog);
    }
    static wnd = { id: WND.escortLog, skin: 'EscortLogSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], DartLogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        const ask = () => MsgQOLM.QueryLogInfos().send();
        this.listen(Observer, EVT_DART_LOG, this.OnUpdateUI);
        // Each attack changes the cart.
        this.listen(Observer, EVT_DART, ask);
        ask();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const log = mgr().getLogInfos();
        ui.SetListData(this.curSkin?.list, [...(log ?? [])]);
        ui.ShowCtrl(this.curSkin?.none, log?.length === 0);
    }
}

class DartLogTbl extends BaseItemRenderer<EscortLogRowSkin, DartLogInfo> {
    static skin = 'EscortLogRowSkin';

    override OnDataChg(): void {
        const { parts, data } = this,
            { atkName, qua, lostMoney, u32ItemType, i64ItemNum, timestamp, isWin } = data,
            cart = GetQuaDesc(qua),
            attacker = escapeMarkup(atkName),
            money = MainCommon.MoneyFormate(lostMoney);
        ui.SetImg(parts.result, isWin ? 'wd137_png' : 'wd137_1_png');
        ui.SetTextFlow(
            parts.desc,
            isWin
                ? ui.text(TEXT.cartDefended, attacker, cart)
                : u32ItemType && i64ItemNum
                  ? ui.text(TEXT.cartRobbedWithItem, cart, attacker, money, s_item_type.Ins.QueryName(u32ItemType), i64ItemNum)
                  : ui.text(TEXT.cartRobbed, cart, attacker, money),
        );
        ui.SetText(parts.time, dateText(timestamp));
    }
}
