// The guilds' battle: the nodes of its two maps with their monsters, and what all of it pays.
import { bossFigure } from '../battle/figures.rows';
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { powerOfLevel } from '../growth';
import { giftRows, range, rankAwards, type Amount, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';

const BATTLE = ACT_TYPE.guildBattle,
    ARENA = 27;
const RANKING = RANK_TYPE.guildBattle;
const MONSTERS = 1,
    PLAYERS = 2;
const DOORS = ['一門守軍', '二門守軍', '三門守軍', '北門守軍'];
const NORTH = 4;
const GUILD_LEVELS = range(1, 10);
/** Nodes have ids from 1 on; the north door has three. */
const NODES = range(1, 15);
const doorOf = (node: number) => Math.ceil(node / 4);
/** Nodes that members of the other guild hold: two teams at each door, one at the last. */
const HELD = [1, 2, 5, 6, 9, 10, 13];

const FIRST_NODE = 210000,
    FIRST_MAP = 2400000;
/** What a fallen node brings to each player who was there. */
const nodeGift = (map: number, door: number) => 7235300 + 10 * map + door,
    placeGift = (place: number) => 7235330 + place;
/** The weekend's battle: what its nodes bring, and each stage to those who reach it. */
const WEEKEND = { node: 1640910, northNode: 1640911, lastNode: 1640912, champion: 1641000 };

/** The power at a door: three players of that level are just stronger. */
const powerAt = (guildLevel: number, door: number) => Math.round((powerOfLevel(38 + 7 * guildLevel) * (1.5 + 0.1 * door)) / 1000) * 1000;
const mapOf = (guildLevel: number, door: number) => FIRST_MAP + 10 * guildLevel + door;

const rich = (share: number): Amount[] => [
    [ITEM.premiumMoney, 50 * share],
    [ITEM.guildContribution, 200 * share],
    [ITEM.prayerItem, Math.ceil(share / 2)],
    [ITEM.firstRedChip + 2, share],
];

export default {
    s_guild_battle: [MONSTERS, PLAYERS].flatMap(map =>
        NODES.map(node => {
            const door = doorOf(node);
            return {
                id: FIRST_NODE + 100 * map + node,
                ptype: map,
                nodeId: node,
                door,
                score: 10 * map + 5 * (door - 1),
                defenseScore: 50 + 10 * door,
                giftId: nodeGift(map, door),
                isPvp: map === PLAYERS && HELD.includes(node),
                wgiftId: door === NORTH ? WEEKEND.northNode : WEEKEND.node,
            };
        }),
    ),
    s_guild_battle_map: GUILD_LEVELS.flatMap(level => NODES.map(node => [100 * level + node, node, level, mapOf(level, doorOf(node))])),
    s_map: GUILD_LEVELS.flatMap(level =>
        DOORS.map((name, i) => ({
            id: mapOf(level, i + 1),
            ownName: name,
            battle_power: powerAt(level, i + 1),
            needlev: 1,
            boss_gift: nodeGift(MONSTERS, i + 1),
            activity_type: BATTLE,
            tmx_id: ARENA,
            boss_show_gift: nodeGift(MONSTERS, i + 1),
            boss_show_id: bossFigure(3 * i),
        })),
    ),
    s_gift: [
        ...[MONSTERS, PLAYERS].flatMap(map =>
            DOORS.flatMap((_, i) =>
                giftRows(
                    nodeGift(map, i + 1),
                    [ITEM.firstRedChip + Math.min(i, 2), map],
                    [ITEM.guildContribution, 60 * map + 20 * i],
                    [ITEM.money, 10000 * map * (i + 1)],
                ),
            ),
        ),
        ...[WEEKEND.node, WEEKEND.northNode, WEEKEND.lastNode].flatMap((id, i) => giftRows(id, ...rich(i + 1))),
        ...range(0, 4).flatMap(i => giftRows(WEEKEND.champion + i, ...rich(10 - 2 * i))),
        ...range(1, 5).flatMap(i => giftRows(placeGift(i), ...rich(7 - i))),
    ],
    s_pk_daypos_award: rankAwards(
        RANKING,
        [1, 2, 3, 6, 12].map((last, i) => [last, placeGift(i + 1), 1] as const),
    ),
} satisfies Rows;
