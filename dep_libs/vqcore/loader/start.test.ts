/*
 * Plays the start of the game and the lookup of versioned names against a pretended server, with a
 * clock that moves only inside `until`. The first two tests put a `Main` on the stage and wait for
 * `BegGameCB`; the last two question `VerControler` directly. They share `gLoaderCfg` and the
 * version map, so their order counts: a test removes or reloads what the one before it left
 * behind.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop, player, resources, setClock, transport } from '#engine';
import { gLoaderCfg, Main, VerControler } from '#core';

const json = (value: unknown) => JSON.stringify(value);
/**
 * The version map turns `hello.txt` into `1111111111111111.txt`, and only that name is served, so
 * 'hello' can't arrive without the map. `data.json` has no entry and keeps its name.
 */
const files: Record<string, string> = {
    'map.json': json({ 'js/a.js': '0123456789abcdef.js', '../main.js': '../fedcba9876543210.js', 'hello.txt': '1111111111111111.txt' }),
    'resource/cfg.json': json({
        resources: [
            { name: 'hello_txt', type: 'text', url: 'hello.txt' },
            { name: 'data_json', type: 'json', url: 'data.json' },
        ],
        groups: [{ name: 'vembo', keys: 'hello_txt,data_json' }],
    }),
    'more/extra.json': json({ resources: [{ name: 'extra_txt', type: 'text', url: 'extra.txt' }] }),
    'resource/thm.json': json({ skins: {} }),
    'resource/1111111111111111.txt': 'hello',
    'resource/data.json': json({ n: 1 }),
};

let now = 1;
setClock(() => now);

/** Lets time pass until something holds, or for 40 seconds. */
async function until(done: () => boolean): Promise<void> {
    // The clock moves before the step, so that what falls due can run in it; `setImmediate` then
    // lets promises settle. Running out of time throws nothing: the assertions after the call have
    // to notice.
    for (let i = 0; i < 400 && !done(); i++) {
        now += 100;
        frameLoop.step();
        await new Promise(r => setImmediate(r));
    }
}

test('the start waits for whatever is missing or spoiled, says so, and hands over once', async t => {
    for (const name of ['log', 'warn', 'error'] as const) t.mock.method(console, name, () => {});
    let begun = 0;
    const asked: string[] = [],
        told = new Set<string>();
    // The first answer for a file is none, the second one is cut off.
    transport.fetch = async url => {
        // Without the query, repeated requests for one file count together. The count is taken
        // before the push, so it is 0 for the first request.
        const path = url.replace(/\?.*/, ''),
            tries = asked.filter(a => a === path).length;
        asked.push(path);
        if (!tries || !(path in files)) return new Response('', { status: 404 });
        // Losing its last character, a JSON file no longer parses; only its third answer is whole.
        // Other files come whole at the second.
        return new Response(tries === 1 && path.endsWith('.json') ? files[path].slice(0, -1) : files[path]);
    };
    Object.assign(gLoaderCfg, {
        nocache: true,
        pre_vc_cfg: 'map.json',
        RES_CFG: ['resource/cfg.json', ['more/extra.json', 'other/']],
        THM_CFG: 'resource/thm.json',
        RES_PRE_G: 'vembo',
        BegGameCB: () => {
            begun++;
        },
        EventCB: (key: string, text: string) => {
            if (key === 'on_loader_waiting') told.add(text);
        },
    });
    player.stage.addChild(new Main());
    await until(() => begun > 0);
    assert.equal(begun, 1);
    assert.equal(resources.get('hello_txt'), 'hello');
    assert.deepEqual(resources.get('data_json'), { n: 1 });
    assert.equal(resources.getItem('extra_txt')!.root, 'other/');
    // Only what stands between 取得 and the closing … is compared, sorted, because the order of the
    // messages doesn't matter.
    assert.deepEqual(
        [...told].map(text => text.replace(/^.*取得|…$/g, '')).sort(),
        ['介面主題', '版本資訊', '遊戲資源', '資源清單'].sort(),
    );

    // From here on a file that the server lacks holds nobody up.
    resources.addResource({ name: 'none', type: 'text', url: 'none.txt' });
    // Stays undefined until the load settles, which tells "still waiting" from the expected null.
    let none: unknown;
    void resources.load('none').then(value => {
        none = value;
    });
    await until(() => none === null);
    assert.equal(none, null);
});

test('a mini-game build waits for its settings and their version map; one value for all versions fills the gaps', async t => {
    for (const name of ['log', 'warn', 'error'] as const) t.mock.method(console, name, () => {});
    // The first two replies are no settings, and each must bring up one network tip; the third
    // reply is valid.
    const replies = ['', '<html>', json({ 7: { vc_cfg: 'dyn.json', a: 0, b: null }, def: { a: 1, b: 2, c: 3 } })],
        order: string[] = [],
        tips: string[] = [];
    transport.fetch = async url => {
        const path = url.replace(/\?.*/, '');
        if (path === 'settings.json') return new Response(replies.shift());
        if (path === 'dyn.json') order.push('version map');
        return path === 'dyn.json' ? new Response('{}') : new Response(files[path] ?? '', { status: path in files ? 200 : 404 });
    };
    resources.destroyGroup('vembo', true);
    Object.assign(gLoaderCfg, {
        isminigame: true,
        NEED_LOADING: true,
        DATA_VER: 7,
        XYXCFGURL: 'settings.json',
        loadingView: { setTips: (text: string) => tips.push(text), onProgress() {} },
        BegGameCB: () => order.push('game'),
    });
    player.stage.addChild(new Main());
    await until(() => order.includes('game'));
    assert.deepEqual(order, ['version map', 'game']);
    // Version 7 has its own `a`, and 0 counts as a value. `b` is null and `c` is absent, so both
    // come from `def`.
    assert.deepEqual(gLoaderCfg.DYN_CFG, { vc_cfg: 'dyn.json', a: 0, b: 2, c: 3 });
    assert.equal(tips.filter(text => text.includes('网络无法连接')).length, 2);
    for (const key of ['isminigame', 'NEED_LOADING']) delete gLoaderCfg[key];
    // The next test needs the names of `map.json`, which the empty `dyn.json` took the place of.
    await VerControler.Ins.setCfgFile('map.json', '', true);
});

test('paths lead to the names that the version map gives them', () => {
    const versions = VerControler.Ins,
        url = (path: string) => versions.getVirtualUrl(path);
    versions.root = 'https://cdn/';
    assert.equal(url('resource/js/a.js'), 'https://cdn/resource/0123456789abcdef.js');
    assert.equal(url('resource/../main.js'), 'https://cdn/resource/../fedcba9876543210.js');
    // Every plain object inherits `constructor`; the lookup must not take that for an entry of the
    // map.
    assert.equal(url('resource/constructor'), 'https://cdn/resource/constructor');
    gLoaderCfg.LOC_PREFIX = 'loc';
    for (const path of ['http://x/resource/js/a.js', 'loc/resource/js/a.js']) assert.equal(url(path), path);
});

test('names that the start screen does without come in lists of their own, once and however late', async t => {
    t.mock.method(console, 'log', () => {});
    // Replies go by the whole URL here: `names.json` is good only with `tmp=2`, so the request
    // before it gets '<html>' and has to be repeated.
    const versions = VerControler.Ins,
        asked: string[] = [],
        replies: Record<string, string> = {
            'map.json?tmp=1': json({ 'vembo.names.json': 'names.json', 'vembo.ver.json': 'versions.json' }),
            'resource/names.json?tmp=2': json({ 'art/*.webp': 'a,b', 'art/*.json': 'a' }),
            'resource/versions.json?tmp=1': json('0123456789abcdefffffffff'),
        };
    transport.fetch = async url => {
        asked.push(url);
        return new Response(replies[url] ?? '<html>');
    };
    delete gLoaderCfg.LOC_PREFIX;
    await versions.setCfgFile('map.json', '', true);
    assert.equal(versions.nameOf('resource/vembo.names.json'), undefined);
    let found = 0;
    // Both names are asked for before the lists are there, so the two callers wait for the same
    // lists.
    for (const file of ['a', 'b']) void versions.nameOf(`resource/art/${file}.webp`)!.then(() => found++);
    await until(() => found === 2);
    // The string holds eight characters per file, in the order of the names list: `a.webp` has
    // 01234567, `b.webp` 89abcdef and `a.json` ffffffff.
    assert.deepEqual(
        ['b.webp', 'a.json'].map(file => versions.getVirtualUrl(`resource/art/${file}`)),
        ['resource/art/b.89abcdef.webp', 'resource/art/a.ffffffff.json'],
    );
    assert.equal(versions.nameOf('resource/art/a.webp'), undefined);
    // One request for the map, one for the versions and two for the names: the second caller added
    // none.
    assert.equal(asked.length, 4);
});
