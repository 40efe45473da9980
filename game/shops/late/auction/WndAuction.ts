import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    AUCTION,
    AUCTION_MENU,
    AUCTION_SELL_OPEN_LEV,
    AuctionFlag,
    AuctionMgr,
    clockText,
    EVT_AUCTION_FUND,
    EVT_AUCTION_GUILD_PROGRESS,
    EVT_AUCTION_ITEM,
    EVT_AUCTION_ITEM_GONE,
    EVT_AUCTION_LIST,
    EVT_AUCTION_OWN_LISTINGS,
    EVT_AUCTION_PAGES,
    EVT_AUCTION_PROCEEDS,
    EVT_AUCTION_REBUILD,
    EVT_AUCTION_REFRESH,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_GUILD_MEMBER_GONE,
    EVT_SERVER_DAY,
    FLAG,
    GetAuctionSelStr,
    MainCommon,
    ownAttr,
    partN,
    s_auction_screening_type,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import { auctionSources, AuctionSourceTbl, AuctionTbl, DropDown, s_auction_screening, SellTbl, MsgGuild, MsgML2, MsgVX } from '#late';
import type { MaincityAuctionSkin } from '#types';
import { TEXT } from '#texts';

/** The sub-menus in the order of their buttons. */
const MENU = [6, 8, 7, 3, 5, 4, 1, 2, 9, 10, 99, 98, 11, 12, 13, 14, 15, 16];
const PERSONAL_MENU: readonly number[] = [AUCTION_MENU.personal, AUCTION_MENU.own, AUCTION_MENU.proceeds];
/** By type. */
export const AUCTION_TITLES = [TEXT.tabLotSources, TEXT.tabGuildAuction, TEXT.worldAuction, TEXT.tabPersonalTrade, TEXT.tabGuildFund];
const PERPAGE = 5;
/** The class of goods that takes in everything. */
const ALL_GOODS = 1;
const REDRAWN_BY = [
    EVT_AUCTION_LIST,
    EVT_AUCTION_ITEM,
    EVT_AUCTION_ITEM_GONE,
    EVT_AUCTION_FUND,
    EVT_AUCTION_GUILD_PROGRESS,
    EVT_AUCTION_OWN_LISTINGS,
    EVT_AUCTION_PAGES,
    EVT_AUCTION_PROCEEDS,
    EVT_AUCTION_REBUILD,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_GUILD_MEMBER_GONE,
];

/** The auction house: the guild's market with its rules and fund, or the world's and the players' markets. */
export class WndAuction extends WndBase<MaincityAuctionSkin> {
    static get Ins(): WndAuction {
        return Ins(WndAuction);
    }
    static wnd = { id: WND.auction, skin: 'Maincity_auctionSkin', need_black: true };

    private curType: number = AUCTION.guild;
    private inFml = false;
    /** 0 until one is chosen. */
    private subMenu = 0;
    private stype = 0;
    private curPage = 1;
    /** The window opens, or is to show another type. */
    private isFresh = true;
    private curSelectClassify = ALL_GOODS;
    /** The types whose lots were asked for since the opening. */
    private readonly askFlag = new Set<number>();
    private sorts?: DropDown;
    private classes?: DropDown;

    /** @param type one of `AUCTION` @param itemType shows only this item, until the player chooses a class */
    OpenFor(type: number, sortType = 0, itemType = 0): void {
        if (type === AUCTION.personal && !MainCommon.requireLevel(AUCTION_SELL_OPEN_LEV)) return;
        this.inFml = type !== AUCTION.world && type !== AUCTION.personal;
        this.curType = type;
        this.stype = sortType;
        AuctionMgr.Ins.SetActionItemGiftId(itemType);
        this.askFlag.clear();
        this.isFresh = true;
        MsgML2.GetAuctionMySell().send();
        UIMgr.Ins.OpenWindow(WND.auction);
    }

    get CurType(): number {
        return this.curType;
    }

    set Stype(sortType: number) {
        this.stype = sortType;
        this.showPage(1);
    }

    getCurClassify(): number {
        return this.curSelectClassify;
    }

    setCurClassify(classify: number): void {
        this.curSelectClassify = classify;
        AuctionMgr.Ins.SetActionItemGiftId(0);
        this.showPage(1);
    }

    setMenuId(subMenu: number): void {
        this.subMenu = subMenu;
        this.curSelectClassify = ALL_GOODS;
        this.showPage(1);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddRbtEvt('family1', this.onType);
        this.AddRbtEvt('bt_a1', () => this.setMenuId(ui.GetSelectionVal(this.curSkin?.bt_a1)));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.auctionRulesTitle, TEXT.auctionRules));
        this.AddEvt('record', () => ui.openFor(WND.auctionLog, this.curType, this.subMenu, AuctionFlag.Ins.GetLogFlag() ? 2 : 1));
        this.AddEvt('on', () => ui.openFor(WND.auctionSell));
        this.AddEvt('on_item', () => ui.openFor(WND.auctionPreview));
        this.AddEvt('all1', () => {
            // What passes the filter is seen from its beginning.
            this.showPage(1);
            ui.openFor(WND.auctionFilter);
        });
        this.AddEvt('get_monry', () => ui.openFor(WND.auctionProceeds));
        this.AddEvt('button_left', () => this.showPage(this.curPage - 1));
        this.AddEvt('button_right', () => this.showPage(this.curPage + 1));
        this.sorts = new DropDown(skin.title0, skin.sort_list, GetAuctionSelStr, sortType => (this.Stype = sortType));
        this.classes = new DropDown(
            skin.all,
            skin.all_list,
            id => s_auction_screening_type.Ins.getName(id),
            id => this.setCurClassify(id),
        );
        ui.InitList(skin.list, [], AuctionTbl);
        ui.InitList(skin.own_list, [], SellTbl);
        ui.InitList(skin.auction_ruleG, [], AuctionSourceTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.isFresh = true;
        for (const event of REDRAWN_BY) this.listen(Observer, event, this.updList);
        this.listen(Observer, EVT_AUCTION_REFRESH, this.OnUpdateUI);
        for (const id of [ATTR.vipLevel, ATTR.auctionPremiumMoney, ATTR.auctionGiftMoney])
            this.listen(VQAttrObserver, id, this.showProceeds);
        this.listenFlag(FLAG.auction, this.showDots);
        this.every(1000, this.showTimes);
        this.listen(Observer, EVT_SERVER_DAY, this.askForDay);
        this.askForDay();
    }

    private askForDay(): void {
        for (const ask of [MsgGuild.AskGuildBuyPrg, MsgGuild.AskGuildCoopPrg, MsgGuild.AskGuildTaskPrg, MsgVX.AskAuctionMail]) ask().send();
        MsgML2.AskAuctionSellTotal(0).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.isFresh) return this.updList();
        this.isFresh = false;
        this.askFlag.delete(this.curType);
        ui.ShowCtrl(this.curSkin?.familyG, this.inFml);
        ui.ShowCtrl(this.curSkin?.allG, !this.inFml);
        this.showType();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        MsgML2.AskAuctionClose().send();
        AuctionMgr.Ins.SetActionItemGiftId(0);
        UIMgr.Ins.CloseWindow(WND.auctionGuildFund);
    }

    private onType(): void {
        const type = ui.GetSelectionVal(this.curSkin?.family1);
        if (type === AUCTION.personal && !MainCommon.CheckOpen(AUCTION_SELL_OPEN_LEV))
            return ui.SetSelectionVal(this.curSkin?.family1, this.curType);
        this.curType = type;
        if (type === AUCTION.personal) this.stype = 0;
        this.showType();
    }

    private showType(): void {
        const { curType: type, curSkin: skin } = this;
        if (!skin) return;
        ui.SetSelectionVal(skin.family1, type);
        skin.frame.title = ui.text(AUCTION_TITLES[type]);
        ui.ShowCtrl(skin.market, type !== AUCTION.fund);
        if (type === AUCTION.fund) return ui.openFor(WND.auctionGuildFund, skin.subWndG);
        UIMgr.Ins.CloseWindow(WND.auctionGuildFund);
        if (!this.askFlag.has(type) || !AuctionMgr.Ins.GetAuctionInfo(type).length) {
            this.askFlag.add(type);
            MsgML2.AskAuctionList(type).send();
            if (type === AUCTION.personal) MsgML2.GetAuctionMySell().send();
        }
        ui.SetScrollX(skin.sc, 0);
        this.setMenuId(0);
    }

    private showPage(page: number): void {
        this.curPage = page;
        this.sorts?.fold();
        this.classes?.fold();
        this.updList();
    }

    /** Offers the sub-menus that have something, and keeps one of them chosen. */
    private setMenu(skin: MaincityAuctionSkin): void {
        const { curType: type } = this;
        const auction = AuctionMgr.Ins;
        const offered = MENU.filter(
            id =>
                auction.GetAuctionById(type, id).length ||
                (type === AUCTION.guild ? auction.GetShare(id) > 0 : type === AUCTION.personal && PERSONAL_MENU.includes(id)),
        );
        if (!offered.includes(this.subMenu)) {
            // The class was chosen among the lots of a sub-menu that has none left.
            if (this.subMenu) this.curSelectClassify = ALL_GOODS;
            this.subMenu = type === AUCTION.personal ? AUCTION_MENU.personal : (offered[0] ?? 0);
        }
        for (const id of MENU) ui.showInLayout(partN(skin, 'bt_a', id), offered.includes(id));
        ui.SetSelectionVal(skin.bt_a1, this.subMenu);
        if (!this.subMenu) AuctionFlag.Ins.Clear(type);
        else if (this.subMenu !== AUCTION_MENU.proceeds) AuctionFlag.Ins.updFlag(type, this.subMenu, false);
    }

    private updList(): void {
        const { curType: type, curSkin: skin } = this;
        if (!skin || type === AUCTION.fund) return;
        this.setMenu(skin);
        const { subMenu } = this;
        const isMarket = type !== AUCTION.rules;
        const [isPaged, isOwn, isProceeds] = PERSONAL_MENU.map(id => subMenu === id);
        const hasLots = isMarket && !isOwn && !isProceeds;
        ui.ShowCtrl(skin.auction_ruleG, !isMarket);
        ui.ShowCtrl(skin.auctionG, isMarket);
        if (!isMarket) ui.SetListData(skin.auction_ruleG, auctionSources());

        let lots = AuctionMgr.Ins.GetPatr(type, subMenu, this.curSelectClassify, this.stype);
        this.showNone(skin.overG, !lots.length && !isProceeds, type);
        ui.SetStr(skin.overG.labelDisplay, isOwn ? TEXT.noItemsOffered : TEXT.noLots);
        if (isPaged) {
            const pages = AuctionMgr.Ins.GetPageNum(lots, PERPAGE);
            this.curPage = Math.max(1, Math.min(this.curPage, pages));
            ui.showPage(skin, this.curPage, pages);
            lots = lots.slice((this.curPage - 1) * PERPAGE, this.curPage * PERPAGE);
        }
        ui.SetListData(skin.list, hasLots ? lots : [], `${type}/${subMenu}/${this.curSelectClassify}/${this.stype}/${this.curPage}`);
        ui.SetListData(skin.own_list, isOwn ? lots : []);

        for (const part of [skin.list, skin.record, skin.all]) ui.ShowCtrl(part, hasLots);
        for (const part of [skin.page, skin.title0, skin.all1]) ui.ShowCtrl(part, isPaged);
        for (const part of [skin.own_list, skin.on_item]) ui.ShowCtrl(part, isOwn);
        const { filtered } = AuctionMgr.Ins;
        ui.SetBtnText(skin.all1, ui.text(TEXT.filterItems, filtered ? `(${filtered})` : ''));
        ui.ShowCtrl(skin.on, isPaged || isOwn);
        ui.ShowCtrl(skin.get_money, isProceeds);
        const groups = [subMenu, 0].map(id => s_auction_screening.Ins.getGroups(type, id)).find(ids => ids.length) ?? [];
        this.classes?.show([...new Set([ALL_GOODS, ...groups])], this.curSelectClassify);
        this.sorts?.show(AuctionMgr.Ins.SellSortArr, this.stype);
        this.showProceeds();
        this.showTimes();
        this.showDots();
    }

    private showTimes(): void {
        const skin = this.curSkin;
        const all = this.curType === AUCTION.personal ? [] : AuctionMgr.Ins.GetAuctionById(this.curType, this.subMenu),
            lots = all.filter(lot => lot.lefTime > 0);
        ui.ShowCtrl(skin?.left_time, lots.length > 0);
        if (lots.length) ui.SetStr(skin?.left_time, TEXT.firstLotEndsIn, clockText(Math.min(...lots.map(lot => lot.lefTime))));
        for (const list of [skin?.list, skin?.own_list]) {
            ui.CallVisibleListItem(list, function (this: AuctionTbl | SellTbl) {
                this.showTime();
            });
        }
    }

    private showProceeds(): void {
        const skin = this.curSkin;
        ui.SetStr(skin?.max_num, TEXT.proceedsLimitOfDay, AuctionMgr.Ins.proceedsCap);
        ui.SetText(skin?.have_yb_num, ownAttr(ATTR.auctionPremiumMoney));
        ui.SetText(skin?.have_by_num, ownAttr(ATTR.auctionGiftMoney));
        ui.SetText(skin?.waiting_num, AuctionMgr.Ins.GetSumMoney());
    }

    private showDots(): void {
        const { curType: type, curSkin: skin } = this;
        if (!skin) return;
        const dots = AuctionFlag.Ins;
        ui.ShowCtrl(skin.family1.flag, dots.GetFlag(AUCTION.guild));
        ui.ShowCtrl(skin.family2.flag, dots.GetFlag(AUCTION.world));
        ui.ShowCtrl(skin.family3.flag, dots.GetFlag(AUCTION.personal) || dots.hasSellNotice);
        ui.ShowCtrl(skin.record_red, skin.record.visible && dots.GetLogFlag(type));
        ui.ShowCtrl(skin.on_flag, skin.on.visible && dots.hasSellNotice);
        ui.ShowCtrl(skin.get_monry_red, dots.GetFlagById(AUCTION.personal, AUCTION_MENU.proceeds));
        for (const id of MENU)
            ui.ShowCtrl(
                partN(skin, 'bt_a', id)?.flag,
                dots.GetFlagById(type, id) || (id === AUCTION_MENU.personal && dots.GetLogFlag(type)),
            );
    }
}
