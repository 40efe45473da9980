import assert from 'node:assert/strict';
import { test } from 'node:test';
import { numbersIn, putNumbers, spareLists } from './numbers';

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

test('a list goes with its last reader that needs more than single numbers', () => {
    const lists = 'export const TAB = { first: 1, last: 2 } as const;\nexport const DOT = { mail: 3 } as const;\n',
        spare = (code: string) => {
            const sources: [file: string, code: string][] = [
                ['game/ids.ts', lists],
                ['game/WndBag.ts', `import { DOT, TAB } from '#game';\n${code}`],
            ];
            return [...spareLists(sources, new Map(sources.flatMap(([file, text]) => numbersIn(file, text))))];
        };
    for (const [code, left] of [
        ['show(TAB.last, DOT.mail); // TAB', ['TAB', 'DOT']],
        ['let tab: (typeof TAB)[keyof typeof TAB] = TAB.first;', ['TAB', 'DOT']],
        ['Object.values(TAB);', ['DOT']],
        ['export const PAGE = { [TAB.last]: DOT[name as keyof typeof DOT] };', ['TAB']],
        ['export const { mail } = DOT, all = { TAB };', []],
        ['export class Tabs { constructor(readonly all: object = TAB) {} }', ['DOT']],
        ["import { DOT as dots } from '#game';\nObject.values(dots);", ['TAB']],
    ] as const)
        assert.deepEqual(spare(code), left, code);
});
