import { createHash } from 'node:crypto';
import { existsSync, readFileSync, readdirSync, rmSync } from 'node:fs';
import { deflateRawSync } from 'node:zlib';
import { Zip, ZipPassThrough } from 'fflate';
import type { ResourceConfig } from '../../dep_libs/engine/res/ResourceItem';
import type { ResItem } from './art';
import { readData, readGameData, resourceName, type Row } from './data';
import { listFiles, writeIfChanged } from './files';
import { packTables } from './packTables';
import { textFaults } from './texts';
import { buildPages, pageScript, VERSION } from './page';

/** Named groups of the loading screens, by alias. */
type Loading = Record<string, { g: string; t: boolean }[]>;

export interface Delivery {
    /** Texts of the three scripts. */
    core: string;
    main: string;
    ext: string;
    /** What the art and skin builders have put under `resource/`; those of `preload` travel before login. */
    items: ResItem[];
    preload: string[];
    /** Code whose texts must be there. */
    sources: string[];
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

/** Writes everything that a web server has to serve; returns the names of the build's files. */
export async function deliver(
    dist: string,
    { core, main, ext, items: made, preload, sources }: Delivery,
    root = 'resource',
): Promise<BuildFiles> {
    const out = new Publisher(dist);
    const data = readGameData(root);
    const faults = textFaults([...data.preTexts, ...data.texts], sources);
    if (faults.length) throw new Error(faults.join('\n'));

    const early = new Set(preload);
    const items: ResItem[] = [...made];
    const file = (url: string, type: string, content: string | Uint8Array, first: boolean) => {
        const name = resourceName(url);
        out.plain(url, content);
        items.push({ name, type, url });
        if (first) early.add(name);
    };
    for (const path of listFiles(`${root}/files`)) {
        const type = TYPES[path.replace(/^.*\./, '')] ?? 'text';
        if (type === 'json') readData(path);
        file(`assets/${path.slice(root.length + 7)}`, type, readFileSync(path), path.startsWith(`${root}/files/preload/`));
    }
    const groups: { groups: Record<string, string[]>; loading: Loading } = readData(`${root}/groups.json`);
    file('assets/res_group.json', 'json', JSON.stringify(groups.loading), true);
    file('assets/pre_comstr.json', 'json', texts(data.preTexts), true);
    for (const [name, tables] of [
        ['cfgjson_base', { ...data.base, comstr_json: { guistr: data.texts } }],
        ['cfgjson', data.full],
    ] as const) {
        const text = JSON.stringify(packTables(tables)),
            url = `${name}.zip`,
            known = hash(text);
        // The name comes from the text, so that an unchanged bundle need not be packed again.
        if (existsSync(`${dist}/resource/${known}.zip`)) out.map[url] = `${known}.zip`;
        else out.hashed(url, archive(`${name}.json`, text), known);
        items.push({ name: `${name}_zip`, type: 'cfgzip', url });
    }

    const config = { vembo: [...early, ...(groups.groups.vembo ?? [])] };
    const listed = Object.entries({ ...groups.groups, ...config }).map(([name, keys]) => ({ name, keys: [...new Set(keys)] }));
    check(items, listed, groups.loading);
    const configuration = (web: boolean) =>
        JSON.stringify({
            groups: listed,
            ...byFolder(
                items.map(({ urlWeb, subkeys, ...item }) => ({
                    ...item,
                    ...(web && urlWeb ? { url: urlWeb } : {}),
                    ...(subkeys ? { subkeys: subkeys.split(',') } : {}),
                })),
            ),
        });
    const theme = readFileSync(`${root}/default.thm.json`, 'utf8');
    const webTheme = existsSync(`${root}/default.thm.web.json`) ? readFileSync(`${root}/default.thm.web.json`, 'utf8') : theme;

    const script = (logical: string, text: string) => {
        const plain = out.hashed(logical, text),
            jar = plain.replace(/^\.\.\//, '').replace(/js$/, 'jar');
        if (!existsSync(`${dist}/${jar}`)) writeIfChanged(`${dist}/${jar}`, archive(logical.replace('../', ''), text));
        return jar;
    };
    const product = await pageScript('vorncfg', 'resource/js/vorncfg.ts'),
        debug = await pageScript('vqdebug', 'resource/js/vqdebug.ts');
    const mainJar = script('../main.min.js', main),
        extJar = script('../main.min.ext.js', ext);
    const files: BuildFiles = {
        vq_js_cfg: [
            { type: 1001 },
            { url: `./${out.hashed('../vqencore.min.js', core).slice(3)}`, type: 1, digest: digest(core) },
            { url: `./resource/${out.hashed('js/vorncfg.js', product)}`, type: 1, digest: digest(product) },
            { type: 1000 },
            { url: `./${mainJar}`, type: 3, digest: digest(main) },
        ],
        vq_res_cfg: `resource/${out.hashed('vembo.res.json', configuration(false))}`,
        vq_thm_cfg: `resource/${out.hashed('default.thm.json', theme)}`,
        vq_res_cfg_web: `resource/${out.hashed('vembo.res.web.json', configuration(true))}`,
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

    writeIfChanged(
        `${dist}/vqvc.res.js`,
        [
            `window.vcVer = ${VERSION};`,
            `if (!window.hv || window.hv < ${VERSION}) {`,
            ...Object.entries(files).map(([key, value]) => `  window.${key} = ${JSON.stringify(value)};`),
            '}',
            '',
        ].join('\n'),
    );
    const first = (web: boolean, ...configurations: (string | undefined)[]) => [
        ...configurations.map(String),
        ...items
            .filter(item => keysOf(item).some(key => config.vembo.includes(key)))
            .flatMap(({ url, urlWeb, url2 }) =>
                [(web && urlWeb) || url, url2 ?? []].flat().map(file => `resource/${out.map[file] ?? file}`),
            ),
    ];
    await buildPages(dist, {
        ...files,
        first_files: [
            first(false, files.vq_res_cfg, `${files.vq_thm_cfg}?tmp=1`),
            first(true, files.vq_res_cfg_web, `${files.vq_thm_cfg_web}?tmp=1`),
        ],
    });
    sweep(
        dist,
        new Set([
            ...Object.values(out.map).map(name => (name.startsWith('../') ? name.slice(3) : `resource/${name}`)),
            mainJar,
            extJar,
            files.vq_ver_cfg,
        ]),
    );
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
function check(items: ResItem[], groups: { name: string; keys: string[] }[], loading: Loading): void {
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
