import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { frameLoop, resources, setClock, transport } from '#engine';
import { DataAsyncMgr, LOCK_KIND, ResMgr, VQTile, VQTileImage } from '#core';

let now = 1;
setClock(() => now);
const frame = (ms: number) => {
    now += ms;
    frameLoop.step();
};
/** Lets promises and frames go on until something holds. */
async function until(done: () => boolean): Promise<void> {
    for (let i = 0; i < 5000 && !done(); i++) {
        await new Promise(r => setImmediate(r));
        frame(500);
    }
    assert.ok(done());
}

let answer: () => Response,
    asked: string[] = [];
transport.fetch = async url => {
    asked.push(url);
    return answer();
};
resources.addConfig({
    resources: [...'abcdef'].map(name => ({ name: `${name}_json`, type: 'json', url: `${name}.json`, subkeys: `${name}_part` })),
});
beforeEach(() => {
    asked = [];
    answer = () => new Response('{"a_part":7}');
});

test('a resource stays while somebody uses it, and half a minute more', async () => {
    const m = ResMgr.Ins;
    await resources.load('a_json');
    frame(600);
    m.lockFile(LOCK_KIND.RES, 'a_json');
    m.getRes('a_part');
    assert.equal(m.getRes('b_json'), null);
    m.getRes('a_json');
    for (let i = 0; i < 2; i++) m.unlockFile(LOCK_KIND.RES, 'a_json');
    frame(40000);
    assert.ok(resources.get('a_json'));
    m.lockFile(LOCK_KIND.RES, 'a_json');
    for (let i = 0; i < 3; i++) m.unlockFile(LOCK_KIND.RES, 'a_json');
    frame(29000);
    assert.ok(resources.get('a_json'));
    frame(1500);
    assert.equal(resources.get('a_json'), null);
});

test('frame data lets go of its picture; an explicit time and a forced release count', async () => {
    const m = ResMgr.Ins;
    await Promise.all(['b_json', 'c_json'].map(key => resources.load(key)));
    const ani = { img: 'b_json', cache: {} as any },
        data = { ani };
    m.lockFile(LOCK_KIND.RES, ani.img);
    m.lockFile(LOCK_KIND.MC, data);
    m.unlockFile(LOCK_KIND.MC, data);
    m.lockFile(LOCK_KIND.RES, 'c_json');
    m.unlockFile(LOCK_KIND.RES, 'c_json', now + 300000);
    frame(31000);
    assert.deepEqual([resources.get('b_json'), ani.cache, data.ani], [null, null, null]);
    assert.ok(resources.get('c_json'));
    m.forceClear();
    assert.equal(resources.get('c_json'), null);
});

test('all who wait get one answer, also when one of them throws; what the server lacks is waited for', async t => {
    t.mock.method(console, 'error', () => {});
    const m = DataAsyncMgr.Ins,
        log: unknown[] = [];
    const listener = (name: string) => ({
        OnRCLoadedAsync: (data: unknown, key: string) => {
            log.push(`${name} ${key} ${data && 'ok'}`);
        },
    });
    const a = listener('a'),
        b = listener('b'),
        gone = listener('gone');
    m.GetRes('nobody_json', a);
    const broken = {
        OnRCLoadedAsync: () => {
            throw new Error('broken');
        },
    };
    for (const it of [broken, a, a, b, gone]) m.GetRes('d_json', it);
    m.DelCBObj('d_json', gone);
    await until(() => !m.IsWaitingFor('d_json'));
    assert.deepEqual([log.splice(0), asked.length], [['a nobody_json null', 'a d_json ok', 'b d_json ok'], 1]);
    answer = () => (asked.length < 5 ? new Response('', { status: 404 }) : new Response('{}'));
    asked = [];
    m.GetRes('e_json', a);
    await until(() => !m.IsWaitingFor('e_json'));
    assert.deepEqual([log.splice(0), asked.length], [['a e_json ok'], 5]);
});

test('a file is asked for again until the network is back', async t => {
    t.mock.method(console, 'error', () => {});
    let found: unknown;
    answer = () => {
        if (asked.length < 30) throw new TypeError('offline');
        return new Response('{"x":2}');
    };
    DataAsyncMgr.Ins.GetRes('f_json', {
        OnRCLoadedAsync: data => {
            found = data;
        },
    });
    await until(() => !!found);
    assert.deepEqual(found, { x: 2 });
});

test('tiles drop the bits that flip them; a picture is found by its file name', () => {
    const tile = new VQTile();
    tile.Reset(1, 2, 0x80000005 | 0);
    assert.equal(tile.gid, 5);
    const image = new VQTileImage();
    image.Reset({ localName: 'image', attributes: { source: 'maps/m1.v2.png', width: '64' }, children: [] });
    assert.deepEqual([image.source, image.width, image.isLoaded], ['m1_v2.png', 64, false]);
});
