import assert from 'node:assert/strict';
import { test } from 'node:test';
import { GloryFormation, GMPkFormationMgr } from '#game';
import { SendaiTowerMgr, TRIAL_TEAMS } from '#late';
import '../../../../tools/dev/testStage';

test('a team of the god trial lacks a god only once its formation is known', () => {
    const towers = SendaiTowerMgr.Ins;
    assert.equal(towers.IsSetPos(), true);
    GMPkFormationMgr.Ins.SetInfo(GloryFormation.of({ ftype: TRIAL_TEAMS[0] }));
    assert.equal(towers.IsSetPos(), false);
});
