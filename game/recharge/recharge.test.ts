import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { InBuffer, Long, Message, Observer, OutBuffer, UIMgr, WND_INFO, type Field, type Reply } from '#core';
import {
    AchieveMgr,
    AddRmbMgr,
    ATTR,
    BsnsSerInfoItem,
    BsnsSerInfoMgr,
    ChargeActMgr,
    ChkOpnCZ,
    Config,
    EVT_PAY_STATE,
    EVT_RELOGIN,
    Flag,
    FLAG,
    GOAL,
    MsgRMBThread,
    PRIVILEGE,
    PrivilegeMgr,
    s_achieve,
    s_privilege,
    SDKProxy,
    SerTimeMgr,
    UpdPayWnd,
    VQComAttrMgr,
    WND,
    WndConfirm,
} from '#game';
import { ActThreeFlag, stepOfGoal, WndChargeItem, WndZxVipSeven } from '#late';
import { run } from '../../tools/dev/testStage';
import { loadTables } from '../../tools/standin/game/tables';

loadTables();

test('an order is sent once in half a second, and asked about five seconds after the last one', t => {
    const orders = t.mock.method(MsgRMBThread, 'CreateQueryOrder'),
        checks = t.mock.method(MsgRMBThread, 'CreateCheckOrder'),
        told = t.mock.method(WndConfirm.Ins, 'openFor', () => {});
    t.mock.method(Message.prototype, 'send', () => true);
    run(1000);
    assert.deepEqual(
        [AddRmbMgr.Ins.PrepareToBuy2(1), AddRmbMgr.Ins.PrepareToBuy2(1), AddRmbMgr.Ins.PrepareToBuy2(12345)],
        [true, false, false],
    );
    assert.deepEqual([orders.mock.callCount(), told.mock.callCount()], [1, 1]);
    run(500);
    assert.equal(AddRmbMgr.Ins.PrepareToBuy2(1), true);

    AddRmbMgr.Ins.DelayCheckBegin(Long.fromNumber(7));
    run(2000);
    AddRmbMgr.Ins.DelayCheckBegin(Long.fromNumber(8));
    run(12000);
    assert.deepEqual(
        checks.mock.calls.map(call => call.arguments[0].toNumber()),
        [8],
    );
});

function tell<A extends unknown[]>({ fields, handle }: Reply<A>, ...values: A): void {
    const w = new OutBuffer(99);
    (fields as Field<unknown>[]).forEach((field, i) => field.write(w, values[i]));
    handle(new InBuffer(w.buffer));
}
/** Orders have more digits than a number holds. */
const orderId = (order: number) => new Long(order, 0x7fffffff);
const tellState = (order: number, state: number) => tell(MsgRMBThread.reply2, 900, state, 0, 0, orderId(order), 1, 1, 600, 'T1');

test('each wish opens one payment, however often the server tells its order', t => {
    const { Ins } = AddRmbMgr,
        opened = t.mock.method(SDKProxy.Ins, 'Pay', () => {}),
        tellOrder = (order: number, pkg: number) => tell(MsgRMBThread.reply6, orderId(order), 99, pkg, 1, String(order));
    t.mock.method(Message.prototype, 'send', () => true);
    t.mock.method(WndConfirm.Ins, 'openFor', () => {});
    const want = (pkg: number) => {
        Ins.endPayLock();
        run(600);
        assert.equal(Ins.PrepareToBuy2(pkg), true);
    };
    want(1);
    tellOrder(61, 1);
    // The player had asked twice on a slow line, and has cancelled the first payment by now.
    Ins.endPayLock();
    for (const order of [61, 62]) tellOrder(order, 1);
    want(2);
    // The first order comes again, now that the player wants something else.
    tellOrder(61, 1);
    tellOrder(63, 2);
    // The server hands out an order that nobody has paid.
    want(2);
    tellOrder(63, 2);
    want(1);
    tellState(64, 5);
    tellOrder(64, 1);
    // The player changes his mind before the server has answered.
    want(1);
    want(2);
    tellOrder(65, 1);
    tellOrder(66, 2);
    // On another server, where the last payment holds back nothing.
    Ins.awaitCredit();
    Observer.dispatchEvent(EVT_RELOGIN, true);
    want(1);
    tellOrder(64, 1);
    // The server may have an order of which this page knows nothing.
    tellOrder(67, 3);
    assert.deepEqual(
        opened.mock.calls.map(({ arguments: [order] }) => order!.split('-')[1]),
        ['61', '63', '63', '66', '64', '67'],
    );
});

test('a paid order is confirmed and reported once, however often the server tells it', t => {
    const confirmed = t.mock.method(AddRmbMgr.Ins, 'OrderRet', () => {});
    tellState(71, 1);
    for (const order of [71, 71, 72]) tellState(order, 5);
    assert.deepEqual(
        confirmed.mock.calls.map(call => call.arguments[0]),
        [false, true, true],
    );
});

test('only the first card that defines a privilege grants it, and only while it runs', t => {
    const now = 1_700_000_000,
        ends: Record<number, number> = { [ATTR.level]: 100, [ATTR.privilegeCardEnd]: now - 1, [ATTR.weekCardEnd]: now + 60 };
    t.mock.getter(SerTimeMgr.prototype, 'NowRelSec', () => now);
    t.mock.method(VQComAttrMgr.Ins, 'Query', (attr: number, none: unknown) => ends[attr] ?? none);
    t.mock.method(s_privilege.Ins, 'isOpen', () => true);
    const cards = PrivilegeMgr.Ins,
        value = () => [
            cards.GetParam(PRIVILEGE.offlineExp),
            cards.GetParam(PRIVILEGE.mapAttempts),
            cards.HasHasPrivilege(PRIVILEGE.chapterClear),
        ];
    assert.deepEqual(value(), [2000, 0, false]);
    assert.equal(cards.GetParam(PRIVILEGE.mapAttempts, true), 10);
    ends[ATTR.privilegeCardEnd] = now + 60;
    assert.deepEqual(value(), [2000, 10, true]);
});

test('the first recharge’s banner comes back at the next of its levels, once', () => {
    let level = 38;
    const levels = mock.method(VQComAttrMgr.Ins, 'Query', (attr: number, none: unknown) => (attr === ATTR.level ? level : none)),
        shown = mock.method(ChargeActMgr.Ins, 'resetClick');
    ChargeActMgr.Ins.onLoginEnd();
    const rise = (to: number) => {
        level = to;
        (ChargeActMgr.Ins as unknown as { onTeamLevChg(): void }).onTeamLevChg();
        return shown.mock.callCount();
    };
    assert.deepEqual([rise(39), rise(56), rise(57)], [0, 1, 1]);
    levels.mock.restore();
});

test('where payment is hidden nothing is sold and its windows are gone with their red dots; they come back as they were', t => {
    const entry = WND_INFO[WND.recharge],
        isOpen = () => UIMgr.Ins.IsWndOpn(WND.recharge);
    t.mock.method(WndConfirm.Ins, 'openFor', () => {});
    assert.ok(entry);
    AchieveMgr.Ins.UpdateVal(GOAL.threePackagesGift, 0, 1, 0, 0);
    ActThreeFlag.Ins.Init();
    const isLit = () => (Observer.dispatchEvent(EVT_PAY_STATE), run(1000), !!Flag.Get(FLAG.actThree));
    UIMgr.Ins.OpenWindow(WND.recharge);
    assert.ok(isOpen());
    Config.NOT_SHOW_PAY = true;
    UpdPayWnd();
    UpdPayWnd();
    assert.deepEqual([WND_INFO[WND.recharge], isOpen(), ChkOpnCZ(), isLit()], [null, false, false, false]);
    Config.NOT_SHOW_PAY = false;
    UpdPayWnd();
    assert.deepEqual([WND_INFO[WND.recharge], ChkOpnCZ(), isLit()], [entry, true, true]);
});

test('a page that is open when its activity ends loses its button', t => {
    let left = 60;
    const step = Object.assign(new BsnsSerInfoItem(), { curPrg1: 0, maxPrg1: 100, itemObj: [] }),
        mgr = BsnsSerInfoMgr.Ins;
    t.mock.method(mgr, 'GetInfo', () => ({ vecItem: [step] }));
    t.mock.method(mgr, 'GetLeftTime', () => left);
    for (const ask of ['CheckInit', 'UpdateLogVersion'] as const) t.mock.method(mgr, ask, () => {});
    UIMgr.Ins.OpenWindow(WND.vipSevenActivity);
    const hasButton = () => (run(1000), WndZxVipSeven.Ins.curSkin?.foot.visible);
    assert.equal(hasButton(), true);
    left = 0;
    assert.equal(hasButton(), false);
    UIMgr.Ins.CloseWindow(WND.vipSevenActivity);
});

test('an award looks refused while an earlier one waits', () => {
    const steps = (claimed: number) => {
        AchieveMgr.Ins.UpdateVal(GOAL.rechargeDays, claimed, 2, 0, 0);
        return s_achieve.Ins.QuerySubList(64, GOAL.rechargeDays).map(goal => !!stepOfGoal(goal, '').refusal);
    };
    assert.deepEqual(
        [0, 1].map(claimed => steps(claimed).slice(0, 3)),
        [
            [false, true, false],
            [false, false, false],
        ],
    );
    const tiers = (claimed: number) => {
        AchieveMgr.Ins.UpdateVal(GOAL.recharged, claimed, 60, 0, 0);
        return [1, 2, 3].map(tier => !!WndChargeItem.Ins['buttonOf'](tier)?.refusal);
    };
    assert.deepEqual(
        [tiers(0), tiers(10)],
        [
            [false, true, false],
            [false, false, false],
        ],
    );
});
