import assert from 'node:assert/strict';
import { test, type TestContext } from 'node:test';
import { Event, frameLoop, getTimer, Group, Label, setClock, type DisplayObject } from '#engine';
import { TapMeaning, UIEffect, UIMgr, type UIBase } from '#core';
import { AnimateCardRevert, FULL_EFFECT, OneKeyLevBase, VQTimerMgr, WndCountDownAni, WndEffShow } from '#game';

let now = 1;
setClock(() => now);
const frame = (ms = 33) => {
    now += ms;
    frameLoop.step();
};

/** Shows a window with parts of its own instead of its skin. */
function show(t: TestContext, wnd: UIBase<any>, parts: object): void {
    const skin = { ID: 1, ...parts };
    t.mock.method(UIMgr.Ins, 'OpenWindow', () => {
        Object.assign(wnd, { _isShow: true, _curSkin: skin });
        wnd.OnInit();
        wnd.OnUpdateUI();
        return true;
    });
    t.mock.method(UIMgr.Ins, 'CloseWindow', () => {
        wnd.OnHideWindow();
        wnd._isShow = false;
        return true;
    });
}

test('the count-down shows even and odd seconds on labels of their own, and then closes', t => {
    const wnd = WndCountDownAni.Ins,
        labels = { num: new Label(), num0: new Label(), num1: new Label(), num2: new Label() };
    show(t, wnd, labels);
    const shown = () =>
        Object.entries(labels)
            .filter(([, label]) => label.visible)
            .map(([name, label]) => `${name}:${label.text}`)
            .join(' ');
    const after = (ms: number) => {
        now += ms;
        VQTimerMgr.Ins.OnUpdate(ms);
        return shown();
    };
    wnd.openFor(5000);
    assert.deepEqual([shown(), after(1000), after(1000), after(1000)], ['num:5 num0:6', 'num1:4 num2:5', 'num:3 num0:3', 'num:2 num0:2']);
    wnd.openFor(60000);
    assert.equal(after(1000), 'num:1 num0:1');
    after(1000);
    assert.equal(wnd._isShow, false);
});

test('full-screen effects play once for each request', t => {
    const wnd = WndEffShow.Ins,
        played: Group[] = [];
    t.mock.method(UIEffect, 'AddEffectFront', () => played[played.push(new Group()) - 1]);
    show(t, wnd, { ani_ctrl: new Group() });
    wnd.openFor(FULL_EFFECT.wedding);
    t.mock.method(UIMgr.Ins, 'IsWndVisible', () => true);
    wnd.openFor(FULL_EFFECT.wedding);
    played[0]!.dispatchEventWith(Event.COMPLETE);
    assert.deepEqual([played.length, wnd._isShow], [2, true]);
    played[1]!.dispatchEventWith(Event.COMPLETE);
    assert.deepEqual([played.length, wnd._isShow], [2, false]);
});

test('a card turns as often as asked, and can be shown at once', () => {
    const card = () =>
        ({ card_bg: new Label('back'), item_pic: new Label('pic'), card_item: new Label('face'), item_name: new Label('name') }) as any;
    const isFace = (c: Record<string, DisplayObject>) => [
        c.card_bg!.visible,
        c.card_item!.visible,
        c.item_name!.alpha,
        c.card_item!.scaleX,
    ];
    const one = card(),
        start = getTimer();
    let end = 0;
    AnimateCardRevert.CardReversalAnimate(one, 2, 100, {
        OnAnimateEnd: () => {
            end = getTimer() - start;
        },
    });
    for (let n = 0; n < 30; n++) frame(20);
    assert.deepEqual([isFace(one), end], [[false, true, 1, 1], 400]);
    AnimateCardRevert.CardReversalAnimate(one, 2, 100);
    AnimateCardRevert.SpeedUp(one);
    frame(500);
    assert.deepEqual(isFace(one), [false, true, 1, 1]);
});

test('a run of level-ups ends with its count or a failure, and begins only if the tap meant it', t => {
    let ticks = 0;
    const run = new OneKeyLevBase(
        200,
        () => {},
        () => {},
        () => {
            ticks++;
        },
    );
    run.setUnlimitCount();
    run.startTimer();
    frame(100);
    assert.deepEqual([ticks, run.isInInterval(), run.isMax()], [3, true, false]);
    frame(100);
    assert.equal(run.isInInterval(), false);
    run.doFails();
    frame(100);
    assert.deepEqual([ticks, run.isMax()], [6, true]);
    t.mock.method(TapMeaning.Ins, 'accept', () => false);
    run.startTimer();
    frame(100);
    assert.equal(ticks, 6);
});
