import { TileLayout } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    AddRmbMgr,
    ATTR,
    BaseItemRenderer,
    CfgOpFunc,
    ChkOpnCZ,
    Config,
    EVT_ACTIVITY_INFO,
    EVT_RECHARGE_COUNTS,
    EVT_SERVER_DAY,
    FIRST_CHARGE_LIMIT_REFER,
    FIRST_CHARGE_LIMIT_STR,
    FourTimesRechargeMgr,
    GetMonthCardLeftT,
    GetWeekCardLeftT,
    JUMP,
    MONTH_CARD_ID,
    payWords,
    PRIVILEGE_REQUIRE_FST_RECHARGE,
    RECHARGE_ACT_TIMES,
    RechargeFirstMgr,
    RmbMgr,
    s_common,
    s_privilege,
    s_rmbpackage_lev,
    SDK_CHANNEL,
    SDKProxy,
    ui,
    VQAttrObserver,
    WEEK_CARD_ID,
    WND,
    WndBase,
    type Row,
    type s_rmbpackage_lev_item,
} from '#game';
import { showPaidVip, WndVipDetail } from '#late';
import type { FirstPackageTblSkin, FirstPackagesSkin, PackageTblSkin, PackagesSkin } from '#types';
import { TEXT } from '#texts';

const COLUMNS = 3;
/** The pictures of the packages in `s_common`. */
const PICTURES = { type: 2, column: 5 };
/** Two channels name prices in a currency of their own. */
const OWN_CURRENCY: Record<number, number | undefined> = {
    [SDK_CHANNEL.wanderersGate]: TEXT.currencyCoins,
    [SDK_CHANNEL.points]: TEXT.currencyPoints,
};
const UNITS_PER_DOLLAR = 10;

/** All packages, with the way to the next VIP level. */
export class WndAddRmb extends WndBase<PackagesSkin> {
    static get Ins(): WndAddRmb {
        return Ins(WndAddRmb);
    }
    static wnd = { id: WND.rechargePackages, skin: 'PackagesSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const layout = Object.assign(new TileLayout(), { requestedColumnCount: COLUMNS, horizontalGap: 8, verticalGap: 8 });
        ui.InitList(this.curSkin?.list, [], AddRmbTbl, layout);
        this.AddEvt('vip_right', this.onVip);
        this.AddEvt('bt_recharge_four', () => CfgOpFunc(JUMP.fourTimesRecharge));
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ATTR.vipLevel, ATTR.vipExp, ATTR.monthCardEnd, ATTR.weekCardEnd, ATTR.isFirstRechargeFlag])
            this.listen(VQAttrObserver, id, this.OnUpdateUI);
        for (const event of [EVT_RECHARGE_COUNTS, EVT_ACTIVITY_INFO, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        showPaidVip(this.curSkin?.head);
        ui.SetListData(this.curSkin?.list, s_rmbpackage_lev.Ins.GetAllData());
        ui.ShowCtrl(this.curSkin?.bt_recharge_four, FourTimesRechargeMgr.Ins.isShowFlag());
    }

    private onVip(): void {
        UIMgr.Ins.CloseWindow(WND.recharge);
        CfgOpFunc(JUMP.vip, WndVipDetail.Ins.getFirstCanGetLev());
    }
}

/** Before the first recharge: a few packages, and what they open. */
export class WndAddRmbFirst extends WndBase<FirstPackagesSkin> {
    static get Ins(): WndAddRmbFirst {
        return Ins(WndAddRmbFirst);
    }
    static wnd = { id: WND.firstRechargePackages, skin: 'FirstPackagesSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], AddRmbFirstTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_RECHARGE_COUNTS, EVT_ACTIVITY_INFO, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.offer, FourTimesRechargeMgr.Ins.CanGet() ? TEXT.firstRechargeFivefold : TEXT.firstRechargeDouble);
        ui.SetListData(this.curSkin?.list, s_rmbpackage_lev.Ins.GetAllData());
    }
}

/** Android players of the coin channel pay in dollars. */
function priceLabel(pack: s_rmbpackage_lev_item): string {
    const currency = OWN_CURRENCY[Config.CUR_SDK_TYPE],
        price = pack.rmb_by_yuan;
    if (currency && (Config.CUR_SDK_TYPE !== SDK_CHANNEL.wanderersGate || !SDKProxy.Ins.IsAndroidAcc()))
        return (UNITS_PER_DOLLAR * pack.rmb) / 100 + ui.text(currency);
    return ui.text(payWords.NOT_SHOW_CZ ? TEXT.priceWithoutRecharge : TEXT.priceInDollars, price);
}

/** One package: its premium money, what comes with it, and its price. */
class AddRmbTbl<S extends PackageTblSkin = PackageTblSkin> extends BaseItemRenderer<S, Row> {
    static skin: string = 'PackageTblSkin';

    protected get pack(): s_rmbpackage_lev_item {
        return s_rmbpackage_lev.Ins.Query(this.data[0])!;
    }

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.btn_do, this.OnAddrmb, this);
    }

    override OnDataChg(): void {
        const { parts, pack } = this,
            bonuses = pack.ext_times - RmbMgr.Ins.GetTimes(pack.id),
            isMultiplied = FourTimesRechargeMgr.Ins.CanGetFourTimes(pack.id),
            hasBonus = !isMultiplied && bonuses > 0;
        ui.SetImg(parts.img, s_common.Ins.getCfgVal(PICTURES.type, PICTURES.column, pack.id));
        ui.SetBtnText(parts.btn_do, priceLabel(pack));
        ui.SetText(parts.txt_title, pack.emoney + (hasBonus ? pack.first_extra_emoney : 0));
        ui.SetText(parts.txt_desc, this.describe(pack, isMultiplied, hasBonus));
        ui.ShowCtrl(parts.double_desc, hasBonus && bonuses > 1);
        ui.SetStr(parts.double_desc, TEXT.doublePurchasesLeft, bonuses);
        ui.ShowCtrl(parts.flag, isMultiplied || (hasBonus && !!pack.first_extra_emoney));
        ui.SetImg(parts.flag, isMultiplied ? 'recharge_times_png' : 'recharge_double_png');
    }

    private describe(pack: s_rmbpackage_lev_item, isMultiplied: boolean, hasBonus: boolean): string {
        if (pack.id === MONTH_CARD_ID && GetMonthCardLeftT()) return ui.text(TEXT.monthCardDaysLeft, GetMonthCardLeftT(true));
        if (pack.id === WEEK_CARD_ID && GetWeekCardLeftT()) return ui.text(TEXT.weekCardDaysLeft, GetWeekCardLeftT(true));
        if (isMultiplied) return ui.text(TEXT.extraPremium, (RECHARGE_ACT_TIMES - 1) * pack.emoney);
        return hasBonus ? pack.first_extra_emoney_desc : pack.extra_emoney_desc;
    }

    private OnAddrmb(): void {
        const { pack } = this,
            buy = () => void AddRmbMgr.Ins.PrepareToBuy2(pack.id);
        if (!ChkOpnCZ()) return;
        const isMultiplied = () => FourTimesRechargeMgr.Ins.CanGetFourTimes(pack.id);
        if (isMultiplied())
            askToPay(() => (isMultiplied() ? ui.text(TEXT.askBuyPremium, pack.rmb_by_yuan, pack.emoney * RECHARGE_ACT_TIMES) : ''), buy);
        else if (PRIVILEGE_REQUIRE_FST_RECHARGE && s_privilege.Ins.getPrivilegeTypeByRmb(pack.id) && !RechargeFirstMgr.Ins.isGot())
            CfgOpFunc(JUMP.recharge);
        else buy();
    }
}

class AddRmbFirstTbl extends AddRmbTbl<FirstPackageTblSkin> {
    static override skin = 'FirstPackageTblSkin';

    override OnDataChg(): void {
        super.OnDataChg();
        const { parts, pack } = this,
            isBest = !!FIRST_CHARGE_LIMIT_REFER[pack.id];
        const extra = FourTimesRechargeMgr.Ins.CanGetFourTimes(pack.id) ? '' : pack.extra_emoney_desc,
            lines = [FIRST_CHARGE_LIMIT_STR[pack.id], extra && `◇ ${extra}`];
        ui.SetText(parts.title, lines.filter(Boolean).join('\n'));
        ui.ShowCtrl(parts.reffer, isBest);
        ui.SetImg(parts.bg, isBest ? 'row_on_png' : 'row_png');
    }
}
