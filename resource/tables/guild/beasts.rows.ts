// The guild's eight beasts: two for each of its four doors, one for attack and one for defence.
import { range, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';

const BEASTS = [
    ['青龍', 'dragon'],
    ['朱雀', 'phoenix'],
    ['白虎', 'tiger'],
    ['玄武', 'tortoise'],
    ['麒麟', 'kirin'],
    ['靈犀', 'rhino'],
    ['石獅', 'stone_lion'],
    ['靈鹿', 'deer'],
];
const LEVELS = 10;
/** Attributes of the guild's battle. */
const ATTACK = 7101,
    DEFENCE = 7102;
/** Of a beast's help, in hundredths of a percent. */
const HELP_PER_LEVEL = 100;
/** Two healings. A hurt beast helps only as one of a lower level does. */
const HEALTH_PER_LEVEL = 40;
const PRAYER = { type: 110065, category: 905, count: 6, gift: 7235200 },
    BOX = { type: 110071, category: 906, gift: 7235210 };
const goal = (type: number, value: number, category: number, place: number, gift: number) => [
    ...[category * 10000 + place, type, value, category, gift, 900000000 + category * 10000 + place, 0],
];

export default {
    s_fb_levup: BEASTS.flatMap(([name, look], i) =>
        range(1, LEVELS).map(lev => [
            ...[20 * (i + 1) + lev, i + 1, name, lev, 200 * lev, i % 2 ? DEFENCE : ATTACK, HELP_PER_LEVEL * lev],
            ...[look, HEALTH_PER_LEVEL * lev, HELP_PER_LEVEL * lev],
        ]),
    ),
    s_achieve: [
        ...range(1, PRAYER.count).map(n => goal(PRAYER.type, n, PRAYER.category, n, PRAYER.gift + n)),
        goal(BOX.type, 1, BOX.category, 1, BOX.gift),
    ],
    s_gift: [
        ...range(1, PRAYER.count).flatMap(n => [
            [PRAYER.gift + n, ITEM.guildContribution, 600 + 100 * n, 0],
            [PRAYER.gift + n, ITEM.money, 100000 * n, 0],
        ]),
        [BOX.gift, ITEM.premiumMoney, 50, 0],
        [BOX.gift, ITEM.guildWorshipItem, 1, 0],
    ],
} satisfies Rows;
