/*
 * Shows a shop's goods filtered by the element of the god mercenary behind each chip. The element
 * can be chosen by a button or from a drop-down list; both end in the same method, which stores
 * it, folds the list and redraws. The redraw filters the goods afresh and brings buttons and title
 * into line with the stored element. Cells work out the element by the same function as the
 * filter, so icon and filter agree.
 */
import { Ins, Observer, UIMgr } from '#core';
import {
    EVT_SHOP_GOODS,
    FIRST_SUPER_ELEMENT,
    goodsLayout,
    isSuperGmEle,
    ITEM,
    MainCommon,
    partN,
    s_card,
    s_item_type,
    SENDAI_OPN_LEV,
    SHOP,
    ShopItemTbl,
    SPLIT_PAGE,
    ui,
    VQShopMgr,
    WND,
    type GoodLook,
    type s_shop_item,
} from '#game';
import { DropDown, SHOP_WND, WndShopBase } from '#late';
import type { GodShopSkin } from '#types';
import { TEXT } from '#texts';

const ALL = 0;
/**
 * Paired by position with the titles below, so an entry added to one needs its partner at the same
 * index in the other.
 */
const FILTERS = [ALL, 1, 2, 3, FIRST_SUPER_ELEMENT];
/** The entries of the title list, in the order of the filters. */
const listTblArr = [TEXT.tabAllGods, TEXT.tabFireGods, TEXT.tabWaterGods, TEXT.tabWoodGods, TEXT.tabKingGods];
const FILTER_GUARD_MS = 350;

/** The element of the god mercenary whose chip a good is. */
function elementOf(good: s_shop_item): number {
    // Chips and activation cards are numbered in the same order, so the distance from the first
    // carries over: the chip 7 after the first chip belongs to the card 7 after the first card.
    const activationCard = good.idItemType - ITEM.firstGodMercenaryChip + ITEM.firstActivationCard;
    // A good without a card gets 0, which matches none of the filters 1 to 3.
    return s_card.Ins.QueryByActItem(activationCard)?.init_ele_type ?? 0;
}

/** Chips of god mercenaries, by element. The floors of the god trial unlock them. */
export class WndGMShop extends WndShopBase<GodShopSkin> {
    static get Ins(): WndGMShop {
        return Ins(WndGMShop);
    }
    static wnd = { id: WND.godMercenaryShop, skin: 'GodShopSkin', ...SHOP_WND };

    private mCurType: number = SHOP.godTrial;
    private ele = ALL;
    private titles?: DropDown;

    OpenFor(_page = 0, type: number = SHOP.godTrial): void {
        if (!MainCommon.requireLevel(SENDAI_OPN_LEV)) return;
        this.mCurType = type;
        // Each opening starts unfiltered, whatever was chosen last time.
        this.ele = ALL;
        UIMgr.Ins.OpenWindow(WND.godMercenaryShop);
    }

    /** Chooses the element that an entry of the title list names. */
    set ListTitle(title: number) {
        // Titles that aren't in the list are ignored. The water title has index 2 there and so
        // picks the filter at index 2.
        if (listTblArr.includes(title)) this.filterBy(FILTERS[listTblArr.indexOf(title)]);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        if (!skin) return;
        skin.frame.title = ui.text(TEXT.godShop);
        for (const group of [skin.ele_G, skin.hbsp_G, skin.title_g]) ui.showInLayout(group, true);
        // Choosing an entry goes through the setter, which turns the text id back into an element.
        this.titles = new DropDown(
            skin.title_g,
            skin.title_list,
            id => ui.text(id),
            id => (this.ListTitle = id),
        );
        // Each button's name ends in its filter value, and each handler keeps the value of its own
        // turn of the loop.
        for (const element of FILTERS)
            ui.AddClickCTEvt(partN(skin, 'bt_pos_skill', element), () => this.filterBy(element), this, FILTER_GUARD_MS);
        this.AddEvt('go0', () => ui.openFor(WND.splitting, SPLIT_PAGE.godChips));
        ui.InitList(skin.list, [], GmShopTbl, goodsLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.titles?.fold();
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        // With 2 chosen, only element 2 passes. The last filter stands for a group, so it asks
        // whether the element is a super one instead of comparing. Goods whose item type has no
        // row are left out under every filter.
        const fits = (element: number) =>
                this.ele === ALL || (this.ele === FIRST_SUPER_ELEMENT ? isSuperGmEle(element) : element === this.ele),
            goods = VQShopMgr.Ins.GetShopArr(this.mCurType).filter(good => s_item_type.Ins.Query(good.idItemType) && fits(elementOf(good)));
        this.showHead(this.mCurType);
        for (const element of FILTERS) ui.SetSelected(partN(this.curSkin, 'bt_pos_skill', element), element === this.ele);
        this.titles?.show(listTblArr, listTblArr[FILTERS.indexOf(this.ele)]);
        // The key differs for each pair of shop and filter, so a changed filter can be told from a
        // refresh of the same goods.
        ui.SetListData(this.curSkin?.list, goods, `${this.mCurType}/${this.ele}`);
        ui.ShowCtrl(this.curSkin?.none, !goods.length);
    }

    private filterBy(element: number): void {
        // Set before the redraw, which reads it for the goods, the buttons and the title.
        this.ele = element;
        this.titles?.fold();
        this.OnUpdateUI();
    }
}

/**
 * Adds the element's icon to the shop cell and decides when a good looks locked.
 */
class GmShopTbl extends ShopItemTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        ui.ShowCtrl(this.parts.element_user, true);
        ui.SetImg(this.parts.element_user, MainCommon.GetEleImgEx(elementOf(this.data)));
    }

    /** A good shows as locked until its floor is passed; the buy dialog sells it from that floor on. */
    protected override look(): GoodLook {
        // With a current value of 5, a good that unlocks at 4 is open, and one at 5 is still
        // locked.
        return { limitText: TEXT.godPurchaseLimit, isLocked: this.data.u8Unlock >= VQShopMgr.Ins.GetCurLockVal(SHOP.godTrial) };
    }
}
