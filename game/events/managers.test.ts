import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setClock } from '#engine';
import { Observer } from '#core';
import {
    BsnsSerInfoItem,
    BsnsSerInfoMgr,
    EVT_RELOGIN,
    EVT_SEASON_PASS_LEVEL_UP,
    s_week_activity,
    SerTimeMgr,
    type BsnsSerInfoMgrBase,
} from '#game';
import {
    ActRedoMgr,
    CelebrateDataMgr,
    CelebrateInfo,
    CelebrateInfoItem,
    d_swl_award_info,
    d_swl_lev_info,
    s_swl_lev,
    s_week_activity_order,
    SwjlMgr,
    SwlMgr,
    WeekActivityInfo,
    WeekActivityItem,
    WeekActivityMgr,
    s_server_merge_swjl,
} from '#late';

setClock(() => 0);
/** Noon by the server's clock in January 2027, whose first Monday is the 4th. */
const setDay = (day: number) => SerTimeMgr.Ins.SetTimeDifValve(Date.UTC(2027, 0, day, 4) / 1000);
const HALF_DAY = 43200;

test('activities of the week run on their days, and pay by steps', () => {
    const week = WeekActivityMgr.Ins,
        run = (actId: number, begWeekDay = 1, endWeekDay = 7, isOrderPerDay = false) =>
            WeekActivityInfo.of({ actId, begWeekDay, endWeekDay, isOrderPerDay });
    for (const row of [
        [21, '', '', 204, 1200],
        [32, '', '', 60, 0],
        [41, '', '', 0, 0],
        [48, '', '', 0, 0],
        [52, '', '', 213, 0],
    ])
        s_week_activity.Ins.parseItem(row);
    week.parseWeekActList([run(21, 1, 3), run(41), run(32), run(48), run(52)]);
    assert.deepEqual(
        week.getActArr(2).map(it => [it.typeId, it.btnType]),
        [
            [32, 1],
            [52, 1],
            [213, 2],
            [41, 1],
        ],
    );
    const left = (day: number) => (setDay(day), week.getLeftTime(21));
    assert.deepEqual([4, 6, 7].map(left), [2 * 86400 + HALF_DAY - 1200, HALF_DAY - 1200, 0]);
    setDay(10);
    assert.equal(week.getLeftTime(41), HALF_DAY);

    for (const [type, order] of [
        [41, 1],
        [41, 2],
        [41, 3],
    ])
        s_week_activity_order.Ins.parseItem([10 * type + order, type, order, 10 * order, 0]);
    const claimable = () => [1, 2, 3].filter(order => week.isCanGet(41, order));
    week.parseWeekActData(WeekActivityItem.of({ actId: 41, curOrder: 2, curVal: 20 }));
    assert.deepEqual(claimable(), [1, 2]);
    week.parseWeekActList([run(41, 1, 7, true)]);
    assert.deepEqual(claimable(), [2]);
});

test('the season pass ends with the month, and only a level gained in this login is celebrated', () => {
    for (let lev = 1; lev <= 5; lev++) s_swl_lev.Ins.parseItem([lev, lev, 100 * (lev - 1), 0, 0]);
    const pass = SwlMgr.Ins;
    let rises = 0;
    Observer.addEventListener(EVT_SEASON_PASS_LEVEL_UP, () => rises++);
    setDay(31);
    assert.equal(pass.left_time, HALF_DAY);
    pass.setLevInfo(d_swl_lev_info.of({ lev: 2, exp: 150 }));
    assert.deepEqual([pass.getNextLevReqExp(), pass.getMaxLevMoreExp(), rises], [50, 250, 0]);
    // The second gifts wait only once they are bought.
    for (const has_buy_unlocked of [false, true]) {
        pass.setAwardInfo(d_swl_award_info.of({ got_base_lev: 2, has_buy_unlocked, got_advance_lev: 0 }));
        assert.equal(pass.hasLevAwardCanGet(), has_buy_unlocked);
    }
    pass.setLevInfo(d_swl_lev_info.of({ lev: 5, exp: 400 }));
    assert.equal(pass.isMaxLev(), true);
    Observer.dispatchEvent(EVT_RELOGIN, true);
    assert.equal(pass.lev_info.lev, 0);
});

test('the carnival takes the next activities with each run, and its login gifts grow dearer', t => {
    const acts = BsnsSerInfoMgr.Ins;
    for (const type of [11063, 11065, 2563]) acts.UpdateNewVersion(type, 1);
    SwjlMgr.Ins['checkActIdx']();
    assert.deepEqual([SwjlMgr.Ins.getActIdx(), SwjlMgr.Ins.getActByTab(4), SwjlMgr.Ins.isOpen()], [3, 2563, true]);
    const bought = (count: number) => {
        acts.GetInfo(11063, true).curPrg1 = count;
        return [SwjlMgr.Ins.getBuyLoginCost()[1], SwjlMgr.Ins.isAllLoginBuy()];
    };
    assert.deepEqual([0, 2, 3].map(bought), [
        [0, false],
        [10888, false],
        [10888, true],
    ]);
    t.mock.method(s_server_merge_swjl.Ins, 'getByFlag', () => ({}));
    const packs = () => !!SwjlMgr.Ins.getItem();
    // After midnight nobody knows yet what is bought.
    assert.deepEqual([packs(), acts.ClearCacheInfo(), packs()], [true, undefined, false]);
    Observer.dispatchEvent(EVT_RELOGIN, true);
    assert.deepEqual([SwjlMgr.Ins.getActByTab(1), SwjlMgr.Ins.getCurActs()], [0, []]);
});

test('missed phases can be made up for until the one that the server names', () => {
    const step = Object.assign(new BsnsSerInfoItem(), { id: 281000, curPrg1: 2 });
    BsnsSerInfoMgr.Ins.GetInfo(281, true).vecItem = [step];
    const canRedo = (maxPhase: number) => {
        ActRedoMgr.Ins.parseInfo(281, maxPhase);
        return ActRedoMgr.Ins.canRedo(281);
    };
    assert.deepEqual([ActRedoMgr.Ins.canRedo(281), canRedo(2), canRedo(3)], [false, false, true]);
});

test('a celebration keeps the activities of each day apart; the first one answers for all', () => {
    const mgr = CelebrateDataMgr.Ins,
        add = (id: number, ...types: number[]) => {
            const celebration = new CelebrateInfo(id),
                day = new CelebrateInfoItem(10 * id, 3);
            celebration.AddItemTbl(day);
            for (const eActivityId of types) celebration.AddActivityItemInfo(day.idCelebrateTbl, { eActivityId });
            mgr.AddCelebreateInfo(celebration);
            return day.bsDataInfoMgr;
        };
    const first = add(1),
        second = add(2, 500);
    assert.deepEqual([mgr.HasActivity(500), mgr.HasActivity(501), mgr.GetDataMgr(500) === first], [3, -1, true]);
    assert.equal(mgr.GetInfo(500), null);
    assert.ok(mgr.GetInfo(500, true));
    first.Lock(500);
    second.Lock(500);
    const locked = (): BsnsSerInfoMgrBase | null => mgr.GetDataMgrLocked();
    assert.equal(locked(), first);
    mgr.UnLock();
    assert.equal(locked(), second);
    mgr.ClearCelebrateInfo();
    assert.deepEqual([mgr.GetCelebrateInfo(), mgr.HasActivity(500)], [null, -1]);
});
