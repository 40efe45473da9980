import { existsSync, readFileSync, readdirSync, rmSync } from 'node:fs';
import { deflateRawSync } from 'node:zlib';
import { Zip, ZipPassThrough } from 'fflate';
import { typeOfFile, type ResourceConfig } from '../../dep_libs/engine/res/ResourceItem';
import type { FileNames } from '../../dep_libs/vqcore/loader/VerControler';
import type { ResItem } from './art';
import { readGameData, resourceName, type GameData, type Row } from './data';
import { digestOf, hash, listFiles, readData, readOnce, writeIfChanged } from './files';
import { packTables } from './packTables';
import { buildPages, pageScript, VERSION, type PageNames } from './page';
import { saveRelease, usedFiles } from './release';

/** Named groups of the loading screens, by alias. */
type Loading = Record<string, { g: string; t: boolean }[]>;

/** A group of resources that load together. */
interface Group {
    name: string;
    keys: string[];
}

/** What art and skins are built into, by their own names. */
export const MADE = 'build/resource';

/** What a build has published. */
export interface Release {
    version: number;
    page: PageNames;
    files: string[];
}

export interface Delivery {
    /** Texts of the three scripts. */
    core: string;
    main: string;
    ext: string;
    /** What the art and skin builders have made; those of `preload` travel before login. */
    items: ResItem[];
    preload: string[];
}

/** How many digits of a hash tell the versions of one file apart. */
const VERSION_DIGITS = 8;
const versionOf = readOnce(path => hash(readFileSync(path)).slice(0, VERSION_DIGITS));

/** Collects the published files. The name of each tells its content, so that no copy in a cache is ever out of date. */
class Publisher {
    /** From logical names to published ones, both relative to `resource/`. */
    readonly map: Record<string, string> = {};
    /** All that this build needs, from `dist`. */
    readonly files = new Set<string>();

    constructor(readonly dist: string) {}

    /** Publishes a file under the hash of its text; returns the new name. */
    hashed(logical: string, text: string, content: () => string | Uint8Array = () => text): string {
        const name = hash(text),
            ending = logical.replace(/^.*\./, '.'),
            folder = logical.startsWith('../') ? '../' : '';
        this.write(`${folder ? '' : 'resource/'}${name}${ending}`, content);
        return (this.map[logical] = `${folder}${name}${ending}`);
    }

    /** Publishes one of the many files of art and skins beside its earlier versions: `art/a.webp` is `art/a.0123abcd.webp`. */
    versioned(logical: string, version: string, content: () => string | Uint8Array): void {
        this.map[logical] = logical.replace(/\.\w+$/, `.${version}$&`);
        this.write(`resource/${this.map[logical]}`, content);
    }

    write(file: string, content: () => string | Uint8Array): void {
        this.files.add(file);
        if (!existsSync(`${this.dist}/${file}`)) writeIfChanged(`${this.dist}/${file}`, content());
    }
}

/** Node's own deflate packs 3% tighter than that of the archive library. */
class Deflated extends ZipPassThrough {
    override compression = 8;
    override mtime = new Date(1980, 0, 1);

    protected override process(content: Uint8Array): void {
        this.ondata(null, deflateRawSync(content, { level: 9 }), true);
    }
}

/** An archive of one file; the same content always gives the same bytes. */
function archive(name: string, text: string): Uint8Array {
    const chunks: Uint8Array[] = [],
        zip = new Zip((_, chunk) => chunks.push(chunk)),
        file = new Deflated(name);
    zip.add(file);
    file.push(Buffer.from(text), true);
    zip.end();
    return Buffer.concat(chunks);
}

/** Puts the files that stay as they are, and the lists of the first screens, beside art and skins. Those of `early` travel before login. */
function copyAssets(made: string, root: string, loading: Loading, firstTexts: Row[], early: Set<string>): ResItem[] {
    const items: ResItem[] = [];
    const file = (url: string, type: string, content: string | Uint8Array, isFirst: boolean) => {
        const name = resourceName(url);
        writeIfChanged(`${made}/${url}`, content);
        items.push({ name, type, url });
        if (isFirst) early.add(name);
    };
    for (const path of listFiles(`${root}/files`)) {
        const type = typeOfFile(path);
        if (type === 'json') readData(path);
        file(path.replace(`${root}/files`, 'assets'), type, readFileSync(path), path.startsWith(`${root}/files/preload/`));
    }
    file('assets/res_group.json', 'json', JSON.stringify(loading), true);
    file('assets/pre_comstr.json', 'json', texts(firstTexts), true);
    return items;
}

/** Publishes the two archives of tables. */
function publishTables(out: Publisher, { base, full, texts: guistr }: GameData): ResItem[] {
    const bundles = { cfgjson_base: { ...base, comstr_json: { guistr } }, cfgjson: full };
    return Object.entries(bundles).map(([name, tables]) => {
        const text = JSON.stringify(packTables(tables)),
            url = `${name}.zip`;
        out.hashed(url, text, () => archive(`${name}.json`, text));
        return { name: `${name}_zip`, type: 'cfgzip', url };
    });
}

/** Publishes a script, and the archive by which it travels; returns the archive's name. */
function publishScript(out: Publisher, logical: string, text: string): string {
    const jar = out
        .hashed(logical, text)
        .replace(/^\.\.\//, '')
        .replace(/js$/, 'jar');
    out.write(jar, () => archive(logical.replace('../', ''), text));
    return jar;
}

/** The files of an item in one of the layouts. */
const filesOf = ({ url, urlWeb, url2 }: ResItem, web: boolean) => [(web && urlWeb) || url, url2 ?? []].flat();

/** Publishes the names of many files, and apart from them their versions, which change more often. */
function publishNames(out: Publisher, files: string[], ending: string): void {
    const names: FileNames = {},
        versions: Record<string, string> = {};
    for (const file of new Set(files)) {
        const [, folder, name, type] = /^(.*\/)(.*)(\.\w+)$/.exec(file)!,
            key = `${folder}*${type}`;
        names[key] = names[key] ? `${names[key]},${name}` : name;
        versions[key] = (versions[key] ?? '') + out.map[file].slice(-VERSION_DIGITS - type.length, -type.length);
    }
    out.hashed(`vembo.names${ending}.json`, JSON.stringify(names));
    out.hashed(`vembo.ver${ending}.json`, JSON.stringify(Object.values(versions).join('')));
}

/** The list of all resources, as the page reads it. */
function configuration(items: ResItem[], groups: Group[], web: boolean): string {
    const listed = items.map(({ urlWeb, subkeys, ...item }) => ({
        ...item,
        ...(web && urlWeb ? { url: urlWeb } : {}),
        ...(subkeys ? { subkeys: subkeys.split(',') } : {}),
    }));
    return JSON.stringify({ groups, ...byFolder(listed) });
}

/** What the page reads first: the version, and the names of the build's files. */
function versionScript(files: BuildFiles): string {
    return [
        `window.vcVer = ${VERSION};`,
        `if (!window.hv || window.hv < ${VERSION}) {`,
        ...Object.entries(files).map(([key, value]) => `  window.${key} = ${JSON.stringify(value)};`),
        '}',
        '',
    ].join('\n');
}

/** Writes everything that a web server has to serve; returns the names of the build's files. `made` holds those of the items. */
export async function deliver(
    dist: string,
    { core, main, ext, items: drawn, preload }: Delivery,
    root = 'resource',
    made = MADE,
): Promise<BuildFiles> {
    const out = new Publisher(dist),
        data = readGameData(root);

    const { groups: named, loading }: { groups: Record<string, string[]>; loading: Loading } = readData(`${root}/groups.json`);
    const early = new Set(preload),
        items = [...drawn, ...copyAssets(made, root, loading, data.preTexts, early), ...publishTables(out, data)],
        first = new Set([...early, ...(named.vembo ?? [])]),
        groups = Object.entries({ ...named, vembo: [...first] }).map(([name, keys]) => ({ name, keys: [...new Set(keys)] }));
    check(items, groups, loading);

    const pictures = listFiles(`${made}/loading`).map(path => path.slice(made.length + 1)),
        versioned = new Set([
            ...pictures,
            ...items.filter(item => !out.map[item.url]).flatMap(item => [...filesOf(item, false), ...filesOf(item, true)]),
        ]);
    for (const file of versioned) out.versioned(file, versionOf(`${made}/${file}`), () => readFileSync(`${made}/${file}`));

    const theme = readFileSync(`${root}/default.thm.json`, 'utf8'),
        webTheme = existsSync(`${root}/default.thm.web.json`) ? readFileSync(`${root}/default.thm.web.json`, 'utf8') : theme,
        product = await pageScript('vorncfg', 'resource/js/vorncfg.ts'),
        debug = await pageScript('vqdebug', 'resource/js/vqdebug.ts'),
        mainJar = publishScript(out, '../main.min.js', main),
        extJar = publishScript(out, '../main.min.ext.js', ext);
    const files: BuildFiles = {
        vq_js_cfg: [
            { type: 1001 },
            { url: `./${out.hashed('../vqencore.min.js', core).slice(3)}`, type: 1, digest: digestOf(core) },
            { url: `./resource/${out.hashed('js/vorncfg.js', product)}`, type: 1, digest: digestOf(product) },
            { type: 1000 },
            { url: `./${mainJar}`, type: 3, digest: digestOf(main) },
        ],
        vq_res_cfg: `resource/${out.hashed('vembo.res.json', configuration(items, groups, false))}`,
        vq_thm_cfg: `resource/${out.hashed('default.thm.json', theme)}`,
        vq_res_cfg_web: `resource/${out.hashed('vembo.res.web.json', configuration(items, groups, true))}`,
        vq_thm_cfg_web: `resource/${out.hashed('default.thm.web.json', webTheme)}`,
        main_ext_file: extJar,
        vq_digests: { [extJar]: digestOf(ext), [`resource/${out.hashed('js/vqdebug.js', debug)}`]: digestOf(debug) },
    };

    // The start screen needs few names; those of all other files come behind it.
    const atStart = new Set([...first, ...(named.start_screen ?? [])]),
        known = new Set(Object.keys(out.map).filter(file => !versioned.has(file)));
    for (const item of items)
        if (keysOf(item).some(key => atStart.has(key)))
            for (const file of [...filesOf(item, false), ...filesOf(item, true)]) known.add(file);
    const late = (web: boolean) => [...pictures, ...items.flatMap(item => filesOf(item, web))].filter(file => !known.has(file));
    publishNames(out, late(false), '');
    publishNames(out, late(true), '.web');
    // The manifest lists what a local copy of this build may hold; the client adds the version map itself.
    out.hashed('man.res.json', JSON.stringify(Object.fromEntries([...out.files].map(file => [file.replace(/^.*\//, ''), 1]))));
    const map = JSON.stringify(Object.fromEntries(Object.entries(out.map).filter(([file]) => known.has(file) || !versioned.has(file))));
    files.vq_ver_cfg = `${hash(map)}.json`;
    out.write(files.vq_ver_cfg, () => map);
    writeIfChanged(`${dist}/vqvc.res.js`, versionScript(files));

    const firstFiles = (web: boolean) =>
        items
            .filter(item => keysOf(item).some(key => first.has(key)))
            .flatMap(item => filesOf(item, web))
            .map(file => `resource/${out.map[file]}`);
    const page = await buildPages(
        dist,
        {
            ...files,
            first_files: [
                [String(files.vq_res_cfg), `${files.vq_thm_cfg}?tmp=1`, ...firstFiles(false)],
                [String(files.vq_res_cfg_web), `${files.vq_thm_cfg_web}?tmp=1`, ...firstFiles(true)],
            ],
        },
        Object.fromEntries(pictures.map(file => [`resource/${file}`, `resource/${out.map[file]}`])),
        (name, text) => `resource/${out.hashed(`js/${name}.js`, text)}`,
    );
    saveRelease(dist, { version: VERSION, page, files: [...out.files].sort() });
    sweep(dist);
    return files;
}

/** Tells of most items only their names, since this list travels before the login. */
function byFolder<T extends { name: string; type: string; url: string }>(items: T[]): Pick<ResourceConfig, 'folders'> & { resources: T[] } {
    const folders = new Map<string, { type: string; folder: string; file: string; ending: string; names: string[] }>();
    const resources = items.filter(item => {
        const { name, type, url, ...more } = item,
            [, folder, base, file] = /^(.*\/)([^/.]+)(\..*)$/.exec(url) ?? [];
        if (!base || !name.startsWith(base) || Object.values(more).some(value => value !== undefined)) return true;
        const ending = name.slice(base.length),
            key = [type, folder, file, ending].join();
        if (!folders.has(key)) folders.set(key, { type, folder, file, ending, names: [] });
        folders.get(key)!.names.push(base);
        return false;
    });
    return { folders: [...folders.values()].map(({ names, ...of }) => ({ ...of, names: names.join(',') })), resources };
}

/** Everything by which a resource can be asked for: its name and those of its parts. */
export const keysOf = ({ name, subkeys }: Pick<ResItem, 'name' | 'subkeys'>): string[] => [name, ...(subkeys ? subkeys.split(',') : [])];

const texts = (rows: Row[]) => JSON.stringify({ guistr: rows });

/** Removes what only earlier builds needed, but for the releases that are kept. */
function sweep(dist: string): void {
    const used = usedFiles(dist),
        beside = readdirSync(dist).filter(name => /^[0-9a-f]{16}\.\w+$/.test(name));
    for (const file of [...beside, ...listFiles(`${dist}/resource`).map(path => path.slice(dist.length + 1))])
        if (!used.has(file)) rmSync(`${dist}/${file}`);
}

/** A name that stands twice, a group of unknown resources and a missing loading group stop the build. */
function check(items: ResItem[], groups: Group[], loading: Loading): void {
    const errors: string[] = [],
        owner = new Map<string, string>();
    for (const { name, url, subkeys } of items) {
        for (const key of keysOf({ name, subkeys })) {
            if (owner.has(key)) errors.push(`Resource ${key} comes from ${owner.get(key)} and from ${url}`);
            owner.set(key, url);
        }
    }
    for (const { name, keys } of groups)
        for (const key of keys)
            if (!owner.has(key)) errors.push(`resource/groups.json: group ${name} lists ${key}, which no file provides`);
    const names = new Set(groups.map(g => g.name));
    for (const alias of ['base', 'full', 'init', 'exclude_mini', 'newplayer']) {
        if (!loading[alias]) errors.push(`resource/groups.json: "loading" lacks ${alias}`);
        for (const { g } of loading[alias] ?? [])
            if (!names.has(g)) errors.push(`resource/groups.json: ${alias} names the group ${g}, which is not there`);
    }
    if (errors.length) throw new Error(errors.join('\n'));
}
