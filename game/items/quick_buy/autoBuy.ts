import { PAPER_COLOR, s_item_type, VQComAttrMgr, ui } from '#game';
import { TEXT } from '#texts';

const PRICE_COLOR = PAPER_COLOR.green;
/** These types have a price, but are never bought unasked. */
const isExcluded = (type: number) => type >= 4000 && type <= 4999;

/** One planned purchase. */
export class AutoBuyInfo {
    constructor(
        readonly costItemType: number,
        readonly needNum: number,
        /** The currency. */
        readonly autoCostType: number,
        readonly autoBuyCost: number,
        /** The money suffices for it and for the purchases before it. */
        readonly bCanBuy: boolean,
    ) {}

    get mBuyItemDesc(): string {
        const items = s_item_type.Ins;
        return ui.text(
            TEXT.missingItemPrice,
            PRICE_COLOR,
            this.autoBuyCost,
            items.QueryName(this.autoCostType),
            items.QueryName(this.costItemType),
        );
    }

    IsEffect(): boolean {
        return !!this.costItemType && !!this.needNum;
    }
}

/** The plan for buying a set of missing items. */
export class PreAutoBuyInfo {
    mAutoBuyInfos: AutoBuyInfo[] = [];
    mCanNotBuyItems: number[] = [];

    /** The plan holds at least one known item. */
    get bAutoBuy(): boolean {
        return this.bCanBuy || this.mCanNotBuyItems.length > 0;
    }

    /** At least one item is for sale. */
    get bCanBuy(): boolean {
        return this.mAutoBuyInfos.length > 0;
    }

    get tipDesc(): string {
        const lines = this.mAutoBuyInfos.filter(it => it.IsEffect()).map(it => it.mBuyItemDesc);
        if (!this.mCanNotBuyItems.length) lines.push(ui.text(TEXT.askBuyMissingItems));
        return lines.join('\n');
    }

    Reset(): void {
        this.mAutoBuyInfos = [];
        this.mCanNotBuyItems = [];
    }

    UpdCanNotBuyItems(type: number): void {
        if (!this.mCanNotBuyItems.includes(type)) this.mCanNotBuyItems.push(type);
    }

    add(type: number, count: number): void {
        const row = type && count ? s_item_type.Ins.Query(type) : undefined;
        if (!row) return;
        const currency = row.emoney_type,
            price = row.emoney_price * count;
        if (!currency || !price || isExcluded(type)) return this.UpdCanNotBuyItems(type);
        const planned = this.mAutoBuyInfos.reduce((sum, it) => sum + (it.autoCostType === currency ? it.autoBuyCost : 0), 0);
        this.mAutoBuyInfos.push(new AutoBuyInfo(type, count, currency, price, planned + price <= VQComAttrMgr.Ins.QueryAmount(currency)));
    }
}
