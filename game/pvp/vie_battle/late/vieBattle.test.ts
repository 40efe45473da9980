import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setClock } from '#engine';
import { Observer } from '#core';
import { ATTR, DATA_SET, EVT_RELOGIN, SerTimeMgr, VQActivityMapMgr, VQComAttrMgr } from '#game';
import { s_vie_battle, VieBattleMgr, VieBattlePosInfo, VQSSJSMgr } from '#late';

/** Seconds; a Tuesday noon by the server's clock. */
const START = Date.UTC(2027, 0, 5, 4) / 1000;
setClock(() => 0);
const setTime = (seconds: number) => SerTimeMgr.Ins.SetTimeDifValve(seconds);

setTime(START);
function logIn(): void {
    VQComAttrMgr.Ins.Update(ATTR.id, 7, DATA_SET.identity);
    VQComAttrMgr.Ins.QueryDataSet(DATA_SET.identity)[ATTR.name] = '甲' as never;
}
logIn();
s_vie_battle.Ins.parseItem([3, '南野祭壇', 4, 0, 0, '', 30]);
s_vie_battle.Ins.parseItem([255, '共用祭壇', 2, 0, 0, '', 5]);
const mgr = VieBattleMgr.Ins;

test('the common altar shows the player once he holds it, and adds to all scores; an altar of his own comes first', () => {
    mgr.SetCurScore(10, 20, 30, 0);
    assert.deepEqual([mgr.GetPosInfoById(255), mgr.getCurZLPos(), mgr.GetCurZLQuality(), mgr.PersonScore], [undefined, -1, 1, 10]);
    mgr.SetCurScore(10, 20, 30, START - 400);
    assert.deepEqual([mgr.GetPosInfoById(255)?.szName, mgr.getCurZLPos(), mgr.GetCurZLName()], ['甲', 255, '共用祭壇']);
    assert.deepEqual([mgr.PersonScore, mgr.WeekScore, mgr.GuildScore], [20, 30, 40]);
    mgr.SetPosInfoDic(VieBattlePosInfo.of({ u8Pos: 3, idUser: 7, szName: '乙' }));
    assert.equal(mgr.getCurZLPos(), 255);
    mgr.SetPosInfoDic(VieBattlePosInfo.of({ u8Pos: 3, idUser: 7, szName: '甲' }));
    assert.equal(mgr.GetCurZLName(), '南野祭壇');
    Observer.dispatchEvent(EVT_RELOGIN, true);
    assert.deepEqual([mgr.getCurZLPos(), mgr.PersonScore], [-1, 0]);
});

test('scores are hidden from Sunday night to Monday noon', () => {
    const hour = (day: number, hours: number, minutes = 0) => Date.UTC(2027, 0, day, hours - 8, minutes) / 1000;
    for (const [time, shown] of [
        [hour(3, 22, 59), true],
        [hour(3, 23), false],
        [hour(4, 10, 59), false],
        [hour(4, 11), true],
        [hour(5, 3), true],
    ] as const) {
        setTime(time);
        assert.equal(mgr.getIsShowJiFen(), shown, new Date(time * 1000).toISOString());
    }
});

test("the altars are open twice a day, by the server's clock, and the next period is the one to come", () => {
    const rules = VQSSJSMgr.Ins;
    for (const [hours, minutes, seconds, isOpen, opens, next] of [
        [12, 29, 59, false, 19, 12],
        [12, 30, 0, true, 12, 19],
        [13, 0, 0, false, 19, 19],
        [19, 29, 59, true, 19, 19],
        [19, 30, 0, false, 19, 12],
    ] as const) {
        setTime(Date.UTC(2027, 0, 5, hours - 8, minutes, seconds) / 1000);
        const [open, hour, , , , begin, end] = rules.CheckTime();
        assert.deepEqual([open, hour, (end - begin) / 60000, rules.NextRund()[0]], [isOpen, opens, 30, next], `${hours}:${minutes}`);
    }
});

test('a fight against the guards is followed by its lock and comes back; without a record the first stage waits', () => {
    const rules = VQSSJSMgr.Ins,
        noon = Date.UTC(2027, 0, 5, 4, 40) / 1000,
        fight = (at: number, bought: number) => VQActivityMapMgr.Ins.SetActivityData(41, 5, 4, bought, at, 7, 0, at, 0, false, 9);
    setTime(noon);
    assert.deepEqual([rules.IsMapMax, rules.MaxMapId, rules.CurMapId, rules.getRecoveryTime(), rules.GetXZTime(41)], [true, -1, 0, 0, 0]);
    fight(noon - 60, 2);
    assert.deepEqual([rules.CurMapId, rules.MaxMapId, rules.CostMoney, rules.GetXZTime(41)], [7, 9, 100, 0]);
    assert.equal(rules.getNearCloseTime(3, 41), Date.UTC(2027, 0, 5, 5) / 1000);
    logIn();
    mgr.SetPosInfoDic(VieBattlePosInfo.of({ u8Pos: 3, idUser: 7, szName: '甲' }));
    assert.equal(rules.GetXZTime(41), 120);
    fight(noon - 86400, 0);
    assert.equal(rules.getNearCloseTime(3, 41), 0);
});
