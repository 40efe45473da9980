import assert from 'node:assert/strict';
import { test } from 'node:test';
import { s_spirit, SoulMgr, SPIRIT_ATTR } from '#game';
import { loadTables } from '../../tools/standin/game/tables';

test('spirit slots open in order, level after level, up to the last', () => {
    loadTables();
    const spirit = SoulMgr.Ins,
        last = 10 * s_spirit.Ins.MaxLev + 4;
    for (const [code, next, openOnLevels] of [
        [0, 11, [0, 0, 0]],
        [13, 14, [3, 0, 0]],
        [24, 31, [4, 4, 0]],
        [last, 0, [4, 4, 4]],
    ] as const) {
        spirit.UpdAttr(SPIRIT_ATTR.unlock, code);
        assert.deepEqual([spirit.GetNextOpen(), [1, 2, 3].map(level => spirit.GetOpenNum(level))], [next, openOnLevels]);
    }
});
