// The mines, their guards, and what the best of the day and of the week earn.
import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { emptyTables, giftRows, goalRow, range, salePackage, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';
import { JUMP } from '../../../game/constants/jumpIds';

const FIGHT = ACT_TYPE.mineFight,
    ARENA = 27;
const FIRST_MAP = 9400000;
/** Mercenary cards, so that results can show them. */
const GUARDS = [3000052, 3000051, 3000057, 3000060, 3000065, 3000063, 3000066];
const AREAS = 5;
/** By position in their area: name, quality, and the level that the first area's guard is a match for. */
const MINES: [name: string, quality: number, level: number][] = [
    ['碎石坑', 1, 84],
    ['銅礦洞', 2, 88],
    ['鐵礦洞', 2, 92],
    ['銀礦洞', 3, 96],
    ['青玉洞', 3, 100],
    ['金礦洞', 4, 104],
    ['火晶洞', 5, 108],
    ['星晶洞', 5, 112],
    ['龍脈', 6, 116],
];
const LEVELS_PER_AREA = 8;
/** The guard's part of the power of a player of that level. */
const STRENGTH = 0.7;
const PERSONAL = { id: 1, name: '私人礦場', level: 80 };

const rows = emptyTables('s_mine_battle', 's_map', 's_hunt_auction', 's_hunt_auction_detail', 's_gift');

function mine(id: number, name: string, quality: number, worth: number, level: number): void {
    const map = FIRST_MAP + id,
        power = Math.round((22000 * 1.0348 ** (level - 1) * STRENGTH) / 1000) * 1000;
    rows.s_mine_battle.push([id, map, 5 * worth, worth, quality, name]);
    rows.s_map.push({
        id: map,
        ownName: name,
        battle_power: power,
        needlev: 100,
        activity_type: FIGHT,
        tmx_id: ARENA,
        boss_show_id: GUARDS[id % GUARDS.length],
    });
}

mine(PERSONAL.id, PERSONAL.name, 1, 1, PERSONAL.level);
for (const area of range(1, AREAS))
    MINES.forEach(([name, quality, level], i) =>
        mine(100 * area + i + 1, name, quality, 1 + area + i, level + LEVELS_PER_AREA * (area - 1)),
    );

// Awards by place

const RANKINGS = { day: { type: 4, worth: 1 }, week: { type: 5, worth: 4 } };
/** Places, and how often they get what the last bracket does. */
const BRACKETS: [first: number, last: number, share: number][] = [
    [1, 1, 6],
    [2, 2, 4],
    [3, 3, 3],
    [4, 10, 2],
    [11, 50, 1],
];
let reward = 201,
    detail = 201,
    gift = 7196000;

for (const { type, worth } of Object.values(RANKINGS))
    for (const [first, last, share] of BRACKETS) {
        const items = [
            [ITEM.mineCurrency, 100 * share * worth],
            [ITEM.giftMoney, 20 * share * worth],
            [ITEM.enhanceStone, 10 * share * worth],
        ];
        for (const [item, count] of items) {
            rows.s_gift.push(...giftRows(gift, [item, count]));
            rows.s_hunt_auction_detail.push([detail++, reward, gift++, 1, 10000]);
        }
        rows.s_hunt_auction.push({ id: reward, type, param1: first, param2: last, reward_id_beg: reward, reward_id_end: reward });
        reward++;
    }

// The privilege: its package, the gift that comes with it, and that of each day

const PRIVILEGE_GIFT = 7196100,
    DAILY_GIFT = 7196101;
rows.s_gift.push(
    ...giftRows(PRIVILEGE_GIFT, [ITEM.mineCurrency, 3000], [ITEM.giftMoney, 600], [ITEM.recruitTicket, 5]),
    ...giftRows(DAILY_GIFT, [ITEM.mineCurrency, 100], [ITEM.giftMoney, 20]),
);

export default {
    ...rows,
    s_item_cfg: [[180001, ITEM.mineCurrency, JUMP.minePrivilege, 'city_mine_png']],
    s_rmbpackage_lev: [salePackage(179, 999, '礦場特權')],
    s_achieve: [
        goalRow(GOAL_CATEGORY.dailyGifts, 1101, { AchieveType: GOAL.mineGift, GoalVal: 1, GiftID: DAILY_GIFT }),
        goalRow(GOAL_CATEGORY.recharge, 1101, { AchieveType: GOAL.minePrivilege, GoalVal: 1, GiftID: PRIVILEGE_GIFT }),
    ],
} satisfies Rows;
