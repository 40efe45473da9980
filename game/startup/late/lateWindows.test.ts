import assert from 'node:assert/strict';
import { beforeEach, test, type TestContext } from 'node:test';
import { Button, Label, RadioButton } from '#engine';
import { NetMgr, Observer, type Message, type OutBuffer } from '#core';
import {
    BattleMgr,
    BsnsSerInfo,
    BsnsSerInfoItem,
    BsnsSerInfoMgr,
    ENDLESS,
    EVT_USER_RENAMED,
    GameSettingTmp,
    MsgCard2,
    MsgML2,
    MsgVX3,
    takeAskedName,
    UIFlyWndMgr,
    VQComAttrMgr,
    VQComStr,
    WndConfirm,
} from '#game';
import { s_questionnaire, WndChangeName, WndGameSetting, WndQuestionnaire } from '#late';
import { TEXT } from '#texts';

/** Numbers of the texts that the player was shown, with what fills them. */
let told: unknown[][] = [];
let sent: string[] = [];
NetMgr.SendMsgToServer = (out: OutBuffer) => sent.push(Buffer.from(out.buffer).toString('hex')) > 0;

beforeEach(t => {
    told = [];
    sent = [];
    const { mock } = t as unknown as TestContext;
    mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', (...args: unknown[]) => {
        told.push(args);
    });
    mock.method(UIFlyWndMgr.Ins, 'openSuccessTipWindow2', (...args: unknown[]) => {
        told.push(args);
    });
});

/** Exactly these requests have gone out since the last question. */
function assertSent(...expected: Message[]): void {
    const got = sent;
    sent = [];
    for (const message of expected) message.send();
    assert.deepEqual(got, sent);
    sent = [];
}

test('the answers of a questionnaire go out as bits, one number for each question', t => {
    const paper = s_questionnaire.Ins,
        wnd = WndQuestionnaire.Ins as any,
        attrs = VQComAttrMgr.Ins;
    const rows: [question: number, kind: number, count: number, option: number][] = [
        [1, 1, 2, 0],
        [1, 2, 0, 1],
        [1, 2, 0, 2],
        [1, 2, 0, 3],
        [2, 1, 1, 0],
        [2, 2, 0, 1],
        [2, 2, 0, 2],
    ];
    rows.forEach(([question, kind, count, option], i) => paper.parseItem([9000 + i, 900, question, kind, count, option, '']));
    t.mock.method(BsnsSerInfoMgr.Ins, 'GetFirstGetItem', () =>
        Object.assign(new BsnsSerInfoItem(), { curPrg1: 0, maxPrg1: 1, maxPrg2: 900 }),
    );
    attrs.Update(100000206, 19, 1);
    wnd.OnStart();
    attrs.Update(100000206, 20, 1);
    wnd.OnStart();
    wnd.OnNext();
    for (const option of [3, 1, 2]) wnd.setAnswer(option, true);
    wnd.OnNext();
    for (const option of [1, 2]) wnd.setAnswer(option, true);
    wnd.OnNext();
    assert.deepEqual(told, [[TEXT.surveyOpensIn, 1], [TEXT.chooseAnswerFirst], [TEXT.surveyMostOptions, 2]]);
    assertSent(MsgVX3.AnswerQuestionReq(2516, 900, [0b101, 0b10]));
});

test('a questionnaire shows its dates, but none where it has no end', t => {
    const wnd = WndQuestionnaire.Ins as any,
        time = new Label(),
        activity = Object.assign(new BsnsSerInfo(), { startTime: 1.5 * 86400, endTime: 3.5 * 86400, totalTime: 2 * 86400 });
    t.mock.method(BsnsSerInfoMgr.Ins, 'GetInfo', () => activity);
    t.mock.method(BsnsSerInfoMgr.Ins, 'GetFirstGetItem', () => Object.assign(new BsnsSerInfoItem(), { curPrg1: 0, maxPrg1: 1 }));
    t.mock.method(VQComStr.Ins, 'Format', (_text: number, ...dates: string[]) => dates.join(' to '));
    Object.assign(wnd, { _curSkin: { time }, _isShow: true });
    wnd.updStartGroup();
    assert.equal(time.text, '1970-01-02 to 1970-01-04');
    Object.assign(activity, { endTime: ENDLESS, totalTime: ENDLESS });
    wnd.updStartGroup();
    assert.equal(time.text, VQComStr.Ins.Get(TEXT.surveyWithoutEnd));
});

test('the first change of a name is free, later ones ask for money', t => {
    const wnd = WndChangeName.Ins as any,
        attrs = VQComAttrMgr.Ins,
        input = { text: '' },
        button = new Button(),
        asks: (() => void)[] = [];
    t.mock.method(WndConfirm.Ins, 'openFor', (_text: string, _style: number, _context: unknown, ok: () => void) => {
        asks.push(ok);
    });
    t.mock.method(wnd, 'SimpleClose', () => {});
    Object.assign(wnd, { _curSkin: { UserName: input, BtnOK: button }, _isShow: true });
    attrs.QueryDataSet(0)[200000003] = '青嵐';
    const rename = (name: string) => {
        input.text = name;
        wnd.showButton();
        if (typeof button.refusal === 'function') button.refusal();
        else wnd.onOk();
    };
    for (const name of ['青嵐', ' ', '一二三四五六', '雲中鶴']) rename(name);
    assert.deepEqual(told, [[TEXT.nameUnchanged], [TEXT.typeSomething], [TEXT.inputTooLong, 5]]);
    assert.equal(asks.length, 0);
    assertSent(MsgCard2.CreateSetUserNameReq('雲中鶴'));

    // The server's answer without an error makes it the name.
    wnd.listen(Observer, EVT_USER_RENAMED, wnd.onSetRet);
    Observer.dispatchEvent(EVT_USER_RENAMED, 5);
    assert.equal(attrs.Query(200000003, ''), '青嵐');
    takeAskedName();
    wnd.onSetRet({ data: null });
    assert.deepEqual([attrs.Query(200000003, ''), told.at(-1)], ['雲中鶴', [TEXT.renamed]]);

    attrs.Update(100000060, 2 ** 30, 1);
    rename('白露');
    attrs.Update(100, 1999, 1);
    asks[0]!();
    assertSent();
    attrs.Update(100, 2000, 1);
    asks[0]!();
    assertSent(MsgCard2.CreateSetUserNameReq('白露'));
});

test('a battle speed that the player may not use is neither shown nor sent', t => {
    const wnd = WndGameSetting.Ins as any,
        battle = BattleMgr.Ins,
        speeds = [0, 1, 2].map(() => new RadioButton());
    t.mock.method(wnd, 'SimpleClose', () => {});
    t.mock.method(GameSettingTmp.Ins, 'SaveToSer', () => {});
    t.mock.method(battle, 'setSpdRate', (rate: number) => rate < 3);
    t.mock.method(battle, 'getSpdRate', () => 1);
    Object.assign(wnd, { _curSkin: { spd0: speeds[0], spd1: speeds[1], spd2: speeds[2] }, _isShow: true });
    const chosen = (rate: number) => {
        wnd.OnChkSpd(rate);
        return speeds.map(s => s.selected).indexOf(true);
    };
    assert.deepEqual([chosen(2), chosen(3)], [1, 0]);
    wnd.OnSubmit();
    assertSent();
    chosen(2);
    wnd.OnSubmit();
    assertSent(MsgML2.SetSpdRate(2));
});
