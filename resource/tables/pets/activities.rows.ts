// Where pets are won: the challenge, the call, the park, the dungeon and their shops.
import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { cardsOf } from '../growth';
import { emptyTables, giftRows, goalRow, range, shopGood, type Amount } from '../rows';
import { LIGHT_PETS } from './beasts.rows';
import { ITEM } from '../../../game/constants/itemTypes';
import { JUMP } from '../../../game/constants/jumpIds';
const pieces = (card: number, count: number): Amount => [ITEM.merChipPrefix + card, count];

const rows = {
    ...emptyTables('s_map', 's_gift', 's_achieve', 's_shop', 's_shop_limit', 's_pet_call', 's_item_use_cost'),
    s_item_cfg: [
        [120000 + ITEM.petDungeonCurrency, ITEM.petDungeonCurrency, JUMP.petDungeon, 'entry_paw_png'],
        [120000 + ITEM.petCallItem, ITEM.petCallItem, JUMP.petShop, 'entry_paw_png'],
    ],
};

function giftAt(id: number, ...contents: Amount[]): number {
    rows.s_gift.push(...giftRows(id, ...contents));
    return id;
}

let lastGift = 7162000;
const gift = (...contents: Amount[]) => giftAt(++lastGift, ...contents);

/** A good has the name of what it gives. @param limit 0 for none */
function sell(id: number, ware: Amount, limit: number, ...costs: Amount[]): void {
    rows.s_shop.push(shopGood(id, '', gift(ware), limit, costs));
}

// The challenge

const CHAPTERS = 6,
    PASSES = 6,
    FIRST_PASS = 800000;
/** A player who has just reached the challenge wins its first passes: the first has this part of the usual power. */
const EASIEST = 0.3,
    EASY_PASSES = 18;
const GUARDS = [3100000, 3100001, 3100002, 3100003, 3100004, 3100005, 3100006, 3200000, 3200001, 3200002];
const CHAPTER_BOSSES = [3000001, 3000002, 3000004, 3000003, 3000024, 3000000];
const STAR_TEXT = 77162100,
    FIRST_PASS_TEXT = 77162104,
    DROP_TEXT = 77603001;

for (const n of range(0, CHAPTERS * PASSES - 1)) {
    const id = FIRST_PASS + n,
        chapter = Math.floor(n / PASSES) + 1,
        boss = n % PASSES === PASSES - 1 ? CHAPTER_BOSSES[chapter - 1] : GUARDS[n % GUARDS.length],
        ease = Math.min(1, EASIEST + ((1 - EASIEST) * n) / EASY_PASSES),
        power = Math.round(200 * 1.09 ** n * ease) * 1000,
        win = gift([ITEM.money, 2000 * chapter]),
        daily = gift(
            [ITEM.petRankItem, 2 + 2 * chapter],
            [ITEM.petCallItem, 2],
            n % 2 ? [ITEM.skillEssence, chapter] : [ITEM.varianceStone, 1],
        ),
        first = gift(n % 2 ? [ITEM.lotteryTreasureCostItem, 1] : pieces(boss, 5), [ITEM.petCallItem, 20], [ITEM.giftMoney, 50]);
    rows.s_map.push({
        id,
        ownName: `第${n + 1}關`,
        battle_power: power,
        needlev: 60 + 5 * chapter,
        boss_gift: win,
        activity_type: ACT_TYPE.petChallenge,
        tmx_id: 27 + (chapter % 3),
        descId: DROP_TEXT + (n % 2),
        boss_show_gift: daily,
        boss_show_id: boss,
        chapter,
        sweep_gift: daily,
    });
    rows.s_achieve.push(
        goalRow(GOAL_CATEGORY.tasks, 9000 + n, { AchieveType: GOAL.petFirstPass, GoalVal: id, GiftID: first, DescInfoID: FIRST_PASS_TEXT }),
    );
}
for (const chapter of range(1, CHAPTERS)) {
    for (const step of range(1, 3)) {
        const award = gift(
            [ITEM.lotteryTreasureCostItem, step],
            [ITEM.godBeastCostItem, 5 * step],
            pieces(CHAPTER_BOSSES[chapter - 1], 5 * step),
        );
        rows.s_achieve.push(
            goalRow(GOAL_CATEGORY.petChapters, 3 * (chapter - 1) + step, {
                AchieveType: GOAL.petChapterStars + chapter - 1,
                GoalVal: 6 * step,
                GiftID: award,
                DescInfoID: STAR_TEXT + step,
            }),
        );
    }
}

// The call: five pages of four

const CALLED = [
    [3300000, 3000051, 3000050, 3000057],
    [3000055, 3000053, 3000058, 3000059],
    [3000056, 3000060, 3000061, 3000062],
    [3000063, 3000064, 3100006, 3000065],
    [3000066, 3200000, 3200001, 3200002],
];

CALLED.flat().forEach((id, i) => {
    const page = Math.floor(i / 4) + 1,
        { name, quality, activateNum } = cardsOf(CARD_KIND.mercenary).find(it => it.id === id)!,
        ware = pieces(id, activateNum),
        [type, sub] = page <= 3 ? [1, page] : [page - 2, 1];
    rows.s_pet_call.push({
        id: i + 1,
        type1: type,
        type2: sub,
        order: (i % 4) + 1,
        typeId: id,
        itemId: ware[0],
        goodId: 244001 + i,
        page,
        posName: i + 1,
        name,
    });
    sell(244001 + i, ware, 0, [ITEM.petCallItem, 5 * quality * quality]);
});

// The light pets

LIGHT_PETS.forEach(([, contract], i) =>
    sell(246001 + i, [contract, 1], 1, [ITEM.godBeastCostItem, 100], [ITEM.holyBeastCostItem, 20 + 10 * i]),
);
sell(247001, [ITEM.godBeastCostItem, 10], 3, [ITEM.petCallItem, 50]);
sell(247002, [ITEM.holyBeastCostItem, 5], 3, [ITEM.petCallItem, 50], [ITEM.lotteryPetparkCostItem, 10]);
sell(247003, [ITEM.lotteryTreasureCostItem, 1], 2, [ITEM.petCallItem, 30]);
sell(247004, [ITEM.varianceStone, 5], 5, [ITEM.petCallItem, 20], [ITEM.money, 10000]);
sell(247005, [ITEM.skillEssence, 10], 5, [ITEM.petCallItem, 20]);
for (const day of range(0, 4))
    giftAt(
        2900200 + day,
        [ITEM.godBeastCostItem, 30],
        [ITEM.holyBeastCostItem, 10],
        [ITEM.lotteryTreasureCostItem, 2],
        [ITEM.petRankItem, 100],
    );

// The park; the last column of its prizes is their weight

const ON_SHOW = [3000001, 3000002, 3000003, 3000004, ...range(3100000, 3100005)];
const PRIZES: [Amount, number][] = [
    ...ON_SHOW.flatMap((id): [Amount, number][] => [
        [pieces(id, 50), 3],
        [pieces(id, 5), 27],
    ]),
    [[ITEM.petRankItem, 30], 250],
    [[ITEM.petCallItem, 10], 150],
    [[ITEM.varianceStone, 5], 120],
    [[ITEM.skillEssence, 10], 120],
    [[ITEM.godBeastCostItem, 5], 60],
    [[ITEM.firstPetEquipBox, 1], 60],
];
rows.s_gift.push(...PRIZES.flatMap(([prize, weight]) => giftRows(7162900, [...prize, weight])));
rows.s_item_use_cost.push({
    itemType: ITEM.treasureTenGift,
    pkgID: gift([ITEM.petRankItem, 50], [ITEM.godBeastCostItem, 10], [ITEM.petCallItem, 20]),
    defaultOpenNum: 1,
});
/** Each of these pets is called only once: the pieces for its stars are sold here. */
const CALLED_ONCE = [...range(3000062, 3000066), 3200000, 3200002, 3000047, ...LIGHT_PETS.map(([[id]]) => id), 3100006, 3200001];
[...ON_SHOW, ...CALLED_ONCE].forEach((id, i) => sell(198001 + i, pieces(id, 10), 5, [ITEM.lotteryPetparkCostItem, 30]));

// The beast shops and the dungeon

[3000024, 3000025].forEach((id, i) => sell(195001 + i, pieces(id, 50), 0, [ITEM.godBeastCostItem, 200]));
sell(183001, pieces(3000047, 50), 1, [ITEM.holyBeastCostItem, 100]);
// Limit type 2 is a level.
rows.s_shop_limit.push([183001, 0, 0, 2, 80, 0]);
giftAt(2800014, pieces(3000000, 2), [ITEM.petDungeonCurrency, 50], [ITEM.petRankItem, 20], [ITEM.firstPetEquipBox, 1], [ITEM.petBoxKey, 1]);
sell(172005, pieces(3000000, 5), 2, [ITEM.petDungeonCurrency, 200]);
sell(172006, [ITEM.petRankItem, 20], 0, [ITEM.petDungeonCurrency, 30]);
sell(172007, [ITEM.varianceStone, 5], 5, [ITEM.petDungeonCurrency, 60]);
sell(172008, [ITEM.petCallItem, 10], 5, [ITEM.petDungeonCurrency, 50]);
sell(172009, [ITEM.lotteryTreasureCostItem, 1], 2, [ITEM.petDungeonCurrency, 150]);
sell(172010, [ITEM.firstPetEquipBox + 1, 1], 2, [ITEM.petDungeonCurrency, 120]);

export default rows;
