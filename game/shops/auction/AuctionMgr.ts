import { Ins, Observer } from '#core';
import {
    ATTR,
    AUCTION,
    AUCTION_MENU,
    AuctionFlag,
    BID_STATE,
    EVT_AUCTION_FUND,
    EVT_AUCTION_GUILD_PROGRESS,
    EVT_AUCTION_ITEM,
    EVT_AUCTION_ITEM_GONE,
    EVT_AUCTION_LIST,
    EVT_AUCTION_LOG,
    EVT_AUCTION_OWN_LISTINGS,
    EVT_AUCTION_OWN_LOG,
    EVT_AUCTION_PROCEEDS,
    EVT_GUILD_LEFT,
    EVT_RELOGIN,
    HOUR_SECONDS,
    ownAttr,
    PRIVILEGE,
    PrivilegeMgr,
    s_auction_screening_type,
    s_sell_auction_goods,
    s_vip_2,
    VIP_RIGHT,
    type AuctionItem,
    type AuctionLog,
    type AuctionShare,
    type MoneyItem,
    type MyAcutionLog,
} from '#game';

/** The VIP right, and the privilege cards' parameter, that cap the proceeds in premium money. */
export const AUCTION_CAP = { right: VIP_RIGHT.auctionSales, privilege: PRIVILEGE.auctionShare } as const;

/** A listing with less time than this, in seconds, is about to end. */
const ENDS_SOON = HOUR_SECONDS;

/** The lots, logs and proceeds of the auction house. */
export class AuctionMgr {
    static get Ins(): AuctionMgr {
        return Ins(AuctionMgr);
    }

    private readonly auctionInfo = new Map<number, AuctionItem[]>();
    private mySell: AuctionItem[] = [];
    /** The item types that the personal market shows; empty for all. */
    private filterArr: readonly number[] = [];
    /** The only goods that are shown; 0 for all. */
    private auctionGiftId = 0;
    /** By "type/sub-menu". */
    private readonly auctionLog = new Map<string, AuctionLog[]>();
    private myLog: MyAcutionLog[] = [];
    private shareObj: AuctionShare[] = [];
    private readonly prgObj = new Map<number, number>();
    private moneyList: MoneyItem[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
        Observer.addEventListener(EVT_GUILD_LEFT, this.forgetGuild, this);
    }

    clearCache(): void {
        for (const map of [this.auctionInfo, this.auctionLog, this.prgObj]) map.clear();
        this.mySell = [];
        this.filterArr = [];
        this.myLog = [];
        this.shareObj = [];
        this.moneyList = [];
        this.auctionGiftId = 0;
    }

    /** Only members see and buy their guild's lots, and share its fund. */
    private forgetGuild(): void {
        this.auctionInfo.delete(AUCTION.guild);
        this.shareObj = [];
    }

    // Lots

    GetAuctionInfo(type: number): AuctionItem[] {
        return this.auctionInfo.get(type) ?? [];
    }

    GetAuctionById(type: number, subMenu: number): AuctionItem[] {
        return this.GetAuctionInfo(type).filter(lot => lot.activityId === subMenu);
    }

    /** A lot as it is now; none once it is sold or over. */
    GetLot(type: number, goodId: number): AuctionItem | undefined {
        return this.GetAuctionInfo(type).find(lot => lot.goodId === goodId);
    }

    /** The lots of a sub-menu that pass the filters, those that end first in front. Sort type 0 is every kind. */
    GetPatr(type: number, subMenu: number, classify = 0, sortType = 0): AuctionItem[] {
        if (subMenu === AUCTION_MENU.own) return [...this.mySell];
        const scope = s_auction_screening_type.Ins.Query(classify);
        const isWanted = ({ giftId }: AuctionItem) =>
            (!this.filterArr.length || this.filterArr.includes(giftId)) &&
            (!sortType || s_sell_auction_goods.Ins.QueryByType(giftId)?.sort_type === sortType);
        return this.GetAuctionById(type, subMenu)
            .filter(lot => (!scope || scope.inScope(lot.getRealType(classify))) && (type !== AUCTION.personal || isWanted(lot)))
            .filter(lot => !this.auctionGiftId || lot.giftId === this.auctionGiftId)
            .sort((a, b) => a.endTime - b.endTime || a.goodId - b.goodId);
    }

    /** An empty list has one page. */
    GetPageNum(lots: readonly AuctionItem[], perPage: number): number {
        return Math.ceil(lots.length / perPage) || 1;
    }

    /** How many item types are chosen; 0 for all. */
    get filtered(): number {
        return this.filterArr.length;
    }

    setFilter(itemTypes: readonly number[]): void {
        this.filterArr = [...itemTypes];
        Observer.dispatchEvent(EVT_AUCTION_LIST);
    }

    SetActionItemGiftId(giftId: number): void {
        this.auctionGiftId = giftId;
    }

    setLots(type: number, lots: AuctionItem[]): void {
        this.auctionInfo.set(type, lots);
        Observer.dispatchEvent(EVT_AUCTION_LIST);
    }

    /** A lot is new, or has a new bid. */
    updateLot(type: number, lot: AuctionItem, isNew: boolean): void {
        this.auctionInfo.set(type, [...this.GetAuctionInfo(type).filter(it => it.goodId !== lot.goodId), lot]);
        if (isNew) AuctionFlag.Ins.updFlag(type, lot.activityId, true);
        Observer.dispatchEvent(EVT_AUCTION_ITEM);
    }

    removeLot(type: number, goodId: number): void {
        this.auctionInfo.set(
            type,
            this.GetAuctionInfo(type).filter(it => it.goodId !== goodId),
        );
        Observer.dispatchEvent(EVT_AUCTION_ITEM_GONE);
    }

    // Selling

    get SellNum(): number {
        return this.mySell.length;
    }

    /** The player sells this lot himself, so he can't bid on it. */
    isOwn(goodId: number): boolean {
        return this.mySell.some(lot => lot.goodId === goodId);
    }

    /** "All", then the sort types that some good has. */
    get SellSortArr(): number[] {
        return [...new Set([0, ...s_sell_auction_goods.Ins.GetAll().map(it => it.sort_type)])].sort((a, b) => a - b);
    }

    /** A listing with this much time left still runs for a good while. */
    CanShow(leftSeconds: number): boolean {
        return leftSeconds > ENDS_SOON;
    }

    setMySell(lots: AuctionItem[]): void {
        this.mySell = lots;
        Observer.dispatchEvent(EVT_AUCTION_OWN_LISTINGS);
    }

    GetMoneyList(): MoneyItem[] {
        return this.moneyList;
    }

    /** The proceeds that wait. */
    GetSumMoney(): number {
        return this.moneyList.reduce((sum, it) => (it.isGot ? sum : sum + it.moneyNum), 0);
    }

    /** Proceeds up to this are paid in premium money, the rest in gift money. */
    get proceedsCap(): number {
        return s_vip_2.Ins.Query(AUCTION_CAP.right, ownAttr(ATTR.vipLevel)) + PrivilegeMgr.Ins.GetParam(AUCTION_CAP.privilege);
    }

    setMoneyList(entries: MoneyItem[]): void {
        this.moneyList = entries;
        AuctionFlag.Ins.updFlag(AUCTION.personal, AUCTION_MENU.proceeds, this.GetSumMoney() > 0);
        Observer.dispatchEvent(EVT_AUCTION_PROCEEDS);
    }

    // Logs

    /** Undefined until the server has answered. */
    GetAuctionLog(type: number, subMenu: number): AuctionLog[] | undefined {
        return this.auctionLog.get(`${type}/${subMenu}`);
    }

    setAuctionLog(type: number, subMenu: number, entries: AuctionLog[]): void {
        this.auctionLog.set(`${type}/${subMenu}`, entries);
        Observer.dispatchEvent(EVT_AUCTION_LOG);
    }

    get MyLog(): MyAcutionLog[] {
        return this.myLog;
    }

    /** Takes the whole history; it lights no dot. */
    setMyLog(entries: MyAcutionLog[]): void {
        this.myLog = entries;
        Observer.dispatchEvent(EVT_AUCTION_OWN_LOG);
    }

    UpdMyLog(entry: MyAcutionLog): void {
        const at = this.myLog.findIndex(it => it.logUid === entry.logUid);
        this.myLog[at < 0 ? this.myLog.length : at] = entry;
        if (entry.state === BID_STATE.outbid) AuctionFlag.Ins.SetLogFlag(entry.auctionType, true);
        Observer.dispatchEvent(EVT_AUCTION_OWN_LOG);
    }

    // The guild

    GetShare(subMenu: number): number {
        return this.shareObj.find(it => it.subMenu === subMenu)?.share ?? 0;
    }

    getTotal(subMenu: number): number {
        return this.shareObj.find(it => it.subMenu === subMenu)?.total ?? 0;
    }

    setShares(shares: AuctionShare[]): void {
        this.shareObj = shares;
        Observer.dispatchEvent(EVT_AUCTION_FUND);
    }

    /** The guild's progress in an activity that feeds a sub-menu. */
    GetPrg(subMenu: number): number {
        return this.prgObj.get(subMenu) ?? 0;
    }

    setPrg(subMenu: number, progress: number): void {
        this.prgObj.set(subMenu, progress);
        Observer.dispatchEvent(EVT_AUCTION_GUILD_PROGRESS);
    }
}
