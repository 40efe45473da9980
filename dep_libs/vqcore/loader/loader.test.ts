import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Button, Component, findSkin, frameLoop, kitHooks, resources, setClock, transport } from '#engine';
import { AssetAdapter, fetchSkin, FrmPlixPath, loader, mapProcessors, ThemeAdapter } from '#core';

const files: Record<string, string> = {
    'r/a.skml': JSON.stringify({
        skml: [
            {
                'skins.FromJsonSkin': {
                    $sC: '$eSk',
                    $path: 'x/FromJsonSkin.skml',
                    $bs: { $eleC: ['t'] },
                    $sP: ['t'],
                    t: { $t: '$eL', text: 'hi' },
                },
            },
        ],
    }),
    'r/b.skml': '<ui:Skin class="skins.FromMarkupSkin" xmlns:ui="urn:engine:ui"><ui:Label id="t" text="ho"/></ui:Skin>',
    'r/thm.json': JSON.stringify({ skins: { Button: 'FromMarkupSkin', Nobody: 'x' }, styles: 1 }),
    'r/more.json': JSON.stringify({ resources: [{ name: 'late_txt', type: 'text', url: 'late.txt' }] }),
    'r/late.txt': '<i>la</i>te',
};
const asked: string[] = [];
transport.fetch = async url => {
    asked.push(url);
    return new Response(files[url] ?? '', { status: url in files ? 200 : 404 });
};

mapProcessors();
resources.addConfig(
    {
        resources: [
            { name: 'a_skml', type: 'skml', url: 'a.skml' },
            { name: 'b_skml', type: 'skml', url: 'b.skml' },
            { name: 'thm', type: 'thmcfg', url: 'thm.json' },
            { name: 'more', type: 'rescfg', url: 'more.json' },
        ],
    },
    'r/',
);

test('skins in both forms, themes and further configurations come as resources', async () => {
    await Promise.all(['a_skml', 'b_skml', 'thm', 'more'].map(key => resources.load(key)));
    for (const [name, text] of [
        ['FromJsonSkin', 'hi'],
        ['FromMarkupSkin', 'ho'],
    ]) {
        const wearer = new Component() as Component & { t: { text: string } };
        wearer.skinName = FrmPlixPath(name);
        assert.equal(wearer.t.text, text);
    }
    assert.equal(kitHooks.theme.getSkinName(new Button()), 'FromMarkupSkin');
    assert.equal(findSkin('x/FromJsonSkin.skml'), findSkin('FromJsonSkin'));
    assert.equal(await resources.load('late_txt'), '<i>la</i>te');
});

test('the kit gets what is loaded at once, and no answer for a key that nobody knows', async t => {
    t.mock.method(console, 'log', () => {});
    const assets = new AssetAdapter(),
        log: string[] = [];
    const got = (value: string, key: string) => {
        log.push(`${key} ${value}`);
    };
    assets.getAsset('late_txt', got, null);
    assert.deepEqual(log.splice(0), ['late_txt <i>la</i>te']);
    resources.destroy('late_txt');
    for (const key of ['late_txt', 'nobody']) assets.getAsset(key, got, null);
    assert.deepEqual(log, []);
    frameLoop.step();
    await resources.load('late_txt');
    await Promise.resolve();
    assert.deepEqual(log, ['late_txt <i>la</i>te']);
});

test('a skin that the server lacked, or that was cut off on its way, is asked for again at the next opening', async t => {
    t.mock.method(console, 'error', () => {});
    let now = 0;
    setClock(() => now);
    const open = async () => {
        const frames = setInterval(() => {
            now += 500;
            frameLoop.step();
        });
        const skin = await fetchSkin('r/new.skml');
        clearInterval(frames);
        return skin;
    };
    assert.equal(await open(), null);
    for (const part of ['', '<new><par']) {
        files['r/new.skml'] = part;
        assert.equal(await open(), null);
    }
    files['r/new.skml'] = '<new/>';
    assert.equal(await open(), '<new/>');
});

test('a stamped address changes every five minutes', t => {
    t.mock.method(Date, 'now', () => 600000 + 299999);
    const stamp = (url: string) => {
        loader.RequestHttp(
            url,
            () => {},
            () => {},
        );
        return asked.at(-1);
    };
    assert.deepEqual([stamp('x'), stamp('x?a=1')], ['x?timestamp=2', 'x?a=1&timestamp=2']);
});

test('once the line is back, a window that is opened again gets its skin at once', async t => {
    t.mock.method(console, 'error', () => {});
    let now = 1e6,
        isBack = false;
    setClock(() => now);
    resources.maxRetryTimes = 999;
    kitHooks.skins = new ThemeAdapter();
    transport.fetch = async () => new Response('<Skin xmlns="urn:engine:ui"/>', { status: isBack ? 200 : 503 });
    const open = async (ms: number) => {
        const window = new Component();
        window.skinName = 'r/again.skml';
        for (const end = now + ms; now < end; now += 250) {
            frameLoop.step();
            await new Promise(done => setImmediate(done));
        }
        return window.skin;
    };
    assert.equal(await open(35000), null);
    isBack = true;
    assert.ok(await open(1000));
});
