import assert from 'node:assert/strict';
import { test } from 'node:test';
import { TapMeaning, UIMgr } from '#core';
import { askToPay, CHOICE, ConfirmCmd, ui, UIFlyWndMgr, VQComStr, WndConfirm, WndSweepConfirm } from '#game';
import { WndGMHFCompose, WndPetReBirth } from '#late';
import { TEXT } from '#texts';
import { run, tap } from '../../../tools/dev/testStage';

let log: string[] = [];
const told = () => log.splice(0).join(', ');

function question(name: string, style = 1, top = false): ConfirmCmd {
    const command = new ConfirmCmd(name, style, null, top);
    command.SetOKCB(name, (arg?: string) => log.push(`${name} ok${arg ?? ''}`), '!');
    if (style) command.SetCancelCB(name, () => log.push(`${name} no`));
    return command;
}

const dialog = WndConfirm.Ins;
const shown = () => ui.GetText(dialog.curSkin?.Txt_info);
const open = (command: ConfirmCmd, ...rest: [number?, boolean?, number?]) => {
    dialog.OpenWindow(command, ...rest);
    run(200);
};

test('the newest question shows first, one that must be on top before all; each answer brings back the one before', () => {
    open(question('a'));
    open(question('b', 1, true));
    open(question('c'));
    assert.equal(shown(), 'b');
    tap(dialog.curSkin!.Btn_Yes);
    assert.equal(shown(), 'c');
    tap(dialog.curSkin!.Btn_No);
    assert.equal(shown(), 'a');
    dialog.SimpleClose();
    assert.equal(told(), 'b ok!, c no, a no');
    assert.equal(UIMgr.Ins.IsWndOpn(29), false);
});

test('a question that does the same as a waiting one is left out; an answer may ask the next', () => {
    const next = question('next');
    dialog.openFor('first', 0, dialog, () => dialog.OpenWindow(next));
    run(200);
    dialog.openForFilter('first', 0);
    dialog.OpenWindow(next);
    dialog.OpenWindow(next);
    assert.equal(shown(), 'next');
    dialog.SimpleClose();
    assert.equal(shown(), 'first');
    tap(dialog.curSkin!.Btn_Yes2);
    assert.equal(shown(), 'next');
    dialog.SimpleClose();
    assert.equal(told(), 'next no, next no');
});

test('a notice is only left out while the same text waits', () => {
    for (const text of ['the chest is nearly full', 'paid', 'paid']) open(new ConfirmCmd(text));
    assert.equal(shown(), 'paid');
    dialog.SimpleClose();
    assert.equal(shown(), 'the chest is nearly full');
    dialog.SimpleClose();
    assert.equal(UIMgr.Ins.IsWndOpn(29), false);
});

test('a question that a notice has covered still does nothing when it is dismissed', () => {
    open(question('use protection'), 0, false, 1);
    open(new ConfirmCmd('paid'));
    dialog.SimpleClose();
    assert.equal(dialog.curSkin!.Btn_No.label, VQComStr.Ins.Get(TEXT.dontUse));
    dialog.SimpleClose();
    assert.equal(told(), '');
});

test('a dialog that is closed from outside has answered its question, and asks the same again later', () => {
    open(new ConfirmCmd('notice'));
    UIMgr.Ins.CloseAllWindow();
    open(new ConfirmCmd('another notice'));
    assert.equal(shown(), 'another notice');
    UIMgr.Ins.CloseWindow(29);
    open(question('read', 0));
    UIMgr.Ins.CloseWindow(29);
    for (const close of [() => dialog.SimpleClose(), () => UIMgr.Ins.CloseWindow(29)]) {
        open(question('quiet'), 0, false, 1);
        close();
    }
    assert.equal(told(), 'read ok');
});

test('no question outlives its dialog: neither one that another covers, nor one that was closed before it came to show', () => {
    open(question('old'));
    open(question('new'));
    UIMgr.Ins.CloseAllWindow(true, true);
    assert.equal(told(), 'new no, old no');
    for (let i = 0; i < 2; i++) {
        dialog.openForFilter('again');
        if (!i) UIMgr.Ins.CloseWindow(29);
    }
    run(200);
    assert.equal(shown(), 'again');
    dialog.SimpleClose();
    assert.equal(UIMgr.Ins.IsWndOpn(29), false);
});

test('the yes of a finger that taps on and on is no answer', t => {
    const means = t.mock.method(TapMeaning.Ins, 'accept', () => false),
        sweep = WndSweepConfirm.Ins;
    open(question('a'));
    sweep.OpenWindow(question('b'), CHOICE.bid);
    run(200);
    for (const it of [dialog, sweep]) it.OnBtn_OK();
    assert.deepEqual([dialog.IsSkinShow(), sweep.IsSkinShow(), told()], [true, true, '']);
    means.mock.restore();
    for (const it of [dialog, sweep]) it.SimpleClose();
    assert.deepEqual([dialog.IsSkinShow(), sweep.IsSkinShow(), told()], [false, false, 'a no, b no']);
});

test("who doesn't want to be asked again is not", () => {
    const sweep = WndSweepConfirm.Ins;
    assert.equal(sweep.needCheck(CHOICE.bid), true);
    sweep.OpenWindow(question('x'), CHOICE.bid, false, false);
    run(200);
    tap(sweep.curSkin!.Btn_Yes);
    assert.equal(sweep.needCheck(CHOICE.bid), true);
    sweep.OpenWindow(question('y'), CHOICE.bid);
    run(200);
    tap(sweep.curSkin!.Btn_Yes);
    assert.deepEqual([sweep.needCheck(CHOICE.bid), sweep.needCheck(CHOICE.robCart), told()], [false, true, 'x ok!, y ok!']);
});

test('"don\'t ask again" counts only with a yes, or where the other button is an answer, too', t => {
    const sweep = WndSweepConfirm.Ins;
    sweep.OpenWindow(question('x'), CHOICE.sellTreasure, false, false);
    run(200);
    tap(sweep.curSkin!.check);
    tap(sweep.curSkin!.Btn_No);
    assert.deepEqual([sweep.needCheck(CHOICE.sellTreasure), told()], [true, 'x no']);

    t.mock.method(WndGMHFCompose.Ins, 'setOnShowConfirm', (asks: boolean) => log.push(`amulets ${asks}`));
    t.mock.method(WndPetReBirth.Ins, 'setOnShowConfirmOneKey', (asks: boolean) => log.push(`rebirths ${asks}`));
    for (const [box, txtType, button] of [
        [7, 0, 'Btn_No'],
        [7, 0, 'Btn_Yes'],
        [5, 1, 'Btn_No'],
    ] as const) {
        open(question('y'), box, false, txtType);
        assert.equal(ui.IsSelected(dialog.curSkin!.check), false);
        tap(dialog.curSkin!.check);
        tap(dialog.curSkin![button]);
    }
    assert.equal(told(), 'y no, rebirths false, y ok!, amulets false, y no');
});

test('a yes pays what the question named: after a change it asks again, and once the offer is over it pays nothing', t => {
    const toast = t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', () => {});
    const yes = (price: number) => {
        offer = price;
        tap(dialog.curSkin!.Btn_Yes);
        run(200);
    };
    let offer = 10;
    for (const prices of [[10], [12, 12], [0]]) {
        offer = 10;
        askToPay(
            () => (offer && `Pay ${offer}?`) || '',
            () => log.push(`paid ${offer}`),
        );
        run(200);
        prices.forEach(yes);
        assert.equal(dialog.IsSkinShow(), false);
    }
    assert.deepEqual([told(), toast.mock.callCount()], ['paid 10, paid 12', 2]);
    // A player who isn't asked any more doesn't pay for an ended offer either.
    t.mock.method(WndSweepConfirm.Ins, 'needCheck', () => false);
    for (const text of ['', 'Pay 5?'])
        askToPay(
            () => text,
            () => log.push(`paid for "${text}"`),
            CHOICE.bid,
        );
    assert.deepEqual([told(), toast.mock.callCount()], ['paid for "Pay 5?"', 3]);
});
