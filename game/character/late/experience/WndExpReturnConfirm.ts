import { Ins, Observer, UIMgr } from '#core';
import {
    DEPTH,
    EVT_EXP_RETURN,
    EXP_RETURN_KIND,
    ExpReturnMgr,
    expReturnTerms,
    ITEM,
    MainCommon,
    MsgML2,
    ui,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import type { ExpReturnConfirmSkin } from '#types';
import { TEXT } from '#texts';

const GREEN = 0x11ab15;
const { free, gift, premium } = EXP_RETURN_KIND;

/** The three ways to get the experience of one content type back, or of all. */
export class WndExpReturnConfirm extends WndBase<ExpReturnConfirmSkin> {
    static get Ins(): WndExpReturnConfirm {
        return Ins(WndExpReturnConfirm);
    }
    static wnd = { id: WND.experienceReturnConfirm, skin: 'ExpReturnConfirmSkin', zVal: DEPTH.rechargePopUp, need_black: true };

    private type = 0;

    OpenFor(type: number): void {
        this.type = type;
        UIMgr.Ins.OpenWindow(WND.experienceReturnConfirm);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('Btn_1', () => this.take(free));
        this.AddClickCTEvt('Btn_2', () => this.take(gift));
        this.AddClickCTEvt('Btn_3', () => this.take(premium));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(TEXT.retrieveExpRulesTitle), ui.text(TEXT.retrieveExpRules)));
    }

    override OnInit(): void {
        super.OnInit();
        // At midnight there are other runs, at another price.
        this.listen(Observer, EVT_EXP_RETURN, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            info = ExpReturnMgr.Ins.GetExpReturnInfo(this.type),
            percent = (kind: number) => Math.floor(100 * expReturnTerms(kind, this.type).share);
        if (!skin) return;
        if (!info?.IsEffect()) return this.SimpleClose();
        MainCommon.SetItemImage(skin.exp_icon, ITEM.exp);
        MainCommon.SetItemImage(skin.gift_icon, ITEM.giftMoney);
        MainCommon.SetItemImage(skin.emoney_icon, ITEM.premiumMoney);
        ui.SetTextFlow(skin.txt_info, ui.text(TEXT.expToRetrieve, GREEN, MainCommon.MoneyFormate(info.u64ExpBackable)));
        ui.SetTextFlow(skin.free_info, ui.text(TEXT.retrieveExpFree, GREEN, percent(free)));
        ui.SetTextFlow(skin.gift_info, ui.text(TEXT.retrieveExpForBoundPremium, GREEN, percent(gift)));
        ui.SetTextFlow(skin.emoney_info, ui.text(TEXT.retrieveExpForPremium, GREEN, percent(premium)));
        ui.SetText(skin.gift_cost_num, `x${ExpReturnMgr.Ins.GetExpReturnCost(this.type, gift)}`);
        ui.SetText(skin.emoney_cost_num, `x${ExpReturnMgr.Ins.GetExpReturnCost(this.type, premium)}`);
    }

    private take(kind: number): void {
        const mgr = ExpReturnMgr.Ins,
            { currency } = expReturnTerms(kind, this.type),
            cost = mgr.GetExpReturnCost(this.type, kind);
        if (!mgr.GetExpReturnInfo(this.type)?.IsEffect()) return;
        if (VQComAttrMgr.Ins.Query(currency, 0) < cost) return MainCommon.ItemUnEnoughTips(currency, cost);
        if (MsgML2.ExpReturnReq(this.type, kind).send()) this.SimpleClose();
    }
}
