import { reply, requests, u32 } from '#core';
import { AUCTION_MENU, AuctionMgr, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.Guild);

// The guild's progress in the activities that bring lots

export const AskGuildBuyPrg = ask(145);
export const reply145 = reply([u32], progress => AuctionMgr.Ins.setPrg(AUCTION_MENU.guildBuying, progress));
export const AskGuildCoopPrg = ask(146);
export const reply146 = reply([u32], progress => AuctionMgr.Ins.setPrg(AUCTION_MENU.guildCoop, progress));
export const AskGuildTaskPrg = ask(147);
export const reply147 = reply([u32], progress => AuctionMgr.Ins.setPrg(AUCTION_MENU.guildTasks, progress));

/** The player's guild activity of today. */
export const QueryDailyActiveReq = ask(148);
