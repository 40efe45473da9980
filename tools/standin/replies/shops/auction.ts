import {
    ACT_TYPE,
    ATTR,
    AUCTION,
    AUCTION_CAP,
    AUCTION_MENU,
    AUCTION_SELL_MAX,
    AUCTION_SELL_OPEN_LEV,
    AuctionItem,
    AuctionLog,
    BID_STATE,
    GAIN,
    IsBabyItem,
    ITEM,
    MoneyItem,
    MyAcutionLog,
    s_sell_auction_goods,
    SHOP,
    shopOfGood,
} from '#game';
import { MsgVX, MsgML2, MsgVX2, MsgGuild, s_auction_gift } from '#late';
import { on } from '../../game/answers';
import { addGuildDeeds, addLot, houseOf, isFor, showLot, type Ledger, type Lot, type Proceeds } from '../../game/auction';
import type { Connection } from '../../game/Connection';
import { addToFund, dayOfGuild, findGuild, ownGuild } from '../../game/guilds';
import { onDeed } from '../../game/deeds';
import { atLogin, atNewDay, beforeLogin, eachMinute, forVeteran } from '../../game/hooks';
import { giftOf, grant, itemOf, pay, takeItems, type Amount } from '../../game/items';
import { tells } from '../../game/state';
import { findsOf, takeFind } from '../../game/treasureFinds';
import { privilegeOf } from '../../game/privileges';
import { attr, setAttr, vipRight } from '../../game/role';
import { playingOn } from '../../game/players';
import { guildsInRace } from '../../game/races';
import { daily } from '../../game/schedule';
import { onBought } from '../../game/shops';

const KEPT_ENTRIES = 50;

/** The house's own lots, which come back when they are gone. The world's stand on pages that no guild fills. */
const HOUSE_LOTS: [type: number, subMenu: number, gift: number, price: number][] = [
    [AUCTION.world, 2, 7231001, 100],
    [AUCTION.world, 2, 7231002, 60],
    [AUCTION.world, 2, 7231004, 400],
    [AUCTION.world, 2, 7231005, 200],
    [AUCTION.world, 2, 7231006, 120],
    [AUCTION.world, 9, 7231003, 300],
    [AUCTION.world, 9, 7231008, 300],
    [AUCTION.guild, 4, 7231007, 800],
    [AUCTION.guild, 12, 7231003, 240],
    [AUCTION.guild, 12, 7231004, 320],
];

const ledgerOf = (c: Connection, player = c.role.id) => (houseOf(c).ledgers[player] ??= { bids: [], proceeds: [], owed: [] });
const listingsOf = (c: Connection) => houseOf(c).lots.filter(lot => lot.seller === c.role.id);
const goodsOf = (lot: Lot): Amount[] => (lot.type === AUCTION.personal ? [[lot.giftId, 1]] : giftOf(lot.giftId));

const sendListings = tells(MsgML2, 148, (c, tell) => tell(listingsOf(c).map(lot => AuctionItem.of(lot))));
const sendProceeds = tells(MsgVX, 145, (c, tell) => tell(ledgerOf(c).proceeds.map(entry => MoneyItem.of(entry))));

function handOver(c: Connection): void {
    const owed = ledgerOf(c).owed.splice(0);
    if (owed.length) grant(c, owed, GAIN.toasts);
}

/** Changes a player's ledger, and tells him if he plays. */
function post(c: Connection, player: number, change: (ledger: Ledger, online?: Connection) => void): void {
    const online = playingOn(c).find(other => other.role.id === player);
    change(ledgerOf(c, player), online);
    if (online) handOver(online);
}

function noteBid(c: Connection, lot: Lot, state: number, owed: Amount[] = []): void {
    const { goodId, giftId, type: auctionType, curPrice: price } = lot;
    const bid = { logUid: goodId, goodId, giftId, auctionType, state, price };
    post(c, lot.userId, (ledger, online) => {
        ledger.bids = [bid, ...ledger.bids.filter(it => it.logUid !== goodId)].slice(0, KEPT_ENTRIES);
        ledger.owed.push(...owed);
        ledger.hasNewOutbid ||= !online?.isOpen && state === BID_STATE.outbid;
        online?.send(MsgVX, 151, MyAcutionLog.of(bid));
    });
}

const priceOf = (gift: number): number => HOUSE_LOTS.find(([, , it]) => it === gift)![3];

/** A race leaves its guild lots of its own. */
daily('22:00', r => {
    for (const guild of guildsInRace(r))
        for (const giftId of s_auction_gift.Ins.GetTypeGift(r.store.clock.day).flat()) {
            const curPrice = priceOf(giftId),
                lot = { type: AUCTION.guild, activityId: AUCTION_MENU.guildRace, giftId, curPrice, maxPrice: 5 * curPrice };
            addLot(r, { ...lot, seller: 0, guild }, true);
        }
});

/** Gives a lot to its highest bidder and the price to its seller; without a bid it goes back. */
function closeLot(c: Connection, lot: Lot, isLate: boolean): void {
    const house = houseOf(c);
    const { type, activityId: subMenu, giftId, curPrice: price } = lot;
    house.lots.splice(house.lots.indexOf(lot), 1);
    for (const player of playingOn(c)) player.send(MsgVX, 150, type, lot.goodId);
    if (lot.userId) {
        house.sales = [{ type, subMenu, giftId, price, isLate, endTime: c.now, guild: lot.guild }, ...house.sales].slice(0, KEPT_ENTRIES);
        noteBid(c, lot, BID_STATE.won, goodsOf(lot));
        const guild = lot.guild && findGuild(c, lot.guild);
        if (guild) addToFund(c, guild, price);
    }
    if (!lot.seller) return;
    post(c, lot.seller, ledger => {
        const sale = { idAward: lot.goodId, itemType: giftId, moneyNum: price, dealTime: c.now, isGot: false };
        if (lot.userId) ledger.proceeds.unshift(sale);
        else ledger.owed.push(...goodsOf(lot));
    });
}

/** Ends the lots whose time is up, and puts back those of the house. */
function keepHouse(c: Connection): void {
    for (const lot of houseOf(c).lots.filter(it => it.endTime <= c.now)) closeLot(c, lot, true);
    for (const [type, activityId, giftId, curPrice] of HOUSE_LOTS) {
        const guild = type === AUCTION.guild ? ownGuild(c)?.id : 0;
        if (
            guild === undefined ||
            houseOf(c).lots.some(lot => lot.activityId === activityId && lot.giftId === giftId && (lot.guild ?? 0) === guild)
        )
            continue;
        addLot(c, { type, activityId, giftId, curPrice, maxPrice: 5 * curPrice, seller: 0, guild });
    }
}

/** Takes the price and refunds the bidder before. A bid that reaches the buy-out price buys. */
function bid(c: Connection, type: number, goodId: number, isBuyOut: boolean): boolean {
    keepHouse(c);
    const lot = houseOf(c).lots.find(it => it.type === type && it.goodId === goodId);
    if (!lot || !isFor(c, lot) || lot.seller === c.role.id || attr(c, ATTR.level) < AUCTION_SELL_OPEN_LEV) return false;
    if (!isBuyOut && lot.userId === c.role.id) return false;
    const price = isBuyOut ? lot.maxPrice : AuctionItem.of(lot).nextBid;
    if (!pay(c, [[ITEM.premiumMoney, price]])) return false;
    if (lot.userId) noteBid(c, lot, lot.userId === c.role.id ? BID_STATE.leading : BID_STATE.outbid, [[ITEM.premiumMoney, lot.curPrice]]);
    Object.assign(lot, { userId: c.role.id, curPrice: price });
    if (price === lot.maxPrice) closeLot(c, lot, false);
    else {
        noteBid(c, lot, BID_STATE.leading);
        showLot(c, lot);
    }
    return true;
}

function putUp(c: Connection, itemType: number, take: () => unknown): boolean {
    const good = s_sell_auction_goods.Ins.QueryByType(itemType);
    if (!good || attr(c, ATTR.level) < AUCTION_SELL_OPEN_LEV || listingsOf(c).length >= AUCTION_SELL_MAX || !take()) return false;
    const { initPrice: curPrice, maxPrice } = good;
    addLot(c, { type: AUCTION.personal, activityId: AUCTION_MENU.personal, giftId: itemType, curPrice, maxPrice, seller: c.role.id });
    return true;
}

/** Proceeds up to the day's cap are premium money, the rest gift money. */
function collect(c: Connection, entries: Proceeds[]): void {
    const sum = entries.reduce((all, entry) => (entry.isGot ? all : all + entry.moneyNum), 0);
    const cap = vipRight(c, AUCTION_CAP.right) + privilegeOf(c, AUCTION_CAP.privilege);
    const premium = Math.max(0, Math.min(sum, cap - attr(c, ATTR.auctionPremiumMoney)));
    for (const entry of entries) entry.isGot = true;
    setAttr(c, ATTR.auctionPremiumMoney, attr(c, ATTR.auctionPremiumMoney) + premium);
    setAttr(c, ATTR.auctionGiftMoney, attr(c, ATTR.auctionGiftMoney) + sum - premium);
    grant(
        c,
        [
            [ITEM.premiumMoney, premium],
            [ITEM.giftMoney, sum - premium],
        ],
        GAIN.toasts,
    );
    sendProceeds(c);
}

beforeLogin(handOver);

atLogin(c => {
    const ledger = ledgerOf(c);
    for (const entry of ledger.hasNewOutbid ? ledger.bids : []) c.send(MsgVX, 151, MyAcutionLog.of(entry));
    ledger.hasNewOutbid = false;
});

eachMinute(keepHouse);

atNewDay(c => {
    for (const id of [ATTR.auctionPremiumMoney, ATTR.auctionGiftMoney]) setAttr(c, id, 0);
    ledgerOf(c).proceeds = ledgerOf(c).proceeds.filter(entry => !entry.isGot);
});

forVeteran(c =>
    grant(
        c,
        s_sell_auction_goods.Ins.GetAll().map(good => [good.itemType, 2]),
        GAIN.silent,
    ),
);

on(MsgML2.AskAuctionList, (c, type) => {
    keepHouse(c);
    c.send(
        MsgML2,
        141,
        type,
        houseOf(c).lots.flatMap(lot => (lot.type === type && isFor(c, lot) ? AuctionItem.of(lot) : [])),
    );
});
on(MsgML2.AskAuctionAdd, (c, type, goodId) => c.send(MsgML2, 142, bid(c, type, goodId, false)));
on(MsgML2.AskAuctionGet, (c, type, goodId) => c.send(MsgML2, 143, bid(c, type, goodId, true)));
on(MsgML2.AskAuctionLog, (c, type, subMenu) => {
    const sales = houseOf(c).sales.filter(sale => sale.type === type && sale.subMenu === subMenu && isFor(c, sale));
    c.send(
        MsgML2,
        144,
        type,
        subMenu,
        sales.map(sale => AuctionLog.of(sale)),
    );
});
on(MsgML2.AskMyAuctionLog, c =>
    c.send(
        MsgML2,
        145,
        ledgerOf(c).bids.map(entry => MyAcutionLog.of(entry)),
    ),
);
on(MsgML2.AskAuctionSell, (c, type) => c.send(MsgML2, 146, !IsBabyItem(type) && putUp(c, type, () => pay(c, [[type, 1]]))));
on(MsgML2.AskAuctionSellEx, (c, uid) => {
    const item = itemOf(c, uid);
    const isUnidentified = !!item && IsBabyItem(item.type) && !Object.keys(item.attrs ?? {}).length;
    c.send(MsgML2, 146, isUnidentified && putUp(c, item.type, () => takeItems(c, [[uid, 1]])));
});
on(MsgVX2.AuctionSellFromTempBackpack, (c, id) => {
    const type = findsOf(c).find(it => it.id === id)?.type;
    c.send(MsgML2, 146, !!type && putUp(c, type, () => takeFind(c, id)));
});
on(MsgML2.GetAuctionMySell, sendListings);
// Every player hears of every lot, whether he looks or not.
on(MsgML2.AskAuctionClose, () => {});

on(MsgVX.AskAuctionMail, sendProceeds);
on(MsgVX.AskAuctionMoneyList, sendProceeds);
on(MsgVX.AskAuctionMoney, (c, id) =>
    collect(
        c,
        ledgerOf(c).proceeds.filter(entry => entry.idAward === id),
    ),
);
on(MsgVX.AskAllAuctionMoney, c => collect(c, ledgerOf(c).proceeds));

// What guilds do together brings them lots

const GUILD_SHOPS: number[] = [SHOP.guild, SHOP.guildGoods, SHOP.guildExchange];

function countDeed(c: Connection, subMenu: number, count = 1): void {
    const guild = ownGuild(c);
    if (guild) addGuildDeeds(c, guild, subMenu, count);
}

onBought((c, good, count) => {
    if (GUILD_SHOPS.includes(shopOfGood(good.goodID))) countDeed(c, AUCTION_MENU.guildBuying, count);
});
onDeed((c, deed, value) => {
    if (deed === 'teamCopyWon' && value === ACT_TYPE.guildCopy) countDeed(c, AUCTION_MENU.guildCoop);
    if (deed === 'guildCollected' || deed === 'guildMonsterBeaten') countDeed(c, AUCTION_MENU.guildTasks);
});

function deedsOf(c: Connection, subMenu: number): number {
    const guild = ownGuild(c);
    return (guild && dayOfGuild(c, guild).deeds?.[subMenu]) ?? 0;
}

on(MsgGuild.AskGuildBuyPrg, c => c.send(MsgGuild, 145, deedsOf(c, AUCTION_MENU.guildBuying)));
on(MsgGuild.AskGuildCoopPrg, c => c.send(MsgGuild, 146, deedsOf(c, AUCTION_MENU.guildCoop)));
on(MsgGuild.AskGuildTaskPrg, c => c.send(MsgGuild, 147, deedsOf(c, AUCTION_MENU.guildTasks)));
