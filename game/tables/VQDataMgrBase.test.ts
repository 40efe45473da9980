import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Ins } from '#core';
import { _SD, _SD_IS, allCfgData, KeyTable, RowOf } from '#game';

class s_try_item extends RowOf({ id: 0, name: '', lev: _SD(2, 100), rare: _SD_IS(3, 1), list: [] as number[] }) {
    get title(): string {
        return `${this.name} ${this.lev}`;
    }
}

class s_try extends KeyTable(s_try_item) {
    static get Ins(): s_try {
        return Ins(s_try);
    }
}

function table(rows: unknown[][]): s_try {
    allCfgData.s_try_json = { s_try: rows as any[][] };
    const t = new s_try();
    assert.equal(t.Init('s_try_json', 's_try'), true);
    return t;
}

test('fields read the row at hand, with their defaults where it is short', () => {
    const t = table([
        [1, 'a', 5, 1],
        [2, 'b'],
        [2, 'c'],
    ]);
    assert.equal(t.GetDicNum(), 3);
    const [first, second] = [t.Query(1)!, t.Query(2)!];
    assert.deepEqual([first.id, first.title, first.rare], [1, 'a 5', true]);
    assert.deepEqual([second.title, second.rare], ['c 100', false]);
    assert.equal(t.Query(3), undefined);
});

test('a cell of another type answers its neutral value and is reported once', t => {
    const lines = t.mock.method(console, 'error', () => {});
    const all = table([
        [1, 7, '12', 0, [5]],
        [2, {}, 'x'],
        [3, '', null, 1, 0],
    ]);
    const read = (id: number) => {
        const { name, lev, rare, list } = all.Query(id)!;
        return [name, lev, rare, list];
    };
    assert.deepEqual(read(1), ['7', 12, false, [5]]);
    assert.deepEqual(read(3), ['', 100, true, []]);
    assert.equal(lines.mock.callCount(), 0);
    for (let i = 0; i < 2; i++) assert.deepEqual(read(2), ['', 100, false, []]);
    assert.equal(lines.mock.callCount(), 3);
    assert.match(String(lines.mock.calls[0].arguments[0]), /row 2 holds \{\} in column 1 \(name\)/);
});

test('a kept view stays the answer for its key', () => {
    const t = table([
        [1, 'a'],
        [2, 'b'],
    ]);
    const kept = t.Query(1)!;
    t.Query(2);
    assert.equal(kept.name, 'a');
    assert.equal(t.Query('1'), kept);
    assert.equal(t.ToItem([1, 'other'], s_try_item), kept);
    assert.notEqual(t.NetItem(t.dicData[1], s_try_item), kept);
});

test('trees answer paths and give the rows below a node in the order of the keys', () => {
    const t = table([]),
        tree = {};
    const row = (n: number) => [n];
    t.setTreeData(tree, row(3), 10, 2);
    t.setTreeData(tree, row(1), 9, 7);
    t.setTreeData(tree, row(2), 10, 1);
    assert.deepEqual(t.getTreeDatas(tree), [[1], [2], [3]]);
    assert.deepEqual(t.getTreeData(tree, 10, 2), [3]);
    assert.equal(t.getTreeData(tree, 11, 2, 5), undefined);
    assert.deepEqual(t.getTreeDatas(tree, 11), []);
});

test('a table without its resource says so and stays empty', t => {
    const lines: unknown[] = [];
    t.mock.method(console, 'log', (line: unknown) => lines.push(line));
    assert.equal(new s_try().Init('s_none_json', 's_none'), false);
    assert.deepEqual(lines, ['cfgerror:s_none_json']);
});
