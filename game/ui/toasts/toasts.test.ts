import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop } from '#engine';
import { Observer, UIMgr } from '#core';
import { AttrFlyWndMgr, BattleMgr, DynFlag, EVT_RELOGIN, s_item_type, UIFlyWndMgr, ui, VQComStr } from '#game';
import { TEXT } from '#texts';
import { run, stage, stall } from '../../../tools/dev/testStage';

const mgr = UIFlyWndMgr.Ins;
mgr.Init(stage);
const shown = () => mgr.children.map(t => ui.GetText(ui.getCtrl(t, 'text')));
const slowly = (ms: number) => {
    for (; ms > 0; ms -= 10) run(10);
};

test('toasts appear one after the other, push the earlier ones up and go together', () => {
    for (const text of ['a', 'b', 'a', 'a']) mgr.openErrorTipWindow(text);
    mgr.openSuccessTipWindow('a');
    run(100);
    run(33);
    assert.deepEqual(shown(), ['a']);
    run(400);
    const [a, b] = mgr.children;
    assert.deepEqual(shown(), ['a', 'b']);
    assert.deepEqual([b.y, a.y, b.scaleX], [640, 640 - b.height - 2, 1]);
    run(500);
    assert.equal(mgr.numChildren, 2);
    run(400);
    assert.deepEqual([mgr.numChildren, mgr.alpha], [0, 1]);
    mgr.openErrorTipWindow('a');
    run(200);
    assert.deepEqual(shown(), ['a']);
});

test('a toast that comes while the others fade keeps them, and none is lost', () => {
    run(2000);
    mgr.openErrorTipWindow('a');
    run(960);
    while (mgr.alpha === 1) run(10);
    mgr.openErrorTipWindow('b');
    slowly(130);
    assert.deepEqual([shown(), mgr.alpha], [['a', 'b'], 1]);
    run(700);
    while (mgr.alpha === 1) run(10);
    slowly(110);
    mgr.openErrorTipWindow('c');
    slowly(150);
    assert.deepEqual(shown(), ['c']);
});

test('toasts go at any frame rate', () => {
    run(2000);
    for (let frameMs = 10; frameMs <= 300; frameMs += 5) {
        mgr.openErrorTipWindow('a');
        run(300, frameMs);
        assert.deepEqual(shown(), ['a'], `${frameMs} ms a frame`);
        run(2100, frameMs);
        assert.deepEqual([mgr.numChildren, mgr.alpha], [0, 1], `${frameMs} ms a frame`);
    }
});

test('a toast stays its time from when it was first drawn', t => {
    run(2000);
    const draw = t.mock.method(frameLoop, 'draw', () => mgr.numChildren && stall(1500));
    mgr.openErrorTipWindow('a');
    run(101, 101);
    draw.mock.restore();
    run(500);
    assert.deepEqual([shown(), mgr.alpha], [['a'], 1]);
    run(500);
    assert.equal(mgr.numChildren, 0);
});

test('placeholders are filled in order, one without a value stays', () => {
    run(2000);
    VQComStr.Ins.dicData[7] = '{0} of {1}, {2}';
    mgr.openErrorTipWindow2(TEXT.serverFull, 3, 'x');
    run(200);
    assert.deepEqual(shown(), ['3 of x, {2}']);
});

test('gains wait for the last window that holds them, added up; texts do not, and a logout drops them', t => {
    const opened = t.mock.method(mgr, 'openWindow', () => {});
    t.mock.method(s_item_type.Ins, 'Query', () => ({}));
    for (const isLoggedIn of [true, false]) {
        DynFlag.IsLoginEnd = isLoggedIn;
        for (const wnd of [1, 2]) mgr.holdGains(wnd);
        for (const count of [50, 500]) mgr.openGetItemWindow(101, count);
        mgr.releaseGains(1);
        mgr.openErrorTipWindow('a');
        mgr.releaseGains(2);
    }
    const toasts = opened.mock.calls.map(call => call.arguments[1] as { text?: string; count?: number });
    assert.deepEqual(
        toasts.map(it => it.text ?? it.count),
        ['a', 550, 'a'],
    );
});

test('behind an open tab only the gains of fights wait, also for the end of a fight that was begun there', t => {
    const opened = t.mock.method(mgr, 'openWindow', () => {});
    const isOpen = t.mock.method(UIMgr.Ins, 'IsWndVisible', () => true);
    t.mock.method(s_item_type.Ins, 'Query', () => ({}));
    const counts = () => opened.mock.calls.map(call => (call.arguments[1] as { count: number }).count);
    DynFlag.IsLoginEnd = true;
    for (const count of [50, 500]) mgr.toastFight(() => mgr.openGetItemWindow(101, count));
    mgr.openGetItemWindow(101, 1);
    mgr.releaseGains(1);
    isOpen.mock.mockImplementation(() => false);
    const showLevel = t.mock.fn();
    for (const state of ['IsReqingSpBtl', 'CheckInUnNorBattle', 'CheckBattleStep'] as const) {
        const isFighting = t.mock.method(BattleMgr.Ins, state, () => true);
        mgr.showWhenFree(showLevel, true);
        mgr.releaseGains(1);
        assert.deepEqual([counts(), showLevel.mock.callCount()], [[1], 0], state);
        isFighting.mock.restore();
    }
    // The next win on the map.
    mgr.toastFight(() => {});
    assert.deepEqual([counts(), showLevel.mock.callCount()], [[1, 550], 1]);
    // A player who has left during a fight leaves no level to the next player.
    const isFighting = t.mock.method(BattleMgr.Ins, 'CheckInUnNorBattle', () => true);
    mgr.showWhenFree(showLevel, true);
    Observer.dispatchEvent(EVT_RELOGIN, true);
    isFighting.mock.restore();
    mgr.releaseGains(1);
    assert.equal(showLevel.mock.callCount(), 1);
});

test('what a level gained behind an open tab adds to the hero is told once the map is seen', t => {
    const told = t.mock.method(AttrFlyWndMgr.Ins, 'openAttrUpWindow', () => {}),
        isOpen = t.mock.method(UIMgr.Ins, 'IsWndVisible', () => true),
        gains = () => told.mock.calls.map(call => call.arguments[1] as unknown);
    for (const isLevelBehind of [true, true, false]) {
        mgr.isLevelBehind = isLevelBehind;
        mgr.openAttrGain(1, isLevelBehind ? 8 : 1);
    }
    mgr.releaseGains(1);
    assert.deepEqual(gains(), [1]);
    isOpen.mock.mockImplementation(() => false);
    for (let i = 0; i < 2; i++) mgr.releaseGains(1);
    assert.deepEqual(gains().slice(1), [16]);
});
