import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop, setClock, transport } from '#engine';
import {
    Config,
    DynFlag,
    IOSComponentMgr,
    payWords,
    SDKAppBase,
    SDKProxy,
    SetWXiOSPayFlag,
    VQAllSDKNew,
    VqConnectServer,
    WndChoiceServer,
    type AccountReply,
} from '#game';

const page = globalThis as Record<string, any>;

test('the channel number chooses the adapter; whatever it lacks or breaks is answered as nothing', t => {
    t.mock.method(console, 'debug', () => {});
    const reports: string[] = [],
        channel = Config.CUR_SDK_TYPE;
    t.mock.method(console, 'error', () => {});
    page.vqCheckLogT = (text: string) => !reports.push(text);
    const classOf = (type: number, globals = {}) => {
        Config.CUR_SDK_TYPE = type;
        Object.assign(page, { IsNewAllSDK: false, vq_allsdk: { SDKInit() {} }, vqAllSDKState: true }, globals);
        const proxy = new SDKProxy();
        assert.equal(proxy.InitSDK(), true);
        return proxy.GetCurSDKObj()!.constructor.name;
    };
    const chosen = [[800], [0], [2], [89], [8], [140], [271, { IsNewAllSDK: true }]].map(args => classOf(...(args as [number, object])));
    assert.deepEqual(chosen, ['SDKZevIvav', 'VQSDKNone', 'VQSDKNone', 'SDKAppBase', 'SDKUC', 'VQAllSDKAgent', 'VQAllSDKNew']);

    const none = new SDKProxy();
    assert.deepEqual(
        [none.GetData(1), none.TakeAction(1), none.QuerySubChannelID(), none.OnLoginAgain(), none.IsAndroidAcc()],
        [null, false, 0, false, false],
    );
    const broken = new SDKProxy();
    broken['sdk'] = {
        Init: () => true,
        OpenLoginWnd() {},
        ReOpenLoginWnd() {},
        Pay() {},
        GetData() {
            throw new Error('x');
        },
        OnLoginAgain() {
            throw new Error('y');
        },
    };
    assert.equal(broken.GetData(1), null);
    assert.equal(broken.OnLoginAgain(), true);
    assert.match(reports.join(), /271 \d+ sdkproxy GetData crashError: x,.*OnLoginAgain crashError: y/);
    Config.CUR_SDK_TYPE = channel;
});

test('the common page object: a login asked for too early comes with the end of the initialisation, which may need another try', t => {
    t.mock.method(console, 'log', () => {});
    const offer = t.mock.method(WndChoiceServer.Ins, 'offerLogin', () => {});
    const calls: string[] = [],
        replies: AccountReply[] = [];
    let on: Record<string, (...args: any[]) => void> = {};
    const answers: Record<string, any> = { GetChannelID: 1999, GetScene: 1089, GetPlatform: 'iOS' };
    page.vqAllSDKState = true;
    page.vq_allsdk = {
        SDKInit: (login: any, pay: any, share: any, logout: any, init: any) => {
            calls.push('init');
            on = { login, pay, share, logout, init };
        },
        SetGameScreenSize() {
            throw new Error('not ready');
        },
        Login: () => calls.push('login'),
        OpenFocus: () => 1,
        ExtendAPI(name: string, params: any) {
            calls.push(name);
            if (name === 'IsCreateRole') params.func(0);
            return answers[name];
        },
    };
    t.mock.method(VqConnectServer.Ins, 'OnAccLoginRet', (reply: AccountReply) => replies.push(reply));
    const sdk = new VQAllSDKNew();
    sdk.Init();
    sdk.OpenLoginWnd();
    on.init(false);
    assert.deepEqual([calls, offer.mock.callCount()], [['init'], 1]);
    sdk.OpenLoginWnd();
    assert.deepEqual(calls, ['init', 'init']);
    on.init(true);
    assert.equal(calls.at(-1), 'login');
    on.login({ uid: 7, token: 't', sdkuid: 's', focus: 1, verify_award: 0, flag: 1 });
    assert.deepEqual(replies, [{ code: 1, resp: { uid: 7, token: 't', svr: 0, sdkuid: 's' } }]);
    assert.deepEqual(
        [0, 13, 30, 33, 39, 40, 99].map(id => sdk.GetData(id)),
        [true, false, true, false, true, true, null],
    );
    Config.CUR_SDK_TYPE = 138;
    assert.equal(sdk.QuerySubChannelID(), 0);
    answers.GetChannelID = 2000;
    assert.equal(sdk.QuerySubChannelID(), 2000);
    assert.equal(sdk.TakeAction(0), false);
    Config.CUR_SDK_TYPE = 2;
});

test('whether purchases show, and how they are worded', () => {
    const state = (open: boolean, force?: boolean) => {
        SetWXiOSPayFlag(open, force);
        return [payWords.NOT_SHOW_CZ, Config.NOT_SHOW_PAY];
    };
    assert.deepEqual(
        [state(false, true), state(true, true), state(false)],
        [
            [true, true],
            [true, false],
            [false, false],
        ],
    );
    Config.FORCE_SHOW_CZ = true;
    assert.deepEqual(state(false, true), [false, false]);
    Config.FORCE_SHOW_CZ = false;
    assert.deepEqual(state(true), [true, true]);
    Config.FORCE_SHOW_CZ = undefined;
    state(true);

    const { AS_PRODUCT } = Config,
        mgr = IOSComponentMgr.Ins,
        part = { name: 'washing', visible: true, includeInLayout: true };
    Config.FOR_AUDIT = true;
    mgr.onUIBasePartAdded('x', part);
    assert.equal(part.visible, false);
    Config.FOR_AUDIT = undefined;
    Config.AS_PRODUCT = 65;
    assert.deepEqual([mgr.isIOSComponent(part), mgr.isIOSComponent({ name: 'a_ios' }), mgr.isPayVisible()], [false, true, true]);

    // The platform closes payment while the game runs.
    const entry = { name: 'pay_ios', visible: true, includeInLayout: true };
    mgr.onUIBasePartAdded('y', entry);
    state(false, true);
    mgr.onTeamLevUpdate();
    assert.equal(entry.visible, false);
    state(true);
    Config.AS_PRODUCT = AS_PRODUCT;
});

test('a receipt whose check fails is sent again for the role that has paid, ever more rarely, until it is checked', async t => {
    t.mock.method(console, 'log', () => {});
    const app = new SDKAppBase(),
        account = VqConnectServer.Ins as any,
        asked: [servers: number, at: number][] = [],
        answers = ['', '<html></html>', '[{"status":"1","transaction_id":"r"}]'];
    let now = 0;
    setClock(() => now);
    transport.fetch = async (_url, init) => {
        asked.push([JSON.parse(String(init?.body)).server_id, Math.round(now / 10_000)]);
        return new Response(answers.shift());
    };
    DynFlag.IsLoginEnd = true;
    account.Ipid = 1;
    app.OnTakeActionCB('{"actDesc":"obj","objDesc":{"key":"app_transcheck_end"}}');
    // Meanwhile the player is on another server.
    account.Ipid = 2;
    for (let i = 0; i < 100; i++) {
        await new Promise(done => setTimeout(done, 1));
        now += 1000;
        frameLoop.step();
    }
    DynFlag.IsLoginEnd = false;
    assert.deepEqual(asked, [
        [1, 0],
        [1, 1],
        [1, 3],
    ]);
});
