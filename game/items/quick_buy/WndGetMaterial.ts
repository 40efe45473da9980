import { setTimeout, type TouchEvent } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    CfgOpFunc,
    CountStepper,
    DEPTH,
    enterTreasureMap,
    EVT_ITEM_USED,
    ITEM,
    JUMP,
    MainCommon,
    MsgCard2,
    MsgML,
    PAPER_COLOR,
    PreAutoBuyInfo,
    QUICK_BUY_OPN_LEV,
    s_item_type,
    showItemHead,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndConfirm,
    WndGMUp,
    YES_NO,
} from '#game';
import type { GetMaterialSkin } from '#types';
import { TEXT } from '#texts';

const PRICE_WITHOUT_ROW = 100000;
/** Purses, which this window uses instead of buying them. */
const USED_ITEMS = [910, 911];
/** Time for the purchases to arrive. */
const AFTER_PURCHASE_MS = 100;

const isFromCopy = (type: number) => type >= ITEM.composeMaterial29 && type <= ITEM.lineageRankItem && type !== ITEM.petRankItem;
const isFromTreasureMap = (type: number) => type >= ITEM.holyBeastCostItem && type < ITEM.holyBeastCostItem + 100;
const currencyOf = (type: number) => s_item_type.Ins.Query(type)?.emoney_type || ITEM.premiumMoney;
const priceOf = (type: number) => s_item_type.Ins.Query(type)?.emoney_price ?? PRICE_WITHOUT_ROW;

/** The label of the way to earn an item; 0 for none. A way is offered once its window is registered. */
function wayTextOf(type: number): number {
    if (isFromCopy(type) && ui.isBuilt(WND.materialMaps)) return TEXT.goToMaterialCopy;
    return isFromTreasureMap(type) && ui.isBuilt(WND.treasureMap) ? TEXT.goToTreasureMap : 0;
}

/** Buys a missing item on the spot. */
export class WndGetMaterial extends WndBase<GetMaterialSkin> {
    static get Ins(): WndGetMaterial {
        return Ins(WndGetMaterial);
    }
    static wnd = { id: WND.quickBuy, skin: 'Get_materialSkin', zVal: DEPTH.tip + 1, need_black: true };

    protected override readonly followsVip = false;
    itemType = 1;
    private firstCount = 1;
    private perDTVal = 10;
    private readonly stepper: CountStepper = new CountStepper({
        most: () => (this.isUsed ? VQComAttrMgr.Ins.QueryAmount(this.itemType) : Infinity),
        bigStep: () => this.perDTVal,
        onChange: () => this.showPrice(),
        toasts: { stepFromLeast: TEXT.buyAtLeastOne, aboveMost: TEXT.noMoreMaterialToUse },
    });

    get buyNum(): number {
        return this.stepper.count;
    }

    private get isUsed(): boolean {
        return USED_ITEMS.includes(this.itemType);
    }

    /** @param _use102 the item's row alone decides the currency */
    OpenFor(type: number, count = 1, _use102 = true, step = 10): void {
        if (!MainCommon.CheckOpen(QUICK_BUY_OPN_LEV)) return void ui.refuse(TEXT.itemsMissing);
        this.itemType = type;
        this.firstCount = count;
        this.perDTVal = step;
        UIMgr.Ins.OpenWindow(WND.quickBuy);
    }

    IsCanBuy(type: number, count = 1): boolean {
        return MainCommon.CheckItemNum(currencyOf(type), priceOf(type) * count);
    }

    IsCanBuyBy102(type: number, _count = 1): boolean {
        return this.IsCanUse102(type);
    }

    IsCanUse102(type: number): boolean {
        return currencyOf(type) === ITEM.giftMoney;
    }

    /** @param needs counts by item type */
    PreAutoBuy(needs: Readonly<Record<number, number | undefined>>): PreAutoBuyInfo {
        const plan = new PreAutoBuyInfo();
        for (const [type, count] of Object.entries(needs)) plan.add(Number(type), count ?? 0);
        return plan;
    }

    OnAutoBuy(plan: PreAutoBuyInfo, onBought?: () => void, context?: unknown): void {
        if (plan.bCanBuy) WndConfirm.Ins.openFor(plan.tipDesc, YES_NO, this, () => this.doAutoBuy(plan, onBought, context));
        else for (const type of plan.mCanNotBuyItems) MainCommon.ItemUnEnoughTips(type);
    }

    /** Buys until the money runs out. The callback comes only when nothing is missing any more. */
    doAutoBuy(plan: PreAutoBuyInfo, onBought?: () => void, context?: unknown): void {
        for (const purchase of plan.mAutoBuyInfos.filter(it => it.IsEffect())) {
            if (!purchase.bCanBuy) return MainCommon.ItemUnEnoughTips(purchase.autoCostType);
            MsgML.createByGoodItem(purchase.costItemType, purchase.needNum).send();
        }
        if (onBought && !plan.mCanNotBuyItems.length) setTimeout(onBought, context, AFTER_PURCHASE_MS);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        if (!skin) return;
        const { sub, add, buy_num, sub10, add10, sub100, add100 } = skin;
        this.stepper.attach({ sub1: sub, add1: add, num: buy_num, sub10, add10, sub100, add100 });
        this.AddEvt('buy', this.onBuy);
        this.AddEvt('way1', this.onWay);
        this.AddEvt('addrmb', this.onRecharge);
        this.AddEvtObj(skin.head.Item, (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, currencyOf(this.itemType), this.showPrice);
        this.listen(Observer, EVT_ITEM_USED, () => {
            this.firstCount = 1;
            this.OnUpdateUI();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, itemType: type } = this;
        if (!skin) return;
        const action = ui.text(this.isUsed ? TEXT.useMaterial : TEXT.buyMaterial);
        showItemHead(skin.head, type);
        ui.showInLayout(skin.head.condition.parent, false);
        ui.SetBtnText(skin.buy, action);
        ui.SetText(skin.totalCost, action);
        ui.SetBtnText(skin.sub10, `-${this.perDTVal}`);
        ui.SetBtnText(skin.add10, `+${this.perDTVal}`);
        ui.showInLayout(skin.addrmb, type === ITEM.money && ui.isBuilt(WND.recharge));
        const way = wayTextOf(type);
        ui.showInLayout(skin.ways, !!way);
        if (way) ui.SetBtnText(skin.way1, ui.text(way));
        this.stepper.set(this.firstCount);
    }

    private showPrice(): void {
        const { curSkin: skin, itemType: type, isUsed } = this,
            amount = isUsed ? VQComAttrMgr.Ins.QueryAmount(type) : priceOf(type) * this.buyNum;
        ui.SetStr(skin?.total_price, isUsed ? TEXT.materialHeld : TEXT.totalPrice);
        ui.SetImgEx(skin?.icon, isUsed ? type : currencyOf(type));
        ui.SetTextByFlag(skin?.cost_num, `x${amount}`, isUsed || this.IsCanBuy(type, this.buyNum), 0x4a2c17, PAPER_COLOR.softRed);
        ui.toggleAbleShow(skin?.buy, !isUsed || amount > 0, TEXT.noMoreMaterialToUse);
    }

    private onBuy(): void {
        const { itemType: type, buyNum } = this;
        if (this.isUsed) return void MsgCard2.CreateUSEITEM_REQ(type, buyNum).send();
        const currency = currencyOf(type),
            price = priceOf(type) * buyNum;
        if (MainCommon.CheckItemNumEx(currency, price)) {
            if (!MsgML.createByGoodItem(type, buyNum).send()) return;
            if (type === ITEM.godMercenaryDrug) WndGMUp.Ins.BuyGMDrug = true;
            return this.SimpleClose();
        }
        // The window closes first, as the prompt for a missing currency may be this very one.
        this.SimpleClose();
        MainCommon.ItemUnEnoughTips(currency, price);
    }

    private onRecharge(): void {
        this.SimpleClose();
        MainCommon.onAddRMB();
    }

    private onWay(): void {
        this.SimpleClose();
        if (isFromCopy(this.itemType)) return void CfgOpFunc(JUMP.materialCopy);
        enterTreasureMap();
    }
}
