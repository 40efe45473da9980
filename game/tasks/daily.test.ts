import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ActiveEquip, ActiveSysMgr, Config, LIVENESS, LOOP_KIND, LoopAchieveInfo, LoopAchieveMgr, s_active_equip, SerTimeMgr } from '#game';

test('the points between two liveness records count the levels that were passed', t => {
    t.mock.method(s_active_equip.Ins, 'QueryItem', (_type: number, lev: number) => (lev ? { expReq: 50 * lev } : undefined));
    t.mock.method(s_active_equip.Ins, 'QueryTypeArr', () => [[1], [2], [3], [4]]);
    const at = (lev: number, activeValue: number) => ActiveEquip.of({ equipType: LIVENESS.godEquipment, lev, activeValue });
    const cases: [old: ActiveEquip | undefined, now: ActiveEquip, gain: number][] = [
        [at(2, 30), at(2, 45), 15],
        [at(2, 30), at(3, 10), 80],
        [at(2, 30), at(4, 10), 230],
        [at(3, 0), at(2, 90), 0],
        [at(4, 0), at(2 ** 32 - 1, 0), 200],
        [undefined, at(1, 20), 20],
    ];
    for (const [old, now, gain] of cases) assert.equal(ActiveSysMgr.Ins.difExp(old, now), gain);
});

test('a loop activity that has ended matches no query', t => {
    const loops = LoopAchieveMgr.Ins,
        ending = (order: number, seconds: number) =>
            LoopAchieveInfo.of({ type: 2, group: 1, order, endTime: SerTimeMgr.Ins.NowRelSec + seconds });
    const infos = [ending(1, -5), ending(2, 600)];
    t.mock.method(loops, 'getInfos', () => infos);
    assert.equal(loops.getValidInfo(2)?.order, 2);
    assert.deepEqual([loops.getLeftTime(2, 1, 1), loops.getLeftTime(3), loops.getLeftTime(2) > 590], [0, 0, true]);
});

test('where payment is hidden, a loop activity that sells packages lights and opens nothing', t => {
    const info = LoopAchieveInfo.of({ type: LOOP_KIND.packages, group: 1, order: 1, endTime: SerTimeMgr.Ins.NowRelSec + 600 }),
        runs = () => [LoopAchieveMgr.Ins.hasRunning(), LoopAchieveMgr.Ins.getLeftTimeToHide(info.type, info.group) > 0];
    t.mock.method(LoopAchieveMgr.Ins, 'getInfos', () => [info]);
    assert.deepEqual(runs(), [true, true]);
    Config.NOT_SHOW_PAY = true;
    assert.deepEqual(runs(), [false, false]);
    Config.NOT_SHOW_PAY = false;
});
