/*
 * Publishes a tiny data set into a temporary directory and reads the results back as a page would:
 * first the version script, then the lists it names, then the files those lists lead to. The tests
 * share that directory and run in order, so the later ones start from what earlier builds left in
 * it. The last test turns to the game's own tables instead, and checks that packing loses nothing.
 */
import assert from 'node:assert/strict';
import { createHash } from 'node:crypto';
import { mkdtempSync, readFileSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { runInNewContext } from 'node:vm';
import { strFromU8, unzipSync } from 'fflate';
import { unpackTables } from '../../game/tables/packedRows';
import { readGameData } from './data';
import { deliver } from './deliver';
import { hash, listFiles, writeIfChanged } from './files';
import { packTables } from './packTables';
import { hostFaults, pageHtml } from './page';
import { keepRelease } from './release';
import { ResourceManager } from '#engine';

/**
 * Only data, art and output move here: `deliver` still reads the page scripts from `resource/js`
 * in the working directory, so the tests have to run from the project's root.
 */
const dir = mkdtempSync(join(tmpdir(), 'deliver-')),
    root = `${dir}/resource`,
    dist = `${dir}/dist`;
after(() => rmSync(dir, { recursive: true }));

/**
 * Strings are written as they stand, which lets a test put down broken JSON.
 */
const put = (path: string, content: unknown) =>
    writeIfChanged(`${dir}/${path}`, typeof content === 'string' ? content : JSON.stringify(content));
/**
 * The character outside ASCII in `core` makes its digest depend on the text being encoded as
 * UTF-8.
 */
const scripts = { core: 'var core = "核";', main: 'var main;', ext: 'var ext;' };
const build = (main = scripts.main) =>
    deliver(
        dist,
        {
            ...scripts,
            main,
            items: [
                { name: 'ui_json', type: 'sheet2', url: 'art/ui.json', url2: 'art/ui.webp', subkeys: 'a_png,b_png' },
                { name: 'c_png', type: 'image', url: 'art/c.webp', urlWeb: 'art/c_web.webp' },
            ],
            preload: ['ui_json'],
        },
        root,
        `${dir}/made`,
    );

const unzipped = (path: string) =>
    Object.entries(unzipSync(readFileSync(`${dist}/${path}`))).map(([name, bytes]) => [name, strFromU8(bytes)]);
const sha = (text: string) => `sha256-${createHash('sha256').update(text).digest('base64')}`;

/**
 * Runs the version script with a bare object as `window`. Without `hv` the script sets every name
 * of the build; with an `hv` not below the build's version it sets `vcVer` alone.
 */
function versionFile(hv?: number): Record<string, any> {
    const page: Record<string, any> = { hv };
    runInNewContext(readFileSync(`${dist}/vqvc.res.js`, 'utf8'), { window: page });
    return page;
}

// Each made file holds its own logical path, so a test can work out its version by hashing that
// path.
for (const file of ['art/ui.json', 'art/ui.webp', 'art/c.webp', 'art/c_web.webp']) put(`made/${file}`, file);
put('resource/tables/base/s_map.json', { s_map: [[1000, '城鎮']] });
put('resource/tables/s_card.json', { s_card: [] });
put('resource/texts/a.json', [[10100001, 'good', '好']]);
put('resource/texts/preload/b.json', [[6, 'no', '否']]);
put('resource/files/preload/init.mp3', 'mp3');
// `a_png` is no file but a part of `ui_json`, and a group may list it all the same. The five
// aliases under `loading` must be there, even if empty, or the build stops.
put('resource/groups.json', {
    groups: { rc: ['cfgjson_base_zip', 'a_png'] },
    loading: { base: [{ g: 'rc', t: true }], full: [], init: [], exclude_mini: [], newplayer: [] },
});
put('resource/default.thm.json', { skins: {} });

test('a small data set becomes files that the page can check and find', async () => {
    await build();
    assert.deepEqual({ ...versionFile(1011) }, { hv: 1011, vcVer: 1011 }, 'a page as new as the build keeps its own lists');
    // Entries 0 and 3 of the list have a type but no script; 1 is the core and 4 the main script.
    const v = versionFile(),
        [, core, , , main] = v.vq_js_cfg;
    assert.equal(core.digest, sha(readFileSync(`${dist}/${core.url}`, 'utf8')));
    assert.deepEqual(unzipped(main.url), [['main.min.js', scripts.main]]);
    // Digests are of the script's text, not of the archive it travels in.
    assert.deepEqual([main.digest, v.vq_digests[v.main_ext_file]], [sha(scripts.main), sha(scripts.ext)]);
    assert.equal(readFileSync(`${dist}/${main.url.replace('.jar', '.js')}`, 'utf8'), scripts.main, 'the fallback');

    const map = JSON.parse(readFileSync(`${dist}/${v.vq_ver_cfg}`, 'utf8'));
    assert.equal(`resource/${map['vembo.res.json']}`, v.vq_res_cfg);
    assert.deepEqual(JSON.parse(unzipped(`resource/${map['cfgjson_base.zip']}`)[0][1]), {
        s_map_json: { s_map: [[1000, '城鎮']] },
        comstr_json: { guistr: [[10100001, '好']] },
    });
    const config = JSON.parse(readFileSync(`${dist}/${v.vq_res_cfg}`, 'utf8'));
    assert.deepEqual(config.groups.find((g: any) => g.name === 'vembo').keys.sort(), [
        'init_mp3',
        'pre_comstr_json',
        'res_group_json',
        'ui_json',
    ]);
    // `init_mp3` has no entry of its own in the list: it is folded into folder `assets/preload/`,
    // name `init`, ending `_mp3`. The manager has to put its url together again before the map can
    // be asked.
    const manager = new ResourceManager();
    manager.addConfig(config);
    assert.equal(readFileSync(`${dist}/resource/${map[manager.getItem('init_mp3')!.url]}`, 'utf8'), 'mp3');
    const later = (name: string) => JSON.parse(readFileSync(`${dist}/resource/${map[name]}`, 'utf8'));
    // `c_png` isn't needed at the start, so the map leaves it out. Its name and the eight digits
    // of its version come in the later lists, one pair for each layout.
    assert.equal(map['art/c.webp'], undefined);
    for (const [ending, name] of [
        ['', 'c'],
        ['.web', 'c_web'],
    ])
        assert.deepEqual(
            [later(`vembo.names${ending}.json`), later(`vembo.ver${ending}.json`)],
            [{ 'art/*.webp': name }, hash(`art/${name}.webp`).slice(0, 8)],
        );
});

test('what did not change is not written again; what a later build needs no more stays until its release is forgotten', async () => {
    const stamps = () => Object.fromEntries(listFiles(dist).map(f => [f, statSync(f).mtimeMs]));
    const before = stamps();
    await build();
    assert.deepEqual(stamps(), before);
    // The count stays the same because files named by the new content replace those that only the
    // previous build needed.
    await build('var other;');
    assert.equal(listFiles(dist).length, Object.keys(before).length);

    // Keeps the release with `var other;`, so this has to come before the next build. Deleting the
    // returned file forgets the release, and the build after that sweeps its script away.
    const release = keepRelease(dist),
        has = (text: string) => listFiles(dist, /\.js$/).some(file => readFileSync(file, 'utf8') === text);
    await build('var third;');
    assert.deepEqual([has('var other;'), has('var third;')], [true, true]);
    rmSync(release);
    await build('var third;');
    assert.deepEqual([has('var other;'), has('var third;')], [false, true]);
});

test("a platform's script needs a digest, and a page without one is left out", () => {
    assert.deepEqual(
        listFiles(dist, /\.html$/).map(path => path.replace(`${dist}/`, '')),
        ['index.html'],
    );
    const page = { file: 'a.html', app: 76, channel: 2 };
    // The last two are a real digest without its closing `=` and one with a space behind it:
    // nearly right is refused too.
    for (const digest of ['', ' ', 'x', 'sha256-', sha('').slice(0, -1), `${sha('')} `]) {
        assert.throws(() => pageHtml({ ...page, remoteIndex: { url: '//there/a.js', digest } }), /a\.html: the digest of/);
        assert.throws(() => pageHtml({ ...page, allSdk: { host: 'there', digest } }), /a\.html: the digest of/);
    }
    assert.match(pageHtml({ ...page, remoteIndex: { url: 'https://there/a.js', digest: sha('') } }), /"\/\/there\/a\.js"/);
});

test('a host is written without a scheme and without a path', () => {
    // The index goes into the key, so the digit in a fault tells which host it is about: 3 has a
    // scheme and 4 a path, while the port in 2 is accepted.
    const hosts = ['', 'game.example.com', 'game.example.com:8443', 'https://game.example.com', 'game.example.com/game'],
        faults = hostFaults(Object.fromEntries(hosts.map((host, i) => [`host${i}Host`, host])));
    assert.deepEqual(
        faults.map(fault => /host(\d)/.exec(fault)![1]),
        ['3', '4'],
    );
});

test('a name that stands twice, a missing text and broken data stop the build and say where', async () => {
    // Ids and names of texts must each be unique: the second case repeats only the id 6, the third
    // only the name `no`. The last clash shows up later than the others, when files and art are
    // listed together.
    const cases: [path: string, content: unknown, says: RegExp][] = [
        ['resource/tables/s_map.json', { s_map: [] }, /Table s_map\.json stands in .*base\/s_map\.json and in .*tables\/s_map\.json/],
        ['resource/texts/c.json', [[6, 'never', '否']], /Text 6 stands in /],
        ['resource/texts/c.json', [[7, 'no', '否']], /Text no stands in /],
        ['resource/texts/c.json', '[[7, "a"],\n]', /texts\/c\.json: .*JSON/s],
        ['resource/files/ui.json', {}, /Resource ui_json comes from art\/ui\.json and from assets\/ui\.json/],
    ];
    for (const [path, content, says] of cases) {
        put(path, content);
        await assert.rejects(build(), says);
        // Otherwise the next case would still meet this fault.
        rmSync(`${dir}/${path}`);
    }
});

test("the game's tables come out of their packing as they went in", () => {
    const { base, full, texts } = readGameData(),
        files = { ...base, ...full, comstr_json: { guistr: texts } };
    const packed = JSON.stringify(packTables(files)),
        read = JSON.parse(packed);
    // Makes sure that at least one table was really packed; otherwise the comparison below would
    // prove nothing.
    assert.match(packed, /"steps"/);
    for (const [name, file] of Object.entries(files)) {
        unpackTables(read[name]);
        // Comparing the JSON also holds the order of keys to the original, and a failure prints
        // the table's name instead of a huge difference. `unpackTables` changes its argument in
        // place.
        assert.ok(JSON.stringify(read[name]) === JSON.stringify(file), name);
    }
});
