// What a guild's auction brings: the members who were active enough share it each evening.
import { AUCTION_SHARE_BASE, AuctionShare, DAY_SECONDS, FAMILY_AUCTION_FUND_MIN_VAL, ITEM } from '#game';
import { MsgML2 } from '#late';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { dayOfGuild, guildActivity, ownGuild, type Guild } from '../../game/guilds';
import { sendMail } from '../../game/mail';
import { personOf } from '../../game/people';
import { lastOnline, playerOf, rolesOn } from '../../game/players';
import type { Realm } from '../../game/Realm';
import { daily } from '../../game/schedule';

const SUB_MENU = 12;
/** What each simulated member spends in a day. */
const SPENT = 100;

function fundOf(r: Realm, guild: Guild): { total: number; share: number } {
    const total = (guild.fund?.[r.store.clock.day] ?? 0) + SPENT * guild.members.filter(it => personOf(it.id)).length;
    return { total, share: Math.floor(total / Math.max(AUCTION_SHARE_BASE, dayOfGuild(r, guild).mostMembers)) };
}

function sharesOf(c: Connection): AuctionShare[] {
    const guild = ownGuild(c);
    return guild ? [AuctionShare.of({ subMenu: SUB_MENU, ...fundOf(c, guild) })] : [];
}

on(MsgML2.AskAuctionSellTotal, c => c.send(MsgML2, 149, sharesOf(c)));

daily('23:30', r => {
    const today = r.store.clock.midnight - DAY_SECONDS;
    for (const c of rolesOn(r)) {
        const guild = ownGuild(c);
        if (!guild) continue;
        // The count of a player who is away still stands at his last day.
        const isActive = lastOnline(r, playerOf(c)) >= today && guildActivity(c) >= FAMILY_AUCTION_FUND_MIN_VAL,
            { share } = fundOf(r, guild);
        if (isActive && share) sendMail(r, c.role.id, '公會基金分紅', '這是你今日的公會基金分紅。', [[ITEM.premiumMoney, share]]);
    }
});
