import assert from 'node:assert/strict';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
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

test('a damaged or unwritable state file is explained, and never overwritten', t => {
    const file = join(dir, 'damaged.json');
    for (const content of ['{"accounts": {', '', '[]', '{"accounts": {"a": null}}']) {
        writeFileSync(file, content);
        assert.throws(() => new Store(file), /damaged\.json can't be read.*move it away/s);
        assert.equal(readFileSync(file, 'utf8'), content);
    }
    assert.throws(() => new Store(join(file, 'below.json')), /can't be written/);

    const said = t.mock.method(console, 'error', () => {}),
        store = new Store(join(dir, 'later.json'));
    mkdirSync(join(dir, 'later.json.new'));
    store.create('ann', 'secret');
    store.save();
    assert.match(said.mock.calls[0].arguments[0], /can't be written.*Play goes on/);
});

test('a wrong option is answered with the usage', async t => {
    const said = t.mock.method(console, 'error', () => {});
    for (const args of [['--port', 'abc'], ['--port', '70000'], ['--colour']]) {
        assert.equal(await main(args), 2);
        assert.match(said.mock.calls.at(-1)!.arguments[0], /(abc|70000|--colour).*Usage/s);
    }
});
