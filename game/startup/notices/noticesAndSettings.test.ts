/*
 * Checks settings, Morse input, the diagnostic log, notices and the console on a clock moved by
 * hand. The helper wait advances that clock and steps the frame loop, and heard counts how often
 * an event arrives during an action. The managers are shared instances, so what one test leaves in
 * them is there for the next.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop, setClock, Stage, TextInput, TouchEvent } from '#engine';
import { Message, Observer, UIMgr } from '#core';
import {
    BackdoorMgr,
    EVT_NOTICE,
    EVT_SETTINGS,
    GameSettingClt,
    GameSettingSer,
    GameSettingTmp,
    MorseMgr,
    MsgTalk,
    PublicNoticeMgr,
    USER_DATA,
    UserDataMgr,
    WndPM,
} from '#game';

let now = 1000;
setClock(() => now);
const wait = (ms: number) => {
    // Goes in steps of at most 50 ms, so that timers fall due one after another: 120 becomes 50,
    // 50 and 20.
    for (; ms > 0; ms -= 50) {
        now += Math.min(ms, 50);
        frameLoop.step();
    }
};
const heard = (event: number, run: () => void): number => {
    let count = 0;
    const on = () => {
        count++;
    };
    Observer.addEventListener(event, on);
    run();
    // Events without data are delivered later, so the listener stays for two more frames before it
    // is removed.
    wait(100);
    Observer.removeEventListener(event, on);
    return count;
};

test('settings are saved for every device, and told only when the display changes', t => {
    t.mock.method(Message.prototype, 'send', () => true);
    const edited = GameSettingTmp.Ins,
        shown = GameSettingClt.Ins;
    assert.equal(
        heard(EVT_SETTINGS, () => {
            GameSettingSer.Ins.FstEnterGame();
        }),
        1,
    );
    assert.deepEqual(
        [10, 11, 12, 13, 14].map(bit => shown.GetCardSS(bit)),
        [true, true, true, true, false],
    );
    // An edit that was not saved is dropped by Reset.
    edited.SetExtSS(0, true);
    edited.Reset();
    assert.equal(edited.GetExtSS(0), false);
    // Emptying the record first proves that SaveToSer writes it even when no event is told.
    UserDataMgr.Ins.SetData(USER_DATA.settings, 0);
    assert.equal(
        heard(EVT_SETTINGS, () => {
            edited.SaveToSer();
        }),
        0,
    );
    assert.equal(UserDataMgr.Ins.GetData(USER_DATA.settings), 0b1111 << 10);
});

test('a word in Morse code is told a second after its last touch', () => {
    const stage = new Stage(),
        told: string[] = [];
    MorseMgr.Ins.init(stage);
    MorseMgr.Ins.register({
        getMorseMsg: text => {
            told.push(text);
        },
    });
    // A touch of 150 ms is a dot and one of 200 ms a dash. After the last mark 250 + 250 = 500 ms
    // pass, which ends the letter but not the word.
    const tap = (marks: string, gap = 250) => {
        for (const mark of marks) {
            stage.dispatchEventWith(TouchEvent.BEGIN);
            wait(mark === '-' ? 200 : 150);
            stage.dispatchEventWith(TouchEvent.END);
            wait(gap);
        }
        wait(250);
    };
    // Five dots are the digit 5, which leaves nothing in "VUD"; the word of five dashes, a zero,
    // is told as an empty string.
    for (const letter of ['...-', '..-', '.....', '-..']) tap(letter);
    assert.deepEqual(told, []);
    wait(1000);
    tap('-----');
    wait(1000);
    assert.deepEqual(told, ['VUD', '']);
});

test('the diagnostic log holds its last hundred lines', () => {
    const log = BackdoorMgr.Ins;
    log.addLog('');
    for (let i = 0; i <= 100; i++) log.addLog(`line ${i}`);
    const lines = log
        .getLogStr('|')
        .split('|')
        .map(line => line.split('\n')[1]);
    assert.deepEqual([lines.length, lines[0], lines.at(-1)], [100, 'line 1', 'line 100']);
    log.clearLog();
    assert.equal(log.getLogStr(), '');
});

test('notices come in two parts, and only an update notice is news', () => {
    const notices = PublicNoticeMgr.Ins,
        changes = (text: string) =>
            heard(EVT_NOTICE, () => {
                notices.ResetNotice(text);
            });
    // Only the second and the last change whether there is an update part; "d====e" merely
    // replaces one with another.
    assert.deepEqual([changes('a'), changes('b====c'), changes('d====e'), changes('f')], [0, 1, 0, 1]);
    assert.deepEqual([notices.GetBaseNotice(), notices.HasUpdNotice()], ['f', false]);
    // The clock stands still between the two calls, so the second falls within the interval.
    assert.deepEqual([notices.NeedRefresh(), notices.NeedRefresh()], [true, false]);
    notices.ResetNotice('');
    assert.deepEqual([notices.HasComNotice(), notices.NeedRefresh()], [false, true]);
});

test('the console runs its own commands and hands the others to the server', t => {
    const sent: string[] = [],
        opened: number[] = [],
        input = new TextInput(),
        wnd = WndPM.Ins;
    t.mock.method(MsgTalk, 'createTestTalk', (text: string) => ({
        send: () => {
            sent.push(text);
        },
    }));
    t.mock.method(UIMgr.Ins, 'OpenWindow', (id: number) => opened.push(id));
    t.mock.getter(input, 'isFocused', () => true);
    // Gives the window just the state OnPM needs, without opening it.
    Object.assign(wnd, { _isShow: true, _curSkin: { txt_cmd: input } });
    // Commands are parted by "&". "#item 6" reaches the server as "/item 6", while "hello", the
    // command with two spaces and the inherited name toString neither open a window nor get sent.
    input.text = '/opnwnd 48 & #item 6 & hello & /opnwnd  3 & /toString & /opnwnd 2';
    (wnd as any).OnPM();
    assert.deepEqual([opened, sent, input.text], [[48, 2], ['/item 6'], '']);
    // Only pages can be gone to.
    const place = { search: '?a=1', href: 'http://game/' };
    Object.assign(globalThis, { location: place });
    // The first address leaves the page as it was; the second is resolved against it and keeps the
    // query "?a=1".
    for (const [address, goal] of [
        ['javascript:alert(1)', 'http://game/'],
        ['other.html', 'http://game/other.html?a=1'],
    ]) {
        wnd.DoPM(`/reloc ${address}`);
        assert.equal(place.href, goal);
    }
});
