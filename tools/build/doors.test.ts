import assert from 'node:assert/strict';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { after, before, test } from 'node:test';
import { runInNewContext } from 'node:vm';
import { bundleForPage } from './bundle';
import { writeDoors } from './doors';

// Two features whose managers and windows call each other in a circle and extend each other's bases, over all three scripts.
const files: Record<string, string> = {
    'tsconfig.json': '{"compilerOptions":{"target":"ES2022","useDefineForClassFields":false}}',
    'dep_libs/engine/base/registry.ts': `
        const all = new Map<string, unknown>();
        export function registerClasses(space: string, exports: object) { for (const [k, v] of Object.entries(exports)) all.set(space + '.' + k, v); }
        export function getClass(name: string): any { return all.get(name); }`,
    'dep_libs/vqcore/core/Ins.ts': `
        const own = new WeakMap<object, object>();
        export function Ins<T extends object>(type: new () => T): T { let it = own.get(type) as T; if (!it) own.set(type, it = new type()); return it; }`,
    'dep_libs/vqcore/core/UIBase.ts': `
        import { getClass } from '#engine';
        export class UIBase { open(): string { return 'open'; } static find(name: string) { return getClass(name); } }`,
    'game/alpha/AlphaMgr.ts': `
        import { Ins } from '#core';
        import { BetaMgr, WndBeta } from '#game';
        export class AlphaMgr { static get Ins() { return Ins(AlphaMgr); } ask(n: number): string { return n ? BetaMgr.Ins.ask(n - 1) : new WndBeta().open(); } }`,
    'game/alpha/WndAlpha.ts': `
        import { WndBetaBase } from '#game';
        const ID = 7;
        export class WndAlpha extends WndBetaBase { static override wnd = { id: ID, skin: 'a' }; declare title: string; }`,
    'game/alpha/WndAlphaBase.ts': `
        import { UIBase } from '#core';
        export class WndAlphaBase extends UIBase { open(): string { return 'alpha base ' + super.open(); } }`,
    'game/beta/BetaMgr.ts': `
        import { Ins } from '#core';
        import { AlphaMgr, WndAlpha } from '#game';
        export class BetaMgr { static get Ins() { return Ins(BetaMgr); } ask(n: number): string { return n ? AlphaMgr.Ins.ask(n - 1) : new WndAlpha().open(); } }`,
    'game/beta/WndBeta.ts': `
        import { WndAlphaBase } from '#game';
        export class WndBeta extends WndAlphaBase { open(): string { return 'beta ' + super.open(); } }`,
    'game/beta/WndBetaBase.ts': `
        import { WndAlphaBase } from '#game';
        export class WndBetaBase extends WndAlphaBase { open(): string { return 'beta base ' + super.open(); } }`,
    'game/beta/late/WndAway.ts': `
        import { AlphaMgr, WndBeta } from '#game';
        import { WndFar } from '#late';
        export class WndAway extends WndFar { static wnd = { id: 9, skin: 'b' }; open(): string { return 'away ' + super.open() + ' ' + AlphaMgr.Ins.ask(0) + (this instanceof WndBeta); } }`,
    'game/beta/late/WndFar.ts': `
        import { WndBeta } from '#game';
        export class WndFar extends WndBeta {}`,
};

const home = process.cwd(),
    room = mkdtempSync(join(tmpdir(), 'doors-'));

function put(path: string, text: string): void {
    mkdirSync(dirname(join(room, path)), { recursive: true });
    writeFileSync(join(room, path), text.replace(/^ {8}/gm, '').trim() + '\n');
}

before(() => {
    for (const [path, text] of Object.entries(files)) put(path, text);
    symlinkSync(resolve('node_modules'), join(room, 'node_modules'));
    process.chdir(room);
});

after(() => {
    process.chdir(home);
    rmSync(room, { recursive: true });
});

test('circles over three scripts come to life in a sound order, also when the main script runs twice', async () => {
    writeDoors();
    const { core, main, ext } = await bundleForPage('out', true);
    const page: Record<string, any> = { console };
    page.globalThis = page;
    for (const file of [core, main, main, ext]) runInNewContext(readFileSync(file, 'utf8'), page);
    const { game, core: coreSpace } = page.vq;
    assert.equal(game.AlphaMgr.Ins.ask(3), 'beta base alpha base open');
    assert.equal(new (coreSpace.UIBase.find('vq.game.WndAway'))().open(), 'away beta alpha base open beta alpha base opentrue');
    assert.match(readFileSync('build/types/windows.ts', 'utf8'), /7: import\('#game'\)\.WndAlpha;\s*9: import\('#late'\)\.WndAway;/);
});

test('a name that stands twice and a main class built on a late one are errors', () => {
    put('game/gamma/Twice.ts', 'export class AlphaMgr {}\n');
    put('game/gamma/Early.ts', "import { WndFar } from '#late';\nexport class Early extends WndFar {}\n");
    assert.throws(writeDoors, /Early\.ts is built on WndFar.*\nAlphaMgr stands in/);
});
