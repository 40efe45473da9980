import { TileLayout } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    BaseItemRenderer,
    DEPTH,
    EVT_SHOP_GOODS,
    GmCallDisFlag,
    GodMerMgr,
    isCalled,
    MainCommon,
    s_item_type,
    SHOP,
    ui,
    VQShopMgr,
    WND,
    WndBase,
    type s_shop_item,
} from '#game';
import { callPriceFactor, cardOfGood, DISCOUNT_TICK_MS, discountText, missingFor, previewCard, showLargeBody, WndCallBase } from '#late';
import type { ActivityGodsjTbl, CallDiscountSkin, CallListSkin } from '#types';
import { TEXT } from '#texts';

const twoAbreast = () => Object.assign(new TileLayout(), { horizontalGap: 8, verticalGap: 8 });

/** All goods of a call shop, of which one is chosen and called. */
export class WndGMCall extends WndCallBase<CallListSkin> {
    static get Ins(): WndGMCall {
        return Ins(WndGMCall);
    }
    static wnd = { id: WND.callList, skin: 'CallListSkin', zVal: DEPTH.recruitHall, need_black: true };

    OpenFor(shopType: number): void {
        this.shopType = shopType;
        this.selectId = 0;
        UIMgr.Ins.OpenWindow(WND.callList);
    }

    IsSelect(goodId: number): boolean {
        return this.curItem?.goodID === goodId;
    }

    choose(good: s_shop_item): void {
        this.select(this.shopArr.indexOf(good));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.summonGodRulesTitle, TEXT.summonGodRules));
        ui.InitList(this.curSkin?.list, [], ChoosableCallTbl, twoAbreast());
    }

    protected showGood(skin: CallListSkin): void {
        ui.SetListData(skin.list, this.shopArr);
    }

    protected override onCostShort(good: s_shop_item): void {
        const items = s_item_type.Ins,
            cost = items.Query(good.usCellType);
        if (this.shopType !== SHOP.mateCalls || !cost) return super.onCostShort(good);
        const missing = () => missingFor(good),
            price = () => Math.floor(cost.emoney_price * callPriceFactor() * missing()),
            note = () => (GodMerMgr.Ins.HasDiscount() ? ui.text(TEXT.summonDiscountIncluded) : ''),
            [costName, currency, name] = [cost.id, cost.emoney_type, good.idItemType].map(id => items.QueryName(id));
        askToPay(
            () => ui.text(TEXT.askSummonWithMissingItems, costName, price(), currency, missing(), name, note()),
            () => MainCommon.requireItems(cost.emoney_type, price()) && VQShopMgr.Ins.sendOrder(good, 1),
        );
    }
}

/** Page of the welfare hall: advertises the calls while their discount runs. */
export class WndGmCallDis extends WndBase<CallDiscountSkin> {
    static get Ins(): WndGmCallDis {
        return Ins(WndGmCallDis);
    }
    static wnd = { id: WND.callDiscounts, skin: 'CallDiscountSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go', () => {
            UIMgr.Ins.CloseWindow(WND.welfareHall);
            ui.openFor(WND.callList, SHOP.mateCalls);
        });
        ui.InitList(this.curSkin?.list, [], CallTbl, twoAbreast());
    }

    override OnInit(): void {
        super.OnInit();
        VQShopMgr.Ins.fill(SHOP.mateCalls);
        GmCallDisFlag.Ins.HasLook = true;
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        this.every(DISCOUNT_TICK_MS, this.showTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, VQShopMgr.Ins.GetShopArr(SHOP.mateCalls));
        this.showTime();
    }

    private showTime(): void {
        ui.SetTextFlow(this.curSkin?.time, discountText());
    }
}

class CallTbl extends BaseItemRenderer<ActivityGodsjTbl, s_shop_item> {
    static skin = 'Activity_godsj_tbl';

    override OnCreateTbl(): void {
        this.AddEvt('bt_pre', () => previewCard(cardOfGood(this.data).id));
    }

    override OnDataChg(): void {
        const card = cardOfGood(this.data);
        ui.SetTextByQua(this.parts.mName, card.name, card.quality);
        showLargeBody(this.parts.body, card.id);
        ui.ShowCtrl(this.parts.is_got, isCalled(this.data));
    }
}

class ChoosableCallTbl extends CallTbl {
    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvtObj(this, () => WndGMCall.Ins.choose(this.data));
    }

    override OnDataChg(): void {
        super.OnDataChg();
        for (const mark of [this.parts.selected_bg1, this.parts.bt_pre]) ui.ShowCtrl(mark, WndGMCall.Ins.IsSelect(this.data.goodID));
    }
}
