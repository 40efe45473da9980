import { ITEM } from '../../../game/constants/itemTypes';
import type { Rows } from '../rows';

/** The three boxes of the guild's hall. */
const BOXES: [item: number, count: number][][] = [
    [
        [ITEM.guildContribution, 100],
        [ITEM.prayerItem, 1],
        [ITEM.money, 20000],
    ],
    [
        [ITEM.guildContribution, 200],
        [ITEM.prayerItem, 1],
        [480, 1],
        [481, 1],
    ],
    [
        [ITEM.guildContribution, 300],
        [ITEM.guildWorshipItem, 1],
        [ITEM.guildEnvelopeTicket, 1],
        [482, 1],
    ],
];

export default {
    s_gift: BOXES.flatMap((items, i) => items.map(([item, count]) => [503350 + i, item, count, 0])),
} satisfies Rows;
