import { deeds, flag, i64, many, payments, push, rec, reply, requests, u16, u32, u8 } from '#core';
import { AUCTION_SELL_MAX, AuctionItem, AuctionLog, AuctionMgr, AuctionShare, MSG_TYPE, MyAcutionLog, tipResult } from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.ML2),
    deed = deeds(MSG_TYPE.ML2),
    pay = payments(MSG_TYPE.ML2);
const LOTS = many(u16, rec(AuctionItem));

export const AskAuctionList = ask<[type: number]>(141, u8);
export const reply141 = reply([u8, LOTS], (type, lots) => AuctionMgr.Ins.setLots(type, lots));

/** Bids the lot's next price. */
export const AskAuctionAdd = pay<[type: number, goodId: number]>(142, u8, i64).each((_type, goodId) => goodId);
export const reply142 = reply([flag], done => tipResult(done, TEXT.bidPlaced, TEXT.bidFailedLotChanged));

/** Buys a lot out. */
export const AskAuctionGet = pay<[type: number, goodId: number]>(143, u8, i64).each((_type, goodId) => goodId);
export const reply143 = reply([flag], done => tipResult(done, TEXT.lotBought, TEXT.lotNoLongerForSale));

export const AskAuctionLog = ask<[type: number, subMenu: number]>(144, u8, u8);
export const reply144 = reply([u8, u8, many(u8, rec(AuctionLog))], (type, subMenu, entries) =>
    AuctionMgr.Ins.setAuctionLog(type, subMenu, entries),
);

export const AskMyAuctionLog = ask(145);
export const reply145 = reply([many(u8, rec(MyAcutionLog))], entries => AuctionMgr.Ins.setMyLog(entries));

export const AskAuctionSell = pay<[itemType: number]>(146, u32);
/** Puts up one unidentified baby. */
export const AskAuctionSellEx = deed<[uid: number]>(147, i64).answeredBy(146);
/** This reply also answers `AuctionSellFromTempBackpack`. */
export const reply146 = push([flag], done => {
    const isFull = AuctionMgr.Ins.SellNum >= AUCTION_SELL_MAX;
    tipResult(done, TEXT.itemOffered, isFull ? TEXT.auctionPlacesUsed : TEXT.itemOfferFailed);
});

export const GetAuctionMySell = ask(148);
/** The player's own lots: at login, when asked for, and when one was put up or its sale has ended. */
export const reply148 = push([LOTS], lots => AuctionMgr.Ins.setMySell(lots));

export const AskAuctionSellTotal = ask<[unused: number]>(149, u8);
export const reply149 = reply([many(u8, rec(AuctionShare))], shares => AuctionMgr.Ins.setShares(shares));

/** The player no longer looks at the lots. */
export const AskAuctionClose = ask(150);
