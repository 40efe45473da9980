// The guild's hunt: boxes that its points fill in a week, and what the places of guilds earn.
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { emptyTables, giftRows, type Amount } from '../rows';

const BOX = 1,
    GUILD_AWARD = 2,
    HUNT_RANKING = RANK_TYPE.guildHunt;
const FIRST_ID = 101,
    FIRST_GIFT = 7185500;

const BOXES: [name: string, points: number, color: string][] = [
    ['木製寶箱', 100, 'blue'],
    ['鐵製寶箱', 300, 'blue'],
    ['青銅寶箱', 600, 'blue'],
    ['白銀寶箱', 1000, 'violet'],
    ['黃金寶箱', 1600, 'violet'],
    ['赤玉寶箱', 2400, 'violet'],
    ['龍紋寶箱', 3400, 'red'],
    ['天命寶箱', 5000, 'red'],
];
const MOST_POINTS = 99999;
/** Places of guilds, and how often they get what the last band does. */
const BANDS: [first: number, last: number, share: number][] = [
    [1, 1, 6],
    [2, 2, 4],
    [3, 3, 3],
    [4, 10, 2],
    [11, 20, 1],
];

const rows = emptyTables('s_hunt_auction', 's_hunt_auction_detail', 's_gift', 's_pk_daypos_award');
let id = FIRST_ID,
    gift = FIRST_GIFT;

const giftOf = (...contents: Amount[]) => {
    rows.s_gift.push(...giftRows(gift, ...contents));
    return gift++;
};
/** A reward with one gift. */
const reward = (...contents: Amount[]) => {
    rows.s_hunt_auction_detail.push([id, id, giftOf(...contents), 1, 10000]);
    return id;
};

BOXES.forEach(([name, points, color], n) => {
    const next = BOXES[n + 1]?.[1] ?? MOST_POINTS + 1,
        content = reward(
            [ITEM.giftMoney, 20 * (n + 1)],
            [ITEM.enhanceStone, 10 * (n + 1)],
            [ITEM.huntBossTicket, 1 + Math.floor(n / 2)],
            [ITEM.bossRebirthTicket, 1 + Math.floor(n / 3)],
        );
    rows.s_hunt_auction.push({
        id: id++,
        type: BOX,
        param1: points,
        param2: next - 1,
        reward_id_beg: content,
        reward_id_end: content,
        img: `hunt_box_${color}1`,
        desc: `公會狩獵積分達到${points}時獲得。`,
        desc1: name,
    });
});
for (const [first, last, share] of BANDS) {
    const content = reward([ITEM.giftMoney, 50 * share]);
    rows.s_hunt_auction.push({ id: id++, type: GUILD_AWARD, param1: first, param2: last, reward_id_beg: content, reward_id_end: content });
    rows.s_pk_daypos_award.push({
        id: 18800 + first,
        rank_type: HUNT_RANKING,
        high_pos: first,
        low_pos: last,
        gift: giftOf([ITEM.money, 100000 * share], [ITEM.petRankItem, 20 * share]),
        // For the guild's leader
        ext_gift1: giftOf([ITEM.premiumMoney, 50 * share], [ITEM.huntBossTicket, share]),
    });
}

export default rows;
