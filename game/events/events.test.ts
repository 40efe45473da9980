import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ATTR, BsnsSerInfoMgr, GeneralLotteryItem, GeneralLotteryMgr, SerTimeMgr, VQComAttrMgr } from '#game';
import {
    ActivityMgr,
    EightDayRechargeMgr,
    FESTIVAL,
    FestivalActMgr,
    getValueMsg,
    LimitItem,
    MainLineMapActItem,
    MainLineMapActMgr,
    s_timelimit_package,
    WndFestActLottery,
} from '#late';

test('the offers of the first eight days end with their day, the one at a fixed price with the last', t => {
    const mgr = EightDayRechargeMgr.Ins,
        today = SerTimeMgr.Ins.getLeftTimeToday();
    const left = (openDay: number) => {
        BsnsSerInfoMgr.Ins.OpenDay = openDay;
        return [0, 2, 3].map(day => mgr.GetLeftTime(day));
    };
    assert.deepEqual([3, 8, 9].map(left), [
        [5 * 86400 + today, 0, today],
        [today, 0, 0],
        [0, 0, 0],
    ]);
    BsnsSerInfoMgr.Ins.OpenDay = 1;
    t.mock.method(VQComAttrMgr.Ins, 'Query', (id: number) => (id === ATTR.eightDayTaken ? 0b111111110 : 0));
    assert.equal(mgr.IsShow(), false);
});

test('a package is on offer until its time is over or it is bought, and a new offer takes its place', t => {
    let life = 60;
    t.mock.method(s_timelimit_package.Ins, 'GetLimiTime', () => life);
    const mgr = ActivityMgr.Ins,
        offer = (packageIndex: number) => LimitItem.of({ packageIndex, buyFlag: false, bgTime: SerTimeMgr.Ins.NowRelSec }),
        offered = () => mgr.GetlimitTypeArr().map(it => it.packageIndex);
    [1, 2].forEach(index => mgr.UpdLimistInfo(offer(index)));
    mgr.UpdBuyFlag(1, true);
    assert.deepEqual([offered(), mgr.GetLimitItemIn(0, 5, 3)?.packageIndex], [[2], 2]);
    mgr.UpdLimistInfo(offer(1));
    assert.deepEqual(offered(), [2, 1]);
    life = 0;
    assert.equal(mgr.HasBuyAll(), true);
    assert.deepEqual(
        [12, 14, 19, 23].map(hour => mgr.getTdesc(hour)),
        ['12:00-13:59', '', '18:00-19:59', '21:00-23:59'],
    );
});

test('gifts of a ladder are claimed in order, the second ones once their package is bought', () => {
    const mgr = MainLineMapActMgr.Ins,
        record = { taskType: 1, group: 1, curOrder: 3, normalGetOrder: 1 };
    mgr.parseMapActData([MainLineMapActItem.of(record)]);
    assert.deepEqual(
        [1, 2, 3, 4].map(step => mgr.canGetNormalGift(1, step)),
        [false, true, true, false],
    );
    assert.equal(mgr.canGetRechargeGift(1, 1), false);
    mgr.parseMapActData([MainLineMapActItem.of({ ...record, isRecharge: true })]);
    assert.equal(mgr.canGetRechargeGift(1, 1), true);
});

test('without its activities no part of a festival runs, and an unknown activity has no text', () => {
    assert.deepEqual(
        [0, 1, 5, 11, 12].map(tab => FestivalActMgr.Ins.isActValid(tab)),
        [false, false, false, false, false],
    );
    assert.equal(getValueMsg(123456, 5), '');
});

test('a free draw of the festival’s wheel is known by its number, or by the time at which it came back', t => {
    t.mock.method(BsnsSerInfoMgr.Ins, 'IsValid', () => true);
    t.mock.method(VQComAttrMgr.Ins, 'QueryAmount', () => 0);
    const canDraw = (freeNum: number, backIn: number) => {
        const freeNumRecoverTime = SerTimeMgr.Ins.NowRelSec + backIn;
        GeneralLotteryMgr.Ins.SetInfo([GeneralLotteryItem.of({ lotteryType: FESTIVAL.lottery, freeNum, freeNumRecoverTime })]);
        return WndFestActLottery.Ins['canDraw'](1);
    };
    assert.equal(WndFestActLottery.Ins['canDraw'](1), true, 'Before the first draw there may be no record');
    assert.deepEqual([canDraw(1, 60), canDraw(0, 60), canDraw(0, -1)], [true, false, true]);
});
