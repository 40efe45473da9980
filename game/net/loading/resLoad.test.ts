/*
 * Checks how sets of resource groups are loaded, with a transport that holds each file back until
 * the test lets it go. What was requested is compared with the progress reported, stage by stage.
 * The second test builds on the first, which has already loaded group b.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop, resources, setClock, transport } from '#engine';
import { ResLoadMgr } from '#game';

let now = 1;
setClock(() => (now += 100));

const asked: string[] = [],
    held = new Map<string, () => void>();
/** Files begin to arrive when they are let go. */
transport.fetch = async url => {
    asked.push(url);
    await new Promise<void>(r => held.set(url, r));
    return new Response('1', { status: url === 'bad' ? 404 : 200 });
};
/**
 * Thirty turns of the event loop let chains of promises run out before anything is checked.
 */
const settle = async () => {
    for (let i = 0; i < 30; i++) await new Promise(r => setImmediate(r));
};
const arrive = async (...urls: string[]) => {
    for (const url of urls) held.get(url)!();
    await settle();
};

const names = ['x', 'y', 'b', 'c', 'bad', 'n'];
resources.addConfig({
    resources: [...names.map(url => ({ name: `${url}_r`, type: 'json', url })), { name: 'alias', type: 'json', url: 'alias' }],
    groups: names.map(name => ({ name, keys: `${name}_r` })),
});

test('sets load stage by stage, wait for tracked groups only, and report one progress', async t => {
    t.mock.method(console, 'log', () => {});
    const m = ResLoadMgr.Ins,
        log: unknown[] = [];
    assert.equal(m.Init('alias'), false);
    // Stands in for the alias file for one call only, so that later reads get the real resources.
    t.mock.method(
        resources,
        'get',
        () => ({
            A: [
                { g: 'x', t: true },
                { g: 'y', t: false },
            ],
        }),
        { times: 1 },
    );
    assert.equal(m.Init('alias'), true);
    // A stands for x and y, the second x is dropped because the set has it, and the null stage is
    // skipped.
    m.MakeDynGroup('set', ['A', 'x'], null, ['b', 'c']);
    assert.equal(
        m.Load('set', (progress, error) => log.push(Math.round(progress * 100), error)),
        true,
    );
    await settle();
    assert.deepEqual(asked.splice(0).sort(), ['x', 'y']);
    await arrive('x');
    // Of the tracked x, b and c one is done: 33 percent. The next stage has started although y,
    // which isn't tracked, is still held back.
    assert.deepEqual(
        [log.splice(0), asked.splice(0).sort()],
        [
            [33, false],
            ['b', 'c'],
        ],
    );
    await arrive('b', 'c');
    assert.deepEqual([log.splice(0), m.isResLoaded('set'), m.Load('set')], [[67, false, 100, false], true, false]);
    // Both groups are loaded already, so there is nothing to start and the set counts as done at
    // once.
    m.MakeDynGroup('again', ['x', 'b']);
    assert.equal(m.Load('again'), false);
});

test('a group that fails ends the set with an error; one without progress counts as nearly done and is not kept', async t => {
    for (const method of ['log', 'error'] as const) t.mock.method(console, method, () => {});
    const m = ResLoadMgr.Ins,
        log: unknown[] = [];
    m.addToNoPrg('n');
    m.MakeDynGroup('mixed', ['b', 'n', 'bad']);
    m.Load('mixed', (progress, error) => log.push(Math.round(progress * 100), error));
    await settle();
    // b counts 1, n 0.9 without having begun to report, and bad 0.5: 2.4 / 3 = 80 percent.
    m.onResLoadChg('bad', 0.5);
    assert.deepEqual(log.splice(0), [80, false]);
    await arrive('n');
    assert.ok(resources.get('n_r'));
    // The group is destroyed through callLater, so its file can still be read until this step.
    frameLoop.step();
    assert.equal(resources.get('n_r'), null);
    log.length = 0;
    // A failed file may be requested again, and held then has a new entry to let go, so this
    // repeats until the set reports.
    for (let i = 0; i < 40 && !log.length; i++) {
        held.get('bad')!();
        await settle();
        now += 1000;
        frameLoop.step();
    }
    // A failure counts as full progress, so that the set can end, but the group isn't noted as
    // loaded.
    assert.deepEqual([log, m.isGroupLoaded('bad')], [[100, true], false]);
});
