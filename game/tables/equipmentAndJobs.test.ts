import assert from 'node:assert/strict';
import { afterEach, mock, test } from 'node:test';
import * as main from '#game';
import * as late from '#late';
import { allCfgData, type CardInfo, type Row, type VQItemInfo, type ExtraComposeInfo } from '#game';
import { TEXT } from '#texts';

const g = { ...main, ...late };

type Table = { Init(name: string, tag: string): boolean };

/** Fills a table of its own. */
function load<T extends Table>(type: new () => T, rows: unknown, into = new type()): T {
    allCfgData.test_json = { test: rows as Row[] };
    into.Init('test_json', 'test');
    return into;
}

/** Fills the one instance, for rows that others look up. */
const fill = <T extends Table>(type: (new () => T) & { Ins: T }, rows: unknown) => load(type, rows, type.Ins);

/** What the player holds: attributes and items by their type. */
function holds(amounts: Record<number, number>): void {
    mock.method(g.VQComAttrMgr.Ins, 'QueryAmount', (id: number, none = 0) => amounts[id] ?? none);
    mock.method(g.VQComAttrMgr.Ins, 'Query', (id: number, none: unknown) => amounts[id] ?? none);
}

const LEVEL = 100000006,
    VIP = 100000004;
const ids = (views: Iterable<{ id: number } | undefined> | undefined) => views && [...views].map(it => it?.id);
const texts = (list: [number, string][]) =>
    list.forEach(([id, text]) => {
        g.VQComStr.Ins.dicData[id] = text;
    });

afterEach(() => mock.restoreAll());
console.error = () => {}; // the rows here are as short as they can be

allCfgData.effect_json = {
    s_effect: [
        { id: 1, name: 'atk' },
        { id: 3, name: 'hp' },
        { id: 11, name: 'rate', israte: 1 },
        { id: 60, name: 'spe' },
    ] as unknown as Row[],
};
g.s_effect.Ins.Init('effect_json');
fill(g.s_item_type, [
    [5, 'five', 2, 1],
    [6, 'six', 4, 4, 0, '', 0, 30, 10, '', 3600, 0, 102],
    [7, 'piece', 3, 3, 0, '', 0, 0, 0, '', 0, 1],
]);

test('items: names for the job, prices and the time that they last', () => {
    const t = g.s_item_type.Ins,
        item = (got: number) => ({ TypeID: 6, GetAttr: () => g.SerTimeMgr.Ins.NowRelSec - got }) as unknown as VQItemInfo;
    mock.method(g.VQComAttrMgr.Ins, 'GetItemTypeArr', () => [item(3600), item(3590)]);
    assert.deepEqual([t.IsValid(6), t.IsValid(5), t.IsValid(9)], [true, true, false]);
    mock.method(g.VQComAttrMgr.Ins, 'GetItemTypeArr', () => [item(3600)]);
    assert.equal(t.IsValid(6), false);
    holds({ 102: 50, 100: 50 });
    assert.deepEqual(
        [t.CanBuy(6, 10), t.CanBuy(6, 10, false), t.CanFastBuy(5), t.QueryQua(99), t.QueryName(99)],
        [true, false, false, 1, ''],
    );
    fill(g.s_item_ext, [[5, 'two', 50, 'three', 51]]);
    // Many views are built before the player's job is known.
    const view = new g.s_item_type_item([5, 'five']);
    g.s_item_ext_item.JOB_TYPE = 3;
    assert.deepEqual([view.name, view.iconType, view.Refactor([6, 'six']).name, view.iconType], ['three', 51, 'six', 6]);
    g.s_item_ext_item.JOB_TYPE = 1;
});

test('an equipment text names each attribute with its bonus', () => {
    const row = (type: number) => [90000001, 'x', 3, 3, 0, '', 0, 0, 1, 100, 11, 250, 60, 500, 0, 0, type, 1, ...Array(14).fill(0), 2, 10];
    assert.equal(
        new g.s_equip_item(row(1)).GetAttrDesc(1000),
        'atk:80<font color=1217066>  +8</font>\nrate:2.50%<font color=1217066>  +0.25%</font>\nspe:500<font color=1217066>  +50</font>',
    );
    assert.equal(new g.s_equip_item(row(24)).GetAttrDesc(0), 'atk:80\nrate:2.50%\n<font color=16773256>spe:500</font>');
});

test('gifts add up, parameters are found by their leading values', () => {
    const t = load(g.s_gift, [
        [1, 5, 1, 0],
        [1, 3, 2, 0],
        [2, 5, 4, 0],
        [2, 6, 0, 0],
    ]);
    assert.deepEqual(
        t.ConcatGift(t.QueryImm(1), t.QueryImm(2)).map(it => [it.itemtype, it.item_data]),
        [
            [3, 2],
            [5, 5],
            [6, 0],
        ],
    );
    assert.deepEqual([t.GetDesc(2, ','), t.QueryImm(9), t.QueryImmExcp(1, null), t.QueryIncludeNum(1, 5)], ['five*4,', [], [], 1]);
    const common = load(g.s_common, [
        [1, 10, 2, 'a', 'b'],
        [2, 10, 3, 'c', 'd'],
        [3, 6, 7, 8, 9],
    ]);
    assert.deepEqual(
        [
            common.getCfgVal(10, 2, 3),
            common.getCfgVal(10, 2, '2'),
            common.getCfgVal(10, 2, 4),
            common.getCfgVal(6, 2),
            common.getCfgVal(7, 0),
        ],
        ['d', 'b', undefined, 9, undefined],
    );
});

test('recipes: how often one can be made, with what a chain leaves', () => {
    const recipe = (id: number, type = 1, ...materials: number[]) => [
        id,
        type,
        2,
        ...materials,
        ...Array(10 - materials.length).fill(0),
        100,
    ];
    const t = fill(g.s_item_create, [recipe(20, 1, 5, 3, 6, 2), recipe(21, 1, 20, 3), recipe(22, 1, 7, 1), recipe(23)]);
    const most = (id: number, extras?: ExtraComposeInfo[]) => t.Query(id)!.GetMaxComposeNum(extras);
    holds({ 5: 7, 6: 5, 101: 1000, 20: 1 });
    mock.method(g.VQComAttrMgr.Ins, 'GetReqEquipId', () => 8);
    assert.deepEqual([most(20), most(21), most(23)], [2, 0, -1]);
    const extras: ExtraComposeInfo[] = [];
    t.UpdExtraArr(20, 2, extras);
    assert.deepEqual(
        extras.map(it => [it.mItemType, it.mItemNum]),
        [
            [20, 2],
            [5, -6],
            [6, -4],
            [101, -200],
        ],
    );
    assert.deepEqual([most(20, extras), most(21, extras)], [0, 1]);
    holds({ 5: 7, 6: 5, 101: 250, 20: 1 });
    assert.equal(most(21, extras), 0, 'The money is spent by then');
    assert.deepEqual(
        [t.CanCompose(20), t.CanCompose(21), t.CanCompose(21, 20, 2), t.CanCompose(21, 20, 1), t.CanCompose(99)],
        [true, false, true, false, false],
    );
    assert.deepEqual(
        [t.GetNeedBuy(21), t.Query(20)!.need_desc, t.Query(21)!.CanRecured(20), t.Query(20)!.CanRecured(21)],
        [{ 20: 3 }, 'five*3 six*2', true, false],
    );
    holds({ 5: 7, 6: 5, 101: 150 });
    assert.equal(most(20), 1);
});

test('an artifact rises with pieces that nobody wears and that were never raised', () => {
    const t = load(g.s_sj_artifact_lev_up, [
        [1, 9, 0, 7, 2, 5, 5, 0, 0, 1, 100, 11, 250],
        [2, 9, 1, 0, 0],
    ]);
    const worn = new Set([1]),
        raised = new Set([2]);
    mock.method(g.GodMerMgr.Ins, 'IsEquiped', (id: number) => worn.has(id));
    mock.method(g.GodMerMgr.Ins, 'GetSoulLev', (id: number) => Number(raised.has(id)));
    mock.method(g.VQComAttrMgr.Ins, 'GetItemTypeArr', () => [1, 2, 3, 4].map(ID => ({ ID })));
    mock.method(g.VQComAttrMgr.Ins, 'GetItemByType', () => ({ ID: 50, GetAttr: () => 5 }));
    mock.method(g.VQComAttrMgr.Ins, 'QueryAmount', () => 5);
    const row = t.Query(9, 0)!;
    assert.deepEqual([row.costItemArr, row.costItemArrForServer, row.hasCostItemMap], [[3, 4, 50, 50, 50, 50, 50], [3, 4], { 5: 5, 7: 2 }]);
    assert.deepEqual(
        [0, 1, 2].map(lev => t.checkUpStatus(9, lev)),
        [0, -1, -2],
    );
    worn.add(3);
    assert.equal(t.checkUpStatus(9, 0), 1);
});

test('enhancement masters: reached, and activated by the player', () => {
    const master = (id: number, lev: number, qua: number) => [id, 6, lev, qua, 1, 10 * id, 3, 0, 0, 0, 0, 0, `m${id}`];
    const t = load(g.s_equip_suit, [master(1, 10, 2), master(2, 20, 3), master(3, 30, 4)]);
    assert.equal(t.MasterCur(6, 30, 4), undefined);
    mock.method(g.EquipEnhanceSuitMgr.Ins, 'getInfo', () => ({ type: 6, lev: 20, quality: 3 }));
    assert.deepEqual(ids([t.MasterCur(6, 30, 4), t.MasterCur(6, 19, 4), t.MasterCur(6, 9, 9)]), [2, 1, undefined]);
    const [first, next, last] = [undefined, t.QueryById(1), t.QueryById(3)].map(it => t.MasterArr(it, 6));
    assert.deepEqual(
        [ids(first.arr), ids(next.arr), ids(last.arr), last.pro, last.abp],
        [[undefined, 1], [1, 2], [3, undefined], '(10/10)', 0],
    );
    assert.deepEqual([t.GetMasterLev(t.QueryById(3)), t.GetMasterLev(undefined), t.NextMasterLev(6), t.NextMasterLev(5)], [3, 0, 10, 0]);
});

test('the pieces of a suit give what the third and the sixth best allow', () => {
    const t = load(g.s_equip_suit_new, [
        [1, 8, 3, 3],
        [2, 8, 7, 3],
        [3, 8, 2, 6],
        [4, 8, 7, 6],
    ]);
    assert.deepEqual(
        [t.GetFitArr(8, [5, 3, 7]), t.GetFitArr(8, [7, 7, 2, 7, 7, 7]), t.GetFitArr(8, [4, 4, 4]), t.GetFitArr(9, [7, 7, 7])],
        [[1], [2, 3], [], []],
    );
});

test('skills: levels without a gap, the soul in the description', () => {
    texts([
        [TEXT.skillBonusPercent, '+{0}%'],
        [TEXT.skillBonus, ' +{0}'],
        [TEXT.skillEffectPlain, '[{0}]'],
    ]);
    const t = fill(
        g.s_skill,
        [1005001, 1005002, 1005004, 1008001].map(id => [id, 's', 0, 0, 'hit{0}{1}', 'r', 0, 3]),
    );
    assert.deepEqual(
        [1005000, 1005001, 1005004, 1006000].map(id => t.GetSkillMaxLev(id)),
        [2, 2, 4, 0],
    );
    assert.deepEqual(
        [t.IsSkillMax(1005001), t.IsSkillMax(1005002), t.IsEffectSkill(1005000), t.IsEffectSkill(1005000, true)],
        [false, true, false, true],
    );
    assert.deepEqual([1005000, 1005001, 1007999, 1008001, 1204999, 1207999].map(g.s_skill_item.IsPsv), [
        false,
        true,
        true,
        false,
        false,
        true,
    ]);
    assert.deepEqual([t.getQua(1005004), t.getAniRes(1005004), t.getQua(9), t.Query(1005001)!.GetLev(1006003)], [4, 'kuang_1', 1, 0]);
    fill(g.s_skill_soul_attr, [
        [1, 2, 7, 0, 0, 0, 0, 150, 20],
        [2, 2, 1, 0, 0, 0, 0, 0, 20],
    ]);
    mock.method(g.s_card.Ins, 'GetRoleSkillPos', () => 3);
    assert.deepEqual(
        [t.GetSkillDesc(1005001, 9), t.GetSkillDesc(1005001, 1), t.GetSkillDesc(1005001, 9, true), t.GetSkillDesc(5, 1)],
        ['[hit+1.5% +20]', '[hit]', 'hit+1.5% +20', ''],
    );
});

test('ranks: the highest, the costs below a rebirth, the look', () => {
    const row = (type: number, rank: number, soul: number, card = 0) => [rank, type, rank, 100 * rank, 0, 7, 1, 10, 1, card, soul];
    const t = load(g.s_rank_cost, [
        row(5, 1, 1),
        row(5, 2, 1),
        row(5, 3, 2),
        row(5, 4, 2),
        row(5, 21, 3),
        row(14, 1, 1, 14000001),
        row(14, 2, 1, 14000001),
    ]);
    assert.deepEqual(
        [t.getReBirthCost(5, 5), t.getReBirthCost(5, 6), t.GetMaxRank(5), t.GetMaxRank(14), t.GetMaxRank(14, 14000001)],
        [600, undefined, 21, 1, 2],
    );
    assert.deepEqual([t.getMaxRankBySoul(5, 2), t.getMaxRankBySoul(5, 9), t.GetCostArr(5), t.SQuery(14000001, 1)!.rank], [5, 1, [7], 2]);
    holds({ 7: 1 });
    assert.deepEqual(
        [18, 19, 20].map(rank => t.IsUseRebornPower(5, rank)),
        [false, true, false],
    );
    const look = load(
        g.s_rank_pos,
        [1, 5, 21, 30].map(rank => [rank, 6, rank]),
    );
    assert.deepEqual(ids([5, 4, 25, 30, 40].map(rank => look.Query(6, rank))), [5, 1, 21, 30, 21]);
    const star = load(g.s_star_pos, [
        [1, 6, 0],
        [2, 6, 3],
        [3, 6, 6],
        [4, 7, 3],
    ]);
    assert.deepEqual(
        [2, 5, 9].map(it => star.QueryByType(6, it)!.id),
        [1, 2, 3],
    );
    assert.deepEqual([star.QueryByType(7, 2), star.getNextShow(6, 5), star.getNextShow(6, 6)], [undefined, 6, 0]);
});

test('training fills the open tiers one after another', () => {
    fill(g.s_train_card_cost, [
        [11, 4, 0, 10, 91, 1],
        [12, 4, 20, 30, 92, 2],
    ]);
    const t = fill(g.s_train_card_attr, [
            [91, 1, 10],
            [92, 1, 100],
        ]),
        cost = g.s_train_card_cost.Ins;
    const atk = (rank: number, count: number) => t.getTotalDrugAttrObj(4, rank, count)[1];
    assert.deepEqual([atk(25, 15), atk(15, 15), atk(25, 10), atk(25, 0)], [10 * 10 + 100 * 5 * 2, 100, 100, 0]);
    assert.deepEqual(
        ids([cost.queryByCount(4, 10), cost.queryByCount(4, 99), cost.queryByRank(4, 19), cost.queryByRank(4, 20)]),
        [12, 12, 11, 12],
    );
});

test('position buffs follow the elements in the formation', () => {
    const cards: Record<number, number> = { 1: 1, 2: 1, 3: 2, 4: 5, 5: 4, 6: 101 },
        seats = { pets: [1, 2, 3, 4, 99], gods: [1, 2, 6] };
    mock.method(g.s_card.Ins, 'Query', (id: number) => cards[id] && { init_ele_type: cards[id] });
    mock.method(g.VQCardInfoMgr.Ins, 'GetBattleInfo', (type: number) => (type === 2 ? seats.pets : seats.gods));
    const pets = fill(g.s_pet_pos_buff_new, [
        [1, 1, 1, 2, '', 11],
        [2, 1, 2, 3, '', 12],
        [3, 2, 1, 1, '', 21],
        [4, 3, 1, 1],
    ]);
    pets.onBattlePosChange();
    assert.deepEqual([pets.active_common_id, pets.active_dark_id, pets.active_skills], [1, 3, [11, 21]]);
    seats.pets.push(5);
    pets.onBattlePosChange();
    assert.deepEqual([pets.active_common_id, pets.active_dark_id, pets.query(4)!.isActive()], [2, 3, true]);
    const gods = fill(g.s_gm_pos_buff_new, [
        [1, 1, 1, 1],
        [2, 1, 2, 2],
        [3, 1, 3, 4],
        [4, 100, 1, 1],
        [5, 101, 1, 1],
    ]);
    gods.onBattlePosChange();
    assert.deepEqual([ids(gods.active_skills_arr), gods.num_super, gods.getNumByEle(2), gods.active_common_id], [[2, 4, 5], 1, 0, 5]);
    assert.deepEqual(ids([0, 1, 3, 4, 5].map(count => gods.getItemByNum(1, count))), [undefined, 1, 2, 3, 3]);
});

test('a guild skill rises when guild, level and costs allow it', () => {
    const t = load(g.s_guild_skill, [
            [1, 1, 1, 1, 50, 3, 1, 200],
            [2, 1, 5, 2, 60, 3, 1, 300, 3, 40],
        ]),
        guild = { lev: 4, devote: 0 };
    assert.equal(t.checkUpStatus(1, 0), -2);
    mock.method(g.VQGuildMgr.Ins, 'GetMyGuildId', () => 9);
    mock.method(g.VQGuildMgr.Ins, 'GetMyGuildInfo', () => guild);
    holds({ 100: 55, 0: 0 });
    assert.deepEqual(
        [0, 1, 2, 3].map(lev => t.checkUpStatus(1, lev)),
        [0, -4, -1, -2],
    );
    guild.lev = 5;
    assert.deepEqual(
        [t.checkUpStatus(1, 1), t.GetUpObj(1, 1), t.GetUpObj(1, 2), t.GetCurItem(1, 0), t.GetCurItem(1, 9)!.id],
        [-3, { 1: 100, 3: 40 }, undefined, undefined, 2],
    );
});

test('a channel with rows of its own has only those, whichever file they come in', () => {
    const early = [
            [1, 600, 60],
            [2, 600, 61],
            [1, 900, 90, ...Array(11).fill(0), 9],
        ],
        late = [
            [20, 600, 62],
            [3, 900, 91, ...Array(11).fill(0), 9],
            [20, 900, 92, ...Array(11).fill(0), 7],
        ];
    const own = g.Config.CUR_SDK_TYPE;
    const read = (channel: number, ...files: Row[][]) => {
        g.Config.CUR_SDK_TYPE = channel;
        const t = new g.s_rmbpackage_lev();
        for (const rows of files) load(g.s_rmbpackage_lev, rows, t);
        return Object.keys(t.dicData).map(id => t.Query(id)!.emoney);
    };
    assert.deepEqual(
        [read(9, early, late), read(9, early, late.slice(0, 1)), read(7, early, late), read(5, early, late)],
        [[90, 91], [90], [92], [60, 61, 62]],
    );
    g.Config.CUR_SDK_TYPE = own;
});

test('the recharge window lists what the player may buy', () => {
    const pkg = (id: number, idx: number, hidden = 0) => [id, 600, 60, 0, 0, '', '', '', 0, hidden, idx, 0, 0, 0, 0, 1, 0];
    const t = load(g.s_rmbpackage_lev, [pkg(1, 3), pkg(3, 1), pkg(4, 2), pkg(5, 4, 1)]),
        list = () => t.GetAllData().map(row => row[0]);
    fill(g.s_privilege, [[4, 'card', '', 4, ...Array(21).fill(0), 1]]);
    holds({ [LEVEL]: 10 });
    assert.deepEqual(list(), [4, 1]);
    mock.method(g.RechargeFirstMgr.Ins, 'isRechargeFirstGot', () => true);
    assert.deepEqual(list(), [3, 4, 1]);
    mock.method(g.PrivilegeMgr.Ins, 'HasPrivilegeCard', () => true);
    assert.deepEqual([list(), t.GetDataEx().length], [[3, 1], 1]);
});

test('VIP rights', () => {
    fill(g.s_vip_right, [
        [0, 'a\nb'],
        [15, 'c'],
    ]);
    const t = load(g.s_vip_2, [
        [7, 0, 0, 2, 2, 5],
        [24, 1, 2, 3, 4, 5, 6],
    ]);
    assert.deepEqual(
        [0, 3, 4, 9].map(vip => t.Query(7, vip)),
        [0, 2, 5, 5],
    );
    assert.deepEqual(
        [0, 2, 4, 6].map(vip => t.QueryNextVip(7, vip)),
        [2, 4, 5, 5],
    );
    assert.deepEqual(
        [2, 4, 9].map(vip => t.GetNextPriVip(7, vip)),
        [4, 0, 2],
    );
    assert.deepEqual([t.GetMaxVip(7), t.GetUnChangeMaxVip(7), t.GetMinVip(7), t.GetMaxVip(8)], [4, 4, 2, 15]);
    holds({ [VIP]: 3, 100000043: 0b1011 });
    assert.deepEqual(
        t.GetVipDayArr().map(it => it.vip),
        [2, 3, 4],
    );
    assert.deepEqual(
        g.s_vip_right.Ins.Query(0)!
            .map(run => run.text)
            .join(''),
        'a\nb',
    );
});

test('systems open by level, day and VIP level, and say why they do not', () => {
    texts([
        [TEXT.opensOnDayAtLevel, 'lev {0} day {1}'],
        [TEXT.mapNeedsTeamLevel, 'lev {0}'],
        [TEXT.opensOnDayAfterLaunch, 'day {0}'],
        [TEXT.needsVip, 'vip {0}'],
    ]);
    const t = load(g.s_sys_open_limit, [
            [1, 3, 30, 1, 20],
            [2, 1, 30],
            [3, 5, 1],
            [4, 0, 0, 0, 0, 1],
            [5, 1, 1, 1, 1, 0, 3],
        ]),
        told: string[] = [];
    mock.method(g.UIFlyWndMgr.Ins, 'openErrorTipWindow', (text: string) => told.push(text));
    holds({ [LEVEL]: 29, [VIP]: 2 });
    assert.deepEqual(
        [1, 2, 3, 4, 5, 6].map(id => t.checkOpen(id, true)),
        [false, false, false, false, false, true],
    );
    assert.deepEqual(told, ['lev 30 day 3', 'lev 30', 'day 5', 'vip 3']);
    assert.deepEqual(
        [t.checkPreview(1), t.checkPreview(4), t.checkOpen(4, false, true), t.checkOpen(1, false, true), t.getLev(4), t.getSVipLev(9)],
        [true, false, false, true, 1, 1],
    );
});

test('tasks: claimable, in progress, not yet open, claimed', () => {
    const task = (id: number, chapter: number, order: number, lev = 1) => [id, 8, order, 0, '', 0, 0, chapter, lev];
    const t = load(g.s_task, [task(9, 1, 1), task(3, 1, 2), task(1, 1, 3, 50), task(2, 2, 1), task(7, 4, 1)]);
    holds({ [LEVEL]: 10 });
    mock.method(g.TaskMgr.Ins, 'GetTaskItemState', (_: number, chapter: number, order: number) =>
        chapter === 2 ? 2 : Number(order === 1),
    );
    assert.deepEqual(ids([1, 2, 3, 9].map(id => t.Query(id)!).sort((a, b) => t.sortDoneDesc(a, b))), [9, 3, 1, 2]);
    assert.deepEqual(
        [ids(t.GetInitArr(8)), ids(t.GetInitArr(8, 2)), t.IsLastInChapter(8, 1, 3), t.IsLastTask(8, 2, 1)],
        [[9, 3, 2], [9, 3], true, false],
    );
    const chapters = load(g.s_task_chapter_award, [
        [1, 8, 1, 0, 1, 20, 1],
        [2, 9, 1, 0, 0, 0, 20],
        [3, 9, 2, 0, 0, 0, 40],
    ]);
    assert.deepEqual(
        [ids([chapters.queryItemByLev(9, 15), chapters.queryItemByLev(9, 99)]), chapters.GetLevMin(8, 9), chapters.chapterArr.length],
        [[2, 3], 9999, 0],
    );
});

test('the achievement guide resumes at its saved steps', () => {
    const step = (id: number, phase: number, sub: number, save: number, con = 3) => [id, 1, phase, sub, con, 20, save, '', '', '', 0, 0, 1];
    const t = load(g.s_guide2, [step(1, 1, 1, 1), step(2, 1, 2, 0, 2), step(3, 2, 1, 1), step(4, 2, 2, 0, 5)]);
    assert.deepEqual(
        [t.getNextSaveId(0), t.getNextSaveId(1), t.getNextSaveId(3), t.getMaxId(1), t.getMaxId(2), t.queryByPhase(1, 2)!.id],
        [1, 3, 3, 4, undefined, 3],
    );
    holds({ [LEVEL]: 20 });
    assert.deepEqual(
        [1, 2, 4, 9].map(id => t.isShow(id)),
        [true, true, false, false],
    );
    let saved = 0;
    mock.method(g.UserDataMgr.Ins, 'GetData', () => saved);
    mock.method(g.UserDataMgr.Ins, 'SetData', (_: number, id: number) => {
        saved = id;
    });
    t.saveCurId(2);
    assert.deepEqual([saved, t.isEnd(1), t.isEnd(2)], [0, false, false]);
    t.skipCurId(1);
    t.skipCurId(1);
    assert.deepEqual([saved, t.isEnd(1)], [3, true]);
});

test('rank awards by position, value and set', () => {
    const t = load(g.s_pk_daypos_award, [
        [1, 5, 1, 1, 11, 21, 1, 900],
        [2, 5, 2, 3, 12, 22, 1, 500],
        [3, 5, 1, 1, 13, 23, 2, 800],
        [4, 5, 6, 10, 14, 24, 0, 0],
        ...[1, 2, 3].map(set => [10 + set, 140, 1, 1, 30 + set, 0, set, 0]),
    ]);
    assert.deepEqual(
        [1, 3, 4, 10, 11].map(pos => t.QueryAwardId(5, pos)),
        [11, 12, 0, 14, 0],
    );
    assert.deepEqual(
        [t.QueryAwardId(5, 1, 2), t.QueryEAwardId(5, 2), t.QuerySuitable(5, 4)!.id, t.QuerySuitable(5, 11), t.GetLowestRank(6)],
        [13, 22, 4, undefined, 1],
    );
    assert.deepEqual(
        [t.queryItemByVal(5, 600)!.id, t.getCostReward(5, 600, 1), t.getCostReward(5, 100, 1), t.getItemByPos(5, 9, 1)!.id],
        [2, 12, 0, 2],
    );
    const onDay = (day: number) => {
        Object.defineProperty(g.BsnsSerInfoMgr.Ins, 'OpenDay', { value: day, configurable: true });
        return t.QueryByType(140).map(row => row[0]);
    };
    assert.deepEqual([12, 13, 36, 37].map(onDay), [[], [11], [12], [13]]);
    const price = load(g.s_sacrifice_price, [
        [1, 6, 1, 0],
        [2, 6, 2, 10],
        [3, 6, 3, 20],
    ]);
    assert.deepEqual(
        [
            price.QueryPrice(6, 1),
            price.QueryPrice(6, 99),
            price.QueryPrice(7, 1),
            price.Query(6, -1),
            price.getMaxCount(6),
            price.GetRebirthCost(6, 2),
        ],
        [10, 20, 0, undefined, 3, 10],
    );
});

test('lotteries open by level or by VIP level', () => {
    const t = load(g.s_level_lottery, [
        [1, 1, 1, 1],
        [2, 1, 2, 50, 0, 0, 0, 0, 0, 0, 0, 3],
        [3, 1, 3, 80, 0, 0, 0, 0, 0, 0, 0, 6],
    ]);
    const first = (lev: number, vip: number) => {
        holds({ [LEVEL]: lev, [VIP]: vip });
        return t.GetLevelFirst(1);
    };
    assert.deepEqual([first(60, 0), first(60, 6), first(10, 4), first(10, 0)], [2, 3, 2, 1]);
    holds({ [LEVEL]: 10, [VIP]: 6 });
    assert.deepEqual([t.CheckOpenLevAndVip(1, 3), t.CheckOpenLevAndVip(1, 9), t.GetOrderByGift(5, 1)], [true, false, 3]);
});

test('circle bosses: the bracket that fits a level', () => {
    const t = load(g.s_circleboss_rule, [
        [1, 57, 1, 10, 0, 101],
        [2, 57, 1, 10, 1, 102],
        [3, 57, 2, 10, 0, 103],
        [4, 57, 1, 40, 0, 104],
        [5, 57, 1, 40, 1, 105],
        [6, 53, 1, 1, 0, 106],
    ]);
    assert.deepEqual(
        [5, 10, 39, 99].map(lev => t.GetBegData(lev, 57)![0]),
        [1, 1, 1, 4],
    );
    assert.deepEqual([t.GetBegData(1, 9)![0], t.getLevArr(1, 9), t.getMaxCircleNum(50, 57)], [1, undefined, 2]);
    assert.deepEqual(
        [102, 103, 105, 106, 107].map(map => t.getMaxCircleNumByMapId(map)),
        [2, 1, 2, 1, undefined],
    );
});

test('a treasure map shows what it grants among others', () => {
    const t = load(
        g.s_treasure_map_award,
        Array.from({ length: 30 }, (_, i) => [i + 1, 70, i + 1, 5, 1, 0, i < 25 ? 1 : 2]),
    );
    for (let i = 0; i < 20; i++) {
        const shown = t.GetRandomArr(70, 9, 1);
        assert.deepEqual([shown.length, new Set(shown).size, shown.includes(9)], [20, 20, true]);
    }
    assert.deepEqual([t.GetRandomArr(70, 26, 2).sort((a, b) => a - b), t.GetRandomArr(71, 1, 1)], [[26, 27, 28, 29, 30], [0]]);
});

test('goods ask for ranks, maps and power', () => {
    const t = load(g.s_shop_limit, [
        [1, 24, 10],
        [2, 0, 0, 6, 500],
        [3, 0, 0, 1],
        [4, 0, 0, 4, 7],
    ]);
    mock.method(g.VQUserCardInfoMgr.Ins, 'Query', () => ({ cardInit: 8 }));
    mock.method(g.VQCardInfoMgr.Ins, 'GetCardInfoById', () => ({ GetAttr: () => 9 }) as unknown as CardInfo);
    holds({ 100000018: 499 });
    assert.deepEqual([t.GetLimitLev(1), t.GetLimitLev(9), [2, 3, 4, 9].map(id => t.buyLimit(id))], [10, 0, [false, false, false, true]]);
});

test('variants of a map follow one another', () => {
    const t = g.s_map_info.Ins;
    load(g.s_map_info, { 9001: [['a', 0, 0, 100, 200], ['b'], ['c']] }, t);
    assert.deepEqual(
        [5, -1, 1].map(i => t.Query(9001, i)!.name),
        ['c', 'a', 'b'],
    );
    assert.deepEqual(
        [t.Query(9001, 2)!.nextIndex, t.Query(9001, 0)!.nextIndex, t.Query(9001, 0)!.mW, t.Query(1, 0)],
        [0, 1, 100, undefined],
    );
});

test('rows that hold from a level on, and prices that add up', () => {
    const rates = load(g.s_lev_award, [
            [1, 500],
            [10, 2000],
        ]),
        balls = load(g.s_exp_ball, [
            [55, 7],
            [70, 9],
        ]),
        locks = load(g.s_skill_lock_cost, [
            [1, 84, 1],
            [2, 84, 4],
            [3, 84, 9],
        ]);
    assert.deepEqual(
        [
            [40, 40],
            [40, 41],
            [40, 50],
            [60, 50],
        ].map(([team, world]) => rates.GetRate(team, world)),
        [0, 500, 2000, 0],
    );
    assert.deepEqual(
        [54, 55, 69, 99].map(lev => balls.queryByLev(lev)?.volume),
        [undefined, 7, 7, 9],
    );
    assert.deepEqual([locks.CalCost(0, 1), locks.CalCost(1, 2), locks.CalCost(3, 1)], [1, 13, 0]);
});

test('a skill carries its mark at every level, and another one on an amulet', () => {
    const signs = load(g.s_skill_sign, [
        [2003, 'a', 'talent', 'b', ''],
        [2004, 'c', 'aid', '', ''],
    ]);
    assert.deepEqual(
        [
            signs.GetIcon(2003001),
            signs.GetIcon(2003005, true),
            signs.GetIcon(2004001, true),
            signs.GetSkillType(2003002, true),
            signs.GetIcon(9),
        ],
        ['a', 'b', 'c', 'talent', ''],
    );
});

test('looks without a card are dropped; a master lists an attribute of value 0', t => {
    const look = (id: number, card: number) => [id, card, 0, 1, '', '', '', '', '', '', 1, 1, 0, 0];
    const looks = load(g.s_star_pos, [look(1, 0), look(2, 7)]);
    assert.deepEqual([looks.QueryByType(0, 1), looks.QueryByType(7, 1)?.id], [undefined, 2]);

    t.mock.method(g.s_effect.Ins, 'QueryDesc', (type: number) => `a${type}`);
    const master = new g.s_equip_suit_item([1, 1, 1, 1, 1, 0, 2, 5, 0, 0, 0, 0]);
    assert.deepEqual([master.buffDesc, master.bpObj], ['a1+0  \na2+5  ', { 1: 0, 2: 5 }]);
});
