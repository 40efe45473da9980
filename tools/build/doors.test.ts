/*
 * Runs the build tools on a small made-up program in a temporary folder and checks what they
 * generate and which broken conventions they refuse. The tools take paths relative to the current
 * directory, so the process moves into that folder before the first test and back after the last.
 * The tests share the folder and run in the order they stand in: the good program is bundled and
 * run first, then faulty files are added to it, and later its game folder is thrown away. A test
 * that leaves a faulty file behind therefore changes what the following ones see.
 */
import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { after, before, test } from 'node:test';
import { runInNewContext } from 'node:vm';
import { bundleForPage, SCRIPTS } from './bundle';
import { checkPlaces, writeDoors } from './doors';
import { idFaults, seriesFaults, textFaults } from './texts';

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
    'dep_libs/vqcore/core/windowTable.ts': readFileSync('dep_libs/vqcore/core/windowTable.ts', 'utf8'),
    'game/constants/ids.ts': `
        export const WND = { alpha: 7, away: 9, spare: 11 } as const;
        export const EVT_SHOPS = 71;`,
    'game/alpha/Wrapped.ts': `
        import { ZED } from '#game';
        export class Wrapped { static cfg = {
            z: ZED.z,
        }; }`,
    'game/zed/ZED.ts': 'export const ZED = { z: 3 };',
    'game/alpha/AlphaMgr.ts': `
        import { Ins } from '#core';
        import { BetaMgr, WndBeta } from '#game';
        export class AlphaMgr { static get Ins() { return Ins(AlphaMgr); } ask(n: number): string { return n ? BetaMgr.Ins.ask(n - 1) : new WndBeta().open(); } }`,
    'game/alpha/WndAlpha.ts': `
        import { WND, WndBetaBase } from '#game';
        export class WndAlpha extends WndBetaBase { static override wnd = { id: WND.alpha, skin: 'a' }; declare title: string; }`,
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
    'game/net/lateMessages.ts': readFileSync('game/net/lateMessages.ts', 'utf8'),
    'game/alpha/MsgZed.ts': 'export const ask1 = 1;',
    'game/beta/MsgZed.ts': 'export const ask2 = 2;',
    'game/beta/late/MsgZed.ts': 'export const ask3 = 3;',
    'game/beta/late/WndFar.ts': `
        import { WndBeta } from '#game';
        export class WndFar extends WndBeta {}`,
};

/**
 * Taken while the file loads, before any chdir, so this is the directory the tests were started
 * from. It has to be the root of the repository, as the table above already reads two real sources
 * by relative paths.
 */
const home = process.cwd(),
    room = mkdtempSync(join(tmpdir(), 'doors-'));

function put(path: string, text: string): void {
    mkdirSync(dirname(join(room, path)), { recursive: true });
    writeFileSync(join(room, path), text.replace(/^ {8}/gm, '').trim() + '\n');
}

// The link to node_modules has to be made before chdir: resolve() starts from the current
// directory and would otherwise give a path inside the room itself.
before(() => {
    for (const [path, text] of Object.entries(files)) put(path, text);
    symlinkSync(resolve('node_modules'), join(room, 'node_modules'));
    process.chdir(room);
});

// Leaves the room before deleting it, since some systems refuse to remove the current directory of
// a process. Of node_modules just the link goes, not the packages behind it.
after(() => {
    process.chdir(home);
    rmSync(room, { recursive: true });
});

test('circles and messages over three scripts come to life in a sound order, also when the main script runs twice', async () => {
    // Has to come before the bundling: the sources import from `#core`, `#game` and the like, and
    // the export lists behind these names are generated here.
    writeDoors();
    await bundleForPage('out');
    const page: Record<string, any> = { console };
    page.globalThis = page;
    // All four runs share one context, because an object that has been made a context once is used
    // again as it is. What core leaves on the global object is thus there for main, and what both
    // leave is there for ext.
    for (const script of ['core', 'main', 'main', 'ext'] as const) runInNewContext(readFileSync(`out/${SCRIPTS[script]}`, 'utf8'), page);
    const { game, core: coreSpace } = page.vq;
    // Three files named MsgZed, two of the main script and a late one, end up as one object: the
    // late list joins its part to the main one with withLate.
    const { ask1, ask2, ask3 } = page.vq.late.MsgZed;
    assert.deepEqual([ask1, ask2, ask3], [1, 2, 3]);
    // Wrapped comes before ZED by path, but its static field reads ZED.z while the class loads.
    // The value is 3 only if the load order has put ZED.ts first.
    assert.equal(game.Wrapped.cfg.z, 3);
    // The managers hand the call to and fro while n counts down: Alpha 3, Beta 2, Alpha 1, Beta 0.
    // The last one opens a WndAlpha, whose bases WndBetaBase, WndAlphaBase and UIBase each add
    // their word.
    assert.equal(game.AlphaMgr.Ins.ask(3), 'beta base alpha base open');
    // A late class is found under vq.game as well, since both lists of the game register their
    // classes in that space. Its text is "away ", the text of its base WndBeta, a space, the same
    // text again from ask(0), and the result of instanceof, which follows without a space.
    assert.equal(new (coreSpace.UIBase.find('vq.game.WndAway'))().open(), 'away beta alpha base open beta alpha base opentrue');
    // The id of WndAlpha is written as WND.alpha in its source, so the 7 shows that the constant
    // was looked up; WndAway has its 9 as a plain number. The import tells which script holds the
    // class.
    assert.match(readFileSync('build/types/windows.ts', 'utf8'), /7: import\('#game'\)\.WndAlpha;\s*9: import\('#late'\)\.WndAway;/);
});

test('a broken convention is an error that says where', () => {
    const window = (wnd: string) => `export class WndBad {\nstatic wnd = { ${wnd} }; }`;
    // Each code becomes the whole of Bad.ts. writeDoors collects its faults and throws them as one
    // message with a line for each, so a pattern without anchors allows other faults beside its
    // own. The last case is anchored at both ends and excludes line breaks: there the one fault
    // must be the whole message.
    const cases: [code: string, says: RegExp][] = [
        ['export class AlphaMgr {}', /AlphaMgr stands in .*AlphaMgr\.ts and in .*Bad\.ts/],
        ["import { WndFar } from '#late';\nexport class Bad extends WndFar {}", /Bad\.ts:2: WndFar comes later/],
        ["import { WndFar } from '../beta/late/WndFar';\nexport const far = () => new WndFar();", /Bad\.ts:1: import from '#late'/],
        ['export class RowBad extends BaseItemRenderer {}', /Bad\.ts:1: the row RowBad needs/],
        ['export class WndBad {\nOnInit() { Observer.addEventListener(1, this.x, this); } }', /Bad\.ts:2: OnInit adds a listener/],
        ["export class WndBad {\nOnInit() { this.AddEvt('buy', go); } }", /Bad\.ts:2: OnInit makes a part act once more/],
        ['export class WndBad {\nOnUpdateUI() { ui.InitList(this.list, [], Row); } }', /Bad\.ts:2: OnUpdateUI binds a list/],
        ['export const read = () => {\nMsgML.ReadReq(1); };', /Bad\.ts:2: MsgML\.ReadReq is made, but not sent/],
        ["export const bind = () => AddEvt('read', () => MsgML.ReadReq(1));", /Bad\.ts:1: MsgML\.ReadReq is made, but not sent/],
        ['export const hear = () => this.listen(VQAttrObserver, EVT_SHOPS, hear);', /Bad\.ts:1: EVT_SHOPS comes over Observer, not/],
        ['export const put = at => {\nObject.assign(at.item, { nmae: 1 }); };', /Bad\.ts:2: nobody checks the names/],
        [
            'export const hide = part =>\nui.ShowCtrl(part, false, true);',
            /Bad\.ts:2: nobody can read the bare `true` .* take ui\.showInLayout/,
        ],
        ['export class s_bad_item {\nget lev() { return this.valOf(3); } }', /Bad\.ts:2: a column goes by its name/],
        ['export const EVT_AGAIN = 71;', /Bad\.ts:1: EVT_AGAIN is 71, as is EVT_SHOPS/],
        [window("id: WND.spare, skin: 'a',\nzval: 3, need_blak: 1"), /Bad\.ts:3: .*"zval".*\n.*Bad\.ts:3: .*"need_blak"/],
        [window("id: WND.spare, skin: 'a', ani: 1"), /Bad\.ts:2: "ani" of a window is a boolean/],
        [window('id: WND.spare'), /Bad\.ts:2: WndBad names no skin/],
        [window("id: 5670, skin: 'a'"), /Bad\.ts:2: WndBad needs an id that is listed/],
        [window("id: WND.alpha, skin: 'a'"), /Bad\.ts:2: window 7 is both WndBad and WndAlpha/],
        ['export const FLAG = { mail: 3,\nchat: 3 };', /Bad\.ts:2: FLAG\.chat is 3, as is FLAG\.mail/],
        ['export const GOAL = { draws: 5 };\nexport const TASK_GOAL = { pets: 5 };', /Bad\.ts:2: TASK_GOAL\.pets is 5, as is GOAL\.draws/],
        ['export const go = () => UIMgr.Ins.OpenWindow(5670);', /Bad\.ts:1: window 5670 is not listed/],
        [
            "export const go = () => ui.callInsFn(far === 'AlphaMgr' ?\n'WndFar' : 'AlphaMgr', 'ask');",
            /^Error: [^\n]*Bad\.ts:2: AlphaMgr is called by its name[^\n]*$/,
        ],
    ];
    for (const [code, says] of cases) {
        put('game/gamma/Bad.ts', code);
        assert.throws(writeDoors, says);
    }
    put('game/gamma/bad.play.ts', 'const way = async p => {\nawait p.tap(1);\np.tap(2); };');
    assert.throws(writeDoors, /bad\.play\.ts:3: the play doesn't wait for p\.tap/);
    rmSync('game/gamma/bad.play.ts');
    put('game/gamma/late/Bad.ts', 'export const go = () => ui.callWndFn(WND.away,\n"open");');
    assert.throws(writeDoors, /late\/Bad\.ts:1: WND\.away is called by its name: import WndAway/);
    rmSync('game/gamma/late/Bad.ts');
    // reply61 has its number in its name, askOne and askTwo have theirs in the call. Main and late
    // messages of one topic share the numbers 60 to 69: 61 is taken twice, 70 lies outside, and
    // with 60 and 61 in use the message offers 62 onwards.
    put('game/items/MsgML.ts', 'export const askOne = ask<[]>(60).from(() => []);\nexport const reply61 = reply([], go);');
    put('game/items/late/MsgML.ts', 'export const reply61 = reply([], go);\nexport const askTwo = ask<[]>(70);');
    assert.throws(
        writeDoors,
        /late\/MsgML\.ts:1: reply61 is 61, as is reply61 .*\n.*:2: askTwo is 70, not within 60 to 69; .* 62, 63, .*69\n/,
    );
    for (const path of ['game/items/MsgML.ts', 'game/items/late/MsgML.ts']) rmSync(path);
    put('game/guild/hall.ts', 'export const openHall = () => 1;\nexport class HallBase {}\nexport class HallMgr {}');
    put(
        'game/items/Bag.ts',
        "import { HallBase,\nHallMgr,\nopenHall } from '#game';\nexport class Bag extends HallBase { all = [openHall(), new HallMgr()]; }",
    );
    assert.throws(
        writeDoors,
        /^Error: .*Bag\.ts:1: HallBase comes from a later feature .*\n.*Bag\.ts:3: openHall comes from a later feature/,
    );
    for (const path of ['game/guild/hall.ts', 'game/items/Bag.ts']) rmSync(path);
    put('game/gamma/late/Twice.ts', 'export class AlphaMgr {}');
    // An empty file exports nothing and drops out of the load order, which ends the fault of the
    // last case.
    put('game/gamma/Bad.ts', '');
    assert.throws(writeDoors, /late\/Twice\.ts: AlphaMgr stands in the main script too/);
    // Bad.ts is visited first and needs B, so Worse.ts is visited while Bad.ts is still loading.
    // Worse.ts in turn needs A, which has no value yet, so the fault is told there. Had A been a
    // function, the circle would have been allowed.
    put('game/gamma/Bad.ts', "import { B } from '#game';\nexport const A = B + 1;");
    put('game/gamma/Worse.ts', "import { A } from '#game';\nexport const B = A + 1;");
    assert.throws(writeDoors, /Worse\.ts:2: A is read while this file loads/);
});

test('what only late code uses is told, with all that it needs', () => {
    // The path is relative and means the copy in the room, so this relies on the chdir in
    // before().
    rmSync('game', { recursive: true });
    put('tools/build/early.json', '[]');
    put('game/gamma/Deep.ts', 'export const deep = () => 1;');
    put('game/gamma/Used.ts', "import { deep } from '#game';\nexport const used = () => deep();");
    // Nothing uses Used.ts yet, and that alone is no fault; the check passes until late code
    // begins to use it.
    checkPlaces();
    put('game/gamma/late/WndGamma.ts', "import { used } from '#game';\nexport const gamma = () => used();");
    // Expects exactly these files, in this order: each takes one line, the first stands right
    // after "Error: " and the closing hint right after the last.
    const told = (...files: string[]) => new RegExp(`^Error: ${files.map(file => `game/gamma/${file}\\.ts: [^\\n]*\\n`).join('')}A window`);
    assert.throws(checkPlaces, told('Deep', 'Used'));
    // A whole topic: only what the player meets at once may stay in the main script.
    rmSync('game/gamma', { recursive: true });
    put('game/gamma/GammaMgr.ts', 'export class GammaMgr {}');
    put('game/gamma/MsgML.ts', "import { GammaMgr } from '#game';\nexport const reply61 = reply([], () => new GammaMgr());");
    put(
        'game/gamma/WndGamma.ts',
        "import { GammaMgr } from '#game';\nexport class WndGamma { static wnd = { id: 7, skin: 'a' }; own = new GammaMgr(); }",
    );
    // No folder late/ exists here, yet all three are told: a window that isn't listed in
    // early.json counts as late, and so does what serves it.
    assert.throws(checkPlaces, told('GammaMgr', 'MsgML', 'WndGamma'));
    // Listing the window alone is enough to keep its manager and its messages in the main script,
    // too.
    put('tools/build/early.json', '["game/gamma/WndGamma.ts"]');
    checkPlaces();
});

test('each text has an id and a name of its own, in the block of its file', () => {
    const faults = idFaults([
        [
            'bag.json',
            [
                [77140001, 'bagPlace', ''],
                [77150001, 'full', ''],
            ],
        ],
        [
            'mail.json',
            [
                [77140002, 'mailPlace', ''],
                [77150001, 'sent', ''],
                [77160001, 'full', ''],
            ],
        ],
    ]);
    // The list is compared whole, so it also shows what is no fault: 77140002 may stand in
    // mail.json although bag.json has 77140001. As 77160001 is in use, the next free block begins
    // at 77161001.
    assert.deepEqual(faults, [
        'mail.json: the text 77150001 stands in bag.json, too',
        'mail.json: 77150001 sent is in the block of bag.json; 77161001 begins the next free one',
        'mail.json: the text full stands in bag.json, too',
    ]);
});

test('a text gets as many values as it has places', () => {
    put('game/gamma/says.ts', 'ui.SetStr(a, ok ? TEXT.full : TEXT.count, 1);\nui.SetStr(a, TEXT.count, ...both);\nFormat(TEXT.count + 1);');
    const texts: [number, string, string][] = [
        [77000001, 'count', '{0}/{1}'],
        [77000002, 'full', 'x'],
    ];
    assert.deepEqual(textFaults(texts, ['game/gamma/says.ts']), ['game/gamma/says.ts:1: TEXT.count takes 2 values, not 1']);
});

test('a series of texts is whole, and code counts on only from the first of one', () => {
    put('game/gamma/counts.ts', 'const FIRST = TEXT.one;\nui.SetStr(a, FIRST + day - 1);\nui.SetStr(a, TEXT.five + day);');
    // The empty name keeps 77000004 out of the list, which leaves a gap between the two runs that
    // must not be told as missing.
    const texts = ['one', 'two', 'three', '', 'five', 'six'].map((name, i): [number, string, string] => [77000001 + i, name, '']);
    const faultsWithout = (name: string) =>
        seriesFaults(
            texts.filter(text => text[1] && text[1] !== name),
            ['one..three, five..six'],
            ['game/gamma/counts.ts'],
        );
    const unknown = /^game\/gamma\/counts\.ts:3: .*TEXT\.five/;
    for (const [name, ...faults] of [
        ['', unknown],
        ['two', /77000002 is missing/, unknown],
        ['three', /no text three/, unknown],
        ['six', /no text six/, unknown],
    ] as const) {
        // Without two, a number inside a run is missing; without three or six, the named end of a
        // run is. Comparing the counts first makes sure that no further fault hides behind the
        // expected ones.
        const found = faultsWithout(name);
        assert.equal(found.length, faults.length, found.join('\n'));
        faults.forEach((fault, i) => assert.match(found[i], fault));
    }
});

test('the linter keeps each layer from importing a higher one, and the game from timers of the browser', () => {
    put('.oxlintrc.json', readFileSync(join(home, '.oxlintrc.json'), 'utf8'));
    // Each file stands in one layer and imports from the next higher one: engine from core, core
    // from game, the main script from late.
    const imports = { 'dep_libs/engine/Up.ts': '#core', 'dep_libs/vqcore/core/Up.ts': '#game', 'game/gamma/Up.ts': '#late' };
    for (const [path, door] of Object.entries(imports))
        put(
            path,
            `import { Far } from '${door}';\nexport const make = () => new Far();\nexport const soon = () => setTimeout(make, Date.now());`,
        );
    const args = ['node_modules/oxlint/bin/oxlint', '--format=agent', ...Object.keys(imports)];
    // spawnSync doesn't throw when the linter ends with an error code, so its report can be read
    // from stdout.
    const { stdout } = spawnSync(process.execPath, args, { encoding: 'utf8' });
    for (const path of Object.keys(imports)) assert.match(stdout, new RegExp(`${path}:1:.*no-restricted-imports`));
    assert.match(stdout, /Up\.ts:3:.*no-restricted-globals/);
    assert.match(stdout, /Up\.ts:3:.*no-restricted-properties/);
});
