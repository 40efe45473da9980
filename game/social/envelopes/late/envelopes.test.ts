import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Observer } from '#core';
import { EVT_SERVER_ENVELOPE_GONE, HB_TIME, SerTimeMgr } from '#game';
import { DropHbData, HBdropMgr } from '#late';
import { run } from '../../../../tools/dev/testStage';

test('who shows the envelopes hears when one has run out', t => {
    let now = 1e9,
        gone = 0;
    t.mock.getter(SerTimeMgr.Ins, 'NowRel', () => now);
    Observer.addEventListener(EVT_SERVER_ENVELOPE_GONE, () => gone++);
    const pass = (seconds: number) => {
        now += seconds * 1000;
        run(seconds * 1000);
    };
    const ends = (now + HB_TIME) / 1000;
    HBdropMgr.Ins.setAll([5, 20].map(seconds => DropHbData.of({ hbid: seconds, nType: 1, time: ends + seconds })));
    pass(4);
    assert.deepEqual([gone, HBdropMgr.Ins.getTotalHBArr().length], [0, 2]);
    pass(3);
    assert.deepEqual([gone, HBdropMgr.Ins.getTotalHBArr().length], [1, 1]);
    pass(20);
    assert.deepEqual([gone, HBdropMgr.Ins.getTotalHBArr().length], [2, 0]);
});
