import { flag, i64, many, push, rec, requests, u8 } from '#core';
import { AuctionItem, AuctionMgr, MoneyItem, MSG_TYPE, MyAcutionLog } from '#game';

const ask = requests(MSG_TYPE.VX);

/** All four are answered with the list of proceeds. */
export const AskAuctionMoneyList = ask(145);
export const AskAuctionMoney = ask<[idAward: number]>(146, i64).answeredBy(145);
export const AskAllAuctionMoney = ask(147).answeredBy(145);
export const AskAuctionMail = ask(148);
/** What the player has sold: at login, with a new day, and when a sale has ended. */
export const reply145 = push([many(u8, rec(MoneyItem))], entries => AuctionMgr.Ins.setMoneyList(entries));

/** A lot is new, or has a new bid: everybody who may bid hears it. */
export const reply149 = push([u8, rec(AuctionItem), flag], (type, lot, isNew) => AuctionMgr.Ins.updateLot(type, lot, isNew));
/** A lot is sold, or its time is over: everybody hears it. */
export const reply150 = push([u8, i64], (type, goodId) => AuctionMgr.Ins.removeLot(type, goodId));
/** The player leads with a bid, was outbid, or has won. */
export const reply151 = push([rec(MyAcutionLog)], entry => AuctionMgr.Ins.UpdMyLog(entry));
