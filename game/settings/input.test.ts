import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop, setClock, Stage, TextField, textInput } from '#engine';
import { Message, SceneMgr, VQTimeMgr } from '#core';
import {
    AsyncDataProxy,
    CARD_END,
    checkInput,
    checkInputReplace,
    ComUpdTMgr,
    Config,
    GameSettingTmp,
    GetLeftT,
    GetMonthCardLeftT,
    GetSpentD,
    PerformanceMgr,
    SDKProxy,
    UIFlyWndMgr,
    VQAttrObserver,
    VQComAttrMgr,
    WndBase,
} from '#game';
import { TEXT } from '#texts';

let now = 1;
setClock(() => now);
const at = (utc: string) => VQTimeMgr.Ins.log_date.setTime(Date.parse(`${utc}Z`)) / 1000;

test('a typed text is refused with its reason, or judged by whoever filters words here', t => {
    const tips: unknown[][] = [],
        verdicts: unknown[] = [],
        verdict = (v: unknown) => {
            verdicts.push(v);
        };
    t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', (...args: unknown[]) => {
        tips.push(args);
    });
    assert.deepEqual(
        [checkInput(' \u202e', 12, null, verdict), checkInput('一二三四五六七', 12, null, verdict), checkInput('好', 2, null, verdict)],
        [false, false, true],
    );
    assert.deepEqual([tips.splice(0), verdicts.splice(0)], [[[TEXT.typeSomething], [TEXT.inputTooLong, 6]], [true]]);

    let answer: unknown;
    const asked = t.mock.method(AsyncDataProxy.Ins, 'SafeReq', (request: any) => {
        request.cbFunc(answer);
        return true;
    });
    Config.WFILTER_URL = 'http://filter/gobw';
    for (answer of ['0', '1', null]) checkInput('a\u202e&b', 9, null, verdict);
    for (answer of ['*', null]) checkInputReplace('a\u202e&b', 9, null, verdict);
    assert.deepEqual(
        [verdicts.splice(0), tips.splice(0)],
        [
            [true, false, false, '*', null],
            [[TEXT.inputForbidden], [TEXT.inputNotChecked], [TEXT.inputNotChecked]],
        ],
    );
    assert.deepEqual(
        [0, 3].map(n => asked.mock.calls[n].arguments[0]).map(it => [it.act, it.srcInfo]),
        [
            ['isbad', { src: 'a%26b' }],
            ['wfilter', { src: 'a%26b' }],
        ],
    );

    Config.CUR_SDK_TYPE = 20;
    t.mock.method(SDKProxy.Ins, 'TakeAction', (_id: number, arg: any) => {
        arg.cb(arg.act === 'isbad' ? 0 : 'x');
        return true;
    });
    checkInput('a', 9, null, verdict);
    checkInputReplace('a', 9, null, verdict);
    assert.deepEqual([verdicts, asked.mock.callCount()], [[true, 'x'], 5]);
});

test('a name that a window has had checked counts only if it still stands there, in the same opening', t => {
    const answers: ((answer: unknown) => void)[] = [],
        window = Object.assign(new WndBase(), { _isShow: true }),
        passed: string[] = [];
    let typed = '';
    const read = () => typed,
        take = (ok: boolean) => ok && passed.push(typed),
        check = (name: string) => {
            typed = name;
            checkInput(read, 20, window, take);
        };
    t.mock.method(AsyncDataProxy.Ins, 'SafeReq', ({ cbFunc }: any) => answers.push(cbFunc));
    t.mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', () => {});
    Object.assign(Config, { WFILTER_URL: 'http://filter/gobw', CUR_SDK_TYPE: 2 });
    const meanwhile: Record<string, () => void> = {
        nothing: () => {},
        'checked again': () => check('checked again'),
        corrected: () => (typed += '!'),
        'too long': () => {
            check('longer than any name');
            typed = 'too long';
        },
        reopened: () => {
            window.ForHideWindow();
            window.ForShowWindow(true);
        },
        'being corrected': () => (textInput.field = new TextField()),
    };
    for (const [name, act] of Object.entries(meanwhile)) {
        check(name);
        act();
        for (const answer of answers.splice(0)) answer('0');
    }
    textInput.field = null;
    assert.deepEqual(passed, ['nothing', 'checked again']);
});

test('days are counted on the calendar of the server', () => {
    const start = at('2024-05-01T02:00:00');
    assert.equal(GetLeftT(start, 7), 6 * 86400 + 86399 - 36000);
    const late = at('2024-05-01T15:59:00');
    at('2024-05-01T16:01:00');
    assert.deepEqual([GetSpentD(late), GetLeftT(late, 1)], [1, 0]);
});

test('one second after the month card has run out, the bag is looked at', t => {
    let end = at('2024-05-01T00:00:00') + 59;
    t.mock.method(VQComAttrMgr.Ins, 'Query', (attr: number, none: unknown) => (attr === CARD_END.month ? end : none));
    const told = t.mock.method(Message.prototype, 'send', () => true);
    const wait = (ms: number) => {
        now += ms;
        frameLoop.step();
    };
    assert.deepEqual([GetMonthCardLeftT(), GetMonthCardLeftT(true)], [59, 0]);
    frameLoop.step();
    ComUpdTMgr.Ins.OnLoginSuc();
    wait(59000);
    end += 60;
    VQAttrObserver.dispatchEvent(CARD_END.month);
    wait(60000);
    assert.equal(told.mock.callCount(), 0);
    wait(60000);
    assert.equal(told.mock.callCount(), 1);
});

test('ten frames a second switch the display down, eleven or a while in the background do not, and the player may switch it up again', t => {
    SceneMgr.Ins.Init(new Stage());
    const bits: number[] = [];
    t.mock.method(GameSettingTmp.Ins, 'SetCardSS', (bit: number) => {
        bits.push(bit);
    });
    const probe = (ms: number, awayMs = 0) => {
        PerformanceMgr.Ins.StartToLsn();
        frameLoop.step();
        now += awayMs;
        for (let left = 60100 + ms; left > 0; left -= ms) {
            now += ms;
            frameLoop.step();
        }
        return bits.splice(0);
    };
    assert.deepEqual([probe(100), probe(90), probe(90, 90000)], [[4, 7, 8], [], []]);
    PerformanceMgr.Ins.EndToLsn();
    assert.deepEqual(bits, []);
});
