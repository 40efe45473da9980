/*
 * Checks the game's data tables as a whole: rows against their columns, ids against the tables
 * they point to, and prices against what players can obtain. The tables are loaded once at module
 * level, and the tests share the lists built from them. Several tests gather their faults and
 * compare them with an empty list, so one run reports them together. Minimum counts beside these
 * comparisons keep a test from passing merely because it found nothing to examine.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
    allCfgData,
    GetStrLen,
    GOAL_CATEGORY,
    ITEM,
    PET_EQUIP_POS_OPEN_CONDITION,
    s_achieve,
    s_card,
    s_card_soul_cost,
    s_card_soul_cost_new,
    s_free_vip,
    s_gift,
    s_item_create,
    s_item_create_item,
    s_item_type,
    s_rank_cost,
    s_rank_cost_attr,
    s_map,
    s_rmbpackage_lev,
    s_shop,
    s_skill,
    s_task,
    valuesOf,
    VQComStr,
    type Row,
    type VQDataBase,
    type VQDataMgrBase,
} from '#game';
import { loadTables } from '../../tools/standin/game/tables';

type Table = VQDataMgrBase & { item?: new (row: Row) => VQDataBase };

const tables = [...loadTables()] as [name: string, table: Table][];

/** The tables that are lists of rows with named columns. */
const listed = tables.flatMap(([name, table]) => {
    // The data is looked up by table name, first with the suffix `_json`, then without it. A table
    // with no row class, or whose data isn't an array, drops out, so tests based on `listed` don't
    // cover it.
    const rows: unknown = allCfgData[`${name}_json`][name];
    return table.item && Array.isArray(rows) ? [{ name, table, rows: rows as Row[], item: table.item }] : [];
});

/** The numbers above 0 in the columns whose "table.column" passes the test. */
function* cellsOf(fits: (column: string, path: string) => unknown): Generator<[path: string, id: number]> {
    // A view of an empty row is enough to learn a table's column names, so the filter runs once
    // per column before any row is read.
    for (const { name, rows, item } of listed)
        for (const column in new item([])) {
            const path = `${name}.${column}`;
            if (!fits(column, path)) continue;
            for (const row of rows) {
                const id = (new item(row) as unknown as Record<string, unknown>)[column];
                // Text and other values that aren't numbers are passed over, as is 0, which stands
                // for no reference.
                if (typeof id === 'number' && id > 0) yield [path, id];
            }
        }
}

test('every row of the data files fits the columns of its table', t => {
    // The replaced `console.error` records its messages instead of printing them. The loop reads
    // every field only to provoke such messages, hence the discarded values; one recorded message
    // fails the test.
    const lines = t.mock.method(console, 'error', () => {});
    for (const { rows, item } of listed) {
        for (const row of rows) {
            const view = new item(row) as unknown as Record<string, unknown>;
            for (const field in view) void view[field];
        }
    }
    assert.deepEqual(
        lines.mock.calls.map(call => call.arguments[0]),
        [],
    );
    assert.ok(tables.length > 170);
});

/** Columns that name rows of other tables; the last pattern takes out what is only called alike, as "table.column". */
const NAMES: [what: string, column: RegExp, has: (id: number) => unknown, not?: RegExp][] = [
    [
        'gift',
        /gift|package_id|^pkg|daily_package/i,
        id => s_gift.Ins.QueryImmFirst(id),
        /gift_?(item|money|num|interval|lev|time|[123]$)|pkg_order|s_loop_achieve/i,
    ],
    [
        'item',
        /(cost|need|activate)_?item|cost_?type|item_?(id|type)|equip_?id|pos\d_equip|gift_item|rewardType|^piece$|^skill_cost$/i,
        id => s_item_type.Ins.Query(id),
        /num/i,
    ],
    ['skill', /skill/i, id => id < 1e5 || s_skill.Ins.IsEffectSkill(id, true)],
    ['card', /card|^mer\d$|need_pet|^model$/i, id => id < 1e6 || s_card.Ins.Query(id)],
    ['map', /map_?id$|need_boss_id|robot_map|beg_id|end_id/i, id => s_map.Ins.Query(id), /s_hunt/],
    ['recharge package', /rmb_?(lev)?id|recharge_(lev|type)|charge_id|^add_lev$/i, id => s_rmbpackage_lev.Ins.Query(id)],
    ['goods', /goods?_?id$/i, id => s_shop.Ins.Query(Math.floor(id / 1000))?.some(it => it.goodID === id)],
    ['text', /^DescInfoID$|^descId$/, id => id in VQComStr.Ins.dicData],
];

test('what a row names stands in the other tables', () => {
    const faults = new Set<string>(),
        counts = NAMES.map(() => 0);
    NAMES.forEach(([what, names, has, not], i) => {
        // The count rises before the id is checked, so faulty cells count too. The increment
        // yields at least 1 and therefore never skips the check.
        for (const [path, id] of cellsOf((column, path) => names.test(column) && !not?.test(path)))
            if (++counts[i] && !has(id)) faults.add(`${path}: no ${what} ${id}`);
    });
    for (const [id, items] of Object.entries(s_gift.Ins.dicData))
        for (const { itemtype, item_data } of items!) {
            // An award passes if its item type exists or if its `item_data` names a card, because
            // a gift can also hold cards.
            if (!s_item_type.Ins.Query(itemtype) && !s_card.Ins.Query(item_data)) faults.add(`gift ${id}: no item ${itemtype}`);
        }
    for (const task of valuesOf(s_task.Ins.dicData)) if (!task.GetAchArr().length) faults.add(`task ${task.id}: no goal`);
    assert.deepEqual([...faults], []);
    // Each pattern has to match more than 20 cells. A renamed column could otherwise leave a
    // pattern idle and its check would pass unseen.
    assert.ok(Math.min(...counts) > 20, String(counts));
});

/** The gifts in each box. */
function boxes(): Map<number, number[]> {
    const gifts = new Map<number, number[]>();
    // Positions of the box and the gift in the raw rows: [1, 4] takes the box from `row[1]` and
    // the gift from `row[4]`. They have to follow any change in the order of the columns.
    const opens = { s_item_use_cost: [0, 4], s_open_treasure_box: [0, 1], s_french_ball: [1, 4], s_item_type: [0, 6] };
    for (const [name, [box, gift]] of Object.entries(opens))
        for (const row of allCfgData[`${name}_json`][name] as number[][])
            if (row[gift]) gifts.set(row[box], [...(gifts.get(row[box]) ?? []), row[gift]]);
    return gifts;
}

test('no box contains itself, however deep', () => {
    const gifts = boxes();
    const contentsOf = (box: number) => (gifts.get(box) ?? []).flatMap(gift => s_gift.Ins.QueryImm(gift).map(it => it.itemtype));
    const holdsItself = (box: number) => {
        // A loop over a Set also visits what is added on the way, so this reaches every depth, and
        // it ends because a Set takes each item once. If box 1 holds 2 and 2 holds 1, the set
        // starts as {2}, gains 1 and exposes box 1.
        const inside = new Set(contentsOf(box));
        for (const item of inside) for (const it of contentsOf(item)) inside.add(it);
        return inside.has(box);
    };
    assert.deepEqual([...gifts.keys()].filter(holdsItself), []);
    assert.ok(gifts.size > 10);
});

/** Items that no row awards: the server's rules give them for draws, races and the festival. */
const BY_RULES: number[] = [
    ITEM.lotteryBoxPoints,
    ITEM.shop213Currency,
    ITEM.shop212Currency,
    ITEM.arenaRankTicket,
    ITEM.tutorPoints,
    ITEM.eggPoints,
    ITEM.luckyWheelPoints,
    ITEM.treasureWheelPoints,
    ...[0, 1, 2, 4, 5, 6].map(i => ITEM.firstFestivalCollectItem + i),
];

/**
 * Everybody has the cards that these tables raise, so premium money must not be the only way on, but for faces, the head rank and head
 * rings.
 */
const FREE_GROWTH = /^s_(rank_cost|sj_totem_soul)\./,
    FOR_PREMIUM: number[] = [ITEM.cardMaterial45, ITEM.headRankItem, 102000001, 102000002];

test('every item that a price, a recipe or an upgrade names is given by something that a player can do', () => {
    const COST =
            /(?<!^s_train_card_attr\.)cost_?(item|type)|item_type_req|^s_god_mer_star.item_type|^s_rank_break_cost.itemType|^s_item_create.type\d|activate_item|^s_card.piece/i,
        AWARD =
            /gift_item|rewardType|^s_(circleboss_award|mine|holy_beast_lottery_award|item_type_ext)\.item_?type|^s_chip_battle\.chip_type/i,
        // The gifts of these tables have a price: a good, a box to open.
        PRICED = /^s_(shop|item_use_cost|open_treasure_box|french_ball|item_type)\./;
    // Gifts from priced tables stay out of `given`, since they would look free there; they come
    // back below as offers that require their price.
    const contentsOf = (gift: number) => s_gift.Ins.QueryImm(gift).map(it => it.itemtype),
        awarded = [...cellsOf((_, path) => !PRICED.test(path))].filter(([path]) => /gift|package|award/i.test(path)),
        // What a rank brings can't have raised the rank.
        forRanks = new Set(s_achieve.Ins.QuerySubList(GOAL_CATEGORY.ranks).map(goal => goal.GiftID)),
        given = awarded.filter(([, gift]) => !forRanks.has(gift)).flatMap(([, gift]) => contentsOf(gift));
    // These columns hold item ids rather than gift ids, so they are added without unpacking.
    for (const [, item] of cellsOf((_, path) => AWARD.test(path))) given.push(item);
    type Offer = [price: number[], items: number[]];
    const priced: Offer[] = [
        ...valuesOf(s_shop.Ins.dicData).flatMap(goods =>
            goods!.map((good): Offer => [good.costInfo.map(it => it.costItem).filter(Boolean), good.itemObj.map(it => it.idItemType)]),
        ),
        ...valuesOf(s_item_create.Ins.dicData).map((row): Offer => {
            // Ingredient columns holding 0 are dropped. An offer left with an empty price counts
            // as affordable, as `every` is true for an empty list.
            const { id, type1, type2, type3, type4 } = new s_item_create_item(row!);
            return [[type1, type2, type3, type4].filter(Boolean), [id]];
        }),
    ];
    // A box is an offer whose price is the box itself, so its contents count only once the box can
    // be had.
    const offers = [...priced, ...[...boxes()].map(([box, gifts]): Offer => [[box], gifts.flatMap(contentsOf)])];
    /** All items that a player can get who has these. */
    const withOffers = (items: number[]) => {
        const has = new Set(items);
        // Passes repeat until one adds nothing, because a later offer may supply the price of an
        // earlier one. If 3 items grow to 5, another pass runs; if it leaves 5, the loop ends.
        // Amounts play no part, only whether an item can be had at all.
        for (let size = 0; size < has.size;) {
            size = has.size;
            for (const [price, goods] of offers) if (price.every(item => has.has(item))) for (const item of goods) has.add(item);
        }
        return has;
    };
    // Items on quick sale join premium money in the starting stock of `has`, while `free` starts
    // without either.
    const sold = Object.keys(s_item_type.Ins.dicData)
            .map(Number)
            .filter(id => s_item_type.Ins.CanFastBuy(id)),
        free = withOffers([...BY_RULES, ...given].filter(item => item !== ITEM.premiumMoney)),
        has = withOffers([...BY_RULES, ...given, ITEM.premiumMoney, ...sold]);
    const costs = [
        ...[...cellsOf((column, path) => COST.test(path.replace(/^\w+_cost\.(?!itemType$)/, '')) && !/num/i.test(column))],
        ...priced.flatMap(([price]) => price.map((item): [string, number] => ['a shop or recipe', item])),
    ];
    // Growth tables are measured against `free`, except for the items in `FOR_PREMIUM`; all other
    // costs are measured against `has`. Ids that the item table doesn't know are left out here.
    const lacking = costs.filter(
        ([path, item]) => s_item_type.Ins.Query(item) && !(FREE_GROWTH.test(path) && !FOR_PREMIUM.includes(item) ? free : has).has(item),
    );
    assert.deepEqual([...new Set(lacking.map(([path, item]) => `${path}: ${item}`))], []);
    assert.ok(costs.length > 1000);
});

test('the free VIP levels go as far as the pets’ boxes ask', () => {
    const asked = PET_EQUIP_POS_OPEN_CONDITION.map(it => it.freeVip);
    // Comparing with the highest demand is enough, since a level that meets it meets the lower
    // ones too.
    assert.ok(s_free_vip.Ins.getMaxLev()! >= Math.max(...asked));
});

test('cells show the names of items whole', () => {
    // The name is read by its position in the raw row, not through a view. A length of exactly 10,
    // as `GetStrLen` counts it, still passes.
    const names = valuesOf(s_item_type.Ins.dicData).map(row => String(row[1]));
    assert.deepEqual(
        names.filter(name => GetStrLen(name) > 10),
        [],
    );
    assert.ok(names.length > 100);
});

/** Look-ups that are meant to hold only some of their table's rows. */
const PARTIAL = [
    's_card_soul_bead.dicData',
    's_dice_game.dicData',
    's_drop_seal_stone.item2CardDicInfo',
    's_group_lottery.roundDic',
    's_mer_fate.mermaxDic',
    's_task_new.dicData',
    's_voyage_lev.obj',
];

test('no row hides another that has the same key', () => {
    const faults: string[] = [];
    for (const { name, table, rows } of listed) {
        // Rows are recognised by identity, not by content, so two rows with equal cells still
        // count as two.
        const all = new Set<unknown>(rows);
        // The rows in a tree of keys; none for one that keeps lists of rows, where keys may repeat.
        const filed = (node: unknown): unknown[] =>
            all.has(node) ? [node] : node?.constructor === Object ? Object.values(node).flatMap(filed) : [];
        // TypeScript's `private` doesn't exist at run time, so private look-ups are examined along
        // with the public ones.
        for (const [field, tree] of Object.entries(table)) {
            // In a tree of single rows, a later row replaces an earlier one with the same key. If
            // two rows share key 5, only the second is found and the first is reported. A field in
            // which no rows are found is skipped, and each field reports at most one hidden row.
            const found = new Set(tree?.constructor === Object ? filed(tree) : []),
                hidden = found.size && !PARTIAL.includes(`${name}.${field}`) && rows.find(row => !found.has(row));
            if (hidden) faults.push(`${name}.${field}: a later row has the key of ${JSON.stringify(hidden).slice(0, 60)}`);
        }
    }
    assert.deepEqual(faults, []);
});

test('pets and god mercenaries can rise through every soul level to their last rank', () => {
    const ranks = s_rank_cost.Ins;
    for (const [id, kind] of [
        [24000001, 24],
        [24100014, 24],
        [3000066, 2],
    ]) {
        // Rank carries over from one soul level to the next, so the walk follows a card's whole
        // growth from its initial soul level.
        let rank = 1;
        for (let soul = s_card.Ins.Query(id)!.init_soul; soul <= s_card_soul_cost.Ins.GetMaxSoulLev(kind); soul++) {
            // Climbs while the current rank's demand is met. With demands of 2, 2 and 3 at ranks 1
            // to 3, soul level 2 lifts rank 1 to 3 and stops there. The last rank has to demand
            // more than the highest soul level, or the loop would query a rank beyond it.
            for (; ranks.Query(kind, rank)!.soul_lev_req <= soul; rank++) assert.ok(s_rank_cost_attr.Ins.Query(kind, id, rank + 1));
            // The rank reached by climbing must agree with what the other tables state for the
            // same soul level.
            assert.equal(ranks.getMaxRankBySoul(kind, soul), rank);
            assert.equal(s_card_soul_cost.Ins.Query(kind, soul, 0)!.rank, rank);
            if (kind === 24) assert.equal(s_card_soul_cost_new.Ins.QueryBySoul(id, soul)!.rankLev, rank);
        }
        // Ending below the last rank would mean that some rank demands a soul level that the card
        // can't reach.
        assert.equal(rank, ranks.GetMaxRank(kind));
    }
});
