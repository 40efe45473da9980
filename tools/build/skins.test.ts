/*
 * Writes small projects into temporary folders and runs the skin build on them. The first test
 * follows one set of skins the whole way: to the interfaces of their parts, to the bundled JSON,
 * and to components that get their parts from that JSON. The second plants faults in skins and
 * code, and compares the places that a single error names.
 */
import assert from 'node:assert/strict';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';
import { Component, Label } from '#engine';
import { JSONParseClass } from '#core';
import { writeIfChanged } from './files';
import { buildSkins, writeSkinTypes } from './skins';

const NS = 'xmlns="urn:engine:ui"';

/**
 * Writes the files below a new folder and returns what the build takes, with `code` limited to the
 * TypeScript files. Slashes replace backslashes in the root, so that it can be cut out of messages
 * on Windows too. The folder stays until the process exits, where only synchronous work such as
 * `rmSync` still runs.
 */
function project(files: Record<string, string>): { root: string; code: string[]; out: string; read: (path: string) => string } {
    const root = mkdtempSync(join(tmpdir(), 'skins-')).replaceAll('\\', '/');
    process.on('exit', () => rmSync(root, { recursive: true, force: true }));
    for (const [path, text] of Object.entries(files)) writeIfChanged(`${root}/${path}`, text);
    return {
        root,
        code: Object.keys(files)
            .filter(p => p.endsWith('.ts'))
            .map(p => `${root}/${p}`),
        out: `${root}/types`,
        read: path => readFileSync(`${root}/${path}`, 'utf8'),
    };
}

test('each skin becomes an interface of its parts, and a file with all that its window needs', () => {
    const p = project({
        'skins/common/common_cellSkin.skml': `<Skin ${NS}><Image id="icon"/></Skin>`,
        'skins/social/mail_mainSkin.skml': `<Skin ${NS}><Label id="title" text="A"/><MailList id="list" itemRendererSkinName="mail_tblSkin"/>
            <Component id="item1" skinName="common_cellSkin"/><Button id="btn_get"><Skin><Label id="labelDisplay"/></Skin></Button></Skin>`,
        'skins/social/mail_tblSkin.skml': `<Skin ${NS}><Label id="name"/><Image id="flag" source="dot_png"/></Skin>`,
        'skins/social/mail_emptySkin.skml': `<Skin ${NS}/>`,
        'skins_web/social/mail_mainSkin.skml': `<Skin ${NS}><Label id="title" text="B"/><Group id="list"/><Group id="item1"/><Group id="btn_get"/></Skin>`,
        'game/social/MailList.ts': 'export class MailList extends List {}',
        'game/social/WndMail.ts':
            "export class WndMail { static wnd = { id: 1, skin: 'mail_mainSkin' }; }\nclass Row { skin = 'mail_emptySkin'; }",
    });
    writeSkinTypes(p);
    const types = p.read('types/skins.ts');
    // The types follow the skin in `skins`: list is a MailList here, though the one in `skins_web`
    // makes it a Group. A skin named by a part adds its own parts by an intersection, and an
    // inline skin is written out in place.
    assert.match(
        types,
        /interface MailMainSkin \{\n {4}title: engine.Label;\n {4}list: import\('#game'\).MailList;\n {4}item1: engine.Component & CommonCellSkin;\n {4}btn_get: engine.Button & \{ labelDisplay: engine.Label; \};\n\}/,
    );

    const { items, preload } = buildSkins(`${p.root}/made`, p);
    assert.deepEqual(preload, ['start_skml']);
    assert.deepEqual(
        items.map(i => i.name),
        ['start_skml', 'mail_emptySkin.skml', 'mail_mainSkin.skml', 'mail_tblSkin.skml'],
    );
    const inFile = (path: string) => JSON.parse(p.read(`made/${path}`)).skml.flatMap(Object.keys);
    assert.deepEqual(inFile('zuk_skins/start.skml'), ['skins.common_cellSkin']);
    // The file holds more than the window's own skin: `mail_tblSkin` comes from the list's
    // attribute, `mail_emptySkin` from class Row in the window's source file, and `$Skin1` from
    // the skin inside btn_get. `common_cellSkin`, which item1 uses, is absent because the
    // preloaded start file has it.
    assert.deepEqual(inFile('zuk_skins/mail_mainSkin.skml').sort(), [
        'skins.mail_emptySkin',
        'skins.mail_mainSkin',
        'skins.mail_mainSkin$Skin1',
        'skins.mail_tblSkin',
    ]);
    // A tap on a red dot is meant for the button under it.
    const [row] = JSON.parse(p.read('made/zuk_skins/mail_tblSkin.skml')).skml;
    assert.equal(row['skins.mail_tblSkin'].flag.touchEnabled, false);

    // Both folders have a skin of the same file name, so the second round also shows that "B"
    // appears after "A" has been parsed.
    for (const [folder, text] of [
        ['zuk_skins', 'A'],
        ['zuk_skins_web', 'B'],
    ]) {
        JSONParseClass.Ins.parseContent(p.read(`made/${folder}/mail_mainSkin.skml`));
        const host = new Component() as Component & { title: Label };
        host.skinName = `resource/${folder}/mail_mainSkin.skml`;
        assert.equal(host.title.text, text);
    }
});

test('all faults are told with file and line', () => {
    const p = project({
        'skins/a/one.skml': `<Skin ${NS}>\n<Label sise="3"/>\n<Widget/></Skin>`,
        'skins/b/one.skml': `<Skin ${NS}/>`,
        'skins/b/two.skml': `<Skin ${NS}>\n<Component skinName="nowhere"/>\n<TweenGroup id="sT"><TweenItem target="b"/></TweenGroup></Skin>`,
        'skins/b/three.skml': `<Skin ${NS}><Label id="a"/></Skin>`,
        'skins/b/four.skml': `<Skin ${NS}>\n\n<Label></Skin>`,
        'skins/b/rows.skml': `<Skin ${NS}>\n<Rows defWidth="9"/>\n<Rows><layout><TileLayout/></layout></Rows></Skin>`,
        'game/Rows.ts': 'export class Rows extends Component { defWidth = 0; }',
        'skins_web/b/three.skml': `<Skin ${NS}/>`,
        'game/WndA.ts':
            "class WndA { static wnd = {\nid: 1, skin: 'lost' }; }\nclass Row { static skin = 'gone'; }\nclass B { static skin = 'three';\na() {} }",
    });
    assert.throws(
        () => writeSkinTypes(p),
        (e: Error) => {
            const lines = e.message.replaceAll(`${p.root}/`, '').split('\n');
            // Only the place before the first colon and space is compared, so messages can be
            // reworded, but the order counts: `two.skml:3` comes before `two.skml:2`.
            assert.deepEqual(
                lines.map(l => l.split(': ')[0]),
                [
                    'skins/a/one.skml:2',
                    'skins/a/one.skml:3',
                    'skins/b/four.skml:3',
                    'skins/b/one.skml:1',
                    'skins/b/rows.skml:3',
                    'skins/b/two.skml:3',
                    'skins/b/two.skml:2',
                    'skins_web/b/three.skml',
                    'game/WndA.ts:2',
                    'game/WndA.ts:3',
                    'game/WndA.ts:5',
                ],
            );
            // `assert.throws` fails unless its check returns true.
            return true;
        },
    );
});
