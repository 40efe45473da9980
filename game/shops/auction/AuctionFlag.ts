import { Ins, Observer } from '#core';
import {
    ATTR,
    AUCTION,
    AUCTION_MENU,
    AUCTION_SELL_MAX,
    AUCTION_SELL_OPEN_LEV,
    AuctionMgr,
    DAILY_RECORD,
    DailyActRecordMgr,
    ENABLE_AUCTION,
    EVT_AUCTION_ITEM_GONE,
    EVT_AUCTION_LIST,
    EVT_AUCTION_OWN_LISTINGS,
    EVT_RELOGIN,
    FLAG,
    FlagBase,
    MainCommon,
    s_sell_auction_goods,
    VQAttrObserver,
    type FlagTriggers,
} from '#game';

const KEY = { sellNotice: 0, canSell: 1, log: 2, subMenu: 3 };
/** The sort type of the goods that the player is reminded to sell. */
const WORTH_SELLING = 2;

/** Goods to put up, new lots, and bids that were beaten. */
export class AuctionFlag extends FlagBase {
    static get Ins(): AuctionFlag {
        return Ins(AuctionFlag);
    }

    override flagID = FLAG.auction;
    private sellNotice = true;
    private perNotice = true;
    /** The sub-menus with something new, by auction type. */
    private readonly cacheObj = new Map<number, Set<number>>();
    private readonly newLogs = new Set<number>();

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.sellNotice = this.perNotice = true;
            this.cacheObj.clear();
            this.newLogs.clear();
        });
    }

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_AUCTION_OWN_LISTINGS, EVT_AUCTION_LIST, EVT_AUCTION_ITEM_GONE] };
    }

    override Init(): boolean {
        for (const { itemType } of s_sell_auction_goods.Ins.GetAll()) VQAttrObserver.addEventListener(itemType, this.onGoods, this);
        return super.Init();
    }

    override UpdateOp(): void {
        if (!ENABLE_AUCTION) return;
        this.Reset();
        const canSell =
            AuctionMgr.Ins.SellNum < AUCTION_SELL_MAX &&
            s_sell_auction_goods.Ins.GetCanOn(WORTH_SELLING).some(good => good.sort_type === WORTH_SELLING);
        this.Set(canSell && this.sellNotice && this.perNotice, KEY.sellNotice);
        this.Set(canSell, KEY.canSell);
        for (const type of this.newLogs) this.Set(true, KEY.log, type);
        // A sub-menu without lots isn't offered: the player could never look at it.
        for (const [type, subMenus] of this.cacheObj)
            for (const subMenu of subMenus)
                if (subMenu === AUCTION_MENU.proceeds || AuctionMgr.Ins.GetAuctionById(type, subMenu).length)
                    this.Set(true, KEY.subMenu, type, subMenu);
    }

    /** The event tells how many have come, or gone. */
    private onGoods({ type, data }: { type: string; data?: number }): void {
        if (data && data > 0) this.SetNotice(true);
        if (s_sell_auction_goods.Ins.QueryByType(Number(type))?.sort_type === WORTH_SELLING) this.perNotice = true;
        this.Notify();
    }

    SetNotice(value: boolean): void {
        if (value === this.sellNotice) return;
        this.sellNotice = value;
        this.perNotice = false;
        this.Notify();
    }

    /** A sub-menu that was seen stays dark for the day, but for that of the proceeds. */
    updFlag(type: number, subMenu: number, isNew: boolean): void {
        const seen = DailyActRecordMgr.Ins;
        if (!isNew && subMenu !== AUCTION_MENU.proceeds) seen.set(subMenu, DAILY_RECORD.auctionMenu);
        const marks = this.cacheObj.get(type) ?? new Set();
        if (isNew && !seen.get(subMenu, DAILY_RECORD.auctionMenu)) marks.add(subMenu);
        else marks.delete(subMenu);
        this.cacheObj.set(type, marks);
        this.Notify();
    }

    /** Drops the marks of a type that has no lots. */
    Clear(type: number): void {
        if (!AuctionMgr.Ins.GetAuctionInfo(type).length) this.cacheObj.delete(type);
        this.Notify();
    }

    SetLogFlag(type: number, isNew: boolean): void {
        // The own log is one list for all types, so a look at it sees them all.
        if (isNew) this.newLogs.add(type);
        else this.newLogs.clear();
        this.Notify();
    }

    GetLogFlag(_type?: number): boolean {
        return !!this.Get(KEY.log);
    }

    GetFlag(type: number): boolean {
        if (type === AUCTION.guild || !MainCommon.CheckOpen(AUCTION_SELL_OPEN_LEV)) return false;
        return !!this.Get(KEY.subMenu, type) || this.GetLogFlag(type);
    }

    /** The dot as the city shows it. */
    get hasNews(): boolean {
        return this.GetFlag(AUCTION.world) || this.GetFlag(AUCTION.personal);
    }

    GetFlagById(type: number, subMenu: number): boolean {
        return !!this.Get(KEY.subMenu, type, subMenu);
    }

    GetAllFlag(): boolean {
        return !!this.Get(KEY.subMenu);
    }

    /** Goods worth selling that the player has not looked at. */
    get hasSellNotice(): boolean {
        return !!this.Get(KEY.sellNotice);
    }

    GetSellFlag(): boolean {
        return !!this.Get(KEY.canSell) || this.hasSellNotice;
    }
}
