// The floors of the god trial's main tower, of its element towers and of the expedition, their gifts, goals and seasons.
import { bossFigure } from '../battle/figures.rows';
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { emptyTables, giftRows, goalRow, range, type Amount } from '../rows';
import { powerOfLevel } from '../growth';
import { ITEM } from '../../../game/constants/itemTypes';
import { JUMP } from '../../../game/constants/jumpIds';

/** Gifts of the first places, as the client names them: of a new server's seasons, and of the tiers. */
const SLCB_TOP_GIFT = [2440500, 2440000, 2440050, 2440100],
    SLCB_RANK_GIFT = [2440108, 2440200, 2440210, 2440220, 2440230, 2440240, 2440250, 2440260, 2440270];

interface Tower {
    type: number;
    floors: number;
    /** Level of the first floor, and how many floors share one. */
    level: number;
    floorsPerLevel: number;
    /** Part of the power of a player of that level. */
    strength: number;
    /** How many floors are easier, the first ones most: a player who has just reached the tower climbs them on his first evening. */
    easyFloors?: number;
    /** The element of all its floors: see `s_map_ele`. */
    element?: number;
    /** What a floor brings; its gifts are alike for `FLOORS_PER_GIFT` floors. */
    gift(step: number): Amount[];
    /** Category and type of its goals, their floors, and how many goals of that category stand before them. */
    goals: { category: number; type: number; floors: number[]; offset?: number };
}

const FLOORS_PER_GIFT = 20;
/** Part of the usual power that the first of the easy floors has. */
const EASIEST = 0.3;
/** What else totems take, by element tower: spirits of the elements, and the stones and spirits of the kings. */
const TOTEM_ITEMS: Amount[] = [
    [100001, 1],
    [100002, 20],
    [100003, 2],
];
const ARENAS = 27;
const FLOORS_PER_CHAPTER = 5;
const GIFTS = { floors: 7194000, goals: 7194500, ranks: 7194600 };

const every = (step: number, first: number, last: number) => range(0, (last - first) / step).map(i => first + i * step);

const TOWERS: Tower[] = [
    {
        type: ACT_TYPE.godTrial,
        floors: 1320,
        level: 56,
        floorsPerLevel: 20,
        strength: 0.85,
        easyFloors: 50,
        gift: step => [
            [ITEM.godMercenaryCurrency, 20 + 4 * step],
            [ITEM.godPill, 4 + step],
            [ITEM.money, 5000 + 1500 * step],
        ],
        goals: { category: GOAL_CATEGORY.godTrial, type: GOAL.godTrialFloors, floors: [30, 60, 90, 120, 150, ...every(50, 200, 1300)] },
    },
    ...[62, 63, 64].map((type, i): Tower => ({
        type,
        element: i + 1,
        floors: 320,
        level: 60,
        floorsPerLevel: 5,
        strength: 0.3,
        gift: step => [
            [ITEM.firstTotemMaterial, 5 + 2 * step],
            [ITEM.godPill, 5 + 2 * step],
            [ITEM.money, 8000 + 3000 * step],
            TOTEM_ITEMS[i],
        ],
        goals: { category: GOAL_CATEGORY.elementTrials, type: GOAL.fireTrialFloors + i, floors: [150, 300], offset: 2 * i },
    })),
    {
        type: ACT_TYPE.expedition,
        floors: 210,
        level: 55,
        floorsPerLevel: 4,
        strength: 0.6,
        gift: step => [
            [ITEM.godMercenaryCurrency, 30 + 10 * step],
            [ITEM.magicStone, 2 + step],
            [ITEM.money, 8000 + 4000 * step],
        ],
        goals: { category: GOAL_CATEGORY.expedition, type: GOAL.expeditionFloors, floors: every(25, 25, 200) },
    },
];

const rows = {
    ...emptyTables('s_map', 's_map_ele', 's_gift', 's_achieve', 's_pk_daypos_award', 's_sendai_rank'),
    s_item_cfg: [[180000, ITEM.godMercenaryCurrency, JUMP.trialTower, 'city_trial_png']],
};

const addGift = (id: number, contents: Amount[]) => rows.s_gift.push(...giftRows(id, ...contents));

let lastGift = GIFTS.floors,
    lastGoalGift = GIFTS.goals;

for (const { type, floors, level, floorsPerLevel, strength, easyFloors = 0, element, gift, goals } of TOWERS) {
    const first = type * 100000,
        gifts = range(0, Math.ceil(floors / FLOORS_PER_GIFT) - 1).map(step => {
            addGift(++lastGift, gift(step));
            return lastGift;
        });
    for (let i = 0; i < floors; i++) {
        const needLevel = level + Math.floor(i / floorsPerLevel),
            ease = i < easyFloors ? EASIEST + ((1 - EASIEST) * i) / easyFloors : 1,
            power = Math.round((powerOfLevel(level + i / floorsPerLevel) * strength * ease) / 100) * 100,
            floorGift = gifts[Math.floor(i / FLOORS_PER_GIFT)],
            chapter = type === 60 ? Math.floor(i / FLOORS_PER_CHAPTER) + 1 : 0,
            boss = bossFigure(i);
        rows.s_map.push({
            id: first + i,
            ownName: `第${i + 1}層`,
            battle_power: power,
            needlev: needLevel,
            boss_gift: floorGift,
            activity_type: type,
            tmx_id: ARENAS,
            boss_show_gift: floorGift,
            boss_show_id: boss,
            chapter,
        });
        if (element) rows.s_map_ele.push([first + i, element, 20, 0, 0]);
    }
    goals.floors.forEach((floor, i) => {
        addGift(++lastGoalGift, [
            [ITEM.premiumMoney, 30 + Math.floor(floor / 10)],
            [ITEM.godMercenaryCurrency, 100 + floor],
            [ITEM.godPill, 10 + Math.floor(floor / 5)],
        ]);
        const n = (goals.offset ?? 0) + i + 1;
        rows.s_achieve.push(goalRow(goals.category, n, { AchieveType: goals.type, GoalVal: first - 1 + floor, GiftID: lastGoalGift }));
    });
}

// A sweep, and what the tower's window shows of it
addGift(2870001, [
    [ITEM.godMercenaryCurrency, 200],
    [ITEM.godPill, 30],
    [ITEM.money, 60000],
]);
addGift(2870002, [[ITEM.godMercenaryCurrency, 200]]);

// The seasons: three of a new server, then one for each tier

const TIERS: [name: string, floor: number][] = [
    ['凡塵', 1],
    ['煉氣', 101],
    ['築基', 251],
    ['金丹', 401],
    ['元嬰', 551],
    ['化神', 701],
    ['合體', 851],
    ['大乘', 1001],
    ['渡劫', 1201],
];
TIERS.forEach(([name, floor], i) => rows.s_sendai_rank.push([i + 1, 5999999 + floor, name, 1 + Math.floor(i / 3), 1 + (i % 3)]));

/** Below the first place; the first one has gifts of its own. */
const BRACKETS = 7;
const rankGift = (worth: number): Amount[] => [
    [ITEM.premiumMoney, 50 + 25 * worth],
    [ITEM.godMercenaryCurrency, 200 + 150 * worth],
    [ITEM.godPill, 20 + 15 * worth],
];

const awards = (rankType: number, seasons: number, worth: number) => {
    for (const season of range(1, seasons))
        for (const bracket of range(1, BRACKETS))
            rows.s_pk_daypos_award.push({
                id: rankType * 100 + (season - 1) * BRACKETS + bracket,
                rank_type: rankType,
                high_pos: bracket,
                low_pos: bracket,
                gift: GIFTS.ranks + worth + season + 2 * (BRACKETS - bracket),
                mixType: season,
            });
};
awards(RANK_TYPE.godTrial, 3, 0);
awards(RANK_TYPE.godTrialSeason, TIERS.length, 3);
for (const worth of range(1, 3 + TIERS.length + 2 * BRACKETS)) addGift(GIFTS.ranks + worth, rankGift(worth));
SLCB_TOP_GIFT.forEach((id, season) => addGift(id, rankGift(2 * BRACKETS + season)));
SLCB_RANK_GIFT.forEach((id, i) => addGift(id, rankGift(2 * BRACKETS + 4 + i)));

export default rows;
