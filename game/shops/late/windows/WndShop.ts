import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    clockText,
    EVT_DRAW_ACTIVITY,
    EVT_SHOP_GLOBAL_COUNTS,
    EVT_SHOP_GOODS,
    EVT_SHOPS,
    EVT_SMELT_CHANGED,
    Flag,
    FLAG,
    goodsLayout,
    partN,
    SHOP,
    ShopFlag,
    ShopItemTbl,
    shopLookOf,
    SPLIT_DOT,
    SWShopFlag,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    VQLotteryInfoMgr,
    VQShopMgr,
    WND,
} from '#game';
import { raisesGod, SHOP_TICK_MS, SHOP_WND, WndShopBase } from '#late';
import type { ShopSkin } from '#types';
import { TEXT } from '#texts';

const TABS = 4;
/** Shops that stand side by side as tabs. */
const shopGroup: readonly (readonly number[])[] = [
    [SHOP.premium, SHOP.giftMoney],
    [SHOP.honour],
    [SHOP.global],
    [SHOP.friends],
    [SHOP.serverWarStars, SHOP.serverWarPoints, SHOP.serverWarFights],
    [SHOP.godPk1],
];
/** The shops of the lotteries, with the text that says where their points come from. */
const LOTTERY_TEXTS: Record<number, number> = {
    [SHOP.goldenEggs]: TEXT.eggPointsHint,
    [SHOP.luckyWheel]: TEXT.wheelPointsHint,
    [SHOP.lotteryPoints]: TEXT.lotteryPointsHint,
    [SHOP.otherLotteryPoints]: TEXT.otherLotteryPointsHint,
};
/** The kind of lottery with which a shop closes. */
const LOTTERY_KINDS: Record<number, number> = { [SHOP.goldenEggs]: 2, [SHOP.luckyWheel]: 1 };
/** The shops that remind the player of looks to split. */
const LOOK_SHOPS: readonly number[] = [SHOP.activationCards, SHOP.treasureWheel, SHOP.petPark];

/** The goods of any one shop. */
export class WndShop extends WndShopBase<ShopSkin> {
    static get Ins(): WndShop {
        return Ins(WndShop);
    }
    static wnd = { id: WND.shop, skin: 'ShopSkin', ...SHOP_WND };

    private shopType: number = SHOP.premium;
    private lockVal = 0;

    get ShopType(): number {
        return this.shopType;
    }

    get LockVal(): number {
        return this.lockVal;
    }

    private get curShopGroup(): readonly number[] {
        return shopGroup.find(group => group.includes(this.shopType)) ?? [];
    }

    OpenFor(type: number): void {
        this.UpdShopInfo(type);
        UIMgr.Ins.OpenWindow(WND.shop);
    }

    UpdShopInfo(type: number): void {
        this.shopType = type;
        this.lockVal = VQShopMgr.Ins.GetCurLockVal(type);
        if (VQShopMgr.Ins.GetShopByType(type)) VQShopMgr.Ins.fill(type);
    }

    getShopTitle(type: number): number {
        return shopLookOf(type).title;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('shop_0', this.onTab);
        this.AddEvt('rule', this.onRule);
        ui.InitList(this.curSkin?.list, [], ShopItemTbl, goodsLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.level, this.onLevel);
        this.listen(VQAttrObserver, ATTR.vipLevel, this.OnUpdateUI);
        this.listen(Observer, EVT_SHOPS, this.OnUpdateUI);
        this.listen(Observer, EVT_SHOP_GOODS, this.showGoods);
        this.listen(Observer, EVT_SHOP_GLOBAL_COUNTS, this.showGoods);
        this.listen(Observer, EVT_DRAW_ACTIVITY, this.onLottery);
        this.listen(Observer, EVT_SMELT_CHANGED, this.showSplitDot);
        this.listenFlag(FLAG.skinSplit, this.showSplitDot);
        this.listenFlag(FLAG.swShop, this.showTabs);
        this.every(SHOP_TICK_MS, this.showTimes);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            type = this.shopType,
            look = shopLookOf(type);
        if (!skin) return;
        skin.frame.title = ui.text(look.title);
        this.showHead(type, LOTTERY_TEXTS[type]);
        this.showValue(look.showsLockValue ? this.lockVal : '');
        ui.ShowCtrl(skin.rule, !!look.rules);
        if (type === SHOP.serverWarFights && VQShopMgr.Ins.GetFlag(type)) {
            VQShopMgr.Ins.SetFlag(type, false);
            SWShopFlag.Ins.Flag = false;
        }
        ShopFlag.Ins.setClickFlag(type);
        this.showTimes();
        this.showTabs();
        this.showGoods();
        this.showSplitDot();
    }

    private showTabs(): void {
        const skin = this.curSkin,
            group = this.curShopGroup;
        if (!skin) return;
        ui.showInLayout(skin.main_shop, group.length > 0);
        for (let slot = 0; slot < TABS; slot++) {
            const tab = partN(skin, 'shop_', slot),
                type = group[slot];
            ui.showInLayout(tab, VQShopMgr.Ins.IsOpen(type));
            ui.SetBtnText(tab, ui.text(this.getShopTitle(type)));
            ui.ShowCtrl(tab?.flag, !!VQShopMgr.Ins.GetFlag(type));
        }
        if (group.length) ui.SetSelectionVal(skin.shop_0, group.indexOf(this.shopType));
    }

    private showGoods(): void {
        const goods = VQShopMgr.Ins.GetShopArr(this.shopType).toSorted(VQShopMgr.Ins.GOODS_SORT);
        ui.SetListData(this.curSkin?.list, goods, this.shopType);
        ui.ShowCtrl(this.curSkin?.none, !goods.length);
    }

    private showSplitDot(): void {
        const key = this.shopType === SHOP.godTrial ? SPLIT_DOT.chips : LOOK_SHOPS.includes(this.shopType) && SPLIT_DOT.looks;
        // Chips that still raise a god aren't left over.
        const isSpare =
            key !== SPLIT_DOT.chips || VQComAttrMgr.Ins.GetGMChip().some(uid => !raisesGod(VQComAttrMgr.Ins.QueryItem(uid)!.TypeID));
        ui.ShowCtrl(this.curSkin?.head.flag, !!key && isSpare && !!Flag.Get(FLAG.skinSplit, key));
    }

    private showTimes(): void {
        const type = this.shopType;
        if (VQShopMgr.Ins.IsGlobalShop(type)) this.showCountdown(VQShopMgr.Ins.GetRefrehTime(type));
        else if (type in LOTTERY_TEXTS) this.showValue(ui.text(TEXT.eventTimeLeft, clockText(VQLotteryInfoMgr.Ins.LastTime)));
    }

    private onTab(): void {
        const type = this.curShopGroup[ui.GetSelectionVal(this.curSkin?.shop_0)];
        if (!type) return;
        this.UpdShopInfo(type);
        this.OnUpdateUI();
    }

    private onRule(): void {
        const { rules } = shopLookOf(this.shopType);
        if (rules) ui.openFor(WND.rules, ...rules);
    }

    private onLevel(): void {
        if (this.shopType === SHOP.goldenEggs || this.shopType === SHOP.pets) VQShopMgr.Ins.askForGoods(this.shopType);
        this.showTabs();
        this.showGoods();
    }

    private onLottery(): void {
        const kind = LOTTERY_KINDS[this.shopType];
        if (!kind || kind === VQLotteryInfoMgr.Ins.OpenLottery) return;
        ui.refuse(TEXT.lotteryEventOver);
        this.SimpleClose();
    }
}
