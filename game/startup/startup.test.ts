import assert from 'node:assert/strict';
import { test } from 'node:test';
import { capabilities, frameLoop, resources, setClock, transport } from '#engine';
import { InBuffer, Observer, OutBuffer, UIMgr } from '#core';
import {
    Config,
    DP_FstEnterGame,
    DRAW_ACTIVITY,
    DynFlag,
    EVT_RELOGIN,
    FreeVipGiftInfo,
    FreeVipLevelInfo,
    FreeVipMgr,
    KeyManage,
    LoopAchieveMgr,
    MainInit,
    MakeFstRC,
    MakeSubCodeRC,
    MsgDBThread2,
    OnActCodeCheckRet,
    OnLoginSuc,
    PetCallMgr,
    PetCallOrder,
    queryPicture,
    ResLoadMgr,
    ROLE_RECORD,
    SDKProxy,
    SUB_CODE_RC,
    useGiftCode,
    VQComAttrMgr,
    VqConnectServer,
    VQLotteryInfoMgr,
    WndConfirm,
} from '#game';

const page = globalThis as Record<string, any>;
let now = 1;
setClock(() => now);

/** Lets time pass until something holds. */
async function until(done: () => boolean): Promise<void> {
    for (let i = 0; i < 3000 && !done(); i++) {
        now += 50;
        frameLoop.step();
        // The loader waits on real timers between its steps.
        await new Promise(r => setTimeout(r));
    }
}

test('the role record fills the attributes', t => {
    t.mock.method(console, 'log', () => {});
    t.mock.method(DP_FstEnterGame, 'OnNotify', () => {});
    const w = new OutBuffer(1024);
    ROLE_RECORD.forEach(([field, target], i) =>
        field.write(w, target === 200000003 || target === 100000044 ? '名字' : i === 72 ? -1 : i + 1),
    );
    OnLoginSuc(new InBuffer(w.buffer));
    const attr = (id: number, set: number) => VQComAttrMgr.Ins.Query<any>(id, null, set);
    assert.deepEqual(
        [attr(200000002, 0), attr(200000003, 0), attr(101, 1), attr(100000154, 1), attr(100000044, 1), attr(100000018, 1)],
        [1, '名字', 4, -1, '名字', 130],
    );
    // A short record leaves the rest at zero.
    OnLoginSuc(new InBuffer(new Uint8Array(8)));
    assert.deepEqual([attr(101, 1), attr(100000044, 1)], [0, '']);
});

test('the next account keeps nothing that the server need not mention to it', () => {
    const [vip, calls, loops, draws] = [FreeVipMgr.Ins, PetCallMgr.Ins, LoopAchieveMgr.Ins, VQLotteryInfoMgr.Ins],
        known = () => [vip.GetLevel(), vip.GetIsGotFlag(1), calls.getOrder(1), loops.getInfos().length, draws.EggPoint, draws.OpenEgg];
    const nothing = known();
    vip.SetLevelInfo(FreeVipLevelInfo.of({ u8VipLevel: 3, u32Exp: 1 }));
    vip.SetGiftInfo(FreeVipGiftInfo.of({ u8GetLevel: 3, nDailyGiftFlag: 2 }));
    calls.setOrder([PetCallOrder.of({ type: 1, sub: 1, order: 2 })]);
    loops.setInfoList(new InBuffer(new Uint8Array([1, 0, ...Array<number>(11).fill(1)])));
    draws.SetEggInfo(2, 5);
    draws.OpenLottery = DRAW_ACTIVITY.eggs;
    assert.deepEqual(known(), [3, true, 2, 1, 5, true]);
    Observer.dispatchEvent(EVT_RELOGIN, true);
    assert.deepEqual(known(), nothing);
});

test('ten quick presses of escape open the console, a slow one closes it; on channel 0 each press changes it', t => {
    const open: boolean[] = [];
    let visible = false;
    t.mock.method(UIMgr.Ins, 'IsWndVisible', () => visible);
    t.mock.method(UIMgr.Ins, 'OpenWindow', () => (visible = true));
    t.mock.method(UIMgr.Ins, 'CloseWindow', () => {
        visible = false;
        return true;
    });
    const press = (wait: number, keyCode = 27) => {
        now += wait;
        KeyManage.OnKeyDown({ keyCode } as KeyboardEvent);
        KeyManage.OnKeyDown({ keyCode } as KeyboardEvent);
        KeyManage.OnKeyUp({ keyCode } as KeyboardEvent);
        open.push(visible);
    };
    for (let i = 0; i < 10; i++) press(i ? 499 : 5000);
    assert.deepEqual([open.indexOf(true), open.length], [9, 10]);
    press(500);
    assert.equal(visible, false);
    Config.CUR_SDK_TYPE = 0;
    press(9000);
    press(9000);
    assert.deepEqual(open.slice(-2), [true, false]);
    Config.CUR_SDK_TYPE = 2;
});

test('an Enter counts while the last letter is still held, but not the one that ends a composition', t => {
    const fired = t.mock.method(Observer, 'dispatchEvent'),
        cases: [keys: number[], counts: number][] = [
            [[65, 13, -65, -13], 1],
            [[13, 13, -13], 1],
            [[229, -13], 0],
        ];
    for (const [keys, counts] of cases) {
        fired.mock.resetCalls();
        for (const key of keys) KeyManage[key > 0 ? 'OnKeyDown' : 'OnKeyUp']({ keyCode: Math.abs(key) } as KeyboardEvent);
        assert.equal(fired.mock.callCount(), counts, String(keys));
    }
});

test('the extension runs only with its digest, and is fetched until it has one; a new player gets it later', async t => {
    t.mock.method(console, 'log', () => {});
    const ran: string[] = [],
        answers = ['evil', 'broken', 'good'],
        asked: string[] = [];
    transport.fetch = async url => {
        asked.push(url);
        return new Response(answers.shift() ?? 'good');
    };
    Object.assign(page, {
        main_ext_file: ['a.js'],
        vq_digests: { 'a.js': 'd:good' },
        vqDigest: (text: string) => (text === 'broken' ? 'd:good' : `d:${text}`),
        vqExec: (text: string) => {
            if (text === 'broken') throw new Error(text);
            ran.push(text);
        },
    });
    t.mock.method(console, 'error', () => {});
    const isNew = t.mock.method(VqConnectServer.Ins, 'IsNewUser', () => true),
        stages: string[][] = [];
    t.mock.method(ResLoadMgr.Ins, 'MakeDynGroup', (tag: string, ...names: string[][]) => {
        stages.push([tag, ...names.map(n => n.join('+'))]);
        return true;
    });
    assert.equal(MakeFstRC(), true);
    assert.deepEqual(stages.pop(), ['begRC', 'base+init+exclude_mini+newplayer', 'cfgjson_base']);
    // Before the rest has come, an account that is not new begins in the same page: its first set is the one defined above.
    isNew.mock.mockImplementation(() => false);
    MakeFstRC();
    assert.equal(DynFlag.needSubCfg, true);
    MakeSubCodeRC();
    assert.deepEqual(stages.pop(), [SUB_CODE_RC, 'main_extG0', 'init_shell', 'full', 'cfgjson']);

    let loaded: boolean | undefined;
    void resources.loadGroup('main_extG0').then(ok => {
        loaded = ok;
    });
    await until(() => loaded !== undefined);
    assert.deepEqual([loaded, ran, new Set(asked).size], [true, ['good'], 3]);

    await resources.loadGroup('init_shell');
    DynFlag.isAllCfgLoaded = true;
    MakeFstRC();
    assert.equal(DynFlag.needSubCfg, false);
    assert.deepEqual(stages.pop(), ['begRC', 'main_extG0', 'init_shell', 'base+full+init+exclude_mini', 'cfgjson_base', 'cfgjson']);
});

test('gift codes of the page: some are checked first, and the platform has the last word', t => {
    const sent: string[] = [],
        told: string[] = [];
    for (const name of ['CreateACTIVEGIFTCODE_EX_REQ', 'CreateACTIVEGIFTCODE_TEST_REQ'] as const) {
        t.mock.method(MsgDBThread2, name, (_player: number, code: string) => ({
            send: () => sent.push(`${name.includes('TEST') ? 'check' : 'redeem'} ${code}`),
        }));
    }
    t.mock.method(WndConfirm.Ins, 'openFor', (text: string) => {
        told.push(text);
    });
    let ret = 0;
    t.mock.method(SDKProxy.Ins, 'TakeAction', (_id: number, { cb }: any) => cb({ ret }));
    const use = (GIFT: string, channel = 157) => {
        page.$_GET = { GIFT };
        Config.CUR_SDK_TYPE = channel;
        useGiftCode();
        return sent.splice(0).join();
    };
    assert.deepEqual(
        ['49999', '50000', '50500', '50501', 'abc'].map(code => use(code)),
        ['redeem 49999', 'check 50000', 'check 50500', 'redeem 50501', 'redeem abc'],
    );
    assert.equal(use('abc', 2), '');
    for (ret of [2004, 2005, 2008]) OnActCodeCheckRet('abc', true);
    OnActCodeCheckRet('abc', false);
    assert.deepEqual([sent, told], [['redeem abc'], ['積分不足，無法兌換積分禮包', '領取失敗，錯誤碼2008']]);
    delete page.$_GET;
});

test('on an iPhone late timers pause the game only if no frame comes either', t => {
    let watch = () => {};
    t.mock.method(globalThis, 'setInterval', (call: () => void) => {
        watch = call;
    });
    t.mock.getter(capabilities, 'os', () => 'iOS');
    MainInit(() => {});
    const paused = (ms: number, frames: number) => {
        for (let n = 0; n < frames; n++) frameLoop.step();
        now += ms;
        watch();
        return frameLoop.isPaused;
    };
    // The page stalls, is put aside, and comes back.
    assert.deepEqual(
        [paused(500, 15), paused(1500, 1), paused(1000, 0), paused(1000, 0), paused(500, 0), paused(500, 15)],
        [false, false, true, true, false, false],
    );
});

test("the start screen shows a picture from the page's query only if it is of the page's host", () => {
    const here = 'https://game.example.com/play/';
    page.location = new URL(here);
    const shown = (picture: string) => {
        page.$_GET = { login_logo: encodeURIComponent(picture) };
        return queryPicture('login_logo') === picture;
    };
    for (const picture of ['qd_logo1_png', 'resource/a.png', '/a.png', `${here}a.png`]) assert.ok(shown(picture), picture);
    for (const picture of [
        'data:image/png;base64,AA',
        'blob:https://game.example.com/1',
        '//evil.com/a.png',
        'https://evil.com/a.png',
        'http://game.example.com/a.png',
    ])
        assert.ok(!shown(picture), picture);
    delete page.location;
    delete page.$_GET;
});
