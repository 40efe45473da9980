import { ui, VQGuildMgr, WND } from '#game';

/** The guild's page in the navigation. */
export const GUILD_PAGE = 6;

/** Opens the player's guild, or the list of guilds while he has none. Returns the window's id. */
export function openGuild(tab = 1): number {
    const isMember = !!VQGuildMgr.Ins.GetMyGuildId();
    if (isMember) ui.openFor(WND.navigation, GUILD_PAGE, tab);
    else ui.openFor(WND.guildList);
    return isMember ? WND.guildNavigation : WND.guildList;
}
