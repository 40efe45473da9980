import {
    ATTR,
    CARD_KIND,
    GoodsActDiscountMgr,
    ITEM,
    MainCommon,
    ownAttr,
    s_card,
    s_item_decorate,
    s_item_type,
    s_shop_buy_num,
    s_shop_discount,
    shopOfGood,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQShopMgr,
    type IMsgShop,
    type shop_data_item,
} from '#game';

/** Looks that take no further copies of what activates them. */
const TAKEN_ONCE: readonly number[] = [CARD_KIND.title, CARD_KIND.headRing];

/** A player who has this good has no use for another. Client and server each know what he has. */
export function isUseless(
    { idItemType, unItemAmount }: Pick<shop_data_item, 'idItemType' | 'unItemAmount'>,
    hasCard: (type: number) => boolean,
    hasItem: (type: number) => boolean,
): boolean {
    if (idItemType === ITEM.card) return hasCard(unItemAmount) && !s_card.Ins.QueryPiece(unItemAmount);
    if (s_item_decorate.Ins.Query(idItemType)) return hasItem(idItemType);
    const card = s_card.Ins.QueryByActItem(idItemType);
    // An item that runs out is needed again.
    if (!card || !TAKEN_ONCE.includes(card.mainType) || s_item_type.Ins.Query(idItemType)?.valid_time) return false;
    return hasCard(card.id) || hasItem(idItemType);
}

export interface s_shop_item extends Readonly<shop_data_item> {}

/** A good in a shop: its record, from the table or the server, and how often it was bought. */
export class s_shop_item {
    hasByeNum = 0;
    /** The good was bought with one tap. If it moved to the end of its list when it is sold out, the next tap would buy another good. */
    keepsPlace = false;
    /** Purchases by all players of the server, and their limit; only in the global shop. */
    globalHasBuyNum = 0;
    globalMaxBuyNum = 0;

    constructor(data: shop_data_item) {
        const { itemObj, idItemType, unItemAmount, usCellType, unCellPrice } = data;
        const title = data.title || s_item_type.Ins.QueryName(idItemType);
        Object.assign(this, data, { title, itemObj, idItemType, unItemAmount, usCellType, unCellPrice });
    }

    get shopType(): number {
        return shopOfGood(this.goodID);
    }

    get firstCost(): IMsgShop.GoodCostInfo | undefined {
        return this.costInfo[0];
    }

    /** A good without a limit never is. */
    get isSoldOut(): boolean {
        return this.limit > 0 && this.hasByeNum >= this.limit;
    }

    /** The limit at the player's VIP level; 0 for none. */
    get limit(): number {
        return s_shop_buy_num.Ins.CanBuyNum(this, ownAttr(ATTR.vipLevel));
    }

    get quality(): number {
        return this.idItemType === ITEM.card ? s_card.Ins.QueryQua(this.unItemAmount) : s_item_type.Ins.QueryQua(this.idItemType);
    }

    get isOwned(): boolean {
        return isUseless(
            this,
            card => VQCardInfoMgr.Ins.isActivated(card),
            item => VQComAttrMgr.Ins.HasItem(item),
        );
    }

    /** Purchases left at the player's VIP level; `Infinity` without a limit. */
    get left(): number {
        return this.isOwned ? 0 : Math.max(0, (this.limit || Infinity) - this.hasByeNum);
    }

    /** All players together have reached the server-wide limit. */
    get isSoldOutOnServer(): boolean {
        return this.globalMaxBuyNum > 0 && this.globalHasBuyNum >= this.globalMaxBuyNum;
    }

    /** The prices of one purchase; a running activity may have set another. */
    getValidBuyCost(): IMsgShop.GoodCostInfo[] {
        const sale = GoodsActDiscountMgr.Ins.saleOf(this.goodID);
        return sale ? [sale.cost] : this.costInfo.filter(cost => cost.costItem && cost.costNum);
    }

    /** What the next purchases cost in each currency, with the good's price steps. */
    costsOf(count = 1): IMsgShop.GoodCostInfo[] {
        const { goodID, hasByeNum } = this;
        return this.getValidBuyCost().map(({ costItem, costNum }) => ({
            costItem,
            costNum: Math.round(s_shop_discount.Ins.TotalCost({ goodID, hasByeNum, unCellPrice: costNum }, count)),
        }));
    }

    /** The same in the first currency alone. */
    firstCostOf(count = 1): IMsgShop.GoodCostInfo {
        return this.costsOf(count)[0] ?? { costItem: this.usCellType, costNum: 0 };
    }

    checkBuyCost(count = 1, showTip = false): boolean {
        const lacking = this.costsOf(count).find(({ costItem, costNum }) => VQShopMgr.Ins.holdingFor(this, costItem) < costNum);
        if (lacking && showTip) MainCommon.ItemUnEnoughTips(lacking.costItem, lacking.costNum);
        return !lacking;
    }
}
