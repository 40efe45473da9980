import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Observer } from '#core';
import {
    ACTID2ACTINDEX,
    ACTID2ACTTYPE,
    ActivityObserver,
    allCfgData,
    AsyncCacheBase,
    AsyncDataProxy,
    BsnsSerFlag,
    BsnsSerInfoItem,
    BsnsSerInfoMgr,
    bus_list_ser,
    Config,
    DAY_MS,
    getDayLeftTime,
    SerTimeMgr,
    s_vzmonster,
    UserDataMgr,
} from '#game';

const mgr = BsnsSerInfoMgr.Ins;

/** An announced activity whose steps have these first targets. */
function announce(type: number, goals: number[], getType = 2): BsnsSerInfoItem[] {
    mgr.UpdateNewVersion(type, 1);
    const info = mgr.GetInfo(type, true);
    info.startTime = SerTimeMgr.Ins.NowRelSec;
    info.totalTime = 100;
    info.vecItem = goals.map((maxPrg1, i) => Object.assign(new BsnsSerInfoItem(), { id: type * 1000 + i, getType, maxPrg1 }));
    return info.vecItem;
}

const progress = (type: number, prg: number, taken = 0) => mgr.UpdateUserItem(type, type * 1000, prg, 0, 0, false, taken, 0, 0);

test('a step is claimable by the rule of its activity type', () => {
    const can = (type: number, fields: Partial<BsnsSerInfoItem>) =>
        Object.assign(new BsnsSerInfoItem(), { id: type * 1000 + 3 }, fields).canGet;
    const done = { curPrg1: 5, curPrg2: 0, curPrg3: 0, maxPrg1: 5 };
    assert.deepEqual(
        [
            can(6, done),
            can(6, { ...done, maxPrg3: 1 }),
            can(6, { ...done, hasGet: true }),
            can(6, {}),
            can(168, { curPrg1: 5, maxPrg1: 5, maxPrg2: 9 }),
            can(241, {}),
            can(241, { curPrg1: 1 }),
            can(2110, { extPrg: 4, maxPrg1: 4 }),
            can(2030, { extPrg: 4, maxPrg2: 4 }),
            can(618, { ...done, maxPrg3: 9 }),
        ],
        [true, false, false, false, true, true, false, true, false, true],
    );
    assert.deepEqual([ACTID2ACTTYPE(146003), ACTID2ACTINDEX(146003), ACTID2ACTTYPE(146500)], [146, 3, 147]);
});

test('progress marks what is claimed, and the status follows the steps', () => {
    const [a, b] = announce(610, [1, 5]);
    assert.equal(mgr.GetStatus(610), 3);
    progress(610, 2, 1);
    assert.deepEqual([a.hasGet, b.hasGet, mgr.GetStatus(610), mgr.GetFirstGetIndex(610)], [true, false, 1, 1]);
    progress(610, 5, 1);
    assert.deepEqual([mgr.GetStatus(610), mgr.IsCanGet(610), mgr.IsCanGet(610000)], [2, true, false]);
    progress(610, 5, 3);
    assert.deepEqual([mgr.GetStatus(610), mgr.isAllGot(610), mgr.GetStatus(1)], [4, true, -1]);
    const fund = announce(500, [0, 0]),
        four = announce(241, [9]),
        self = announce(609, [3, 6], 1);
    progress(500, 0, 1);
    progress(241, 1);
    progress(609, 4);
    assert.deepEqual(
        [...fund, ...four, ...self].map(it => it.hasGet),
        [false, true, true, true, false],
    );
});

test('content is wanted again for a newer version, after a relogin and on a new day', () => {
    mgr.UpdateNewVersion(700, 3);
    mgr.UpdateUpdVesion(700);
    assert.equal(mgr.NeedRefreshContent(700), false);
    mgr.UpdateNewVersion(700, 4);
    assert.equal(mgr.NeedRefreshContent(700), true);
    mgr.UpdateUpdVesion(700);
    mgr.setDays(7, 0);
    SerTimeMgr.Ins.TimeDifValve += 2 * DAY_MS;
    Observer.dispatchEvent(6 as number, true);
    assert.deepEqual([mgr.NeedRefreshContent(700), mgr.NeedRefreshContent(701), mgr.isOverEDay], [true, false, true]);
    assert.deepEqual([mgr.OpenDay, mgr.MixDay], [9, 0]);
    Observer.dispatchEvent(4 as number, true);
    assert.deepEqual([mgr.OpenDay, mgr.IsValid(700)], [0, true]);
});

test('a day that the server pushes at midnight counts once, though the clock here is behind', () => {
    SerTimeMgr.Ins.TimeDifValve += SerTimeMgr.Ins.getLeftTimeToday() * 1000 - 1000;
    mgr.setDays(7, 3);
    for (let told = 0; told < 2; told++) mgr.setDays(8, 4);
    SerTimeMgr.Ins.TimeDifValve += 2000;
    Observer.dispatchEvent(6 as number, true);
    assert.deepEqual([mgr.OpenDay, mgr.MixDay], [8, 4]);
});

test('a seen activity loses its mark and notifies the red dots once', t => {
    const notify = t.mock.method(BsnsSerFlag.Ins, 'Notify', () => {});
    t.mock.method(UserDataMgr.Ins, 'SetData', (id: number, value: number) => {
        UserDataMgr.prototype.SetData.call(UserDataMgr.Ins, id, value, false);
    });
    mgr.UpdateNewVersion(701, 2);
    assert.equal(mgr.GetFlag(701), true);
    for (const type of [0, 701, 701]) mgr.UpdateLogVersion(type);
    assert.deepEqual([notify.mock.callCount(), mgr.GetFlag(701)], [1, false]);
    mgr.SetFlag(701, true);
    assert.equal(mgr.GetFlag(701), true);
});

test('hidden payment hides its activities, and merged servers have types of their own', () => {
    announce(2030, [1]);
    Config.NOT_SHOW_PAY = true;
    assert.deepEqual([mgr.IsValid(2030), mgr.GetInfo(2030), !!mgr.GetInfo(2030, true)], [false, null, true]);
    Config.NOT_SHOW_PAY = false;
    assert.deepEqual([mgr.MixOrder(), mgr.GetRealAct(149)], [1, 149]);
    mgr.UpdateNewVersion(250, 1);
    assert.deepEqual([mgr.MixOrder(), mgr.GetRealAct(162), mgr.GetRealAct(7)], [3, 200, 7]);
});

test('group progress reaches the steps inside another activity and is announced', () => {
    const seen: number[] = [],
        on = () => {
            seen.push(2111);
        };
    mgr.GetInfo(2500, true).vecItem = [2110, 2111, 2111].map((type, i) => Object.assign(new BsnsSerInfoItem(), { id: type * 1000 + i }));
    ActivityObserver.addEventListener(2111, on);
    mgr.updGroup(2111, 6);
    mgr.updGroup(2112, 6);
    assert.deepEqual([mgr.GetInfo(2500)!.vecItem.map(it => it.extPrg || 0), seen], [[0, 6, 6], [2111]]);
    ActivityObserver.removeEventListener(2111, on);
});

test('times left end with the activity, the shop day or the server day', () => {
    announce(702, [1]);
    SerTimeMgr.Ins.TimeDifValve += 40000;
    assert.ok(Math.abs(mgr.GetLeftTime(702) - 60) <= 1);
    SerTimeMgr.Ins.TimeDifValve += 90000;
    assert.deepEqual([mgr.GetLeftTime(702), mgr.GetLeftTime(703)], [0, 0]);
    mgr.OpenDay = 3;
    assert.equal(getDayLeftTime(4) - getDayLeftTime(3), 86400);
    assert.equal(getDayLeftTime(1), 0);
});

test('lists put steps to claim first; groups show what runs, with their rankings', () => {
    const step = (id: number, fields: object) =>
        Object.assign(new BsnsSerInfoItem(), { id: 6000 + id, curPrg1: 0, curPrg2: 0, curPrg3: 0 }, fields);
    const steps = [step(1, { hasGet: true }), step(2, { maxPrg1: 9 }), step(3, { maxPrg1: 4 }), step(4, {})];
    assert.deepEqual(
        steps.sort(mgr.sortDoneDesc).map(it => it.id),
        [6004, 6003, 6002, 6001],
    );
    allCfgData.bus_list_ser_json = {
        bus_list_ser: [
            [702, 3],
            [-93, 3],
            [999, 3],
            [998, 4],
        ],
    };
    bus_list_ser.Ins.Init('bus_list_ser_json', 'bus_list_ser');
    assert.deepEqual(
        [3, 4].map(group => bus_list_ser.Ins.QueryAll(group).map(it => it.id)),
        [[702, -93], []],
    );
});

test('only missing rows are fetched, and the callback always comes', t => {
    const asked: any[] = [],
        table = s_vzmonster.Ins;
    t.mock.method(AsyncDataProxy.Ins, 'SafeReq', (request: any) => {
        asked.push(request);
        return true;
    });
    table.Insert([[1, 'a']]);
    let calls = 0;
    AsyncCacheBase.Ins.GetData({ s_vzmonster: [1] }, () => {
        calls++;
    });
    AsyncCacheBase.Ins.GetData({ s_vzmonster: [1, 2] }, () => {
        calls++;
    });
    assert.deepEqual([calls, decodeURIComponent(asked[0].srcInfo.info)], [1, '{"s_vzmonster":[2]}']);
    asked[0].cbFunc({
        s_vzmonster: [
            [2, 'b'],
            [2, 'c'],
        ],
    });
    AsyncCacheBase.Ins.GetData({ s_vzmonster: [2, 3] }, () => {
        calls++;
    });
    asked[1].cbFunc(null);
    assert.deepEqual([calls, table.Query(2), table.QuerySet(2)?.length, table.Query(3)], [3, [2, 'b'], 2, undefined]);
});
