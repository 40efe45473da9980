import assert from 'node:assert/strict';
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';
import main from './main';
import { Store } from './store';

const dir = mkdtempSync(join(tmpdir(), 'store-'));
after(() => rmSync(dir, { recursive: true }));

test('an account of any name is there after a restart', () => {
    const file = join(dir, 'names.json'),
        store = new Store(file);
    for (const name of ['__proto__', 'constructor']) assert.ok(store.create(name, 'secret'));
    store.save();
    for (const name of ['__proto__', 'constructor']) assert.equal(new Store(file).login(name, 'secret')?.account.name, name);
});

test('a damaged or unwritable state file is explained, and never overwritten', () => {
    const file = join(dir, 'damaged.json');
    for (const content of ['{"accounts": {', '', '[]', '{"accounts": {"a": null}}']) {
        writeFileSync(file, content);
        assert.throws(() => new Store(file), /damaged\.json can't be read.*move it away/s);
        assert.equal(readFileSync(file, 'utf8'), content);
    }
    assert.throws(() => new Store(join(file, 'below.json')), /can't be written/);
});

test('what could not be written is written once there is room again', t => {
    t.mock.timers.enable({ apis: ['setTimeout'] });
    const said = t.mock.method(console, 'error', () => {}),
        file = join(dir, 'later.json'),
        store = new Store(file);
    mkdirSync(`${file}.new`);
    store.create('ann', 'secret');
    t.mock.timers.tick(500);
    assert.match(said.mock.calls[0].arguments[0], /can't be written.*Play goes on/);
    rmSync(`${file}.new`, { recursive: true });
    t.mock.timers.tick(10_000);
    assert.ok(new Store(file).find('ann'));
});

test('two processes never write one file', () => {
    const file = join(dir, 'shared.json');
    writeFileSync(`${file}.pid`, String(process.ppid));
    assert.throws(() => new Store(file), /Another stand-in/);
    // A file that a crash has left behind claims nothing.
    writeFileSync(`${file}.pid`, '99999999');
    new Store(file).close();
    assert.equal(existsSync(`${file}.pid`), false);
});

test('a wrong option is answered with the usage', async t => {
    const said = t.mock.method(console, 'error', () => {});
    for (const args of [['--port', 'abc'], ['--port', '70000'], ['--colour']]) {
        assert.equal(await main(args), 2);
        assert.match(said.mock.calls.at(-1)!.arguments[0], /(abc|70000|--colour).*Usage/s);
    }
});
