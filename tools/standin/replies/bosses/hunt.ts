// The guild's hunt: points for wounded bosses, the week's awards, and the paid supplies.
import { ACT_TYPE, GAIN, HUNT_BOSS_OPEN_LEV, HUNT_RANK_MIN_POINT, ITEM, RANK_TYPE, shopOfGood } from '#game';
import {
    EliteShopBuyLog,
    GUILD_SUPPLY,
    HUNT_AWARDS,
    MsgGuild,
    s_guild_supply_shop,
    s_hunt_auction,
    s_hunt_auction_detail,
    s_pk_daypos_award,
} from '#late';
import { command, on } from '../../game/answers';
import { WEEKDAY } from '../../game/Clock';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { guildsOf, leaderOf, memberOf, ownGuild, playingIn, type Guild } from '../../game/guilds';
import { guildRanking } from '../../game/guildRankings';
import { addHuntPoints, huntPointsOfGuild } from '../../game/hunt';
import { giftOf, grant, multiplied, type Amount } from '../../game/items';
import { sendMail } from '../../game/mail';
import { onPurchase, packageStock } from '../../game/payment';
import { personOf } from '../../game/people';
import { findPlayer } from '../../game/players';
import { rankGift, rankList } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { daily } from '../../game/schedule';
import { onBossStruck } from '../../game/sharedBosses';
import { goodsOf, sendCounts, shopsOf } from '../../game/shops';
import { serverState } from '../../game/state';

function earn(c: Connection, points: number): void {
    const guild = ownGuild(c);
    if (!guild || guild.level < HUNT_BOSS_OPEN_LEV) return;
    addHuntPoints(c, c.role.id, points);
    did(c, 'huntPoints', points);
    grant(c, [[ITEM.huntScore, points]], GAIN.silent);
}
/** A point for each percent of the boss's health. */
onBossStruck((c, map, share) => {
    if (map.activity_type === ACT_TYPE.areaBoss) earn(c, Math.ceil(100 * share));
});
command('huntpoints <points>', earn);

guildRanking(RANK_TYPE.guildHunt, (r, guild) => {
    const points = huntPointsOfGuild(r, guild);
    return points >= HUNT_RANK_MIN_POINT ? points : 0;
});

// Awards, when the hunt ends

const rewards = (first: number, last = first): Amount[] =>
    Array.from({ length: last - first + 1 }, (_, i) => s_hunt_auction_detail.Ins.getGiftArrByType(first + i))
        .flat()
        .flatMap(([id]) => {
            const { gift_id, num } = s_hunt_auction_detail.Ins.Query(id)!;
            return multiplied(giftOf(gift_id), num);
        });

daily(
    '22:00',
    r => {
        const places = rankList(r, RANK_TYPE.guildHunt);
        for (const guild of guildsOf(r)) {
            const members = guild.members.filter(it => !personOf(it.id)),
                points = huntPointsOfGuild(r, guild),
                leader = leaderOf(guild).id,
                place = places.findIndex(it => it.player.id === leader),
                box = s_hunt_auction.Ins.ofType(HUNT_AWARDS.boxes).findLast(it => it.param1 <= points),
                band = s_hunt_auction.Ins.ofType(HUNT_AWARDS.guilds).find(it => it.param1 <= place + 1 && place + 1 <= it.param2);
            for (const { id } of members) {
                if (box) sendMail(r, id, '狩獵寶箱', `公會本週獲得${points}狩獵積分！`, rewards(box.reward_id_beg));
                const gift = rankGift(RANK_TYPE.guildHunt, place);
                if (band && gift)
                    sendMail(r, id, '狩獵排行獎勵', `公會在本週的狩獵中名列第${place + 1}名！`, [
                        ...giftOf(gift),
                        ...(id === leader ? giftOf(s_pk_daypos_award.Ins.QueryEAwardId(RANK_TYPE.guildHunt, place + 1)) : []),
                        ...rewards(band.reward_id_beg, band.reward_id_end),
                    ]);
            }
        }
    },
    [WEEKDAY.saturday],
);

// The supplies

const supplies = serverState('huntSupplies', () => ({}) as Record<number, { week: number; log: { player: number; time: number }[] }>);

function logOf(r: Realm, guild: Guild) {
    const { week } = r.store.clock,
        kept = supplies(r);
    if (kept[guild.id]?.week !== week) kept[guild.id] = { week, log: [] };
    return kept[guild.id].log;
}

const record = (r: Realm, guild: Guild, goods: number, { player, time }: { player: number; time: number }): EliteShopBuyLog =>
    EliteShopBuyLog.of({
        u32Goodsid: goods,
        szName: findPlayer(r, player)?.name ?? '',
        u16Job: memberOf(guild, player)?.job ?? 0,
        u32Timestamp: time,
    });

on(MsgGuild.EliteShopBuyLogListReq, (c, goods) => {
    const guild = ownGuild(c),
        log = guild && goods === s_guild_supply_shop.Ins.Query(GUILD_SUPPLY)?.shop_id ? logOf(c, guild) : [];
    c.send(
        MsgGuild,
        242,
        log.map(it => record(c, guild!, goods, it)),
    );
});

/** The supply that a package sells. */
function supplyOf(c: Connection, pkg: number) {
    const row = [1, GUILD_SUPPLY].map(it => s_guild_supply_shop.Ins.Query(it)).find(it => it?.lev === pkg);
    if (!row) return undefined;
    const shop = shopOfGood(row.shop_id);
    return { row, shop, goods: goodsOf(c, shop).find(it => it.goodID === row.shop_id) };
}

function stockOf(c: Connection, pkg: number): number | undefined {
    const { row, goods } = supplyOf(c, pkg) ?? {},
        guild = ownGuild(c);
    if (!row) return undefined;
    const forPlayer = goods?.canbyeNum ? goods.canbyeNum - (shopsOf(c).bought[row.shop_id] ?? 0) : Infinity,
        forGuild = row.guild_buy_limit && guild ? row.guild_buy_limit - logOf(c, guild).length : Infinity;
    return Math.min(forPlayer, forGuild);
}
packageStock(stockOf);

onPurchase((c, pkg) => {
    const supply = supplyOf(c, pkg.id),
        { bought } = shopsOf(c);
    if (!supply || stockOf(c, pkg.id)! < 1) return;
    const { row, shop, goods } = supply;
    bought[row.shop_id] = (bought[row.shop_id] ?? 0) + 1;
    sendCounts(c, shop);
    if (goods)
        grant(
            c,
            goods.itemObj.map(it => [it.idItemType, it.unItemAmount]),
            GAIN.awardWindow,
        );
    const guild = ownGuild(c);
    if (row.id !== GUILD_SUPPLY || !guild) return;
    const entry = { player: c.role.id, time: c.now };
    logOf(c, guild).push(entry);
    for (const member of playingIn(c, guild)) member.send(MsgGuild, 243, record(c, guild, row.shop_id, entry));
    for (const { id } of guild.members)
        if (!personOf(id)) sendMail(c, id, row.extra_mail_head, row.extra_mail_contect, giftOf(row.extra_gift));
});
