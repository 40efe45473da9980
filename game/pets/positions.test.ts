import assert from 'node:assert/strict';
import { test } from 'node:test';
import { petAlliance } from '#late';

test('the badges of an alliance stand in order, and those that count glow', () => {
    const cases: [placed: number[], badges: string][] = [
        [[], ''],
        [[1, 3, 3, 4], '4* 3* 3* 1'],
        [[1, 2, 3], '2 1 3'],
        [[1, 1, 3, 3], '3* 3* 1 1'],
        [[2, 2, 1, 1, 3], '1* 1* 2 2 3'],
        [[1, 5, 4], '4* 5* 1'],
        [[4, 2], '4 2'],
    ];
    for (const [placed, badges] of cases)
        assert.equal(
            petAlliance(placed)
                .map(it => it.element + (it.effect ? '*' : ''))
                .join(' '),
            badges,
        );
});
