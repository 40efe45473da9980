import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { WebSocket } from 'ws';
import { frameLoop, setClock } from '#engine';
import { MsgMgr, NetMgr, Observer, RhythmMgr, UIMgr, WsCallback, type InBuffer, type Message } from '#core';
import {
    Config,
    DP_FstEnterGame,
    EVT_RECONNECTED,
    FST_ENTER,
    ITEM,
    MsgCard2,
    MsgDeqMgr,
    MsgH5,
    MsgLogin,
    MsgML,
    MsgML2,
    MsgNewbie,
    MsgQOLM,
    MsgReconnect,
    MsgVX,
    PreProcessMsg,
    ROLE_RECORD,
    ReconnetMgr,
    VQServerIpMgr,
    VqConnectServer,
    WndConfirm,
    s_serverIp,
} from '#game';
import { CHAT_ROUTE, MsgMail, packFrame, unpackFrame, type ChatFrame } from '#late';
import { soundsOfficial } from './game/talk';
import { tells } from './game/state';
import { onCrossServer } from './http/crossServer';
import { start, type StandIn } from './server';

// The client's side of the login chain, as the start screens drive it, against a running stand-in.

let standIn: StandIn;
let now = 1;
setClock(() => now);
// Client code looks for `WebSocket` among the globals, as in a browser. It gets the same class
// that the bare sockets use.
Object.assign(globalThis, { WebSocket });

const url = (path: string) => `http://127.0.0.1:${standIn.port}${path}`;
/**
 * Without a form the second argument is undefined and `fetch` sends a GET; with one it posts the
 * fields URL-encoded.
 */
const json = async (path: string, form?: Record<string, string>) =>
    (await fetch(url(path), form && { method: 'POST', body: new URLSearchParams(form) })).json() as Promise<any>;

/** Waits for something that the network brings; the engine's clock runs meanwhile. */
async function until(done: () => unknown, what: string, dt = 5): Promise<void> {
    // Gives up after 600 rounds of 5 ms, about three seconds of real time. The engine's clock
    // gains `dt` in each round, so a `dt` of 100 lets it cover up to 60 seconds in the same wait.
    // The condition is tested first, so one that already holds moves no clock.
    for (let i = 0; i < 600; i++) {
        if (done()) return;
        await new Promise(r => setTimeout(r, 5));
        now += dt;
        frameLoop.step();
        RhythmMgr.Ins.OnUpdate(dt);
    }
    assert.fail(`Never came: ${what}`);
}

/** Logs an account in over a socket of its own, and notes the packets that come as hexadecimal texts. */
async function enter(name: string, password: string) {
    // The field `token` takes the password on the way in; the token in the answer is what the
    // socket login needs.
    const { resp } = await json('/velquor/zq/sdk/login_req.php', { uname: name, token: password });
    const socket = new WebSocket(`ws://127.0.0.1:${standIn.port}`),
        got: string[] = [];
    // One frame can hold several packets. The callback cuts them apart, and each one becomes a
    // text of its own.
    const frames = new WsCallback(r => {
        got.push(Buffer.from(r.dataBuff.subarray(r.baseOffset, r.baseOffset + r.totalLen)).toString('hex'));
    });
    socket.on('message', (frame: Buffer) => frames.processMsg(frame, frame.length));
    await new Promise(r => socket.once('open', r));
    // The header can be filled in only when the message is complete: its size goes to byte 0 and
    // its type to byte 2, 16 bits each.
    const send = (message: Message) => {
        message.out!.modifyInt16(message.out!.size, 0);
        message.out!.modifyInt16(message.iMsgType, 2);
        socket.send(message.out!.buffer);
    };
    send(MsgLogin.create(resp.uid, resp.token));
    return { socket, got, send };
}

before(async () => {
    console.log = () => {};
    standIn = await start({ port: 0 });
    Config.AS_URL = url('');
    MsgMgr.PreProcessMsg = PreProcessMsg;
    ReconnetMgr.Ins.Init();
});

after(() => standIn.close());

test('sign-up and sign-in: the password proves the account, the token what it may ask', async () => {
    const service = '/velquor/zq/sdk/';
    // The account was made as "bob" and is asked for as "Bob": case makes no difference.
    const login = (pw: string, name = 'Bob') => json(`${service}login_req.php`, { sdk: '2', uname: name, token: pw, p: '76' });
    assert.equal((await json(`${service}xaccount/create_account.php?account=bob&pw=5f4d`)).code, 1);
    // The first name is taken, again whatever its case; the second is blank, and the third has no
    // password.
    for (const refused of ['account=BOB&pw=1', 'account=%20&pw=1', 'account=eve&pw='])
        assert.notEqual((await json(`${service}xaccount/create_account.php?${refused}`)).code, 1);
    assert.equal((await login('wrong')).code, 2);
    // Every plain object answers to `__proto__`, so a careless lookup would find an account here.
    // The code must be the one for a wrong password.
    assert.equal((await login('5f4d', '__proto__')).code, 2);
    const { code, resp } = await login('5f4d');
    assert.deepEqual([code, resp.uid, resp.svr], [1, 10001, 1]);
    assert.equal((await json(`${service}get_svr_history.php?uid=10001`, { token: 'x' })).code, 2);
    // The choice of server 2 is kept with the account. The next login reports it, and the test
    // with the client's own login expects it too.
    assert.equal((await json(`${service}svr_req.php?uid=10001&svr=2`, { token: resp.token })).code, 1);
    assert.equal((await login('5f4d')).resp.svr, 2);
});

test('the data service of all servers answers each of them about its own players', async () => {
    // The handler gives back the id of the server that it was called for, which shows whether each
    // group's address leads to the right one.
    onCrossServer('whose', r => ({ server: r.serverId }), false);
    const { s_serverIp: servers } = await json('/get_svrlist2');
    // The group is the tenth column of a row.
    for (const [id, , , , , , , , , group] of servers) {
        const { host } = await json(`/get_battle_server?pkgroup2=${group}`);
        assert.equal(((await (await fetch(`http://${host}/whose`)).json()) as { server: number }).server, id);
    }
});

test('only the built page is served', async () => {
    // `fetch` itself resolves the dots of the first two paths, plain or encoded. The third goes
    // out with its encoded slash, so there the server sees the dots.
    for (const path of ['/../package.json', '/%2e%2e/package.json', '/..%2fpackage.json', '/nothing.js'])
        assert.equal((await fetch(url(path))).status, 404);
    const page = await fetch(url('/'));
    assert.equal(page.status, 200);
    assert.match(page.headers.get('content-security-policy') ?? '', /unsafe-eval/);
    assert.match(await (await fetch(url('/licences.txt'))).text(), /^pixi\.js .*\(MIT\)$/m);
});

test('a broken frame stops neither the chat nor the server', async t => {
    const faults = t.mock.method(console, 'error', () => {}),
        socket = new WebSocket(`ws://127.0.0.1:${standIn.port}/chat`),
        sent: ChatFrame[] = [{ hello: 'x' }, { ask: 1, route: CHAT_ROUTE.entry, body: null }, { beat: 1 }],
        got: ChatFrame[] = [];
    socket.on('message', (frame: Buffer) => got.push(unpackFrame(frame)));
    await new Promise(r => socket.once('open', r));
    for (const frame of sent) socket.send(packFrame(frame));
    await until(() => got.some(it => it.beat), 'an answer after the broken frame');
    assert.equal(faults.mock.callCount(), 1);
    socket.close();
});

test('log in, get a role, play on through a dropped and a silent server', async () => {
    const server = VqConnectServer.Ins,
        seen: string[] = [];
    let role: unknown[] = [];
    MsgH5.reply1.handle = (r: InBuffer) => {
        // The fields are read one after the other from the same buffer, so a field left out or
        // moved would shift all that follow.
        role = ROLE_RECORD.map(([f]) => f.read(r));
        DP_FstEnterGame.OnNotify(FST_ENTER.role);
        seen.push('role');
    };
    MsgML.reply3.handle = (r: InBuffer) => {
        seen.push(`map ${r.popUint32()}`);
    };
    MsgMail.reply6.handle = () => {
        seen.push('mails');
    };

    // The rows must be loaded before the login, because the server that the account used last is
    // looked up among them by its id.
    const { s_serverIp: rows } = await json('/get_svrlist2?gs_group=7699');
    VQServerIpMgr.Ins.InitData(rows);
    server.FirstSendHttp('bob', '5f4d');
    await until(() => server.UID === '10001', 'the account');
    assert.equal(server.GetLastSvrID(), 2);
    server.SetIpStr(VQServerIpMgr.Ins.Get_s_serverip(2)!);
    server.ConnectSer(server.GetCurSerInfo()!);
    await until(() => ReconnetMgr.Ins.IsConnectOK, 'the login');

    // What a new player's game needs arrives, but waits for the tables.
    await until(() => standIn.players().length, 'the role');
    // Time alone must not let the packets through: 200 ms of the engine's clock go by with nothing
    // handled, and `Release` then hands them over at once.
    const since = now;
    await until(() => now - since > 200, 'some time');
    assert.equal(seen.length, 0);
    MsgDeqMgr.Ins.Release();
    assert.equal(seen.join(), 'role');
    // The role's name ends in 10001, the uid of the account.
    assert.deepEqual([role[0], role[1], role[9], role[11]], [1000102, '俠士10001', 1, 3100000]);

    // The socket breaks while requests go out: what was sent with resend arrives, in its order.
    const windows: number[] = [];
    // Windows are only noted by their id, not built. In the waits below, 25 is the waiting notice
    // and 24 the prompt.
    UIMgr.Ins.OpenWindow = id => {
        windows.push(id);
        return true;
    };
    Observer.addEventListener(EVT_RECONNECTED, () => {
        seen.push('back');
    });
    seen.length = 0;
    MsgML.Create_EnterMap(1).sendReliably();
    await until(() => seen.length, 'the first map');
    standIn.drop();
    await until(() => !NetMgr.IsConnectToServer(), 'the broken socket');
    // Both reliable requests have to survive the broken socket, while the plain one between them
    // is lost. That is why map 8 is missing from the answers.
    MsgML.Create_EnterMap(2).sendReliably();
    MsgML.Create_EnterMap(8).send();
    MsgML.Create_EnterMap(3).sendReliably();
    const lost = now;
    await until(() => windows.includes(25), 'the waiting notice', 100);
    // The clock moves in steps of 100 ms here, so the notice is due at 3000 and has four steps of
    // leeway. The prompt is measured from the same start, not from the notice.
    assert.ok(now - lost >= 3000 && now - lost < 3400, `waiting notice after ${now - lost} ms`);
    await until(() => windows.includes(24), 'the prompt', 100);
    assert.ok(now - lost >= 8000 && now - lost < 8400, `prompt after ${now - lost} ms`);
    ReconnetMgr.Ins.OnPreReconnect();
    await until(() => seen.includes('back'), 'the reconnection');
    // Four entries are the event "back" and three maps. The event may come before or between the
    // answers, so it is taken out before their order is compared.
    await until(() => seen.length >= 4, 'the answers');
    assert.deepEqual(
        seen.filter(s => s !== 'back'),
        ['map 1', 'map 2', 'map 3'],
    );
    assert.equal(standIn.players()[0].role.attrs[100000011], 3100000, "maps that don't exist are not entered");

    // A page that stood still reads the answers only after its first frame.
    await until(() => !ReconnetMgr.Ins['oldestPing'], 'all echoes');
    windows.length = 0;
    MsgML.Create_EnterMap(3).send();
    // Twenty seconds pass in a single jump, far more than the eight after which the prompt came
    // above. One update follows before any answer can be read, and it must not open the prompt.
    now += 20000;
    RhythmMgr.Ins.OnUpdate(1000);
    assert.equal(windows.includes(24), false, 'The prompt after a pause of the page');
    await until(() => !ReconnetMgr.Ins['oldestPing'], 'all echoes');

    // A server that hangs is told in the same way, and its answers end it.
    standIn.silent = true;
    MsgMail.CreateQuery().sendReliably();
    const hung = now;
    await until(() => windows.includes(24), 'the prompt', 100);
    assert.ok(windows.includes(25) && now - hung >= 8000);
    standIn.silent = false;
    ReconnetMgr.Ins.OnPreReconnect();
    // The query was sent reliably while the server was silent, and it must still be answered after
    // the reconnection.
    await until(() => seen.includes('mails'), 'the mails');
    assert.ok(ReconnetMgr.Ins.IsConnectOK);
});

test('a second login sends the first away; a wrong session is refused', async () => {
    const told: string[] = [];
    WndConfirm.Ins.openFor = text => {
        told.push(String(text));
    };
    // This socket uses the same account as the client's own connection, which is the one that gets
    // the notice.
    const other = await enter('bob', '5f4d');
    await until(() => told.length, 'the notice');
    other.socket.close();

    let refused = 0;
    MsgReconnect.reply3.handle = r => {
        refused = r.popInt32();
    };
    // The account is right and only the session is wrong. The code starts at 0, so the wait ends
    // only on an answer that carries a refusal.
    MsgReconnect.strSession = 'guessed';
    ReconnetMgr.Ins.OnPreReconnect();
    await until(() => refused, 'the refusal');
});

test('what a new player is told, byte for byte', async () => {
    await json('/velquor/zq/sdk/xaccount/create_account.php?account=ann&pw=1');
    const { socket, got, send } = await enter('ann', '1');
    // A login without a role brings three packets; the rest comes only once the new role has been
    // asked for.
    await until(() => got.length === 3, 'the login');
    send(MsgNewbie.create('Ann', 1, '', 3300000));
    await until(() => got.at(-1)!.startsWith('2302ed1701'), 'the role');
    socket.close();
    // Ten hexadecimal digits are the five bytes of the header: size, type and number of the reply.
    // The session differs from login to login, so it is taken from the answer and only its length
    // is checked, 64 digits or 32 bytes.
    const session = got[0].slice(10);
    assert.deepEqual([got[0], session.length], [`2500881701${session}`, 64]);
    // The sizes count the header: 5 + 32 bytes of session make 37, written as 2500 with the low
    // byte first. In the same way the 2302 of the role's packet is the 547 checked below.
    assert.deepEqual(got.slice(1, 4), [
        `3900881704${'12270000'}${'00'.repeat(4)}52541e00${'00'.repeat(40)}`,
        '0500881705',
        '0900b00f0500000000',
    ]);
    assert.equal(got.at(-1)!.length, 2 * 547);
});

test('a state is told at the login, and each message of it again when it has changed', async () => {
    // The state consists of two messages, 200 and 201, whose values the test can change through
    // `values`. It has to be registered before the login that is to tell it.
    const values = [1, 1],
        answer = tells(MsgVX, 88, (_, tell) => values.forEach((value, i) => tell(200 + i, value)));
    await json('/velquor/zq/sdk/xaccount/create_account.php?account=tom&pw=1');
    const { socket, got, send } = await enter('tom', '1');
    await until(() => got.length === 3, 'the login');
    send(MsgNewbie.create('Tom', 1, '', 3300000));
    await until(() => got.at(-1)!.startsWith('2302ed1701'), 'the role');
    const tom = standIn.players().find(it => it.role.name === 'Tom')!,
        hear = async () => {
            // What is told goes out at the end of the turn, and 20 ms later.
            await new Promise(done => setTimeout(done, 50));
            await until(() => !tom.isLate && !tom['unconfirmed'].length, 'all of it');
            // `splice` empties the list, so each call returns only what is new. The pattern keeps
            // messages 200 and 201, c8 and c9 in hexadecimal, with the byte of their value; other
            // packets become empty lists, which `flatMap` drops.
            return got.splice(0).flatMap(it => /^0a004d1f58(c[89]..)/.exec(it)?.[1] ?? []);
        };
    const heard = [await hear()];
    values[1] = 2;
    // The first pass finds the changed value and tells 201 alone, the second finds nothing new,
    // and a direct request tells both messages whether changed or not.
    for (const act of [() => standIn.passTime(), () => standIn.passTime(), () => answer(tom)]) {
        act();
        heard.push(await hear());
    }
    socket.close();
    assert.deepEqual(heard, [['c801', 'c901'], ['c902'], [], ['c801', 'c902']]);
});

test('nobody can call himself one of the staff', async () => {
    await json('/velquor/zq/sdk/xaccount/create_account.php?account=gil&pw=1');
    // The player is looked up by his account, because the name of the role is the very thing under
    // test.
    const { socket, got, send } = await enter('gil', '1'),
        own = () => standIn.players().find(it => it.account!.name === 'gil');
    await until(() => got.length === 3, 'the login');
    send(MsgNewbie.create('[GM]客服', 1, '', 3300000));
    await until(() => got.length === 4, 'the refusal');
    assert.equal(own(), undefined);
    send(MsgNewbie.create('Gil', 1, '', 3300000));
    await until(own, 'the role');
    // Without this item the change of job could be refused for want of it, and the name would
    // never be judged.
    own()!.role.attrs[ITEM.jobChangeItem] = 1;
    // Only a changed client sends marks that nobody sees.
    assert.equal(soundsOfficial('系\u200b統'), true);
    for (const ask of [MsgCard2.CreateSetUserNameReq('[gm]Gil'), MsgQOLM.ConvertJobReq(2, '系統')]) {
        // The count is taken before the request goes out, so the wait ends with an answer to this
        // request and not with an earlier packet.
        const { length } = got;
        send(ask);
        await until(() => got.length > length, 'an answer');
        assert.equal(own()!.role.name, 'Gil');
    }
    socket.close();
});

test('from a secure page no plain socket is opened', () => {
    const told: string[] = [];
    WndConfirm.Ins.openFor = text => {
        told.push(String(text));
    };
    // Node has no `location`, so the test defines one. It must be configurable, or it could not be
    // removed at the end and the client would go on taking the page for a secure one.
    Object.defineProperty(globalThis, 'location', { value: { protocol: 'https:' }, configurable: true });
    const server = Object.assign(new s_serverIp(), { id: 1, ip: 'a.b.c:80' });
    // Both ways are closed: the choice of a server, which also tells the player why, and the
    // direct call beneath it.
    assert.equal(VqConnectServer.Ins.ConnectSer(server), false);
    assert.equal(NetMgr.ConnectToServer(false, 'a.b.c:80'), false);
    assert.match(told[0], /安全連線/);
    Reflect.deleteProperty(globalThis, 'location');
});

test('who comes back learns what he has missed, in its order; after too long he must log in again', async () => {
    await json('/velquor/zq/sdk/xaccount/create_account.php?account=eve&pw=1');
    const first = await enter('eve', '1');
    await until(() => first.got.length === 3, 'the login');
    first.send(MsgNewbie.create('Eve', 1, '', 3300000));
    const find = () => standIn.players().find(it => it.role.name === 'Eve');
    await until(find, 'the role');
    const eve = find()!,
        [session] = first.got;
    const comeBack = async () => {
        const socket = new WebSocket(`ws://127.0.0.1:${standIn.port}`),
            got: string[] = [];
        const frames = new WsCallback(r => {
            got.push(Buffer.from(r.dataBuff.subarray(r.baseOffset, r.baseOffset + r.totalLen)).toString('hex'));
        });
        socket.on('message', (frame: Buffer) => frames.processMsg(frame, frame.length));
        await new Promise(done => socket.once('open', done));
        // Account and session are static members that go into the request when it is created, so
        // they must be set first. The session is the text behind the five header bytes of the
        // first login packet.
        MsgReconnect.idAccount = eve.account!.uid;
        MsgReconnect.strSession = Buffer.from(session.slice(10), 'hex').toString();
        const ask = MsgReconnect.CreateReconnectReq();
        ask.out!.modifyInt16(ask.out!.size, 0);
        ask.out!.modifyInt16(ask.iMsgType, 2);
        socket.send(ask.out!.buffer);
        await until(() => got.length, 'an answer');
        return { socket, got };
    };
    const heardAll = () => until(() => !eve.isLate && !eve['unconfirmed'].length, 'all of it');
    // Whatever the client has not confirmed would be sent again later, so everything must be
    // confirmed before the line is cut. Otherwise old packets would stand before day 3 in the
    // comparison.
    await heardAll();
    first.socket.terminate();
    await until(() => !eve.isOpen, 'the loss');
    const { length } = first.got;
    // These are more packets than the client takes of one frame.
    for (let day = 3; day < 1203; day++) eve.send(MsgML2, 1, day, 0);
    const again = await comeBack();
    // One answer and the 1200 packets for days 3 to 1202 make 1201.
    await until(() => again.got.length > 1200, 'what was missed');
    // Four zero bytes at the end mean that the session was accepted. After them come days 3 and 4
    // in order, and the old socket has received nothing more.
    assert.deepEqual(
        [again.got[0].slice(-8), again.got.slice(1, 3).map(it => it.slice(10, 12)), first.got.length],
        ['00000000', ['03', '04'], length],
    );
    // A dead line takes what is sent, and nobody is told that it never arrives.
    await heardAll();
    // A paused socket reads nothing, so the packet for day 5 is never confirmed. The next
    // connection must bring that one alone, and none of the 1200 again.
    again.socket.pause();
    eve.send(MsgML2, 1, 5, 0);
    const third = await comeBack();
    await until(() => third.got.length >= 2, 'what the dead line took');
    assert.deepEqual(
        third.got.slice(1).map(it => it.slice(10, 12)),
        ['05'],
    );
    third.socket.terminate();
    await until(() => !eve.isOpen, 'the last loss');
    // The time passes while nobody is connected. After it the same session gets a code other than
    // zero.
    standIn.passTime(200);
    const late = await comeBack();
    assert.notEqual(late.got[0].slice(-8), '00000000');
    late.socket.close();
});
