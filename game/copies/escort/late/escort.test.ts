import assert from 'node:assert/strict';
import { beforeEach, test, type TestContext } from 'node:test';
import { Observer } from '#core';
import { EVT_RELOGIN, s_activity_instance, s_sys_open_limit, SerTimeMgr } from '#game';
import { CART, DartAmouontInfo, DartInfo, DartInfoMgr, ESCORT, getDartMoney, MsgVX, ROB, RobDartInfo } from '#late';
import '../../../../tools/dev/testStage';

const escort = DartInfoMgr.Ins;
const START = 100000;

function open(t: TestContext, now = START): { now: number } {
    const clock = { now };
    t.mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => clock.now);
    t.mock.method(s_sys_open_limit.Ins, 'getLev', () => 0);
    t.mock.method(s_activity_instance.Ins, 'isInTime', () => true);
    return clock;
}

beforeEach(() => Observer.dispatchEvent(EVT_RELOGIN, undefined as never));

test('a cart brings money by its quality, from the first level on', () => {
    for (const [level, quality, expected] of [
        [64, 3, 0],
        [200, 3, 77500],
        [70, 9, 217000],
        [70, 0, 46500],
    ])
        assert.equal(getDartMoney(level, quality), expected, `Level ${level}, quality ${quality}`);
});

test('at a stop the server is asked once, and again when no answer comes', t => {
    const clock = open(t),
        jump = t.mock.method(MsgVX, 'JumpDatrDot', () => ({ send() {} }));
    escort.parseDartInfo(DartInfo.of({ qua: 2, state: CART.running, timestamp: START }));
    for (const [seconds, state, asked] of [
        [59, ESCORT.moving, 0],
        [60, ESCORT.atStop, 1],
        [62, ESCORT.atStop, 1],
        [63, ESCORT.atStop, 2],
    ]) {
        clock.now = START + seconds;
        assert.deepEqual([escort.getDartState(), jump.mock.callCount()], [state, asked], `After ${seconds} s`);
    }
});

test('an award waits and a cart goes on though no escort is left; only then robbing is proposed', t => {
    open(t);
    escort.parseAmountInfo(DartAmouontInfo.of({ leftDartAmont: 0, leftRobAmount: 1 }));
    escort.parseRobInfos(12, [RobDartInfo.of({ idUser: 7 })]);
    for (const [state, expected, canRob] of [
        [CART.arrived, ESCORT.arrived, false],
        [CART.running, ESCORT.moving, false],
        [CART.idle, ESCORT.noneLeft, true],
    ] as const) {
        escort.parseDartInfo(DartInfo.of({ state, timestamp: START }));
        assert.deepEqual([escort.getDartState(), escort.canRob()], [expected, canRob], `Cart ${state}`);
    }
    assert.deepEqual([escort.getRobState(), escort.getRobTotalNum()], [ROB.allowed, 12]);
});
