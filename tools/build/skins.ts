import { readFileSync, rmSync } from 'node:fs';
import { posix } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import {
    findType,
    parseXml,
    SHORT_TYPES,
    SkinCompiler,
    type ProgramClass,
    type SkinMap,
    type SkinRecord,
} from '../../dep_libs/engine/index';
import type { ResItem } from './art';
import { listFiles, readOnce, writeIfChanged } from './files';
import { outlineOf } from './outline';
import { isLate } from './places';
import { dottedName, parse, type Node } from './syntax';

/** Skins of these features load before the login, all in one file. Those of `game/startup/late` lie in `settings` and `welfare`. */
const PRELOAD = new Set(['common', 'startup', 'ui']);
/** The width that skins are drawn for. */
const DRAWN_WIDTH = 720;
/** The sizes of texts; larger ones, from 30 on, are titles and figures. */
const TEXT_SIZES = [20, 22, 24, 26];
/** Marks on buttons: a tap on one is meant for what lies under it. */
const MARKS = new Set(['dot_png', 'new_png', 'double_png']);
const FOLDERS = { skins: 'zuk_skins', skins_web: 'zuk_skins_web' };

interface Skin {
    name: string;
    file: string;
    feature: string;
    map: SkinMap;
}

interface Source {
    root?: string;
    code?: string[];
}

const skinName = (path: string) => path.replace(/^.*\/|\.skml$/g, '');
const full = (name: string) => `skins.${name}`;
const allCode = () => ['game', 'dep_libs/vqcore'].flatMap(dir => listFiles(dir, /(?<!\.test|\.play|\.d|\/index|game\/late)\.ts$/));

/** The file of each class of the program. */
const programClasses = (code: string[]) => new Map(code.map(path => [posix.basename(path, '.ts'), path]));

const scriptOf = (path = '') => (path.startsWith('dep_libs') ? 'core' : isLate(path) ? 'late' : 'game');

type Components = Map<string, ProgramClass | undefined>;
type Finder = (name: string) => ProgramClass | undefined;

const classIn = readOnce(
    (path, name: string) => parse(readFileSync(path, 'utf8'), path).find(it => it.declaration?.id?.name === name)?.declaration,
);

/** Finds the components that the program adds to the kit, by their source files. */
function componentFinder(code: string[], known: Components): Finder {
    const paths = programClasses(code);
    const read = (name: string): ProgramClass | undefined => {
        const path = paths.get(name),
            declared = path && classIn(path, name),
            base = declared?.superClass && dottedName(declared.superClass);
        if (!base) return undefined;
        const { kit, properties } = find(base) ?? { kit: base, properties: [] },
            own = declared.body.body.filter((it: Node) => !it.static && it.key && it.kind !== 'method');
        return { kit, properties: new Set([...properties, ...own.map((it: Node) => it.key.name)]) };
    };
    const find = (name: string) => {
        if (!known.has(name)) {
            // A component whose file is broken counts as none until that is mended.
            known.set(name, undefined);
            known.set(name, read(name));
        }
        return known.get(name);
    };
    return find;
}

function compileFile(file: string, folder: string, findComponent: Finder): { map: SkinMap; faults: string[] } {
    const name = skinName(file),
        compiler = new SkinCompiler(file, findComponent),
        source = readFileSync(file, 'utf8'),
        faults: string[] = [];
    source.split('\n').forEach((line, i) => {
        for (const [text, size] of line.matchAll(/\ssize(?:\.\w+)?="(\d+)"/g))
            if (+size < 30 && !TEXT_SIZES.includes(+size))
                faults.push(`${file}:${i + 1}:${text}: texts have the sizes ${TEXT_SIZES.join(', ')}`);
    });
    try {
        const root = parseXml(source, file),
            named = root.attributes.get('class');
        if (named && named !== full(name)) faults.push(`${file}:${root.line}: the class must be "${full(name)}", as the file is named`);
        compiler.parseReal(root, full(name));
    } catch (e) {
        faults.push((e as Error).message);
    }
    for (const skin of Object.values(compiler.map))
        for (const part of Object.values(skin!)) if (MARKS.has(part?.source)) part.touchEnabled ??= false;
    const record = compiler.map[full(name)];
    if (record) record.$path = `resource/${folder}/${name}.skml`;
    return { map: compiler.map, faults: [...faults, ...compiler.faults.map(f => f.message)] };
}

/** The components that skins have named, and the skins that were compiled with them. */
let components: Components = new Map(),
    compileOnce = readOnce(compileFile);

/** Compiles all skins of a folder; every fault of every file is told at once. */
function compileAll(dir: string, folder: string, findComponent: Finder, faults: string[]): Map<string, Skin> {
    const skins = new Map<string, Skin>();
    for (const file of listFiles(dir, /\.skml$/)) {
        const name = skinName(file),
            other = skins.get(name);
        if (other) {
            faults.push(`${file}:1: there is another skin "${name}" in ${other.file}`);
            continue;
        }
        const { map, faults: own } = compileOnce(file, folder, findComponent);
        faults.push(...own);
        skins.set(name, { name, file, feature: file.slice(dir.length + 1).split('/')[0], map });
    }
    return skins;
}

/** Names of the skins that a record's elements wear or give their rows. */
function namedIn(map: SkinMap): string[] {
    const names: string[] = [];
    for (const record of Object.values(map)) {
        for (const element of Object.values(record!)) {
            for (const key of ['skinName', 'itemRendererSkinName']) {
                const value = element?.[key];
                if (typeof value === 'string' && !map[value]) names.push(value.replace(/^skins\./, ''));
            }
        }
    }
    return names;
}

function compile({ root = 'resource', code = allCode() }: Source = {}): { phone: Map<string, Skin>; web: Map<string, Skin> } {
    const faults: string[] = [],
        known: Components = new Map(),
        find = componentFinder(code, known);
    if ([...components].some(([name, it]) => !isDeepStrictEqual(find(name), it))) compileOnce = readOnce(compileFile);
    components = known;
    const phone = compileAll(`${root}/skins`, FOLDERS.skins, find, faults),
        own = compileAll(`${root}/skins_web`, FOLDERS.skins_web, find, faults);
    for (const skin of [...phone.values(), ...own.values()]) {
        for (const name of namedIn(skin.map)) {
            if (phone.has(name)) continue;
            const line =
                readFileSync(skin.file, 'utf8')
                    .split('\n')
                    .findIndex(l => l.includes(name)) + 1;
            faults.push(`${skin.file}:${line}: there is no skin "${name}"`);
        }
    }
    for (const skin of own.values()) {
        const parts = (s: Skin | undefined) => s?.map[full(skin.name)]?.$sP ?? [];
        const missing = parts(phone.get(skin.name)).filter(p => !parts(skin).includes(p));
        if (missing.length) faults.push(`${skin.file}: lacks the parts ${missing.join(', ')} of ${phone.get(skin.name)!.file}`);
    }
    for (const path of code) {
        const { skins, rowMethods } = outlineOf(path);
        for (const [name, line] of skins)
            if (!phone.has(name.replace(/^skins[.]/, ''))) faults.push(`${path}:${line}: there is no skin "${name}"`);
        for (const [name, method, line] of rowMethods) {
            const skin = phone.get(name);
            if (skin?.map[full(name)]?.$sP?.includes(method))
                faults.push(`${path}:${line}: the part "${method}" of ${skin.file} would replace this method`);
        }
    }
    if (faults.length) throw new Error(faults.join('\n'));
    const web = new Map(
        [...phone].map(([name, skin]) => {
            const record = skin.map[full(name)]!;
            // As a window, a skin that isn't drawn for the wide stage stays in its middle.
            const narrow = {
                ...record,
                $path: record.$path!.replace(FOLDERS.skins, FOLDERS.skins_web),
                $bs: { maxWidth: DRAWN_WIDTH, ...record.$bs },
            };
            return [name, own.get(name) ?? { ...skin, map: { ...skin.map, [full(name)]: narrow } }];
        }),
    );
    for (const [name, skin] of own) web.set(name, skin);
    return { phone, web };
}

// Types

const typeName = (skin: string) =>
    skin
        .split(/[^A-Za-z0-9]/)
        .map(word => word.charAt(0).toUpperCase() + word.slice(1))
        .join('');

/** Writes an interface for each skin: its parts with their classes. */
export function writeSkinTypes(source: Source & { out?: string } = {}): void {
    const { phone } = compile(source),
        classes = programClasses(source.code ?? allCode());
    const typeOf = (map: SkinMap, record: SkinRecord, id: string): string => {
        const { $t, skinName: wears } = record[id],
            name = (SHORT_TYPES[$t] ?? $t).replace(/^tween\./, '');
        if (name === 'Object') return 'Record<string, any>';
        const [, space, own] = /^(?:vq\.(\w+)\.)?(\w+)$/.exec(name) ?? [];
        const type = !space && findType(own) ? `engine.${own}` : `import('#${scriptOf(classes.get(own))}').${own}`;
        if (!wears) return type;
        return map[wears] ? `${type} & ${partsOf(map, map[wears]!)}` : `${type} & ${typeName(wears.replace(/^skins\./, ''))}`;
    };
    const partsOf = (map: SkinMap, record: SkinRecord): string =>
        `{ ${(record.$sP ?? []).map(id => `${id}: ${typeOf(map, record, id)}; `).join('')}}`;
    const skins = [...phone.values()].sort((a, b) => (a.name < b.name ? -1 : 1)),
        taken = new Map<string, Skin>();
    for (const skin of skins) {
        const other = taken.get(typeName(skin.name));
        if (other) throw new Error(`${skin.file}: its parts would be called "${typeName(skin.name)}", as those of ${other.file}`);
        taken.set(typeName(skin.name), skin);
    }
    const out = source.out ?? 'build/types';
    writeIfChanged(
        `${out}/skins.ts`,
        [
            '// Written by `npm run doors`: the parts of each skin.',
            "import type * as engine from '#engine';",
            ...skins.flatMap(({ name, file, map }) => {
                const record = map[full(name)]!;
                return [
                    `/** ${file} */`,
                    `export interface ${typeName(name)} {`,
                    ...(record.$sP ?? []).map(id => `    ${id}: ${typeOf(map, record, id)};`),
                    '}',
                ];
            }),
        ].join('\n') + '\n',
    );
    writeIfChanged(`${out}/index.ts`, "export type * from './windows';\nexport type * from './skins';\n");
}

// Delivery

/** A window's file also brings the skins that its source file names: those of its rows. */
function companions(code: string[], skins: Map<string, Skin>): Map<string, string[]> {
    const found = new Map<string, string[]>();
    for (const path of code) {
        const { windows, words } = outlineOf(path),
            names = words.filter(word => skins.has(word));
        for (const { skin } of windows) if (skin) found.set(skin, [...(found.get(skin) ?? []), ...names]);
    }
    return found;
}

/** Writes the compiled skins: one file with those of the start, and one for every skin with all that it needs. */
export function buildSkins(dir: string, source: Source = {}): { items: (ResItem & { urlWeb: string })[]; preload: string[] } {
    const { phone, web } = compile(source),
        code = source.code ?? allCode(),
        rows = companions(code, phone);
    const isEarly = (s: Skin) => PRELOAD.has(s.feature);
    const written = new Set<string>();
    const write = (url: string, skins: Skin[]) => {
        written.add(`${dir}/${url}`);
        writeIfChanged(`${dir}/${url}`, JSON.stringify({ skml: skins.map(s => s.map) }));
    };
    const items: (ResItem & { urlWeb: string })[] = [];
    for (const [folder, skins] of [
        [FOLDERS.skins, phone],
        [FOLDERS.skins_web, web],
    ] as const) {
        write(`${folder}/start.skml`, [...skins.values()].filter(isEarly));
        for (const skin of skins.values()) {
            if (isEarly(skin)) continue;
            const needed = new Set([skin]);
            for (const s of needed) {
                for (const name of [...namedIn(s.map), ...(s === skin ? (rows.get(s.name) ?? []) : [])]) {
                    const other = skins.get(name);
                    if (other && !isEarly(other)) needed.add(other);
                }
            }
            // The skin itself comes last, when all that it wears is known.
            write(`${folder}/${skin.name}.skml`, [...needed].reverse());
        }
        for (const old of listFiles(`${dir}/${folder}`)) if (!written.has(old)) rmSync(old);
    }
    const item = (name: string, file: string, type: string) =>
        items.push({ name, type, url: `${FOLDERS.skins}/${file}`, urlWeb: `${FOLDERS.skins_web}/${file}` });
    item('start_skml', 'start.skml', 'skml');
    for (const skin of web.values()) if (!isEarly(skin)) item(`${skin.name}.skml`, `${skin.name}.skml`, 'skmlasync');
    return { items, preload: ['start_skml'] };
}
