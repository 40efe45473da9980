import assert from 'node:assert/strict';
import { test } from 'node:test';
import { NetMgr, Observer, UIMgr } from '#core';
import { EVT_SERVER_ENVELOPE_GONE, HB_TIME, SerTimeMgr, ui, VQComAttrMgr, WND } from '#game';
import { DropHbData, HBdropMgr, REInfo, s_red_envelope, WndREMini } from '#late';
import { run, tap } from '../../../../tools/dev/testStage';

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

test("the prompt for a guild's envelope stays until the grab has gone out", t => {
    let isOnline = false;
    t.mock.method(NetMgr, 'SendMsgToServer', () => isOnline);
    t.mock.method(VQComAttrMgr.Ins, 'QueryAmount', () => 1);
    t.mock.method(s_red_envelope.Ins, 'Query', () => ({ defaultnum: 5, totalmoney: 50, desc: '' }));
    ui.openFor(WND.guildEnvelopePrompt, REInfo.of({ id64RedEnvelope: 7, id64Owner: 9, u8State: 1, nEndTime: 4e9 }));
    run(600);
    const isOpenAfterTap = () => {
        tap(WndREMini.Ins.curSkin!.open);
        run(100);
        return UIMgr.Ins.IsWndOpn(WND.guildEnvelopePrompt);
    };
    assert.equal(isOpenAfterTap(), true);
    isOnline = true;
    run(3000);
    assert.equal(isOpenAfterTap(), false);
});
