import { deeds, i64 } from '#core';
import { MSG_TYPE } from '#game';

const deed = deeds(MSG_TYPE.VX2);

/** Answered as `AskAuctionSell`. */
export const AuctionSellFromTempBackpack = deed<[id: number]>(145, i64).answeredIn(MSG_TYPE.ML2, 146);
