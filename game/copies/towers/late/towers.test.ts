import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ACT_TYPE, GloryFormation, GMPkFormationMgr, s_activity_instance } from '#game';
import { SendaiTowerMgr, TRIAL_TEAMS, WndGodTrialElement } from '#late';
import '../../../../tools/dev/testStage';

test('a team of the god trial lacks a god only once its formation is known', () => {
    const towers = SendaiTowerMgr.Ins;
    assert.equal(towers.IsSetPos(), true);
    GMPkFormationMgr.Ins.SetInfo(GloryFormation.of({ ftype: TRIAL_TEAMS[0] }));
    assert.equal(towers.IsSetPos(), false);
});

test('the automatic fights of an element tower go on in that one only', t => {
    const tower = WndGodTrialElement.Ins;
    for (const check of ['isOpenToday', 'canFightByType'] as const) t.mock.method(SendaiTowerMgr.Ins, check, () => true);
    for (const type of [ACT_TYPE.fireTrial, ACT_TYPE.waterTrial]) s_activity_instance.Ins.parseItem([type]);
    tower.openFor(ACT_TYPE.fireTrial);
    const isOn = [ACT_TYPE.fireTrial, ACT_TYPE.waterTrial].map(type => {
        tower['auto'].BegToLsn();
        tower.openFor(type);
        return tower.getAutoBoss();
    });
    assert.deepEqual(isOn, [true, false]);
});
