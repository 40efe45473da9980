import { s_shop_item, ser_shop_data_item, SerTimeMgr, VQShopMgr, YYMMTimeToTimer, type IMsgShop, type shop_data_item } from '#game';

/** A YYMMDDhhmm number in ms; one without ten digits is no time. */
const msOf = (time: number) => (String(time).length === 10 ? YYMMTimeToTimer(time) : 0);

/** The goods and times of one shop. */
export class VQShop {
    m_idShopType = 0;
    /** Always the same array, so whoever keeps it sees later fills. Sort a copy. */
    readonly m_vecShopItem: s_shop_item[] = [];
    private startTime = 0;
    private endTime = 0;
    private refreshTime = 0;
    private resetNum = 0;

    Create(type: number): void {
        this.m_idShopType = type;
        this.ClearData();
    }

    ClearData(): void {
        this.m_vecShopItem.length = 0;
    }

    ReLoginClearData(): void {
        this.ClearData();
    }

    // Goods

    get ShopArr(): s_shop_item[] {
        return this.m_vecShopItem;
    }

    InitShopByData(rows: readonly shop_data_item[]): void {
        this.ShopArr.splice(0, Infinity, ...rows.map(row => new s_shop_item(row)));
    }

    AddShopItemEx(record: IMsgShop.GoodsListItem): void {
        if (!this.GetShopItemEx(record.nGoodsID)) this.ShopArr.push(new s_shop_item(new ser_shop_data_item(record)));
    }

    GetShopItemEx(goodId: number): s_shop_item | undefined {
        return this.ShopArr.find(good => good.goodID === goodId);
    }

    GetShopItem(index: number): s_shop_item | undefined {
        return this.ShopArr[index];
    }

    GetShopItemAmount(): number {
        return this.ShopArr.length;
    }

    UpdataOneGoodBuyNum(goodId: number, bought: number): void {
        const good = this.GetShopItemEx(goodId);
        if (good) good.hasByeNum = bought;
    }

    UpdateGlobalBuyNum(goodId: number, bought: number): void {
        const good = this.GetShopItemEx(goodId);
        if (good) good.globalHasBuyNum = bought;
    }

    ReplaceShopItemToEnd(goodId: number): void {
        const at = this.ShopArr.findIndex(good => good.goodID === goodId);
        if (at >= 0) this.ShopArr.push(...this.ShopArr.splice(at, 1));
    }

    /** Whether some good is left and can be paid, locked or not. */
    CanGetEnable(): boolean {
        return this.ShopArr.some(good => !good.isSoldOut && !VQShopMgr.Ins.CheckCost(good));
    }

    /** The same among the unlocked goods. */
    CanGetLock(): boolean {
        return this.ShopArr.some(good => VQShopMgr.Ins.IsCanBuyItem(good));
    }

    // Times, set as YYMMDDhhmm; those ending in "cc" are ms

    SetStartTime(time: number): void {
        this.startTime = time;
    }
    SetEndTime(time: number): void {
        this.endTime = time;
    }
    SetRefreshTime(time: number): void {
        this.refreshTime = time;
    }
    GetStartTime(): number {
        return this.startTime;
    }
    GetEndTime(): number {
        return this.endTime;
    }
    GetStartTimecc(): number {
        return msOf(this.startTime);
    }
    GetEndTimecc(): number {
        return msOf(this.endTime);
    }
    GetRefreshTimecc(): number {
        return msOf(this.refreshTime);
    }

    /** Seconds until the shop closes; 0 without an end, and after it. */
    GetLeftTime(): number {
        return Math.max(0, this.GetEndTimecc() / 1000 - SerTimeMgr.Ins.NowRelSec);
    }

    SetResetNum(used: number): void {
        this.resetNum = used;
    }

    /** Resets that the player has used. */
    GetResetNum(): number {
        return this.resetNum;
    }
}
