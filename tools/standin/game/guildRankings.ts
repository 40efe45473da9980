import type { RankDataInfo } from '#late';
import { guildOf, leaderOf, ownGuild, powerOf, type Guild } from './guilds';
import type { Player } from './players';
import { ranking, rankList } from './rankings';
import type { Realm } from './Realm';

function ledBy(r: Realm, player: Player): Guild | undefined {
    const guild = guildOf(r, player.id);
    return guild && leaderOf(guild).id === player.id ? guild : undefined;
}

/** Registers a ranking of guilds, in which each stands in its leader's place. */
export function guildRanking(
    type: number,
    pointsOf: (r: Realm, guild: Guild) => number,
    entry: (r: Realm, guild: Guild) => Partial<RankDataInfo> = () => ({}),
): void {
    ranking(
        type,
        (player, r) => {
            const guild = ledBy(r, player);
            return guild ? pointsOf(r, guild) : 0;
        },
        {
            entry({ player }, r) {
                const guild = ledBy(r, player)!;
                return { id: guild.id, name: guild.name, lev: guild.level, vip: 0, i64BattlePower: powerOf(r, guild), ...entry(r, guild) };
            },
            entrant: c => (ownGuild(c) ? leaderOf(ownGuild(c)!).id : 0),
        },
    );
}

/** The guilds of a ranking, the best first. */
export const rankedGuildsBy = (r: Realm, type: number): { guild: Guild; place: number; value: number }[] =>
    rankList(r, type).map(({ player, place, value }) => ({ guild: guildOf(r, player.id)!, place, value }));
