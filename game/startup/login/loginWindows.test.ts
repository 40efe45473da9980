import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { Button, frameLoop, setClock, transport } from '#engine';
import { md5, NetMgr, UIMgr } from '#core';
import {
    ANSWER_MS,
    AsyncDataProxy,
    Config,
    DynFlag,
    GetJobInfoByRC,
    initJobModel,
    serverBands,
    SDKCallBack,
    SDKProxy,
    SVR_TIME_OUT,
    textChunks,
    UIFlyWndMgr,
    VqConnectServer,
    VQServerIpMgr,
    WndChoiceServer,
    WndConfirm,
    WndRegister,
} from '#game';
import { TEXT } from '#texts';

let now = 1000;
setClock(() => now);
const wait = (ms: number) => {
    for (; ms >= 0; ms -= 500) {
        now += 500;
        frameLoop.step();
    }
};
const soon = () => new Promise(r => setTimeout(r, 2));

const stored = new Map<string, string>();
const asked: string[] = [];
let reply = '';
/** Numbers of the texts that the player was shown. */
let told: number[] = [];

beforeEach(t => {
    stored.clear();
    asked.length = 0;
    told = [];
    Object.assign(globalThis, {
        localStorage: { getItem: (k: string) => stored.get(k) ?? null, setItem: (k: string, v: string) => void stored.set(k, v) },
        vqCheckLogT: () => false,
    });
    transport.fetch = async (url, init) => {
        asked.push([url, init?.body].filter(Boolean).join(' '));
        return new Response(reply);
    };
    Object.assign(Config, {
        AS_URL: 'http://account',
        DATA_URL: 'http://data',
        CUR_SDK_TYPE: 2,
        OPN_AUTO_LOGIN_FLAG: false,
        OPN_AUTO_LOGIN_FLAG1: true,
    });
    VqConnectServer.Ins.isLoggedOut = false;
    const { mock } = t as unknown as import('node:test').TestContext;
    mock.method(UIFlyWndMgr.Ins, 'openErrorTipWindow2', (id: number) => {
        told.push(id);
    });
});

/** Lets a window believe that it shows, with these parts. */
function show<T extends object>(wnd: { _curSkin: any; _isShow: boolean }, parts: T): T {
    wnd._curSkin = parts;
    wnd._isShow = true;
    return parts;
}

test('servers stand in bands of twenty, the newest first', () => {
    const upTo = (n: number) => Array.from({ length: n }, (_, i) => i + 1);
    const cases: [orders: number[], begS: number[]][] = [
        [upTo(45), [40, 20, 0]],
        [upTo(40), [20, 0]],
        [
            [5, 65],
            [60, 0],
        ],
        [
            [0, 0, 3],
            [0, -20],
        ],
        [[0], [-20]],
        [[], []],
    ];
    for (const [orders, begS] of cases)
        assert.deepEqual(
            serverBands(orders).map(b => b.begS),
            begS,
        );
    assert.deepEqual(serverBands(upTo(45))[0], { beg: 40, end: 44, begS: 40 });
});

test('a long text is cut between its lines', () => {
    const sizes = (lines: string[]) => textChunks(lines.join('\r\n')).map(chunk => chunk.replaceAll('\r\n', '').length);
    const policy = sizes(Array<string>(1000).fill('x'.repeat(10)));
    assert.deepEqual([policy.length, policy[0], policy.at(-1)], [17, 590, 560]);
    assert.deepEqual(sizes(['y'.repeat(700), 'z']), [700, 1]);
    assert.deepEqual(textChunks(''), []);
});

test('a sign-up is checked in the order in which the player reads it, and signs in', async t => {
    const login = t.mock.method(SDKCallBack, 'OnSDKLoginCB', () => {}),
        wnd = WndRegister.Ins;
    const parts = show(wnd, { acc: { text: '' }, password1: { text: '' }, password2: { text: '' } });
    const signUp = (acc: string, first: string, second = first) => {
        parts.acc.text = acc;
        parts.password1.text = first;
        parts.password2.text = second;
        (wnd as any).OnBtn_SignUp();
    };
    const cases: [string, string, string?][] = [
        ['a_b', 'secret1'],
        ['bob', 'se_', 'other'],
        ['bob', 'se_'],
        ['bob', '12345'],
    ];
    for (const [acc, first, second] of cases) signUp(acc, first, second);
    assert.deepEqual(
        [told, asked.length],
        [[TEXT.accountLettersOnly, TEXT.passwordsDiffer, TEXT.passwordLettersOnly, TEXT.passwordTooShort], 0],
    );

    reply = '{"code":2}';
    signUp('bob', 'secret1');
    await soon();
    // The account may be the player's own, which his password tells.
    assert.equal(login.mock.callCount(), 1);
    wnd.OnRefused();
    assert.deepEqual([told.at(-1), parts.acc.text, parts.password1.text], [TEXT.registrationFailed, 'bob', '']);
    reply = '{"code":1}';
    signUp('bob', 'secret1');
    await soon();
    assert.match(
        asked.at(-1)!,
        // Servers keep addresses in their logs, so no password stands there.
        new RegExp(`^http://account/velquor/zq/sdk/xaccount/create_account.php sdk_type=.*account=bob&pw=${md5('secret1')}&`),
    );
    assert.deepEqual(login.mock.calls[1].arguments as unknown[], [true, 'bob', md5('secret1')]);
    assert.deepEqual([...stored.values()], ['bob']);
});

/** A data request that fails is tried again and again, but not for ever. */
async function allTries(): Promise<void> {
    for (let i = 0; i < 20; i++) {
        await soon();
        wait(500);
        AsyncDataProxy.Ins.OnUpdate();
    }
}

test('on a bad line a sign-up is made once, and the account that it has made without an answer is entered', async t => {
    const login = t.mock.method(SDKCallBack, 'OnSDKLoginCB', () => {}),
        wnd = WndRegister.Ins;
    show(wnd, { acc: { text: 'ann' }, password1: { text: 'secret1' }, password2: { text: 'secret1' } });
    const answers: (() => Response | Promise<Response>)[] = [() => new Promise(() => {}), () => new Response('{"code":2}')];
    transport.fetch = async url => {
        asked.push(url);
        return answers.shift()!();
    };
    const signUp = () => (wnd as any).OnBtn_SignUp();
    for (let i = 0; i < 2; i++) signUp();
    assert.equal(asked.length, 1);
    wait(20_000);
    wait(1000);
    AsyncDataProxy.Ins.OnUpdate();
    await soon();
    assert.deepEqual([asked.length, login.mock.callCount(), told], [2, 1, []]);

    // A hotspot answers with its own page, each time.
    answers.push(...Array.from({ length: 7 }, () => () => new Response('<html></html>')));
    Object.assign((wnd as any)._curSkin, { password1: { text: 'secret1' }, password2: { text: 'secret1' } });
    signUp();
    await allTries();
    assert.deepEqual([told, login.mock.callCount()], [[TEXT.networkFault], 1]);

    // A service that only hangs is given up, and what it has made meanwhile is entered at the next try.
    const type = () => Object.assign((wnd as any)._curSkin, { password1: { text: 'secret1' }, password2: { text: 'secret1' } });
    answers.push(
        () => new Promise(() => {}),
        () => new Response('{"code":2}'),
    );
    type();
    signUp();
    wait(ANSWER_MS);
    assert.equal(told.length, 2);
    type();
    signUp();
    await soon();
    assert.deepEqual([told.length, login.mock.callCount()], [2, 2]);

    // The same when the first answer was lost and every further try has failed.
    Object.assign((wnd as any)._curSkin, { acc: { text: 'eve' } });
    type();
    transport.fetch = () => Promise.reject(new TypeError('Failed to fetch'));
    signUp();
    await allTries();
    assert.equal(told.length, 3);
    transport.fetch = async () => new Response('{"code":2}');
    type();
    signUp();
    await soon();
    assert.deepEqual([told.length, login.mock.callCount()], [3, 3]);
});

test('the start screen leads into the server that was played last, or says why not', t => {
    const servers = VQServerIpMgr.Ins,
        account = VqConnectServer.Ins,
        wnd = WndChoiceServer.Ins as any;
    const connected: number[] = [],
        asks: [string, (() => void) | undefined][] = [];
    t.mock.method(account, 'ConnectSer', (server: { id: number }) => {
        connected.push(server.id);
    });
    t.mock.method(account, 'LogSvrHistory', () => {});
    t.mock.method(WndConfirm.Ins, 'openFor', (text: string, _style: number, context: unknown, ok?: () => void) => {
        asks.push([text, ok?.bind(context)]);
    });
    t.mock.method(UIMgr.Ins, 'OpenWindow', () => true);
    const cut = t.mock.method(NetMgr, 'Disconnect', () => {});
    servers.InitData([
        [1, 'S1', 'a', '', '', 0],
        [2, 'S2', 'b', '', '', 1, 'closed today'],
        [3, 'S3', 'c', '', '', 0],
    ]);
    show(wnd, { BtBeginGame: new Button() });
    wnd.showSerInfo = true;
    const begin = (id: number) => {
        account.SetIpStr(servers.Get_s_serverip(id) ?? ({ id } as never));
        wnd.CheckSerIp();
        wnd.OnBeGingame();
    };

    begin(1);
    assert.deepEqual([told, connected], [[TEXT.acceptTermsFirst], []]);
    stored.set('vq_privacy_time', '1');
    begin(2);
    assert.deepEqual([asks[0][0], connected], ['closed today', []]);
    // Unknown servers give way to the newest; a second press waits for the first.
    begin(9);
    begin(1);
    assert.deepEqual([connected, wnd.IsConnectRet, Config.OPN_AUTO_LOGIN_FLAG1], [[3], false, false]);

    wait(SVR_TIME_OUT);
    assert.deepEqual([told.at(-1), cut.mock.callCount(), wnd.IsConnectRet], [104, 1, true]);
    begin(1);
    wnd.IsConnectRet = true;
    wait(SVR_TIME_OUT);
    assert.deepEqual([connected, cut.mock.callCount()], [[3, 1], 1]);

    // A new player who finds a full server is offered the next new one.
    t.mock.method(account, 'IsNewUser', () => true);
    servers.SetExtInfo([1, 3], 0);
    wnd.OnConnectGameSvrFailed(TEXT.serverFull);
    asks.at(-1)![1]!();
    assert.equal(account.GetSvrID(), 3);
    // That was the last one.
    wnd.OnConnectGameSvrFailed(TEXT.serverFull);
    assert.equal(asks.at(-1)![1], undefined);
});

test('a press before the list of servers has come enters as soon as it is there', async t => {
    const servers = VQServerIpMgr.Ins,
        account = VqConnectServer.Ins as any,
        wnd = WndChoiceServer.Ins as any;
    stored.set('vq_privacy_time', '1');
    servers.InitData([]);
    account.serverInfo = undefined;
    const connected: number[] = [];
    t.mock.method(account, 'ConnectSer', (server: { id: number }) => {
        connected.push(server.id);
    });
    t.mock.method(account, 'LogSvrHistory', () => {});
    t.mock.method(UIMgr.Ins, 'OpenWindow', () => true);
    t.mock.method(wnd, 'OnUpdateUI', () => wnd.CheckSerIp());
    show(wnd, { BtBeginGame: new Button() });
    wnd.IsConnectRet = true;

    reply = '<!DOCTYPE html><p>Please log in</p>';
    wnd.CheckOpen(true, false);
    wnd.OnBeGingame();
    await soon();
    reply = '{"s_serverIp":[[4,"S4","d","","",0]]}';
    await allTries();
    assert.deepEqual([told, connected], [[TEXT.awaitingServers], [4]]);

    // A request that hangs holds nobody up who returns to his own server, and is made again by a later press.
    wnd.IsConnectRet = true;
    const answer = transport.fetch;
    transport.fetch = () => new Promise(() => {});
    wnd.CheckOpen(true, false);
    wnd.OnBeGingame();
    assert.deepEqual(connected, [4, 4]);
    wnd.IsConnectRet = true;
    account.serverInfo = undefined;
    wait(16000);
    transport.fetch = answer;
    wnd.OnBeGingame();
    await soon();
    assert.deepEqual(connected, [4, 4, 4]);
});

test('an account that the platform brings during the game is led to its own server', async t => {
    const account = VqConnectServer.Ins as any,
        wnd = WndChoiceServer.Ins as any,
        connected: number[] = [];
    stored.set('vq_privacy_time', '1');
    t.mock.method(account, 'ConnectSer', (server: { id: number }) => connected.push(server.id));
    t.mock.method(account, 'LogSvrHistory', () => {});
    t.mock.method(UIMgr.Ins, 'OpenWindow', () => true);
    t.mock.method(wnd, 'OnUpdateUI', () => wnd.CheckSerIp());
    show(wnd, { BtBeginGame: new Button() });
    wnd.IsConnectRet = DynFlag.IsLogined = true;
    account.SetIpStr({ id: 1 });
    reply = '{"s_serverIp":[[1,"S1","a","","",0],[4,"S4","d","","",0]]}';
    account.OnAccLoginRet({ code: 1, resp: { uid: 6, token: 't', svr: 4 } });
    wait(500);
    wnd.OnBeGingame();
    await soon();
    assert.deepEqual(connected, [4]);
});

test('a press before the platform has answered the login enters once it has; a later one asks for the login again', async t => {
    const account = VqConnectServer.Ins as any,
        wnd = WndChoiceServer.Ins as any,
        connected: number[] = [],
        login = t.mock.method(SDKProxy.Ins, 'OpenLoginWnd', () => {});
    t.mock.method(account, 'ConnectSer', (server: { id: number }) => connected.push(server.id));
    t.mock.method(account, 'LogSvrHistory', () => {});
    t.mock.method(UIMgr.Ins, 'OpenWindow', () => true);
    t.mock.method(wnd, 'OnUpdateUI', () => wnd.CheckSerIp());
    stored.set('vq_privacy_time', '1');
    show(wnd, { BtBeginGame: new Button() });
    wnd.CheckOpen(false, false);
    wnd.IsConnectRet = account.isLoggedOut = true;
    SDKProxy.Ins['awaitLogin']();
    wnd.OnBeGingame();
    wait(2000);
    wnd.OnBeGingame();
    assert.deepEqual([told, login.mock.callCount()], [[TEXT.serverIsSlow, TEXT.serverIsSlow], 0]);
    // The player may have closed the platform's login: soon the screen says that he isn't logged in, and the next press asks again.
    wait(500);
    assert.equal(wnd.isLoginOverdue, true);
    wnd.OnBeGingame();
    assert.equal(login.mock.callCount(), 1);

    account.isLoggedOut = false;
    reply = '{"s_serverIp":[[4,"S4","d","","",0]]}';
    wnd.CheckOpen(true, false);
    await soon();
    assert.deepEqual(connected, [4]);

    // A player whom the platform refuses after his press gets its login again by his next one.
    account.isLoggedOut = true;
    SDKProxy.Ins['awaitLogin']();
    wnd.OnBeGingame();
    SDKProxy.Ins.endLogin();
    wait(5000);
    wnd.CheckOpen(true, false);
    await soon();
    assert.equal(login.mock.callCount(), 1);
});

test('a new player is led into a server once, also when a second list was asked for meanwhile', async t => {
    const account = VqConnectServer.Ins as any,
        wnd = WndChoiceServer.Ins as any,
        lists: (() => void)[] = [];
    stored.set('vq_privacy_time', '1');
    Config.OPN_AUTO_LOGIN_FLAG = account.canAutoLogin = true;
    const connect = t.mock.method(account, 'ConnectSer', () => true);
    t.mock.method(account, 'LogSvrHistory', () => {});
    t.mock.method(UIMgr.Ins, 'OpenWindow', () => true);
    t.mock.method(wnd, 'OnUpdateUI', () => {});
    transport.fetch = () => new Promise(done => lists.push(() => done(new Response('{"s_serverIp":[[4,"S4","d","","",0]]}'))));
    show(wnd, { BtBeginGame: new Button() });
    for (const isInGame of [false, true]) {
        wnd.IsConnectRet = true;
        wnd.CheckOpen(true, false);
        wait(16000);
        wnd.OnBeGingame();
        for (const answer of lists.splice(0)) {
            answer();
            await soon();
            if (isInGame) DynFlag.IsLogined = wnd.IsConnectRet = true;
        }
        assert.equal(connect.mock.callCount(), isInGame ? 2 : 1);
    }
    DynFlag.IsLogined = account.canAutoLogin = false;
});

test('jobs are numbered by group and sex', () => {
    initJobModel();
    assert.deepEqual(
        [
            [1, 1],
            [1, 2],
            [5, 2],
            [6, 1],
        ].map(([group, sex]) => GetJobInfoByRC(group, sex)?.jobIdx),
        [1, 2, 10, undefined],
    );
});
