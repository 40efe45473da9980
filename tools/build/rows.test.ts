/*
 * Feeds its own rows to `listRows` in place of the features' and checks the cells and the faults
 * that come back.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { listRows } from './rows';

test('a row that names its columns becomes the list of its cells', () => {
    const errors: string[] = [],
        rows = [{ name: '靈鹿', id: 7, isBoss: true }, { id: 8, scaleU: 2 }, [9, 0]],
        equipment = [{ id: 5, defName: '長劍', attr1: 2, star: 3 }];
    const [[, , figures], [, , [piece]]] = listRows(errors, { 'a.rows.ts': { role_info: rows, s_equip: equipment } });
    // Row 8 gets 12 cells though scaleU has place 8, as the column at place 11 may not be left
    // out; isBoss, at place 12, lengthens row 7. An array passes unchanged.
    assert.deepEqual(figures, [
        [7, 0, '靈鹿', '', 0, 0, 0, 0, 1, 1, 1, 1, 1],
        [8, 0, '', '', 0, 0, 0, 0, 2, 1, 1, 1],
        [9, 0],
    ]);
    assert.deepEqual(
        [0, 1, 6, 24].map(place => (piece as unknown[])[place]),
        [5, '長劍', 2, 3],
        'also the columns of the class that it extends',
    );
    assert.deepEqual(errors, []);
    listRows(errors, {
        'a.rows.ts': {
            s_map: [
                { id: 1, nam: '' },
                { id: 2, nam: '' },
            ],
        },
    });
    // Two rows share the unknown name, which is told once.
    assert.deepEqual(errors, ['a.rows.ts: s_map has no column nam']);
});
