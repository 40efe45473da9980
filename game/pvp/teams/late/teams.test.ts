import assert from 'node:assert/strict';
import { test } from 'node:test';
import { InBuffer, Observer, OutBuffer } from '#core';
import {
    BattleMgr,
    EVT_RELOGIN,
    EVT_TROOP,
    EVT_TROOP_ORDER_SAVED,
    MsgVXBranch,
    ReconnetMgr,
    TrupExtParamInfo,
    TROOP,
    UIFlyWndMgr,
    VQTrupFormationMgr,
} from '#game';
import { TroopDraft, VQMsbPkInfoMgr } from '#late';
import { TEXT } from '#texts';
import { run } from '../../../../tools/dev/testStage';

function packet(fill: (w: OutBuffer) => void): InBuffer {
    const w = new OutBuffer();
    fill(w);
    return new InBuffer(w.buffer);
}

test('a troop hides one team, and its order stays as it was changed until a record differs from what was sent', t => {
    t.mock.method(VQTrupFormationMgr.Ins, 'getParamInfo', () =>
        TrupExtParamInfo.of({ nType: TROOP.serverWar, hides: [0, 0, 0], orders: [2, 3, 1], battlePowers: [1, 2, 3] }),
    );
    const draft = new TroopDraft(TROOP.serverWar);
    assert.deepEqual([draft.order, draft.hidden], [[12, 10, 11], 10]);
    draft.swap(0);
    draft.hidden = draft.order[0];
    assert.deepEqual(
        [draft.orderMap, draft.hiddenMap],
        [
            { 1: 10, 2: 12, 3: 11 },
            { 10: true, 11: false, 12: false },
        ],
    );
    draft.renewOrder();
    assert.deepEqual([draft.order, draft.hidden], [[10, 12, 11], 10]);
    draft.onOrderSent();
    draft.renewOrder();
    assert.deepEqual(draft.order, [12, 10, 11], 'After a refusal');
});

test('an order that is changed back is sent, whether or not the first change was answered', t => {
    const troops = VQTrupFormationMgr.Ins,
        sent: number[] = [];
    t.mock.method(MsgVXBranch, 'AskSetTrupFightOrder', (_: number, order: number) => ({ send: () => sent.push(order) > 0 }));
    t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', () => {});
    const learn = () =>
            troops.parseTrupExtParamInfo(packet(w => TrupExtParamInfo.of({ nType: TROOP.mine, orders: [1, 2, 3] }).serialize(w))),
        answer = (ok: boolean) => troops.parseSetTrupFightOrderRet(packet(w => w.pushUint8(+ok))),
        save = (...types: number[]) => troops.AskSetExtFormationOrder(TROOP.mine, { 1: types[0], 2: types[1], 3: types[2] });
    learn();
    assert.deepEqual([save(24, 23, 25), save(23, 24, 25), save(23, 24, 25)], [true, true, false]);
    answer(true);
    answer(true);
    assert.deepEqual([save(23, 24, 25), save(24, 23, 25)], [false, true]);
    answer(false);
    assert.equal(save(24, 23, 25), true);
    Observer.dispatchEvent(EVT_RELOGIN, true);
    learn();
    t.mock.method(ReconnetMgr.Ins, 'whenAnswered', (done: (isLost: boolean) => void) => done(true));
    assert.deepEqual([save(24, 23, 25), save(24, 23, 25)], [true, true], 'Without an answer');
    assert.deepEqual(sent, [213, 123, 213, 213, 213, 213]);
});

test('a troop is told of as changed once all that was sent has been answered', t => {
    const troops = VQTrupFormationMgr.Ins,
        hide = () => troops.AskSetExtFormationHidden(TROOP.mine, {}, { 24: true }),
        answered = () => packet(w => w.pushUint8(1)),
        drawn: (boolean | undefined)[] = [];
    for (const name of ['AskSetTrupFightOrder', 'AskSetTrupHideFlag'] as const)
        t.mock.method(MsgVXBranch, name, () => ({ send: () => true }));
    Observer.dispatchEvent(EVT_RELOGIN, true);
    troops.parseTrupExtParamInfo(packet(w => TrupExtParamInfo.of({ nType: TROOP.mine, hides: [1, 0, 0], orders: [1, 2, 3] }).serialize(w)));
    run(100);
    const draw = () => drawn.push(troops.getParamInfo(TROOP.mine)?.GetHiddenInfo(24));
    // A window that saves sends each step once the one before has been answered.
    Observer.addEventListener(EVT_TROOP_ORDER_SAVED, hide);
    Observer.addEventListener(EVT_TROOP, draw);
    troops.AskSetExtFormationOrder(TROOP.mine, { 1: 24, 2: 23, 3: 25 });
    troops.parseSetTrupFightOrderRet(answered());
    run(100);
    troops.parseSetTrupHideFlagRet(answered());
    run(100);
    Observer.removeEventListener(EVT_TROOP_ORDER_SAVED, hide);
    Observer.removeEventListener(EVT_TROOP, draw);
    assert.deepEqual(drawn, [true]);
});

test('fights of three teams: the target is told once, and a refusal lets the next fight begin', t => {
    const mgr = VQMsbPkInfoMgr.Ins,
        released = t.mock.method(BattleMgr.Ins, 'OnReqBattleFailed', () => {}),
        told = t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', () => {});
    mgr.setTarget(2000, 3);
    assert.deepEqual([mgr.takeTarget(), mgr.takeTarget()], [{ id: 2000, phase: 3 }, null]);
    for (const code of [0, 300, 304, 305]) mgr.ProcessError(code);
    assert.equal(released.mock.callCount(), 3);
    assert.deepEqual(
        told.mock.calls.map(it => (it.arguments as unknown[])[0]),
        [TEXT.notInFightTime, TEXT.finishFormationFirst, TEXT.fightCannotBegin],
    );
});
