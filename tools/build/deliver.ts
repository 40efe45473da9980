import { createHash } from 'node:crypto';
import { existsSync, readFileSync, readdirSync, rmSync } from 'node:fs';
import { deflateRawSync } from 'node:zlib';
import { Zip, ZipPassThrough } from 'fflate';
import type { ResourceConfig } from '../../dep_libs/engine/res/ResourceItem';
import type { ResItem } from './art';
import { readGameData, resourceName, type GameData, type Row } from './data';
import { listFiles, readData, writeIfChanged } from './files';
import { packTables } from './packTables';
import { buildPages, pageScript, VERSION } from './page';

/** Named groups of the loading screens, by alias. */
type Loading = Record<string, { g: string; t: boolean }[]>;

/** A group of resources that load together. */
interface Group {
    name: string;
    keys: string[];
}

export interface Delivery {
    /** Texts of the three scripts. */
    core: string;
    main: string;
    ext: string;
    /** What the art and skin builders have put under `resource/`; those of `preload` travel before login. */
    items: ResItem[];
    preload: string[];
}

const TYPES: Record<string, string> = {
    json: 'json',
    txt: 'text',
    tmx: 'text',
    mp3: 'sound',
    ogg: 'sound',
    dbbin: 'bin',
    bin: 'bin',
    png: 'image',
    jpg: 'image',
    webp: 'image',
};

const hash = (content: string | Uint8Array) => createHash('sha256').update(content).digest('hex').slice(0, 16);
const digest = (text: string) => `sha256-${createHash('sha256').update(text).digest('base64')}`;

/** Collects the published files: under their own names, or under a hash of their content. */
class Publisher {
    /** From logical names to published ones, both relative to `resource/`. */
    readonly map: Record<string, string> = {};

    constructor(readonly dist: string) {}

    /** Publishes a file under its hash; returns the new name. */
    hashed(logical: string, content: string | Uint8Array, name = hash(content)): string {
        const ending = logical.replace(/^.*\./, '.'),
            folder = logical.startsWith('../') ? '../' : '';
        writeIfChanged(`${this.dist}/${folder ? '' : 'resource/'}${name}${ending}`, content);
        return (this.map[logical] = `${folder}${name}${ending}`);
    }

    plain(url: string, content: string | Uint8Array): void {
        writeIfChanged(`${this.dist}/resource/${url}`, content);
    }

    /** Where the hashed files are, from `dist`. */
    files(): string[] {
        return Object.values(this.map).map(name => (name.startsWith('../') ? name.slice(3) : `resource/${name}`));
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

/** Publishes the files that stay as they are, and the lists of the first screens. Those of `early` travel before login. */
function publishAssets(out: Publisher, root: string, loading: Loading, firstTexts: Row[], early: Set<string>): ResItem[] {
    const items: ResItem[] = [];
    const file = (url: string, type: string, content: string | Uint8Array, isFirst: boolean) => {
        const name = resourceName(url);
        out.plain(url, content);
        items.push({ name, type, url });
        if (isFirst) early.add(name);
    };
    for (const path of listFiles(`${root}/files`)) {
        const type = TYPES[path.replace(/^.*\./, '')] ?? 'text';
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
            url = `${name}.zip`,
            known = hash(text);
        // The name comes from the text, so that an unchanged bundle need not be packed again.
        if (existsSync(`${out.dist}/resource/${known}.zip`)) out.map[url] = `${known}.zip`;
        else out.hashed(url, archive(`${name}.json`, text), known);
        return { name: `${name}_zip`, type: 'cfgzip', url };
    });
}

/** Publishes a script, and the archive by which it travels; returns the archive's name. */
function publishScript(out: Publisher, logical: string, text: string): string {
    const jar = out
        .hashed(logical, text)
        .replace(/^\.\.\//, '')
        .replace(/js$/, 'jar');
    if (!existsSync(`${out.dist}/${jar}`)) writeIfChanged(`${out.dist}/${jar}`, archive(logical.replace('../', ''), text));
    return jar;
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

/** Writes everything that a web server has to serve; returns the names of the build's files. */
export async function deliver(dist: string, { core, main, ext, items: made, preload }: Delivery, root = 'resource'): Promise<BuildFiles> {
    const out = new Publisher(dist),
        data = readGameData(root);

    const { groups: named, loading }: { groups: Record<string, string[]>; loading: Loading } = readData(`${root}/groups.json`);
    const early = new Set(preload),
        items = [...made, ...publishAssets(out, root, loading, data.preTexts, early), ...publishTables(out, data)],
        first = new Set([...early, ...(named.vembo ?? [])]),
        groups = Object.entries({ ...named, vembo: [...first] }).map(([name, keys]) => ({ name, keys: [...new Set(keys)] }));
    check(items, groups, loading);

    const theme = readFileSync(`${root}/default.thm.json`, 'utf8'),
        webTheme = existsSync(`${root}/default.thm.web.json`) ? readFileSync(`${root}/default.thm.web.json`, 'utf8') : theme,
        product = await pageScript('vorncfg', 'resource/js/vorncfg.ts'),
        debug = await pageScript('vqdebug', 'resource/js/vqdebug.ts'),
        mainJar = publishScript(out, '../main.min.js', main),
        extJar = publishScript(out, '../main.min.ext.js', ext);
    const files: BuildFiles = {
        vq_js_cfg: [
            { type: 1001 },
            { url: `./${out.hashed('../vqencore.min.js', core).slice(3)}`, type: 1, digest: digest(core) },
            { url: `./resource/${out.hashed('js/vorncfg.js', product)}`, type: 1, digest: digest(product) },
            { type: 1000 },
            { url: `./${mainJar}`, type: 3, digest: digest(main) },
        ],
        vq_res_cfg: `resource/${out.hashed('vembo.res.json', configuration(items, groups, false))}`,
        vq_thm_cfg: `resource/${out.hashed('default.thm.json', theme)}`,
        vq_res_cfg_web: `resource/${out.hashed('vembo.res.web.json', configuration(items, groups, true))}`,
        vq_thm_cfg_web: `resource/${out.hashed('default.thm.web.json', webTheme)}`,
        main_ext_file: extJar,
        vq_digests: { [extJar]: digest(ext), [`resource/${out.hashed('js/vqdebug.js', debug)}`]: digest(debug) },
    };
    // The manifest lists what a local copy of this build may hold; the client adds the version map itself.
    const published = [
        ...Object.values(out.map).map(name => name.replace('../', '')),
        mainJar,
        extJar,
        ...items.flatMap(i => [i.url, i.url2 ?? []].flat()).filter(url => !out.map[url]),
    ];
    out.hashed('man.res.json', JSON.stringify(Object.fromEntries(published.map(url => [url.replace(/^.*\//, ''), 1]))));
    const map = JSON.stringify(out.map);
    files.vq_ver_cfg = `${hash(map)}.json`;
    writeIfChanged(`${dist}/${files.vq_ver_cfg}`, map);
    writeIfChanged(`${dist}/vqvc.res.js`, versionScript(files));

    const firstFiles = (web: boolean) =>
        items
            .filter(item => keysOf(item).some(key => first.has(key)))
            .flatMap(({ url, urlWeb, url2 }) => [(web && urlWeb) || url, url2 ?? []].flat())
            .map(file => `resource/${out.map[file] ?? file}`);
    await buildPages(dist, {
        ...files,
        first_files: [
            [String(files.vq_res_cfg), `${files.vq_thm_cfg}?tmp=1`, ...firstFiles(false)],
            [String(files.vq_res_cfg_web), `${files.vq_thm_cfg_web}?tmp=1`, ...firstFiles(true)],
        ],
    });
    sweep(dist, new Set([...out.files(), mainJar, extJar, files.vq_ver_cfg]));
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

/** Removes what earlier builds have left under names that nothing asks for any more. */
function sweep(dist: string, used: Set<string>): void {
    for (const folder of ['', 'resource/']) {
        for (const name of readdirSync(`${dist}/${folder}`))
            if (/^[0-9a-f]{16}\.\w+$/.test(name) && !used.has(folder + name)) rmSync(`${dist}/${folder}${name}`);
    }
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
