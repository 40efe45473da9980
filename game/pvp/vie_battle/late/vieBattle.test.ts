import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setClock } from '#engine';
import { Observer } from '#core';
import { ATTR, DATA_SET, EVT_RELOGIN, SerTimeMgr, VQComAttrMgr } from '#game';
import { s_vie_battle, VieBattleMgr, VieBattlePosInfo } from '#late';

/** Seconds; a Tuesday noon by the server's clock. */
const START = Date.UTC(2027, 0, 5, 4) / 1000;
setClock(() => 0);
const setTime = (seconds: number) => SerTimeMgr.Ins.SetTimeDifValve(seconds);

setTime(START);
VQComAttrMgr.Ins.Update(ATTR.id, 7, DATA_SET.identity);
VQComAttrMgr.Ins.QueryDataSet(DATA_SET.identity)[ATTR.name] = '甲' as never;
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
    Observer.dispatchEvent(EVT_RELOGIN, true as never);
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
