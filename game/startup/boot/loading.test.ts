/*
 * Runs the loading window without a browser, on a clock and frame loop that the tests move by
 * hand. The setup needs the sizes, the stage, the compiled skins and the window registration
 * before the first loading starts. The two callbacks of `load` write to one shared log, which
 * `shown` reads together with the bar's text.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { beforeEach, test } from 'node:test';
import { compileSkin, frameLoop, kitHooks, registerSkin, setClock, Stage } from '#engine';
import { Config, SceneMgr, UIMgr, WND_INFO } from '#core';
import { RegAllWndEx, ResLoadMgr, WndConfirm, WndLoading, type LoadCallback } from '#game';

let now = 1;
setClock(() => now);
/**
 * A step is 33 ms, so 8 frames make 264 ms and 9 make 297 ms.
 */
const frames = (count: number) => {
    for (let i = 0; i < count; i++) {
        now += 33;
        frameLoop.step();
    }
};

Object.assign(Config, { GAME_W: 720, GAME_H: 1280, GAME_W_MAX: 960, GAME_H_MAX: 1440 });
SceneMgr.Ins.Init(new Stage());
for (const file of ['common/ProgressSkin', 'startup/Loading_resSkin'])
    registerSkin(file.replace(/^.*\//, ''), compileSkin(readFileSync(`resource/skins/${file}.skml`, 'utf8'))!);
RegAllWndEx();

const wnd = WndLoading.Ins,
    log: string[] = [],
    { Load } = ResLoadMgr.Ins;
const load = (autoClose: boolean) =>
    wnd.LoadingRes(
        0,
        'set',
        () => {
            log.push('there');
        },
        () => {
            log.push('failed');
        },
        null,
        1,
        autoClose,
    );
/**
 * Reading empties the log, so a check sees just the calls since the one before.
 */
const shown = () => [wnd.curSkin?.LoadingPrgBarNum.text, log.splice(0).join()];
console.log = () => {};
beforeEach(() => {
    ResLoadMgr.Ins.Load = Load;
    wnd.CloseWnd();
});

test('a loading that is over before the window shows leaves none behind', () => {
    const info = WND_INFO[49]!,
        { skin } = info;
    // The theme hook below never answers, so this skin is still awaited when the window is closed.
    info.skin = 'Late.skml';
    kitHooks.skins = { getTheme() {} };
    load(false);
    wnd.CloseWnd();
    assert.equal(UIMgr.Ins.IsWndOpn(49), false);
    info.skin = skin;
});

test('with nothing to load the bar fills in half a second', () => {
    load(true);
    frames(8);
    assert.match(wnd.curSkin!.LoadingPrgBarNum.text, /^[3-6]\d%$/);
    // A second loading does not start the bar again: 17 frames make 561 ms, past the half second,
    // and `there` is logged once.
    load(true);
    frames(9);
    assert.deepEqual(shown(), [undefined, 'there']);
    assert.equal(UIMgr.Ins.IsWndVisible(49), false);
});

test('the set tells its progress; a failure is told first to the player, then to the caller', () => {
    let tell: LoadCallback = () => {};
    ResLoadMgr.Ins.Load = (_tag, callback) => {
        tell = callback!.bind(wnd);
        return true;
    };
    load(false);
    frames(2);
    // The bar cuts the fraction off: 0.456 shows as 45%, not 46%.
    tell(0.456, false);
    assert.deepEqual(shown(), ['45%', '']);
    let ok = () => {};
    WndConfirm.Ins.openFor = (_text, _style, context, onOk) => {
        // Holds the answer back, so the test can see that `failed` is not logged before the player
        // confirms.
        ok = onOk!.bind(context);
    };
    tell(1, true);
    assert.deepEqual(shown(), ['100%', '']);
    ok();
    assert.deepEqual(shown(), ['100%', 'failed']);
});
