import { Observer, reply, requests, u32 } from '#core';
import { AUCTION_MENU, AuctionMgr, EVT_GUILD_DAILY_ACTIVE, MSG_TYPE, VQGuildMgr } from '#game';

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
export const reply148 = reply([u32], points => {
    VQGuildMgr.Ins.setDailyActive(points);
    Observer.dispatchEvent(EVT_GUILD_DAILY_ACTIVE);
});
