import assert from 'node:assert/strict';
import { beforeEach, test, type TestContext } from 'node:test';
import { Observer, UIMgr } from '#core';
import { EVT_RELOGIN, s_activity_instance, s_sys_open_limit, SerTimeMgr, WND } from '#game';
import { CART, DartAmouontInfo, DartInfo, DartInfoMgr, ESCORT, getDartMoney, MsgQOLM, MsgVX, ROB, RobDartInfo, WndDartRob } from '#late';
import { run } from '../../../../tools/dev/testStage';

const escort = DartInfoMgr.Ins;
const START = 100000;

function open(t: TestContext, now = START): { now: number } {
    const clock = { now };
    t.mock.getter(SerTimeMgr.Ins, 'NowRelSec', () => clock.now);
    t.mock.method(s_sys_open_limit.Ins, 'getLev', () => 0);
    t.mock.method(s_activity_instance.Ins, 'isInTime', () => true);
    return clock;
}

beforeEach(() => Observer.dispatchEvent(EVT_RELOGIN, true));

test('a cart brings money by its quality, from the first level on', () => {
    for (const [level, quality, expected] of [
        [64, 3, 0],
        [200, 3, 77500],
        [70, 9, 217000],
        [70, 0, 46500],
    ])
        assert.equal(getDartMoney(level, quality), expected, `Level ${level}, quality ${quality}`);
});

test('at a stop the server is asked once, and again after a while, also if its answer leaves the cart there', t => {
    const clock = open(t),
        jump = t.mock.method(MsgVX, 'JumpDatrDot', () => ({ send() {} }));
    for (const [seconds, state, asked] of [
        [59, ESCORT.moving, 0],
        [60, ESCORT.atStop, 1],
        [62, ESCORT.atStop, 1],
        [63, ESCORT.atStop, 2],
    ]) {
        clock.now = START + seconds;
        escort.parseDartInfo(DartInfo.of({ qua: 2, state: CART.running, timestamp: START }));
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

test('the rob list asks for the carts of its page, and for another page when the last cart there is gone', t => {
    const asked: number[][] = [],
        come = (total: number, count: number) => {
            escort.parseRobInfos(
                total,
                Array.from({ length: count }, (_, i) => RobDartInfo.of({ idUser: i + 1 })),
            );
            run(100);
        };
    open(t);
    t.mock.method(MsgQOLM, 'QueryDartInfos', (...places: number[]) => ({ send: () => asked.push(places) }));
    UIMgr.Ins.OpenWindow(WND.escortRobList);
    run(500);
    come(11, 5);
    for (const count of [5, 1]) {
        WndDartRob.Ins['pager'].turn(1);
        come(11, count);
    }
    come(10, 0);
    assert.deepEqual(asked, [
        [0, 4],
        [5, 9],
        [10, 10],
        [5, 9],
    ]);
});
