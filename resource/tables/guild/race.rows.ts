// The guilds' race: its skill, and what attacks, boxes and places earn.
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, range, rankAwards, type Amount, type Rows } from '../rows';

const RANKING = RANK_TYPE.guildRace,
    SKILL = 7600000,
    SKILL_LEVELS = 15;
const GIFT = { box: 7237010, attack: 1642000, place: 7237000 };
const BOXES: Amount[] = [
    [ITEM.guildContribution, 1000],
    [ITEM.giftMoney, 200],
    [ITEM.prayerItem, 4],
    [ITEM.enhanceStone, 100],
    [ITEM.firstRedChip + 2, 4],
];
/** Last place of each bracket. */
const PLACES = [1, 2, 3, 10, 20, 50];

export default {
    s_gift: [
        ...BOXES.flatMap((item, i) => giftRows(GIFT.box + i, item)),
        // A fort with one star left, with two, and one that is whole or a ruin
        ...range(0, 2).flatMap(i =>
            giftRows(GIFT.attack + i, [ITEM.guildContribution, 150 + 50 * i], [ITEM.money, 100000 + 50000 * i], [480 + i, 1]),
        ),
        ...PLACES.flatMap((_, i) =>
            giftRows(
                GIFT.place + i,
                [ITEM.giftMoney, 600 - 100 * i],
                [ITEM.guildContribution, 1200 - 200 * i],
                [ITEM.enhanceStone, 120 - 20 * i],
            ),
        ),
    ],
    s_pk_daypos_award: rankAwards(
        RANKING,
        PLACES.map((last, i) => [last, GIFT.place + i, 1]),
    ),
    s_skill: range(0, SKILL_LEVELS).map(level => ({
        id: SKILL + level,
        name: '同盟戰意',
        source_desc: '公會賽中，公會每奪取5顆星，全體成員的隊伍便更強。',
        res: 'skill_7600_png',
        quality: 5,
    })),
} satisfies Rows;
