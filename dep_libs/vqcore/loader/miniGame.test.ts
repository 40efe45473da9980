import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { ResourceHost, ResourceItem } from '#engine';
import { FILE_POS, gLoaderCfg, ImageProcessor, MiniGameRes, ResProxy, SKMLAsyncProcessor, type MiniGameSDK } from '#core';

/** A host whose files are kept in a record: text, size in MiB and last use by path; folders end with a slash. */
const files = new Map<string, { data: string; size: number; used: number }>();
const isDir = (path: string) => [...files.keys()].some(f => f.startsWith(`${path}/`));
const has = (path: string) => files.has(path) || isDir(path);
const info = (path: string) => ({
    isDirectory: () => isDir(path),
    size: (files.get(path)?.size ?? 0) * 1048576,
    lastAccessedTime: files.get(path)?.used ?? 0,
});

const sdk = {
    env: { USER_DATA_PATH: 'usr' },
    getFileSystemManager: () => ({
        accessSync(path: string) {
            if (!has(path)) throw new Error(path);
        },
        access({ path, success, fail }: any) {
            (has(path) ? success : fail)();
        },
        mkdirSync(path: string) {
            files.set(`${path}/`, { data: '', size: 0, used: 0 });
        },
        readdirSync: (path: string) => [
            ...new Set(
                [...files.keys()]
                    .filter(f => f.startsWith(`${path}/`) && f !== `${path}/`)
                    .map(f => f.slice(path.length + 1).split('/')[0]),
            ),
        ],
        rmdirSync(path: string) {
            files.delete(`${path}/`);
        },
        statSync: info,
        stat({ path, success }: any) {
            success({
                stats: [...files.keys()]
                    .filter(f => f.startsWith(`${path}/`) && !f.endsWith('/'))
                    .map(f => ({ path: f.slice(path.length), stats: info(f) })),
            });
        },
        readFile({ filePath, success, fail }: any) {
            const file = files.get(filePath);
            if (file) success({ data: file.data });
            else fail();
        },
        writeFile({ filePath, data, success }: any) {
            files.set(filePath, { data, size: 1, used: 0 });
            success();
        },
        unlink({ filePath, complete }: any) {
            files.delete(filePath);
            complete?.();
        },
    }),
    downloadFile({ url, filePath, success }: any) {
        files.set(filePath, { data: url, size: 1, used: 0 });
        success({ statusCode: url.includes('gone') ? 404 : 200 });
    },
} as unknown as MiniGameSDK;

const names = () => [...files.keys()].filter(f => !f.endsWith('/')).sort();
const put = (path: string, size = 1, used = 0) => files.set(path, { data: 'x', size, used });

beforeEach(() => {
    files.clear();
    for (const key of ['forcecache', 'iswxgame', 'nocache']) delete gLoaderCfg[key];
});

test('copies are written, found and read again; a download that is refused leaves nothing', async () => {
    const res = new MiniGameRes(sdk);
    res.setRootDir('b1/', 'res');
    assert.equal(await res.accessFileAsync('resource/a.txt', FILE_POS.remote), false);
    res.write('resource/a.txt', 'text', FILE_POS.remote);
    assert.equal(await res.accessFileAsync('resource/a.txt', FILE_POS.remote), true);
    assert.equal(await res.read('resource/a.txt', FILE_POS.remote), 'text');
    // The package's own file until the player's folder has a newer one.
    assert.equal(res.getReadPath('loc/a.png', FILE_POS.local), 'loc/a.png');
    assert.equal(await res.download('http://x/a.png', 'loc/a.png', FILE_POS.local), 'usr/loc/a.png');
    res.setFileFlag('loc/a.png', 1, FILE_POS.local);
    assert.equal(res.getReadPath('loc/a.png', FILE_POS.local), 'usr/loc/a.png');
    await assert.rejects(res.download('http://x/gone.png', 'gone.png', FILE_POS.remote));
    assert.ok(!names().some(f => f.includes('gone')));
});

test('a copy that was cut off is fetched anew', async t => {
    Object.assign(gLoaderCfg, { isminigame: true, miniSDK: sdk, downImg: true, forcecache: true });
    t.after(() => ['isminigame', 'miniSDK', 'downImg'].forEach(key => delete gLoaderCfg[key]));
    const store = ResProxy.Ins.getResCtrl(),
        item = (url: string) => ({ name: url, url, root: 'resource/' }) as ResourceItem,
        host = {} as ResourceHost;
    put('usr/resource/a.skml');
    put('usr/resource/a.png');
    files.get('usr/resource/a.skml')!.data = '{"half';
    t.mock.method(store, 'requestFor', async () => '{}');
    await assert.rejects(async () => SKMLAsyncProcessor.onLoadStart(host, item('a.skml')));
    assert.equal(await SKMLAsyncProcessor.onLoadStart(host, item('a.skml')), '{}');
    assert.equal(files.get('usr/resource/a.skml')!.data, '{}');

    t.mock.method(store, 'loadImage', async (path: string) => {
        if (files.get(path.replace(/^(usr.)?/, 'usr/'))?.data === 'x') throw new Error('half a picture');
        return path;
    });
    assert.equal(await ImageProcessor.onLoadStart(host, item('a.png')), 'usr/resource/a.png');
});

test('a new version takes the place of all earlier ones', () => {
    for (const path of ['usr/res/b1/a', 'usr/res/b1/deep/b', 'usr/res/b2/c', 'usr/other/d']) put(path);
    const res = new MiniGameRes(sdk);
    res.setRootDir('b3/', 'res');
    assert.deepEqual(names(), ['usr/other/d']);
    put('usr/res/b3/e');
    new MiniGameRes(sdk).setRootDir('b3/', 'res');
    assert.deepEqual(names(), ['usr/other/d', 'usr/res/b3/e']);
});

test('what the manifest lacks goes; above 150 MiB the files not used for longest go too, but none that this run uses', t => {
    t.mock.method(console, 'log', () => {});
    const res = new MiniGameRes(sdk);
    res.setRootDir('b1/', 'res');
    for (const [name, size, used] of [
        ['a', 40, 1],
        ['b', 40, 2],
        ['c', 40, 3],
        ['d', 40, 4],
        ['old', 90, 9],
    ] as const)
        put(`usr/res/b1/${name}`, size, used);
    res.setFileFlag('a', 1, FILE_POS.remote);
    gLoaderCfg.forcecache = gLoaderCfg.iswxgame = true;
    res.clearCache({ a: 1, b: 1, c: 1, d: 1 });
    assert.deepEqual(names(), ['usr/res/b1/a', 'usr/res/b1/d']);
});
