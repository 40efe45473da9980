// The guild's eight beasts: two for each of its four doors, one for attack and one for defence.
import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { giftRows, goalRow, range, type Rows } from '../rows';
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
/** What each level adds to a beast's help, in hundredths of a percent. */
const HELP_PER_LEVEL = 100;
/** What each level adds to a beast's health: two healings. A hurt beast helps only as one of a lower level does. */
const HEALTH_PER_LEVEL = 40;
const PRAYER = { type: GOAL.prayers, category: GOAL_CATEGORY.prayers, count: 6, gift: 7235200 },
    BOX = { type: GOAL.prayerBox, category: GOAL_CATEGORY.prayerBox, gift: 7235210 };
const goal = (type: number, value: number, category: number, place: number, gift: number) =>
    goalRow(category, place, { AchieveType: type, GoalVal: value, GiftID: gift });

export default {
    s_fb_levup: BEASTS.flatMap(([name, look], i) =>
        range(1, LEVELS).map(lev => ({
            id: 20 * (i + 1) + lev,
            gb_type: i + 1,
            fb_name: name,
            lev,
            need_god_power: 200 * lev,
            attr_type1: i % 2 ? DEFENCE : ATTACK,
            attr_val1: HELP_PER_LEVEL * lev,
            body: look,
            hp_toplimit: HEALTH_PER_LEVEL * lev,
            effect_num: HELP_PER_LEVEL * lev,
        })),
    ),
    s_achieve: [
        ...range(1, PRAYER.count).map(n => goal(PRAYER.type, n, PRAYER.category, n, PRAYER.gift + n)),
        goal(BOX.type, 1, BOX.category, 1, BOX.gift),
    ],
    s_gift: [
        ...range(1, PRAYER.count).flatMap(n =>
            giftRows(PRAYER.gift + n, [ITEM.guildContribution, 600 + 100 * n], [ITEM.money, 100000 * n]),
        ),
        ...giftRows(BOX.gift, [ITEM.premiumMoney, 50], [ITEM.guildWorshipItem, 1]),
    ],
} satisfies Rows;
