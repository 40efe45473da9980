import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop, setClock } from '#engine';
import { Config, VQScreenAdapter, VQScrObserver, type CoreSettings } from '#core';

let now = 1;
setClock(() => now);
const frames = (ms: number) => {
    for (const end = now + ms; now < end;) {
        now = Math.min(end, now + 10);
        frameLoop.step();
    }
};

const PHONE = { GAME_W: 720, GAME_H: 1280, GAME_W_MAX: 960, GAME_H_MAX: 1440 };
const WIDE = { GAME_W: 2276, GAME_H: 1280, GAME_W_MAX: 2742, GAME_H_MAX: 1280 };

function fit(settings: Partial<CoreSettings>, width: number, height: number, bar = 0, exact = false) {
    for (const key in Config) delete Config[key];
    Object.assign(Config, settings);
    const adapter = new VQScreenAdapter();
    adapter.setStatusBarH(bar);
    adapter.exatFit = exact;
    return adapter.calculateStageSize('', width, height);
}

test('the stage follows the screen within its limits', () => {
    const full = { ...PHONE, FULL_FIT: true },
        most = { ...full, USE_MAX_SIZE: true };
    const cases: [Partial<CoreSettings>, number, number, number, number][] = [
        [full, 1080, 1920, 720, 1280],
        [full, 1080, 2340, 720, 1440],
        [full, 1536, 2048, 960, 1280],
        [full, 1440, 1800, 960, 1280],
        [full, 1000, 1900, 720, 1368],
        [most, 1080, 1920, 810, 1440],
        [most, 1000, 1400, 960, 1344],
        [WIDE, 1920, 1080, 2276, 1280],
        [WIDE, 2560, 1080, 2742, 1280],
        [WIDE, 400, 900, 2276, 1280],
    ];
    for (const [settings, w, h, stageWidth, stageHeight] of cases) {
        const size = fit(settings, w, h);
        assert.deepEqual([size.stageWidth, size.stageHeight], [stageWidth, stageHeight], `${w} x ${h}`);
    }
    const half = fit(full, 1080, 2000, 60),
        whole = fit(full, 1080, 2400, 60);
    assert.deepEqual([half.stageHeight, half.relStageHeight, whole.top], [1314, 1314, 0]);
    assert.ok(Math.abs(half.top - 19.695) < 1e-9);
});

test("the canvas keeps the stage's shape inside the screen, or comes closer to the screen's own", () => {
    const plain = fit(PHONE, 1920, 1080),
        near = fit(PHONE, 1920, 1080, 0, true),
        tall = fit(PHONE, 400, 1000, 0, true);
    assert.deepEqual([plain.displayWidth, plain.displayHeight], [810, 1080]);
    assert.deepEqual([near.relStageWidth, near.displayWidth], [1200, 1014]);
    assert.deepEqual([tall.stageHeight, tall.relStageHeight, tall.displayWidth, tall.displayHeight], [1440, 1440, 400, 800]);
    const stretched = fit({ ...PHONE, FULL_FIT: true }, 1920, 1080);
    assert.deepEqual([stretched.displayWidth, stretched.displayHeight], [1920, 1080]);
});

test('a burst of changes is announced once, when it is over', () => {
    const adapter = new VQScreenAdapter(),
        told: number[] = [];
    frames(200);
    VQScrObserver.addEventListener(VQScrObserver.SIZE_CHG, () => told.push(now));
    const begin = now;
    adapter.calculateStageSize('', 720, 1280);
    frames(50);
    adapter.calculateStageSize('', 720, 1440);
    frames(300);
    assert.deepEqual(told, [begin + 150]);
});
