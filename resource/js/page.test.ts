import assert from 'node:assert/strict';
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { zipSync } from 'fflate';
import { editionOf, panelPlace, parseQuery } from './base';
import { digestOf } from './index/digest';
import { ScriptQueue, type QueueHost } from './index/ScriptQueue';
import { firstFile } from './index/scripts';
import { errorLimiter, installServices } from './index/services';
import { versionFileUrl } from './index/versionFile';

test("the written-out digest agrees with the host's", () => {
    for (const text of ['', 'abc', 'x'.repeat(55), 'x'.repeat(56), 'x'.repeat(64), '載入中'.repeat(5000)]) {
        assert.equal(digestOf(text), `sha256-${createHash('sha256').update(text).digest('base64')}`);
    }
});

test('query keys, panel place', () => {
    assert.deepEqual({ ...parseQuery('http://a/?a=1&b&a=2=3&c=%20#x') }, { a: '2', b: undefined, c: '%20#x' });
    assert.deepEqual(panelPlace(1200, 948), { scale: 1, left: 300, top: 0 });
    assert.deepEqual(panelPlace(300, 948), { scale: 0.5, left: 0, top: 237 });
});

test('the start screen has the logo, the notice and the terms that an edition chooses', () => {
    const skin = readFileSync('resource/skins/startup/Loading_startSkin.skml', 'utf8'),
        channels = [2, 3645, 3648, 3660, 3674, 3682, 3685, 3688, 3694, 3697, 3700, 3705, 3706, 3709, 3715];
    for (const channel of channels) {
        const { notice, logoCtrl, privacyCtrl } = editionOf(channel);
        for (const part of [notice, logoCtrl, privacyCtrl]) assert.ok(!part || skin.includes(`id="${part}"`), `${channel} ${part}`);
    }
});

test("the page's address may name another version file, but only a plain script of its own origin", () => {
    const own = './vqvc.res.js',
        g = globalThis as Record<string, any>;
    g.location = { href: 'http://game:8080/index.html', origin: 'http://game:8080' };
    const asked = (address?: string) => {
        g.$_GET = { vq_idx_js: address && encodeURIComponent(address) };
        return versionFileUrl('http://');
    };
    for (const address of ['./test/v.js', 'http://game:8080/v.js', 'game:8080/v.js']) assert.equal(asked(address), address);
    for (const address of [
        undefined,
        './gobw/wfilter?src=alert(1)//',
        './gobw/wfilter?src=alert(1)//.js',
        './v.js?src=1',
        './gobw/wfilter#.js',
        './gobw/wfilter',
        'evil.com/v.js',
        '//evil.com/v.js',
        'http://evil.com/v.js',
        'https://game:8080/v.js',
        'http://game:8080@evil.com/v.js',
    ])
        assert.equal(asked(address), own);
    delete g.location;
});

test('an archive gives its first file in its own order', () => {
    const bytes = (s: string) => new TextEncoder().encode(s);
    assert.equal(firstFile(zipSync({ 'dir/': new Uint8Array(), 'b.js': bytes('first'), 'a.js': bytes('second') })), 'first');
    assert.equal(firstFile(zipSync({ 'dir/': new Uint8Array() })), null);
});

test('sixty error texts an hour, each once', () => {
    let now = 0;
    const may = errorLimiter(() => now);
    for (let i = 0; i < 60; i++) assert.equal(may(`e${i}`), true);
    assert.equal(may('new'), false);
    now = 3_600_000;
    assert.deepEqual([may('e1'), may('new'), may('new')], [false, true, false]);
});

test('what a promise fails with is told as any error is', () => {
    const told: string[] = [],
        window = new EventTarget();
    Object.assign(globalThis, {
        window,
        VQSDKP: 2,
        ErrorEvent: function (_type: string, of: object) {
            return of;
        },
    });
    installServices();
    globalThis.VQError = e => told.push((e as ErrorEvent).message);
    for (const reason of [new Error('lost'), 'gone']) window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason }));
    assert.deepEqual(told, ['lost', 'gone']);
});

/** A queue on a clock and a network that the test holds. */
function rig(entries: LoadEntry[], list: LoadEntry[] = []) {
    const log: string[] = [],
        waiting = new Map<string, (body?: any) => void>();
    const state = { now: 1e6, sdk: true };
    const host: QueueHost = {
        now: () => state.now,
        fetch: (url, _binary, done) => !!waiting.set(url, done),
        exec: text => {
            log.push(`run ${text}`);
            if (text === 'broken') throw new Error(text);
        },
        unzip: (data, onText, onFail) => ((data as unknown) === 'bad' ? onFail() : onText(String(data))),
        digest: text => `d:${text}`,
        sdkReady: () => state.sdk,
        takeVersion: () => list,
        engineReady: () => log.push('engine ready'),
        sdkPassed: () => log.push('sdk'),
        VQMain: () => log.push('start'),
        showCount: text => {
            count = text || count;
        },
        showRetry: () => {},
    };
    let count = '';
    const queue = new ScriptQueue(entries, host, 'http://');
    const answer = (url: string, body?: string) => {
        const f = waiting.get(url)!;
        waiting.delete(url);
        f(body);
    };
    return { queue, log, waiting, state, answer, count: () => count };
}

test('scripts arrive in any order and run in theirs; the archive starts the engine once', () => {
    const r = rig(
        [{ url: './v.js', type: 1, realTime: true }, { type: 9999 }],
        [{ type: 1001 }, { url: './a.js', type: 1, digest: 'd:a' }, { type: 1000 }, { url: './m.jar', type: 3, digest: 'd:main' }],
    );
    r.queue.tick();
    r.answer('./v.js?vqst=100', 'version');
    r.state.sdk = false;
    r.queue.tick();
    r.queue.tick();
    r.answer('./m.jar', 'main');
    r.answer('./a.js', 'a');
    r.queue.tick();
    assert.deepEqual(r.log, ['run version']);
    r.state.sdk = true;
    while (r.queue.tick());
    assert.deepEqual(r.log, ['run version', 'sdk', 'run a', 'engine ready', 'run main', 'start']);
    assert.equal(r.count(), '(6/6)');
});

test('a script with a wrong digest never runs and is fetched again; a bad archive gives way to the plain script', () => {
    const r = rig([
        { url: './a.js', type: 1, digest: 'd:good' },
        { url: './m.jar', type: 3, digest: 'd:main' },
    ]);
    r.queue.tick();
    r.answer('./a.js', 'evil');
    r.answer('./m.jar', 'evil');
    r.queue.tick();
    assert.equal(r.waiting.size, 0);
    r.state.now += 1001;
    r.queue.tick();
    r.answer(`./a.js?vqst=${Math.floor(r.state.now / 10000)}`, 'good');
    r.queue.tick();
    r.queue.tick();
    r.answer('./m.js', 'main');
    while (r.queue.tick());
    assert.deepEqual(r.log, ['run good', 'run main', 'start']);
});
