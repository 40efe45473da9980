/*
 * Runs the data service client, the account login, the server list and the announcements of coming
 * servers against a made-up network and clock. A replaced `transport.fetch` notes each request in
 * `asked` and replies with what `answer` returns, while `now` moves just where a test adds to it.
 * `ask` sends one request and drives the retries until a reply has come. The singletons live on
 * from test to test, so a test sets the channel, list or reply it depends on.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { frameLoop, setClock, transport } from '#engine';
import {
    AsyncDataProxy,
    Config,
    SerTimeMgr,
    VQServerIpMgr,
    VqConnectServer,
    canShowNoticeData,
    formatNewGS2Name,
    type DataRequest,
} from '#game';

/**
 * The engine's clock in milliseconds. Retries wait for it, so a test must add to `now` or a failed
 * request stays in the queue.
 */
let now = 1;
setClock(() => now);
const asked: { url: string; body?: string }[] = [];
let answer: () => Response = () => new Response('');

beforeEach(() => {
    // Emptied in place, since the fetch below and the tests share this one array.
    asked.length = 0;
    console.error = () => {};
    Object.assign(globalThis, { vqCheckLogT: () => false, $_GET: {} });
    transport.fetch = async (url, init) => {
        asked.push({ url, body: init.body as string | undefined });
        // An `answer` that throws rejects this async function's promise, which is how a test plays
        // a dead network.
        return answer();
    };
    Config.DATA_URL = 'http://data';
    Config.DATA_URL_IP_SET = [];
    Config.CUR_SDK_TYPE = 2;
});

const soon = () => new Promise(r => setTimeout(r, 2));

/** What the callback of a request got, each time. */
async function ask(request: DataRequest): Promise<unknown[]> {
    const got: unknown[] = [];
    AsyncDataProxy.Ins.SafeReq({
        ...request,
        cbFunc: reply => {
            got.push(reply);
        },
    });
    // A try that fails needs 500 ms before the next, which is two rounds of 250. Seven tries are
    // through after 13 rounds, so 20 leave room to spare.
    for (let i = 0; i < 20 && !got.length; i++) {
        await soon();
        now += 250;
        AsyncDataProxy.Ins.OnUpdate();
    }
    return got;
}

test('a data request answers once, with an object, a text or nothing', async () => {
    const cases: [string, unknown][] = [
        ['{"code":1}', { code: 1 }],
        ['ok', 'ok'],
        ['', null],
        ['[1,2]', '[1,2]'],
        ['{bad}', null],
    ];
    for (const [reply, got] of cases) {
        // A new Response for each request, because a body can be read just once.
        answer = () => new Response(reply);
        assert.deepEqual(await ask({ act: 'x', srcInfo: { a: 1 }, bGet: true }), [got]);
    }
    // The word filter gives back what a player typed.
    assert.deepEqual(await ask({ isTyped: true }), ['{bad}']);
    // A web page counts as a network error, so it is retried until the tries run out and the
    // callback gets null.
    answer = () => new Response('<!DOCTYPE html><html></html>');
    assert.deepEqual(await ask({ isTyped: true }), [null], 'A hotspot has answered');
    // Without a `p` in `srcInfo` the product's own is sent; the POST below brings `p` 5 and must
    // not carry both.
    assert.match(asked[0].url, /^http:\/\/data\/x\?sdk_type=2&v=1043&p=76&a=1&vq_ts=\d+$/);
    await ask({ act: 'x', srcInfo: { p: 5, a: 1 } });
    assert.match(asked.at(-1)!.body!, /^sdk_type=2&v=1043&p=5&a=1&vq_ts=\d+$/);
    Config.DATA_URL = '';
    assert.deepEqual(await ask({}), [null]);
});

test('a dead service is tried seven times, on other addresses', async () => {
    answer = () => {
        throw new Error('down');
    };
    Config.DATA_URL_IP_SET = ['http://spare'];
    assert.deepEqual(await ask({ act: 'x' }), [null]);
    // The first try keeps the usual address. Six retries follow, and with a single spare address
    // the random choice is certain.
    assert.deepEqual(
        asked.map(a => a.url),
        ['http://data/x', ...Array<string>(6).fill('http://spare/x')],
    );
});

test('the account reply says where to play and whether to go on by itself', () => {
    const server = VqConnectServer.Ins;
    // On channel 288 the page's `gs_id` 7 wins over the service's server 12 and allows going on;
    // on channel 1 it is the new player who goes on by himself.
    const cases: [channel: number, svr: number | undefined, page: object, last: number, isNew: boolean, auto: boolean][] = [
        [1, 12, {}, 12, false, false],
        [1, 0, {}, 0, true, true],
        [1, undefined, {}, 0, true, true],
        [288, 12, { gs_id: '7' }, 7, false, true],
        [288, 0, {}, 0, true, false],
    ];
    for (const [channel, svr, page, last, isNew, auto] of cases) {
        Object.assign(globalThis, { $_GET: page });
        Config.CUR_SDK_TYPE = channel;
        // The nick is URL-encoded UTF-8. The lone % of `pic` is no valid escape and must not spoil
        // the rest of the reply.
        server.OnAccLoginRet({ code: 1, resp: { uid: 5, token: 't', svr, nick: '%E6%9C%83', pic: '%' } });
        assert.deepEqual(
            [server.GetCurLastSvrID(), server.IsNewUser(), server['canAutoLogin'], server.GetNickNameDef()],
            [last, isNew, auto, '會'],
        );
    }
});

test('the account service learns which server is played, also after an outage', async () => {
    const server = VqConnectServer.Ins;
    const pass = async (seconds: number) => {
        // Two rounds make a second, and each gives both the retries and the frame loop a turn.
        for (let i = 0; i < 2 * seconds; i++) {
            await soon();
            now += 500;
            AsyncDataProxy.Ins.OnUpdate();
            frameLoop.step();
        }
    };
    answer = () => new Response(null, { status: 502 });
    server.LogSvrHistory(3);
    await pass(12);
    assert.notEqual(server.GetLastSvrID(), 3);
    answer = () => new Response('{"code":1}');
    await pass(10);
    assert.equal(server.GetLastSvrID(), 3);
    const { length } = asked;
    await pass(60);
    // More than seven requests prove that a new one followed the one given up after seven tries. A
    // further minute adds none once the service has answered.
    assert.deepEqual([length > 7, asked.length], [true, length]);

    // The player changes to another server and back before the service has heard of it: only the first server is told again.
    answer = () => new Response(null, { status: 502 });
    server.LogSvrHistory(4);
    await soon();
    server.SetIpStr({ id: 3 } as never);
    assert.notEqual(server.GetLastSvrID(), 3);
    answer = () => new Response('{"code":1}');
    server.LogSvrHistory(3);
    await pass(10);
    assert.match(asked.at(-1)!.url, /svr=3&/);
});

test('servers are ordered by region; the newest and the new ones are marked', () => {
    const list = VQServerIpMgr.Ins,
        icons = () => list.GetServerDataArr().map(s => [s.id, s.showicon]);
    // Array rows follow the column order. Regions 'x', '10' and 'S1-2' sort as 0, 10 and 12, and
    // the row with id 0 is dropped.
    const rows = [
        [7, 'S1-2', 'c', 'ip', '', 0, '', 0, 3],
        [5, '10', 'b', 'ip', '', 1, 'closed', 0, 1],
        { id: 6, region: 'x', name: 'a', ip: 'ip', s_desc: 'soon' },
        [0],
    ] as any[];
    Config.CUR_SDK_TYPE = 140;
    list.InitData(rows);
    assert.deepEqual(icons(), [
        [6, 1],
        [5, 1],
        [7, 3],
    ]);
    Config.CUR_SDK_TYPE = 1;
    // The same rows serve again, as reading them builds new servers. Here icon 3 falls back to 1,
    // and server 7 then gets 2 as the newest.
    list.InitData(rows);
    assert.deepEqual(icons(), [
        [6, 1],
        [5, 1],
        [7, 2],
    ]);
    assert.deepEqual([list.LastID, list.Get_s_serverip(5)!.s_desc, list.Get_s_serverip(6)!.s_desc], [7, 'closed', 'soon']);
    // Server 6 is recommended and so counts as tried, which leaves 5 as the next.
    list.SetExtInfo([5, 6], 6);
    assert.equal(list.GetNextSvrID()!.id, 5);
    list.PushHasTry(5);
    assert.equal(list.GetNextSvrID(), null);
    list.InitData([]);
    assert.equal(list.LastID, 1);
});

test('coming servers are announced before and a day after they open', () => {
    SerTimeMgr.Ins.SetTimeDifValve(1_000_000);
    const at = SerTimeMgr.Ins.NowRelSec;
    // The notice shows from 7200 seconds before the opening down to the last second, and no longer
    // at the opening itself.
    assert.deepEqual(
        [0, 1, 7200, 7201].map(d => canShowNoticeData({ new_gs_ts: at + d })),
        [false, true, true, false],
    );
    assert.equal(formatNewGS2Name({ name: 'Azure', name2: 's-12' }), 'S12.Azure');
    assert.equal(formatNewGS2Name({ new_gs_name: 'Azure' }), 'Azure');
    assert.equal(VQServerIpMgr.Ins.canShowNewGS2({ time: '1970-1-1 0:0:0' }), false);
    assert.equal(VQServerIpMgr.Ins.canShowNewGS2({ time: '2999-1-1 0:0:0' }), true);
});
