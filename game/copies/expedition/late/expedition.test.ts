import assert from 'node:assert/strict';
import { test } from 'node:test';
import { BattleMgr, s_map, UIFlyWndMgr } from '#game';
import { VQExpeditionMgr } from '#late';
import { TEXT } from '#texts';
import '../../../../tools/dev/testStage';

test('a floor that needs a higher level says so, and no fight begins by itself any more', t => {
    const run = VQExpeditionMgr.Ins,
        told = t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', () => {}).mock,
        asked = t.mock.method(BattleMgr.Ins, 'ReqBattleBoss', () => true).mock;
    s_map.Ins.parseItem([run.CurActMapId, '第1層', 1, 85, 0, 88, ...Array(13).fill(0)]);
    run.autoFight = true;
    run.ReqFight();
    assert.deepEqual([told.calls[0]?.arguments, asked.callCount(), run.autoFight], [[TEXT.floorNeedsLevel, 85], 0, false]);
});
