import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ITEM } from '#game';
import { MATERIAL_BAND, orangeBandOf, seniorBandsOf } from '#late';
import { loadTables } from '../../../../tools/standin/game/tables';

loadTables();

test('orange equipment stands in the band of its level, other equipment nowhere', () => {
    const [level30, level60, level90, purple] = [90002201, 90004001, 90005201, 90003001];
    assert.deepEqual([level30, level60, level90, purple, ITEM.rebirthItem].map(orangeBandOf), [30, 60, 90, 0, MATERIAL_BAND]);
});

test("the senior bands run down from the player's own", () => {
    assert.deepEqual([seniorBandsOf(10), seniorBandsOf(125), seniorBandsOf(400)[0]], [[60], [120, 100, 80, 60], 280]);
});
