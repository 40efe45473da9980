import { Ins, Observer } from '#core';
import {
    ACTIVITY,
    CfgOpFunc,
    checkBagRoom,
    clockText,
    CommonItemTbl,
    EVT_JADE_BOX_CLOSED,
    EVT_JADE_OFFER,
    Flag,
    FLAG,
    JUMP,
    rowLayout,
    s_gift,
    ui,
    WND,
    WndBase,
} from '#game';
import { MsgVX2, RECHARGE_BOX, VQJadePavilionMgr } from '#late';
import type { RechargeBoxSkin } from '#types';
import { TEXT } from '#texts';

const STR_RULES = [TEXT.timedTreasureRulesTitle, TEXT.timedTreasureRules] as const;

/** A box in two stages: each recharge of its price earns its gift. */
export class WndXsdb extends WndBase<RechargeBoxSkin> {
    static get Ins(): WndXsdb {
        return Ins(WndXsdb);
    }
    static wnd = { id: WND.limitedRechargeBox, skin: 'RechargeBoxSkin', need_black: true };

    private type: number = RECHARGE_BOX[0];

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('rbt1', () => {
            this.type = Number(ui.GetSelectionVal(this.curSkin?.rbt1));
            this.OnUpdateUI();
        });
        ui.AddClickCTEvt(this.curSkin?.charge, () => this.onGet(), this, 500);
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...STR_RULES));
        ui.InitList(this.curSkin?.list, [], CommonItemTbl, rowLayout());
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin;
        this.listen(Observer, EVT_JADE_OFFER, this.OnUpdateUI);
        this.listen(Observer, EVT_JADE_BOX_CLOSED, () => VQJadePavilionMgr.Ins.GetXsdbRes() && this.SimpleClose());
        RECHARGE_BOX.forEach((type, i) => this.bindDot([skin?.rbt1, skin?.rbt2][i]?.flag, FLAG.xsdb, () => Flag.Get(FLAG.xsdb, type)));
        ui.SetSelectionVal(skin?.rbt1, this.type);
        this.every(500, this.showTime);
        for (const type of [RECHARGE_BOX[0], ACTIVITY.jadePavilion, RECHARGE_BOX[1]]) MsgVX2.AskJadePavilion(type).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, type } = this,
            mgr = VQJadePavilionMgr.Ins,
            offer = mgr.GetItemData(type),
            waits = !!mgr.GetRecData(type)?.waits;
        this.showTime();
        if (!skin || !offer) return;
        RECHARGE_BOX.forEach((stage, i) => {
            const price = mgr.GetItemData(stage)?.p_price;
            if (price) [skin.rbt1, skin.rbt2][i].label = ui.text(TEXT.packagePrice, price / 100);
        });
        ui.SetListData(skin.list, s_gift.Ins.QueryImm(offer.giftId));
        ui.SetStr(skin.money, TEXT.packagePrice, offer.p_price / 100);
        ui.SetText(skin.left_num, mgr.playsLeft(type) ?? 0);
        ui.ShowCtrl(skin.charge, !mgr.isFinished(type));
        ui.ShowCtrl(skin.got, mgr.isFinished(type));
        ui.SetBtnText(skin.charge, ui.text(waits ? TEXT.claimStepAward : TEXT.goRecharge));
    }

    private showTime(): void {
        ui.SetText(this.curSkin?.last_time, clockText(VQJadePavilionMgr.Ins.LeftTime(this.type)));
    }

    private onGet(): void {
        const { type } = this,
            mgr = VQJadePavilionMgr.Ins;
        if (!mgr.GetItemData(type)) ui.refuse(TEXT.noPackageForSale);
        else if (!mgr.GetRecData(type)!.waits) CfgOpFunc(JUMP.recharge);
        else if (checkBagRoom()) MsgVX2.AskGetJadePavilion(type).send();
    }
}
