import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setClock, transport } from '#engine';
import { Config as CoreConfig, FrmPlixPath, ilog, InBuffer, InitCfg, Observer, VQTimeMgr } from '#core';
import {
    allCfgData,
    Config,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    EVT_TIME_OF_DAY,
    FrmTimeToStr,
    GetCurDailyByQmdbTime,
    getDeviceInfo,
    getLeftTime2Str,
    getTimeLeft2Str,
    getTimeStamp2Str,
    InfoParserList,
    KeyValueList,
    SerTimeMgr,
    VQComStr,
    YYMMTimeToTimer,
} from '#game';

const at = (utc: string) => Date.parse(`${utc}Z`);
let now = 1;
setClock(() => now);

test('texts are found, filled and replaced by later ones; a missing one shows its number', () => {
    const t = VQComStr.Ins;
    allCfgData.texts = {
        guistr: [
            [1, '{1} before {0}'],
            [2, 'old'],
            [2, 'new'],
            [3, ''],
        ],
        guistr_web: [[1, 'wide']],
    };
    assert.equal(t.Init('texts'), true);
    assert.equal(t.Init('none'), false);
    assert.deepEqual(
        [t.Format(1, 'a', 'b'), t.Get(2), t.Get(3), t.Get(12345), t.GetEx(9, 'x'), t.GetEx(9)],
        ['b before a', 'new', '', 'ERROR 12345', 'x', 'ERROR 9'],
    );
    assert.equal(VQComStr.Format2('{name} has {count} of {0}', { name: 'x', 0: 7 }), 'x has {count} of 7');
});

test('a record that comes again takes the place of the old one, which goes back to its pool', () => {
    class Rec {
        gone = 0;
        constructor(
            public a = 0,
            public b = 0,
        ) {}
        _onDelete() {
            this.gone++;
        }
    }
    const one = new KeyValueList<Rec>('a'),
        [x, y, z] = [new Rec(1), new Rec(2), new Rec(1)];
    [x, y, z, z].forEach(r => one.set(r));
    assert.deepEqual([one.getAll(), x.gone, z.gone], [[z, y], 1, 0]);
    one.del(7);
    one.reset();
    assert.deepEqual([one.empty, y.gone, one.get(2)], [true, 1, undefined]);

    const two = new KeyValueList<Rec, number>(['a', 'b'], 'b');
    [new Rec(1, 5), new Rec(1, 6), new Rec(2, 7)].forEach(r => two.set(r));
    assert.deepEqual([two.get(1), two.get(2, 7), two.get(3, 1)], [{ 5: 5, 6: 6 }, 7, undefined]);
    two.del(1);
    assert.deepEqual([two.getAll(), two.get(1, 5)], [[7], undefined]);
});

test('a counted list replaces or changes what is there, and ends with the packet', () => {
    class Rec {
        id = 0;
        parse(r: InBuffer) {
            this.id = r.popUint8();
        }
    }
    const list = new InfoParserList('id', Rec, 706),
        read = (...bytes: number[]) => list.parse(new InBuffer(new Uint8Array(bytes), 0, bytes.length));
    let told = 0;
    Observer.addEventListener(706, () => told++);
    read(1, 2, 8, 9);
    read(2, 200, 8, 10);
    assert.deepEqual(
        list.getAll().map(r => r.id),
        [8, 9, 10],
    );
    read(1, 0);
    assert.equal(list.length, 0);
    Observer.OnTimerUpdateCD();
    assert.equal(told, 1);
});

test('the server day and the times of day are told once, in the zone of the server', () => {
    const s = SerTimeMgr.Ins,
        log: unknown[] = [];
    const sync = (utc: string) => {
        VQTimeMgr.Ins.log_date.setTime(at(utc));
        s.SetTimeDifValve(at(utc) / 1000);
    };
    const tick = (utc: string) => {
        VQTimeMgr.Ins.log_date.setTime(at(utc));
        (s as any).OnSerTimeChg();
    };
    Observer.addEventListener(EVT_SERVER_DAY, () => log.push('day'));
    Observer.addEventListener(EVT_TIME_OF_DAY, e => log.push(e.data));
    [120000, 80000].forEach(t => s.scheduleInDay(t));
    sync('2024-01-31T05:30:00');
    assert.deepEqual(log.splice(0), [120000]);
    assert.equal(s.ServerDate.getHours(), 13);
    sync('2024-01-31T15:59:50');
    sync('2024-01-31T16:00:05');
    Observer.OnTimerUpdateCD();
    assert.deepEqual([log.splice(0), s.ServerDay, s.ServerDate.getDay()], [['day'], 1, 4]);
    ['2024-02-01T03:59:50', '2024-02-01T04:00:10', '2024-02-01T04:00:30'].forEach(tick);
    assert.deepEqual(log, [120000]);
    assert.equal(GetCurDailyByQmdbTime(), '11:59:30');
    Observer.dispatchEvent(EVT_RELOGIN, true);
    assert.deepEqual([s.ServerDay, s.GetTodayHHMMSS()], [0, -1]);
});

test('when the device clock is set, the time goes on as before until the server has said what it is', t => {
    const s = SerTimeMgr.Ins,
        asked = t.mock.method(s, 'Heartbeat', () => {});
    let wall = at('2024-02-01T04:00:00');
    t.mock.method(Date, 'now', () => wall);
    VQTimeMgr.Ins.OnUpdate();
    s.SetTimeDifValve(wall / 1000);
    (s as any).OnLogin();
    const time = s.NowRel;
    for (const jump of [7200000, -7200000]) {
        wall += jump;
        VQTimeMgr.Ins.OnUpdate();
    }
    assert.deepEqual([s.NowRel - time, asked.mock.callCount()], [0, 2]);
    wall += 5000;
    now += 5000;
    VQTimeMgr.Ins.OnUpdate();
    assert.deepEqual([s.NowRel - time, asked.mock.callCount()], [5000, 2]);
    (s as any).OnRelogin();
    // On the start screen there is no server to ask: a phone that has slept there tells the time itself.
    wall += 3600000;
    VQTimeMgr.Ins.OnUpdate();
    assert.deepEqual([s.NowRel - time, asked.mock.callCount()], [3605000, 2]);
});

test('durations and moments as texts', () => {
    assert.deepEqual([FrmTimeToStr(3725, true), FrmTimeToStr(60000), FrmTimeToStr(900)], ['1小時2分鐘5秒', '1分鐘', '']);
    assert.deepEqual(
        [getLeftTime2Str(5, false, false, false), getLeftTime2Str(5, false, true), getLeftTime2Str(90000, false, true, true, false)],
        ['5', '00:00:05', '01:00'],
    );
    const ms = 30 * 3600 * 1000;
    assert.deepEqual(
        [getTimeLeft2Str(ms), getTimeLeft2Str(ms, true), getTimeLeft2Str(ms, true, true), getTimeLeft2Str(ms, true, true, true)],
        ['30:00:00', '30小時00分鐘00秒', '1天6小時00分鐘00秒', '1天6小時'],
    );
    assert.equal(getTimeStamp2Str(new Date(2024, 4, 1, 9, 5, 7).getTime(), true, false, true, true, false), '05月01日09時05分');
    assert.deepEqual([YYMMTimeToTimer(2405010930), YYMMTimeToTimer(202405010930)], [at('2024-05-01T01:30:00'), at('2024-05-01T01:30:00')]);
});

test('the channel decides the group of servers, sharing and the build', () => {
    const codes = [
        [3200, 7602],
        [500, 7606],
        [0, 7699],
    ];
    for (const [type, code] of codes) {
        Config.CUR_SDK_TYPE = type;
        assert.equal(Config.GetGsCode(), code);
    }
    Config.TestGsGroup = 12;
    assert.equal(Config.GetGsCode(), 12);
    Config.CUR_SDK_TYPE = 3660;
    Config.OPEN_SHARE = true;
    assert.deepEqual([Config.OPEN_SHARE, Config.DEV_MODE], [false, false]);
    InitCfg({ GAME_W: 720, LOG_TAG: 'vorn' }, () => ({ sname: 'a&flag=x' }));
    InitCfg({ GAME_W: 2276 }, () => ({ sname: 'a&flag=x' }));
    assert.deepEqual(
        [CoreConfig.GAME_W, CoreConfig.LOG_TAG, FrmPlixPath('NoSuchSkin')],
        [2276, 'vorn', 'resource/zuk_skins/NoSuchSkin.skml'],
    );
});

test('an error is reported once, and no field of the report can add another', async t => {
    t.mock.method(console, 'error', () => {});
    const bodies: string[] = [];
    t.mock.method(transport, 'fetch', async (_url: string, init: RequestInit) => {
        bodies.push(init.body as string);
        return new Response('ok');
    });
    ilog.SendError('壞 & gone', true);
    ilog.SendError('壞 & gone', true);
    assert.equal(bodies.length, 1);
    const form = new URLSearchParams(bodies[0]);
    assert.deepEqual([...form.keys()], ['data', 'flag']);
    assert.deepEqual(
        [JSON.parse(form.get('data')!), form.get('flag')],
        [{ sname: 'a&flag=x', msg: encodeURIComponent('壞 & gone') }, 'vornUn'],
    );
});

test('the maker and model of a phone from its browser', () => {
    const info = (agent: string) => {
        const { deviceBrand, deviceModel } = getDeviceInfo(agent);
        return [deviceBrand, deviceModel];
    };
    assert.deepEqual(info('Mozilla/5.0 (Linux; Android 12; SM-G991B Build/SP1A) AppleWebKit/537'), ['三星', 'SM-G991B']);
    assert.deepEqual(info('Mozilla/5.0 (iPhone; CPU iPhone OS 16_0 like Mac OS X) AppleWebKit/605'), ['苹果', 'iPhone']);
});
