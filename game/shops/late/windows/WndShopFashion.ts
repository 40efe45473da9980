import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    CARD_KIND,
    EVT_SHOP_GOODS,
    GoodsActDiscountMgr,
    goodsLayout,
    MainCommon,
    s_card,
    SHOP,
    SHOP_FASHION_COST,
    SPEAK_SCENE,
    talisman_info,
    ui,
    VQAttrObserver,
    VQShopMgr,
    WND,
    type s_shop_item,
} from '#game';
import { LookGoodTbl, SHOP_WND, ShopTabTbl, WndShopBase } from '#late';
import type { FashionShopSkin } from '#types';
import { TEXT } from '#texts';

const menuType: readonly number[] = [CARD_KIND.mount, CARD_KIND.dress, CARD_KIND.talisman, CARD_KIND.weapon, CARD_KIND.wing];
/** Talismans that speak count as a kind of their own; they have words for this scene. */
const SPEAKING_TALISMAN = 99;
/** Each look has a whole row of the list. */
const SHOWCASE = { width: 456, height: 570, scale: 1.8 };
/** The text of a kind is this number plus the kind. */
const KIND_NAMES = TEXT.looksOfWings - CARD_KIND.wing;

function kindOf(cardType: number): number {
    const card = s_card.Ins.Query(cardType);
    if (card?.mainType !== CARD_KIND.talisman) return card?.mainType ?? 0;
    return talisman_info.Ins.canSpk(card.id, card.init_rank, SPEAK_SCENE.offered) ? SPEAKING_TALISMAN : card.mainType;
}

/** Looks for sale, kind by kind, each with its live model. */
export class WndShopFashion extends WndShopBase<FashionShopSkin> {
    static get Ins(): WndShopFashion {
        return Ins(WndShopFashion);
    }
    static wnd = { id: WND.fashionShop, skin: 'FashionShopSkin', ...SHOP_WND };

    private sType: number = SHOP.fashion;
    private showType = menuType[0];

    get ShowType(): number {
        return this.showType;
    }

    /** @param cardType a look whose kind is shown first */
    OpenFor(type: number, cardType = 0): void {
        this.sType = type;
        this.showType = kindOf(cardType) || menuType[0];
        UIMgr.Ins.OpenWindow(WND.fashionShop);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.type_list, [], ShopTabTbl);
        ui.InitList(this.curSkin?.shop_item_list, [], FashionShopItemTbl, goodsLayout(1));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        // A kind without goods has no tab.
        const kinds = [...menuType, SPEAKING_TALISMAN].filter(kind => kind === this.showType || this.goodsOf(kind).length),
            goods = this.goodsOf(this.showType);
        this.showHead(this.sType, undefined, SHOP_FASHION_COST);
        ui.SetListData(
            this.curSkin?.type_list,
            kinds.map(kind => {
                const speaks = kind === SPEAKING_TALISMAN,
                    mainType = speaks ? CARD_KIND.talisman : kind;
                return {
                    label: ui.text(speaks ? TEXT.looksOfSpeakingTalismans : KIND_NAMES + kind),
                    icon: `fashionIcon_${mainType}_png`,
                    isChosen: kind === this.showType,
                    isLocked: !MainCommon.CheckOpen(s_card.Ins.GetActivateLev(mainType)),
                    choose: () => this.updSelType(kind),
                };
            }),
        );
        ui.SetListData(this.curSkin?.shop_item_list, goods, this.showType);
        ui.ShowCtrl(this.curSkin?.none, !goods.length);
    }

    updSelType(kind: number, force = false): void {
        if (kind === this.showType && !force) return;
        this.showType = kind;
        this.OnUpdateUI();
    }

    private goodsOf(kind: number): s_shop_item[] {
        return VQShopMgr.Ins.GetShopArr(this.sType).filter(good => kindOf(s_card.Ins.GetAcivateCard(good.idItemType)) === kind);
    }
}

/** A look, with the badge of the activity that discounts it. */
class FashionShopItemTbl extends LookGoodTbl {
    constructor() {
        super();
        this.width = SHOWCASE.width;
        this.height = SHOWCASE.height;
    }

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.parts.stand.scaleX = this.parts.stand.scaleY = SHOWCASE.scale;
    }

    override OnDataChg(): void {
        super.OnDataChg();
        ui.SetImg(this.parts.dis_flag, GoodsActDiscountMgr.Ins.saleOf(this.data.goodID)?.title ?? '');
    }
}
