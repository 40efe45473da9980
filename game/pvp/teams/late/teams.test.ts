import assert from 'node:assert/strict';
import { test } from 'node:test';
import { InBuffer, Observer, OutBuffer } from '#core';
import { BattleMgr, EVT_RELOGIN, MsgVXBranch, TrupExtParamInfo, TROOP, UIFlyWndMgr, VQTrupFormationMgr } from '#game';
import { TroopDraft, VQMsbPkInfoMgr } from '#late';
import { TEXT } from '#texts';

test('a troop without a hidden team hides its first, and one team at most', t => {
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
    assert.deepEqual(draft.order, [12, 10, 11]);
});

test('an order that is changed back is sent, whether or not the first change was answered', t => {
    const troops = VQTrupFormationMgr.Ins,
        sent: number[] = [];
    t.mock.method(MsgVXBranch, 'AskSetTrupFightOrder', (_: number, order: number) => ({ send: () => sent.push(order) > 0 }));
    t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', () => {});
    const packet = (fill: (w: OutBuffer) => void) => {
            const w = new OutBuffer();
            fill(w);
            return new InBuffer(w.buffer);
        },
        learn = () => troops.parseTrupExtParamInfo(packet(w => TrupExtParamInfo.of({ nType: TROOP.mine, orders: [1, 2, 3] }).serialize(w))),
        answer = (ok: boolean) => troops.parseSetTrupFightOrderRet(packet(w => w.pushUint8(+ok))),
        save = (...types: number[]) => troops.AskSetExtFormationOrder(TROOP.mine, { 1: types[0], 2: types[1], 3: types[2] });
    learn();
    assert.deepEqual([save(24, 23, 25), save(23, 24, 25), save(23, 24, 25)], [true, true, false]);
    answer(true);
    answer(true);
    assert.deepEqual([save(23, 24, 25), save(24, 23, 25)], [false, true]);
    answer(false);
    assert.equal(save(24, 23, 25), true);
    Observer.dispatchEvent(EVT_RELOGIN, true as never);
    learn();
    assert.equal(save(24, 23, 25), true);
    assert.deepEqual(sent, [213, 123, 213, 213, 213]);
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
