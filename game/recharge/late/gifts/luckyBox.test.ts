import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Observer, UIMgr } from '#core';
import { EVT_LUCKY_BOX_PRIZE, partN, WND } from '#game';
import { s_auspicious_box, WndWelfareLucky } from '#late';
import { run } from '../../../../tools/dev/testStage';
import { loadTables } from '../../../../tools/standin/game/tables';

loadTables();

test('the wheel of the lucky box stops at the prize that was won', () => {
    const wheel = WndWelfareLucky.Ins;
    UIMgr.Ins.OpenWindow(WND.treasureLuckyBox);
    run(1000);
    const lit = [3, 8, 1].map(id => {
        Observer.dispatchEvent(EVT_LUCKY_BOX_PRIZE, id);
        run(4000);
        return [1, 2, 3, 4, 5, 6, 7, 8].filter(i => partN(wheel.curSkin, 'flicker', i)?.visible);
    });
    assert.deepEqual([s_auspicious_box.Ins.Query(3)?.pos, lit], [3, [[3], [8], [1]]]);
});
