import { UIMgr } from '#core';
import { AuctionFlag, LIVENESS, NAV_PAGE, ui, UIFlyWndMgr, WND, WndNavMgr } from '#game';
import { GuildFlag, MsgGuild, WndActiveSys } from '#late';
import { TEXT } from '#texts';

/** Windows of the guild and of its hunt that players without a guild see too, and those that close by themselves. */
const OTHERS: number[] = [
    WND.guildList,
    WND.guildCreation,
    WND.guildRank,
    WND.guildWelfare,
    WND.guildMapPanel,
    WND.guildRaceResult,
    WND.huntResult,
];
/** Other features' windows that open from the guild's page. */
const SHARED = [WND.rename, WND.shop, WND.auction, WND.auctionLog, WND.navigation];

const forMembers = (): number[] =>
    Object.entries(WND).flatMap(([name, id]) => (/^(guild|hunt)/.test(name) && !OTHERS.includes(id) ? id : []));

/** The player is in no guild any more, perhaps by another's deed: what only members see gives way to the list of guilds. */
export function closeGuild(): void {
    const windows = UIMgr.Ins,
        isOnPage =
            windows.IsWndOpn(WND.guildNavigation) ||
            (windows.IsWndOpn(WND.navigation) &&
                WndNavMgr.Ins.page === NAV_PAGE.guildLiveness &&
                WndActiveSys.Ins.EType === LIVENESS.guild),
        open = [...forMembers(), ...(isOnPage ? SHARED : [])].filter(id => windows.IsWndOpn(id));
    if (open.length || windows.IsWndOpn(WND.guildMapPanel)) ui.refuse(TEXT.noLongerInGuild);
    for (const id of open) windows.CloseWindow(id);
    if (isOnPage) windows.OpenWindow(WND.guildList);
}

/** What the red dots need to know of a guild, once the player is in it. */
export function askAboutGuild(): void {
    for (const ask of [
        ...[MsgGuild.CreateQueryMyGuildSkill, MsgGuild.CheckBattleJoin, MsgGuild.AskkBattleInfo, MsgGuild.QueryFBHPListReq],
        ...[MsgGuild.QueryGodPowerReq, MsgGuild.GodBeastInfoListReq],
    ])
        ask().send();
}

/** The player has found a guild. If somebody had to admit him, he may be doing something else by now. */
export function welcomeMember(): void {
    UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.welcomeToGuild);
    AuctionFlag.Ins.ClearFlag(1);
    GuildFlag.Ins.Notify();
}
