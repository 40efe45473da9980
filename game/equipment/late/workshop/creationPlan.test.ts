import assert from 'node:assert/strict';
import { test } from 'node:test';
import { s_equip_compose } from '#game';
import { getRealComArr } from '#late';
import { loadTables } from '../../../../tools/standin/game/tables';

loadTables();

// A composition costs 2000 for each star.
test('the plan of a one-key creation', () => {
    // prettier-ignore
    const cases: [what: string, byStar: number[], top: number, budget: number, steps: number[][], cut: number[] | undefined, money: number][] = [
        ['what is made is used first',     [7, 4],       3, Infinity, [[1, 6], [2, 4]], undefined, 12000],
        ['it ends with the top star',      [9, 0, 5],    2, Infinity, [[1, 9]],         undefined, 10000],
        ['it climbs over empty stars',     [27, 0, 0, 2], 4, Infinity, [[1, 27], [4, 2]], undefined, 44000],
        ['the money ends at a later star', [7, 4],       3, 9000,     [[1, 6]],         [2, 3],    8000],
        ['the money buys nothing',         [7],          3, 1999,     [],               [1, 0],    0],
        ['too few pieces',                 [2, 2],       3, Infinity, [],               undefined, 0],
    ];
    for (const [what, byStar, top, budget, ...expected] of cases) {
        const stars = byStar.flatMap((count, i) => Array<number>(count).fill(i + 1)),
            { steps, cut, money } = getRealComArr(stars, top, budget);
        assert.deepEqual([steps.map(it => [it.star, it.num]), cut && [cut.star, cut.num], money], expected, what);
    }
});

test('orange pieces and those of the last class go into no recipe', () => {
    const [plain, orange, last] = [90002001, 90002101, 90012001];
    assert.deepEqual(
        [plain, orange, last].map(type => s_equip_compose.Ins.QueryByPiece(type)?.id),
        [2, undefined, undefined],
    );
});
