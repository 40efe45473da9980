import { NAV_PAGE, ui, VQGuildMgr, WND } from '#game';

/** Opens the player's guild, or the list of guilds while he has none. Returns the window's id. */
export function openGuild(tab = 1): number {
    const isMember = !!VQGuildMgr.Ins.GetMyGuildId();
    if (isMember) ui.openFor(WND.navigation, NAV_PAGE.guild, tab);
    else ui.openFor(WND.guildList);
    return isMember ? WND.guildNavigation : WND.guildList;
}
