import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, type Amount, type Rows } from '../rows';

/** The three boxes of the guild's hall. */
const BOXES: Amount[][] = [
    [
        [ITEM.guildContribution, 100],
        [ITEM.prayerItem, 1],
        [ITEM.money, 20000],
    ],
    [
        [ITEM.guildContribution, 200],
        [ITEM.prayerItem, 1],
        [ITEM.firstRedChip, 1],
        [ITEM.firstRedChip + 1, 1],
    ],
    [
        [ITEM.guildContribution, 300],
        [ITEM.guildWorshipItem, 1],
        [ITEM.guildEnvelopeTicket, 1],
        [ITEM.firstRedChip + 2, 1],
    ],
];

export default {
    s_gift: BOXES.flatMap((items, i) => giftRows(503350 + i, ...items)),
} satisfies Rows;
