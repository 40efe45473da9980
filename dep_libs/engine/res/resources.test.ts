/*
 * Drives the resource loader with a network made of functions and a clock that is moved by hand. A
 * test installs its own `transport.fetch`, asks a `ResourceManager` or an `HttpRequest` for files,
 * lets time go on with `pass`, and then compares the answers, the events and the addresses that
 * were asked. The transport, the clock, the frame loop and `console.error` belong to the whole
 * module and are not put back, so the tests depend on running one after another.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
    Event,
    frameLoop,
    HttpRequest,
    LOAD_AHEAD,
    LoadQueue,
    ResourceEvent,
    ResourceManager,
    setClock,
    transport,
    type SpriteSheet,
} from '#engine';

/** A network of a few files; a number is the status of a refusal, 0 a broken line. */
function network(files: Record<string, string | number | Uint8Array<ArrayBuffer> | (() => string | number)>): string[] {
    // The caller holds this same array, so it goes on growing during the test. Repeats are kept,
    // which lets a test count the tries.
    const asked: string[] = [];
    transport.fetch = async url => {
        asked.push(url);
        // An address that is not listed is a 404, while an empty string is a file: `??` lets it
        // through, and it is answered with status 200 and no content.
        let file = files[url] ?? 404;
        if (typeof file === 'function') file = file();
        // `fetch` itself rejects with a TypeError when no connection comes about.
        if (file === 0) throw new TypeError('no network');
        return typeof file === 'number' ? new Response(null, { status: file }) : new Response(file);
    };
    return asked;
}

/**
 * The empty root keeps the address equal to the name, so `asked` can be compared with names.
 */
const text = (name: string) => ({ name, type: 'text', url: name, root: '' });

/** Lets replies arrive and time pass. */
async function pass(ms: number): Promise<void> {
    // Time moves in whole rounds of 250 ms: `pass(3000)` makes 12 of them, and `pass(1)` still
    // makes one.
    for (let t = 0; t < ms; t += 250) {
        now += 250;
        frameLoop.step();
        // Gives waiting promise callbacks their turn before the next round, so a reply can be
        // handled and followed up within one `pass`.
        await new Promise(r => setImmediate(r));
    }
}
let now = 1;
// From here on the engine's time stands still unless `pass` moves it. Twenty seconds of silence
// cost a test 80 rounds, not real waiting.
setClock(() => now);
frameLoop.step();

function hush(): string[] {
    const lines: string[] = [];
    console.error = (line: string) => void lines.push(line);
    return lines;
}

test('the queue serves the highest priority first and the newest within it; an entry only moves up', () => {
    const queue = new LoadQueue<string>();
    for (const c of 'ABC') queue.add(c, -2);
    queue.add('D', 0);
    queue.add('A', 1);
    // A priority below the one that the entry has is ignored: A stays at 1 and comes out first.
    queue.add('A', -1);
    // The same priority again does not make B newer, so C, added after it, still comes out before
    // it.
    queue.add('B', -2);
    assert.deepEqual(
        [1, 2, 3, 4, 5].map(() => queue.take()),
        ['A', 'D', 'C', 'B', undefined],
    );
});

test('one load for all askers, and each gets one answer, later', async () => {
    const asked = network({ a: 'hello' });
    const res = new ResourceManager();
    res.addResource(text('a'));
    const answers: unknown[] = [];
    // Three askers before the reply share one request. The fourth, below, finds the content loaded
    // and causes none, so `asked` holds 'a' once.
    for (let i = 0; i < 3; i++) void res.load('a').then(v => answers.push(v));
    assert.equal(answers.length, 0);
    await pass(250);
    void res.load('a').then(v => answers.push(v));
    assert.equal(answers.length, 3, 'a loaded resource answers later too');
    await pass(250);
    assert.deepEqual(answers, ['hello', 'hello', 'hello', 'hello']);
    assert.deepEqual(asked, ['a']);
});

test('whatever fails is tried again; only a missing file is given up, for a minute', async () => {
    const errors = hush();
    // Gives the answers in turn and then repeats the last: `comes(404, 'x')` yields 404, 'x', 'x'.
    const comes = (...answers: (string | number)[]) => {
            return () => (answers.length > 1 ? answers.shift()! : answers[0]!);
        },
        files = {
            late: comes(0, 0, 0, 0, 'here'),
            refused: comes(403, 200, 'mine'),
            broken: comes('<html>', '{"a": ', '{"a": 1}'),
            gone: comes(404, 404, 404, 'published'),
        };
    const asked = network(files),
        res = new ResourceManager();
    // With so high a limit, it cannot be the count of retries that ends `gone` after three
    // requests.
    res.maxRetryTimes = 999;
    for (const name of ['late', 'gone', 'refused']) res.addResource(text(name));
    res.addResource({ name: 'broken', type: 'json', url: 'broken' });
    const failed: string[] = [];
    res.addEventListener(ResourceEvent.ITEM_LOAD_ERROR, e => failed.push(e.item.name));
    const all = Promise.all(['late', 'gone', 'refused', 'broken'].map(name => res.load(name)));
    await pass(8000);
    // `refused` ends as '' because its second answer is the number 200, a good status without
    // content, so 'mine' is not reached. `broken` needs three tries, since a page and JSON that is
    // cut short both count as failures.
    assert.deepEqual([await all, failed], [['here', null, '', { a: 1 }], ['gone']]);
    // Within the minute the answer is null without a fourth request.
    assert.equal(await res.load('gone'), null);
    assert.equal(asked.filter(u => u === 'gone').length, 3);
    assert.equal(errors.filter(l => l.includes('gone')).length, 1);
    await pass(60000);
    assert.equal(await res.load('gone'), 'published');
});

test('a picture of another host that refuses it is given up, too: a player may have named any address', async () => {
    hush();
    const url = 'https://there/face.png',
        asked = network({ [url]: 403 }),
        res = new ResourceManager();
    res.maxRetryTimes = 999;
    const faces = [res.loadByUrl(url, 'text')];
    await pass(3000);
    faces.push(res.loadByUrl(url, 'text'));
    await pass(30000);
    // Two askers, three requests: the one that comes 3 s later gets null as well and starts no new
    // series.
    assert.deepEqual([await Promise.all(faces), asked.length], [[null, null], 3]);
});

test("what a network has put in a file's place is not taken from the browser's copy again", async () => {
    hush();
    const res = new ResourceManager();
    // Only a request that goes past the browser's copy gets the real content, so both loads can
    // end well only if they come to ask with `reload`.
    transport.fetch = async (_url, { cache }) => new Response(cache === 'reload' ? '{}' : '<html>');
    res.addResource({ name: 'a', type: 'json', url: 'a' });
    const all = Promise.all([res.load('a'), res.loadConfig('config')]);
    await pass(5000);
    assert.deepEqual(await all, [{}, true]);
});

test('pauses grow to 15 s; a load goes on when somebody asks for it, and all do once the line is back', async () => {
    hush();
    let isBack = false;
    const asked = network({ a: () => (isBack ? 'A' : 0), b: () => (isBack ? 'B' : 0), c: 'C' }),
        res = new ResourceManager(),
        got: string[] = [];
    res.maxRetryTimes = 999;
    for (const name of 'abc') res.addResource(text(name));
    const load = (name: string) => void res.load(name).then(it => got.push(it));
    load('a');
    load('b');
    await pass(62000);
    // Nine tries for each of the two files. Pauses of 15 s from the start would allow about five
    // in 62 s, so they must begin shorter.
    assert.equal(asked.length, 2 * 9);
    isBack = true;
    // Only `a` is asked for again, but its success wakes `b` too. 'A' is delivered twice, to the
    // old asker and to the new one.
    load('a');
    await pass(1000);
    assert.deepEqual(got, ['A', 'A', 'B']);
});

test('a server that is down is not asked more often because a file is wanted all the time, and others come from the cache', async () => {
    hush();
    const asked = network({ wanted: 0, other: 0, kept: 'here' }),
        res = new ResourceManager();
    res.maxRetryTimes = 999;
    for (const name of ['wanted', 'other']) res.addResource(text(name));
    void res.load('other');
    for (let second = 0; second < 60; second++) {
        // Each second a new name for the same address loads well beside the two files that fail.
        // If every such success woke the waiting loads, they would be asked about once a second,
        // far above the bounds below.
        res.addResource({ ...text(`kept${second}`), url: 'kept' });
        for (const name of ['wanted', `kept${second}`]) void res.load(name);
        await pass(1000);
    }
    const times = (name: string) => asked.filter(url => url === name).length;
    assert.ok(times('wanted') < 35 && times('other') < 20, `${times('wanted')} ${times('other')}`);
    // The two loads are still being tried. Empty files let them end, so that they don't go on
    // asking during the tests that follow.
    network({ wanted: '', other: '' });
    await pass(15000);
});

test('a request without a byte for twenty seconds has failed; a slow one may take longer', async () => {
    const ends: string[] = [];
    let send: ReadableStreamDefaultController<Uint8Array>;
    transport.fetch = async url => {
        if (url === 'dead') return new Promise(() => {});
        return new Response(new ReadableStream({ start: it => void (send = it) }));
    };
    for (const url of ['dead', 'slow', 'cut']) {
        const request = new HttpRequest();
        for (const type of [Event.COMPLETE, Event.IO_ERROR])
            request.addEventListener(type, () => ends.push(`${url} ${type} ${request.response}`));
        request.open(url);
        request.send();
        await pass(15000);
        // `dead` is still waiting after 19 s, just short of the limit.
        if (url === 'dead') await pass(4000);
        assert.equal(ends.length, 0);
        // `send` belongs to the latest stream; `dead` never opened one.
        if (url !== 'dead') send!.enqueue(new TextEncoder().encode('half'));
        await pass(15000);
        // This is 30 s after the start but only 15 s after the last byte, so `slow` can still
        // complete. `cut` gets nothing more and has failed 21 s after its byte.
        if (url === 'slow') send!.close();
        await pass(6000);
        // `splice(0)` also empties the list for the next address.
        assert.deepEqual(ends.splice(0), [url === 'slow' ? 'slow complete half' : `${url} ioError null`]);
    }
});

test('a request that waits behind others has not failed while they come', async () => {
    const lines: ReadableStreamDefaultController<Uint8Array>[] = [],
        ends: string[] = [];
    // Only `first` gets a stream, so it is `lines[0]` although `dead` is sent before it.
    transport.fetch = async url =>
        url === 'first' ? new Response(new ReadableStream({ start: it => void lines.push(it) })) : new Promise(() => {});
    for (const url of ['dead', 'first', 'behind']) {
        const request = new HttpRequest();
        request.addEventListener(Event.IO_ERROR, () => ends.push(url));
        request.open(url);
        request.send();
    }
    for (let i = 0; i < 5; i++) {
        await pass(10000);
        // Bytes every ten seconds keep `first` alive, and with it `behind`, which was sent later.
        // They don't help `dead`, which was sent earlier.
        lines[0]!.enqueue(new Uint8Array(9));
    }
    assert.deepEqual(ends, ['dead']);
    lines[0]!.close();
    // The twenty seconds of `behind` count from the last sign of `first`: after 15 s it still
    // waits, after 25 s it has failed.
    await pass(15000);
    assert.deepEqual(ends, ['dead']);
    await pass(10000);
    assert.deepEqual(ends, ['dead', 'behind']);
});

test('what can wait leaves room for what the player waits for', async () => {
    const answers = new Map<string, () => void>(),
        res = new ResourceManager();
    // An address stays in `answers` until it is answered, so the keys are the requests in flight.
    transport.fetch = url => new Promise(done => answers.set(url, () => answers.delete(url) && done(new Response(''))));
    const load = async (priority: number, names: string) => {
        for (const name of names) {
            res.addResource(text(name));
            void res.load(name, priority);
        }
        await pass(250);
        return [...answers.keys()].sort().join('');
    };
    const come = async (names: string) => {
        for (const name of names) answers.get(name)!();
        await pass(250);
        return [...answers.keys()].sort().join('');
    };
    // More threads than this test ever uses, so something other than this limit holds loads back.
    res.setMaxThreads(20);
    // The newest go first: c and b start, and a waits although 18 threads are free.
    assert.equal(await load(LOAD_AHEAD, 'abc'), 'bc');
    assert.equal(await load(-2, 'mnopqr'), 'bcmnopqr');
    assert.equal(await come('bcmnopq'), 'ar', 'what is loaded ahead goes on once little else loads');
    assert.equal(await load(-2, 'stuvwx'), 'arstuvwx');
    // These requests now take over three seconds, which makes the line count as slow in the steps
    // below.
    await pass(3000);
    assert.equal(await come('astuvwx'), 'r');
    // Only five are in flight now, r with the newest four, and g waits. The load at priority 1
    // that follows starts all the same, as the sixth.
    assert.equal(await load(-2, 'ghijk'), 'hijkr', 'a slow line');
    assert.equal(await load(1, 'A'), 'Ahijkr');
    assert.equal(await come('Ah'), 'gijkr');
    await come('gijkr');
});

test('groups report their progress and end once, with the files of their parts', async () => {
    hush();
    // `pictureSize` reads the width at byte 16 and the height at byte 20, so 24 bytes are enough
    // for a picture of 64 by 32.
    const png = new Uint8Array(24);
    new DataView(png.buffer).setUint32(0, 0x89504e47);
    new DataView(png.buffer).setUint32(16, 64);
    new DataView(png.buffer).setUint32(20, 32);
    network({
        'resource/cfg.json': JSON.stringify({
            resources: [
                { name: 'icons', type: 'sheet2', url: 'i.json', url2: 'i.png', subkeys: ['sword_png'] },
                { name: 'a', type: 'text', url: 'a' },
                { name: 'b', type: 'text', url: 'b' },
            ],
            groups: [
                { name: 'g', keys: ['a', 'sword_png'] },
                { name: 'h', keys: 'b,a' },
            ],
        }),
        'resource/i.json': JSON.stringify({
            frames: { sword_png: { x: 1, y: 2, w: 10, h: 12, offX: 3, offY: 4, sourceW: 20, sourceH: 22, scale9grid: '1,2,3,4' } },
        }),
        'resource/i.png': png,
        'resource/a': 'A',
    });
    const res = new ResourceManager();
    const news: string[] = [];
    for (const type of [ResourceEvent.GROUP_PROGRESS, ResourceEvent.GROUP_COMPLETE, ResourceEvent.GROUP_LOAD_ERROR]) {
        res.addEventListener(type, (e: ResourceEvent) => news.push(`${type} ${e.groupName} ${e.itemsLoaded}/${e.itemsTotal}`));
    }
    assert.ok(await res.loadConfig('resource/cfg.json'));
    void res.loadGroup('g');
    // The second request for the same group must not double its events.
    void res.loadGroup('g');
    void res.loadGroup('h');
    await pass(3000);
    // `resource/b` does not exist, so `h` ends with an error at 1 of 2. `sword_png` counts as the
    // sheet that holds it. Sorting takes the order of arrival out of the comparison.
    assert.deepEqual(news.sort(), [
        'groupComplete g 2/2',
        'groupLoadError h 1/2',
        'groupProgress g 1/2',
        'groupProgress g 2/2',
        'groupProgress h 1/2',
    ]);
    const sword = res.get('sword_png');
    // The size is that of the source, 20 by 22, not of the cut, 10 by 12; the 3 is the third
    // number of the grid.
    assert.deepEqual([sword.width, sword.height, sword.scale9Grid.width], [20, 22, 3]);
    assert.equal(res.aliasOf('sword_png'), 'icons#sword_png');
    assert.equal((res.get('icons') as SpriteSheet).texture.width, 64);
    assert.ok(!res.destroy('a'), 'a loaded group still refers to it');
    // Forced, the file goes, and the group no longer counts as loaded.
    assert.ok(res.destroy('a', true) && !res.isGroupLoaded('g'));
});

test('with no threads of its own the manager leaves the starts to the program', async () => {
    const asked = network({ a: 'A', b: 'B' });
    const res = new ResourceManager();
    res.setMaxThreads(0);
    for (const name of ['a', 'b']) res.addResource(text(name));
    void res.load('a', 0);
    void res.load('b', 1);
    await pass(250);
    assert.deepEqual(asked, []);
    // Takes b for its higher priority; a stays unasked, since nothing starts it.
    assert.ok(res.startNext());
    assert.equal(res.queue.running, 1);
    await pass(250);
    assert.deepEqual([asked, res.queue.running], [['b'], 0]);
});
