import assert from 'node:assert/strict';
import { test } from 'node:test';
import { getClass } from '#engine';
import { allCfgData, s_card, s_equip, s_gift, s_item_type, s_shop, valuesOf, type Row, type s_gift_item, type VQDataBase, type VQDataMgrBase } from '#game';
import { readData, readGameData } from '../../tools/build/data';

type Table = VQDataMgrBase & { item?: new (row: Row) => VQDataBase };

/** Every table of the game with its file, as the loading of the game reads them. */
function readAll(): [name: string, table: Table][] {
    const { base, full } = readGameData();
    const files: Record<string, any> = { ...base, ...full, s_rmbpackage_lev_json: readData('resource/files/preload/s_rmbpackage_lev.json') };
    Object.assign(allCfgData, files);
    return Object.keys(files).sort().flatMap(file => {
        const name = file.replace(/_json$/, ''), table = (getClass(`vq.game.${name}`) as { Ins?: Table } | undefined)?.Ins;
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
    assert.deepEqual(lines.mock.calls.map(call => call.arguments[0]), []);
    assert.ok(tables.length > 170);
});

test('gifts hold items that exist, and shops sell gifts that exist', () => {
    const known = (type: number, num: number) => s_item_type.Ins.Query(type) ?? s_equip.Ins.Query(type) ?? s_card.Ins.Query(num);
    const gifts = s_gift.Ins.GetDicSet() as Record<string, s_gift_item[]>;
    assert.deepEqual(Object.keys(gifts).filter(id => !gifts[id].every(it => known(it.itemtype, it.item_data))), []);
    assert.deepEqual(valuesOf(s_shop.Ins.dicData).flat().filter(goods => !goods.itemObj.length).map(goods => goods.goodID), []);
});
