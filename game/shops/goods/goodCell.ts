import { TileLayout, type Image } from '#engine';
import {
    BaseItemRenderer,
    DAY_SECONDS,
    MainCommon,
    qualityColorOnPaper,
    s_equip,
    SerTimeMgr,
    SHOP,
    shopLookOf,
    ui,
    VQShopMgr,
    WndBuy,
    type s_shop_item,
} from '#game';
import type { GoodCellSkin } from '#types';
import { TEXT } from '#texts';

/** A cell's skin may leave any of these out. */
export type GoodParts = Partial<GoodCellSkin>;

export interface GoodLook {
    /** In place of the good's title. */
    name?: string;
    /** In place of the shop's unlock rule. */
    isLocked?: boolean;
    /** Text id of the limit line, in place of the shop's. */
    limitText?: number;
    /** The ribbon compares the price with the good's old price, not with its base price. */
    byOldPrice?: boolean;
}

export const amountText = (amount: number): string => `x${MainCommon.MoneyFormate(amount)}`;

/** A good's title; that of equipment begins with the level that it needs. */
export function titleWithLevel(good: s_shop_item): string {
    const level = s_equip.Ins.Query(good.idItemType)?.lev_req ?? 0;
    return level > 1 ? `Lv${level} ${good.title}` : good.title;
}

/** Whether the player may still buy a good, as far as limits go; if not, a toast says so. */
export function checkGoodLeft(good: s_shop_item): boolean {
    const isLeft = good.left > 0 && !good.isSoldOutOnServer;
    return isLeft || ui.refuse(good.isOwned ? TEXT.alreadyOwned : TEXT.goodSoldOut);
}

/** The most that one order may ask for; 0 for no limit. */
export function mostToBuy(good: s_shop_item): number {
    const most = Math.min(good.left, (good.globalMaxBuyNum || Infinity) - good.globalHasBuyNum);
    return most === Infinity ? 0 : most;
}

/** The tap on a good in any shop: asks how many, unless its limit is reached. */
export function askToBuy(good: s_shop_item, step?: number): void {
    if (checkGoodLeft(good)) WndBuy.Ins.OpenWindow(good, mostToBuy(good), good.shopType, step);
}

/** Shows the first two prices of so many purchases. */
export function showPrices(parts: Pick<GoodParts, 'icon' | 'cost' | 'second' | 'icon2' | 'cost2'>, good: s_shop_item, count = 1): void {
    const first = good.firstCostOf(count),
        second = good.costsOf(count)[1];
    ui.SetImgEx(parts.icon, first.costItem);
    ui.SetText(parts.cost, amountText(first.costNum));
    ui.showInLayout(parts.second, !!second);
    if (!second) return;
    ui.SetImgEx(parts.icon2, second.costItem);
    ui.SetText(parts.cost2, amountText(second.costNum));
}

/** The stamp on a good that the player can't buy any more, or needn't. */
export function stampGood(stamp: Image | undefined, good: s_shop_item, isLocked = false): void {
    ui.ShowCtrl(stamp, !isLocked && (!good.left || good.isSoldOutOnServer));
    ui.SetImg(stamp, good.isOwned ? 'owned_png' : 'sold_png');
}

/** Fills a cell: name, item, the next price with its discount, limit or lock, and the sold-out stamp. */
export function showGood(cell: GoodParts, good: s_shop_item, look: GoodLook = {}): void {
    const isLocked = !MainCommon.CheckOpen(good.saleLev) || (look.isLocked ?? !VQShopMgr.Ins.CanUnLock(good)),
        price = good.firstCostOf().costNum,
        fullPrice = look.byOldPrice ? good.uOldPrice : good.unCellPrice;
    ui.SetAllTextAttr(cell.item_name, look.name ?? good.title, qualityColorOnPaper(good.quality));
    MainCommon.SetItemByIdEff(cell.item, good.idItemType, good.unItemAmount);
    showPrices(cell, good);
    ui.ShowCtrl(cell.g_discount, price < fullPrice);
    if (price < fullPrice) ui.SetStr(cell.discount, TEXT.discount, +((price / fullPrice) * 10).toFixed(1));
    ui.SetTextByFlag(cell.limit, limitLine(good, isLocked, look.limitText), !isLocked && good.left > 0);
    ui.ShowCtrl(cell.lock, isLocked);
    stampGood(cell.sellout, good, isLocked);
}

function limitLine(good: s_shop_item, isLocked: boolean, textId?: number): string {
    const { locked, unlocked, limit } = shopLookOf(good.shopType);
    if (!MainCommon.CheckOpen(good.saleLev)) return ui.text(TEXT.unlocksAtLevel, good.saleLev);
    if (isLocked) return ui.text(locked, good.u8Unlock);
    if (!good.limit) return '';
    if (!textId && good.shopType === SHOP.global) return ui.text(TEXT.goodsLeft, good.left);
    const text = textId ?? (good.u8Unlock ? unlocked : limit);
    return text === TEXT.purchaseLimit ? purchasesText(good) : ui.text(text, good.hasByeNum, good.limit);
}

/** How often a good was bought, of how often it may be: in a day, where the shop is refilled by then and does not end. */
export function purchasesText({ shopType, hasByeNum, limit }: s_shop_item): string {
    const shop = VQShopMgr.Ins.GetShopByType(shopType),
        refillAt = shop?.GetRefreshTimecc() ?? 0,
        wait = refillAt / 1000 - SerTimeMgr.Ins.NowRelSec,
        isDaily = wait > 0 && wait <= DAY_SECONDS && refillAt !== shop?.GetEndTimecc();
    return ui.text(isDaily ? TEXT.purchaseLimitToday : TEXT.purchaseLimit, hasByeNum, limit);
}

/** The layout of a list of cells. */
export const goodsLayout = (columns = 3): TileLayout => Object.assign(new TileLayout(), { requestedColumnCount: columns, verticalGap: 8 });

/** A good in a list; a tap buys it. Shops with rules of their own override `look` or `onTap`. */
export class ShopItemTbl<S extends GoodParts = GoodCellSkin> extends BaseItemRenderer<S, s_shop_item> {
    static skin = 'GoodCellSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, this.onTap);
    }

    override OnDataChg(): void {
        showGood(this.parts, this.data, this.look());
    }

    protected look(): GoodLook {
        return {};
    }

    protected onTap(): void {
        askToBuy(this.data);
    }
}

/** A good of a guild's shop. */
export class FamilyShopItemTbl extends ShopItemTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        ui.ShowCtrl(this.parts.limit, this.data.shopType !== SHOP.guildGoods);
    }

    protected override look(): GoodLook {
        return { byOldPrice: true };
    }
}
