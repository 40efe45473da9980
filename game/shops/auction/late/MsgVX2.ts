import { i64, requests } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX2);

/** Answered as `AskAuctionSell`. */
export const AuctionSellFromTempBackpack = ask<[id: number]>(145, i64);
