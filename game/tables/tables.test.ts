import assert from 'node:assert/strict';
import { test } from 'node:test';
import { getClass } from '#engine';
import {
    allCfgData,
    s_card,
    s_gift,
    s_item_type,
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
import { readData, readGameData } from '../../tools/build/data';

type Table = VQDataMgrBase & { item?: new (row: Row) => VQDataBase };

/** Every table of the game with its file, as the loading of the game reads them. */
function readAll(): [name: string, table: Table][] {
    const { base, full } = readGameData();
    const files: Record<string, any> = {
        ...base,
        ...full,
        s_rmbpackage_lev_json: readData('resource/files/preload/s_rmbpackage_lev.json'),
    };
    Object.assign(allCfgData, files);
    return Object.keys(files)
        .sort()
        .flatMap(file => {
            const name = file.replace(/_json$/, ''),
                table = (getClass(`vq.game.${name}`) as { Ins?: Table } | undefined)?.Ins;
            if (!table?.Init) return [];
            assert.equal(table.Init(file, name), true, name);
            return [[name, table] as [string, Table]];
        });
}

test('every row of the data files fits the columns of its table', t => {
    const lines = t.mock.method(console, 'error', () => {});
    const tables = readAll();
    for (const [name, { item }] of tables) {
        const rows = allCfgData[`${name}_json`][name];
        if (!item || !Array.isArray(rows)) continue;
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
        /gift_?(item|num|interval|lev|time|[123]$)|pkg_order|s_loop_achieve/i,
    ],
    [
        'item',
        /(cost|need|activate)_?item|cost_?type|item_?(id|type)|equip_?id|pos\d_equip|gift_item|amulet_type|rewardType|^piece$|^skill_cost$/i,
        id => s_item_type.Ins.Query(id, false),
        /num/i,
    ],
    ['skill', /skill/i, id => id < 1e5 || s_skill.Ins.IsEffectSkill(id, true)],
    ['card', /card|^mer\d$|need_pet|^model$/i, id => id < 1e6 || s_card.Ins.Query(id, false)],
    ['map', /map_?id$|need_boss_id|robot_map|beg_id|end_id/i, id => s_map.Ins.Query(id, false), /s_hunt/],
    ['recharge package', /rmb_?(lev)?id|recharge_(lev|type)|charge_id|^add_lev$/i, id => s_rmbpackage_lev.Ins.Query(id, false)],
    ['goods', /goods?_?id$/i, id => s_shop.Ins.Query(Math.floor(id / 1000))?.some(it => it.goodID === id)],
    ['text', /^DescInfoID$|^descId$/, id => id in VQComStr.Ins.dicData],
];

test('what a row names stands in the other tables', () => {
    const faults = new Set<string>(),
        counts = NAMES.map(() => 0);
    for (const [id, text] of readGameData().texts) VQComStr.Ins.dicData[id] = text;
    for (const [table, { item }] of readAll()) {
        const rows = allCfgData[`${table}_json`][table],
            first = item && new item([]);
        if (!Array.isArray(rows) || !item) continue;
        for (const column in first)
            NAMES.forEach(([what, names, has, not], i) => {
                const path = `${table}.${column}`;
                if (!names.test(column) || not?.test(path)) return;
                for (const row of rows) {
                    const id = (new item(row) as unknown as Record<string, unknown>)[column];
                    if (typeof id === 'number' && id > 0 && ++counts[i] && !has(id)) faults.add(`${path}: no ${what} ${id}`);
                }
            });
    }
    for (const [id, items] of Object.entries(s_gift.Ins.dicData))
        for (const { itemtype, item_data } of items!) {
            if (!s_item_type.Ins.Query(itemtype, false) && !s_card.Ins.Query(item_data, false))
                faults.add(`gift ${id}: no item ${itemtype}`);
        }
    for (const task of valuesOf(s_task.Ins.dicData)) if (!task.GetAchArr().length) faults.add(`task ${task.id}: no goal`);
    assert.deepEqual([...faults], []);
    assert.ok(Math.min(...counts) > 20, String(counts));
});
