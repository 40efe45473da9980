import assert from 'node:assert/strict';
import { test } from 'node:test';
import { UIMgr } from '#core';
import { ui, WND } from '#game';
import { run } from '../../../tools/dev/testStage';

test('experience goes over for five seconds', () => {
    ui.openFor(WND.tutorTransferProgress, 0);
    run(4800);
    assert.ok(UIMgr.Ins.IsWndOpn(WND.tutorTransferProgress));
    run(400);
    assert.ok(!UIMgr.Ins.IsWndOpn(WND.tutorTransferProgress));
});
