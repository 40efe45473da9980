import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, range, type Rows } from '../rows';

/** What the stand-in's own lots hold: item type and count. */
const LOTS = [
    [90002001, 1],
    [10003, 1],
    [60501, 10],
    [ITEM.callItem, 5],
    [61001001, 1],
    [933, 30],
    [84000002, 1],
    [60502, 10],
];

/** What guilds buy, help and do together brings lots: the page of the auction, and the first of its five gifts. */
const GUILD_DEEDS = [
    [6, 1601],
    [7, 1606],
    [8, 1611],
];
const TOP_GUILD_LEVEL = 10;
const guildGoals = GUILD_DEEDS.flatMap(([page, gift]) =>
    range(1, TOP_GUILD_LEVEL).flatMap(level => range(1, 5).map(step => [10 * level * step, page, gift + step - 1, 1, level])),
);

export default {
    s_gift: LOTS.flatMap(([type, count], i) => giftRows(7231001 + i, [type, count])),
    s_auction_guild_activity: guildGoals.map((goal, i) => [i + 1, ...goal]),
} satisfies Rows;
