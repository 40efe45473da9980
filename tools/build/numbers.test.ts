import assert from 'node:assert/strict';
import { test } from 'node:test';
import { numbersIn, putNumbers } from './numbers';

test('members of constant lists become their numbers where they are values', () => {
    const numbers = new Map(
        numbersIn('game/ids.ts', 'export const WND = {\n    bag: 610, // 7: a tab\n    sum: 2 * 3,\n    shop: 701,\n} as const;\n'),
    );
    assert.deepEqual([...numbers.keys()], ['#game WND.bag', '#game WND.shop']);
    const head = "import {\n    WND,\n    ui,\n} from '#game';\n";
    for (const [code, wanted] of [
        ['ui.openFor(WND.bag, [WND.shop]);', 'ui.openFor(610, [701]);'],
        ['const open = { [WND.bag]: 1 };', 'const open = { [610]: 1 };'],
        ['WND.sum + own.WND.bag', 'WND.sum + own.WND.bag'],
        ["let id: typeof WND.bag, name = 'WND.bag';", "let id: typeof WND.bag, name = 'WND.bag';"],
        ['WND.bag.toFixed(1)', 'WND.bag.toFixed(1)'],
    ])
        assert.equal(putNumbers(head + code, numbers), head + wanted);
    for (const code of ["import { WND } from '#late';\nWND.bag;", 'const WND = { bag: 1 };\nWND.bag;'])
        assert.equal(putNumbers(code, numbers), code);
});
