import assert from 'node:assert/strict';
import { test } from 'node:test';
import { AntiIndulgenceMgr, AsyncDataProxy, callShell, SerTimeMgr, UserDataMgr, VQTimerMgr, webAddress, WndConfirm } from '#game';

test('the forbidden hours pass midnight, include both ends and keep to their weekdays', t => {
    for (const [time, weekdays, isForbidden] of [
        ['21:59:59', 1111111, false],
        ['22:00:00', 1111111, true],
        ['08:00:00', 1111111, true],
        ['08:00:01', 1111111, false],
        ['23:30:00', 1111011, false],
    ] as const) {
        // A Wednesday.
        const now = t.mock.getter(SerTimeMgr.Ins, 'NowRel', () => Date.parse(`2027-01-06T${time}+08:00`));
        assert.equal(AntiIndulgenceMgr.Ins.IsForbidTime(weekdays, 220000, 80000), isForbidden, time);
        now.mock.restore();
    }
});

test('used-up play time holds for every login of the day, and no longer', t => {
    const limit = new AntiIndulgenceMgr(),
        data = UserDataMgr.Ins,
        store = data.SetData.bind(data);
    t.mock.method(limit, 'IsForbidTime', () => false);
    t.mock.method(data, 'SetData', (id: number, value: number) => store(id, value, false));
    const dialogs = t.mock.method(WndConfirm.Ins, 'openFor', () => {}).mock,
        timers = t.mock.method(VQTimerMgr.Ins, 'Register', () => {}).mock;
    limit['onLoginEnd']();
    const [onEnd, , ms] = timers.calls[0].arguments;
    assert.equal(ms, 90 * 60000);
    Reflect.apply(onEnd!, limit, []);
    limit['onRelogin']();
    limit['onLoginEnd']();
    assert.deepEqual([dialogs.callCount(), limit.isRunning], [2, false]);
    // The day passes while the player is away.
    const tomorrow = SerTimeMgr.Ins.GetTodayMaxTS();
    t.mock.getter(SerTimeMgr.Ins, 'NowRel', () => tomorrow * 1000);
    limit['onRelogin']();
    limit['onLoginEnd']();
    assert.deepEqual([dialogs.callCount(), limit.isRunning], [2, true]);
});

test('only web addresses are loaded as pictures', () => {
    const addresses = ['a.png', '//cdn.test/a', 'javascript:alert(1)', 'data:image/png,x', 'file:///a', ''];
    assert.deepEqual(
        addresses.map(it => webAddress(it, 'https://game.test/')),
        ['https://game.test/a.png', 'https://cdn.test/a', '', '', '', ''],
    );
});

test("a role's name cannot shift the fields of a call to the shell", () => {
    const texts: string[] = [];
    Object.assign(globalThis, { VQNativeShell: { PaySuf: (text: string) => texts.push(text) } });
    callShell('PaySuf', 'a|b', 600);
    assert.deepEqual(texts, ['a｜b|600']);
});

test('the report of a failed request holds no secret', t => {
    for (const name of ['log', 'error'] as const) t.mock.method(console, name, () => {});
    t.mock.method(AsyncDataProxy.Ins, 'Req', () => assert.fail('no network'));
    const reports: string[] = [];
    Object.assign(globalThis, { vqCheckLogT: (text: string) => !reports.push(text) });
    AsyncDataProxy.Ins.SafeReq({ srcInfo: { uid: 7, token: 'hidden', pw: 'hidden' } });
    assert.match(reports.join(), /"srcInfo":\{"uid":7\}/);
});
