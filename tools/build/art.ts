import { createHash } from 'node:crypto';
import {
    existsSync,
    mkdirSync,
    mkdtempSync,
    readdirSync,
    readFileSync,
    renameSync,
    rmSync,
    statSync,
    utimesSync,
    writeFileSync,
} from 'node:fs';
import { homedir } from 'node:os';
import { dirname, join } from 'node:path';
import { DEFS } from '../../resource/art/pen';
import type { Anim } from '../../resource/art/anims';
import { recipes } from '../../resource/art/recipes';
import { buildAnim, sheetOf } from './artAnims';
import { splitGrounds } from './artMaps';
import { crop, encode, encodeForPage, FONTS, pack, render, type Picture } from './artPack';
import { encodeSound } from './artSound';
import { hash, isKnown, listFiles, writeIfChanged } from './files';
import { makeAll } from './queue';

/** An entry of the resource configuration; addresses count from the directory that `buildArt` was given. */
export interface ResItem {
    name: string;
    type: string;
    url: string;
    url2?: string;
    /** Address in the wide layout, where it differs. */
    urlWeb?: string;
    scale9grid?: string;
    subkeys?: string;
}

const ART = 'resource/art';
/** Shared by all work trees of this user. An entry is named by the digest of its sources and never changes. */
const CACHE = process.env.ART_CACHE ?? join(homedir(), '.cache/card-realm-client/art').replaceAll('\\', '/');
/** Groups whose pictures stay files of their own: large ones, and those of which a screen shows a few out of many. */
const SINGLE = /^(back|map|places|icons|heads|cards|roles)$|_singles$/;
/** Stands in for the picture without "_web" in the wide layout. */
const WIDE = /_web_(png|jpg)$/;
/** The group of the page itself, which shows them before it knows any resource: `logo_png` is `loading/res/logo.png`. */
const PAGE = 'page';

/** Imports of tables and constants, whose names and places are drawn. */
const TAKEN = /from '((?:\.\.\/)+(?:game|tables)\/[^']+?)(\.json)?'/g;

const json = <T>(file: string): T => JSON.parse(readFileSync(`${ART}/${file}`, 'utf8')) as T;

/** Second names of pictures. One may lead to another. */
function aliases(): Record<string, string> {
    const all = { ...recipes.aliases(), ...json<Record<string, string>>('aliases.json') };
    return Object.fromEntries(Object.entries(all).map(([name, target]) => [name, all[target] ?? target]));
}

/** Draws all art into a directory and tells the resource configuration about it. What did not change is only copied. */
export function buildArt(outDir: string): Promise<ResItem[]> {
    dropUnused();
    const own = listFiles(ART, /(?<!\/index)\.(ts|svg|json|tmx)$/),
        taken = own.flatMap(f =>
            [...readFileSync(f, 'utf8').matchAll(TAKEN)].map(([, path, ending = '.ts']) => join(dirname(f), path + ending)),
        );
    return made(outDir, 'all', textOf([...own, ...taken]), async dir => {
        const groups = makeAll([...seenTogether(drawnPictures())], ([group, pictures]) =>
            group === PAGE ? pagePictures(dir, pictures) : pictureGroup(dir, group, pictures),
        );
        return (await Promise.all([groups, animations(dir), letters(dir), noises(dir), puppets(dir), [maps(dir)]])).flat(2);
    });
}

/** Plain pictures for names that nobody has drawn; the others are left out. */
export async function standIns(outDir: string, names: string[], drawn: ReadonlySet<string>): Promise<ResItem[]> {
    const missing = [...new Set(names)].filter(n => /_(png|jpg)$/.test(n) && !drawn.has(n)).sort(),
        pictures = missing.map(name => ({ name, ...recipes.standin(name) }));
    return missing.length
        ? made(outDir, 'standins', JSON.stringify([pictures, aliases()]), dir => pictureGroup(dir, 'standin', pictures))
        : [];
}

/** Every picture by its group: the SVG files and what the recipes draw. */
function drawnPictures(): Map<string, Picture[]> {
    const groups = new Map<string, Picture[]>(),
        origin = new Map<string, string>();
    const add = (group: string, name: string, svg: string, from: string) => {
        if (origin.has(name)) throw new Error(`Picture ${name} is drawn in ${origin.get(name)} and in ${from}`);
        origin.set(name, from);
        if (!groups.has(group)) groups.set(group, []);
        groups.get(group)!.push({ name, svg });
    };
    for (const path of listFiles(ART, /^resource\/art\/[^/]+\/[^/]+\.svg$/)) {
        const [, , group, file] = path.split('/');
        // The shared gradients and shadows work in every file.
        add(
            group,
            file.replace(/(?:\.(png|jpg))?\.svg$/, (_, type = 'png') => `_${type}`),
            readFileSync(path, 'utf8').replace(/<svg\b[^>]*>/, `$&${DEFS}`),
            path,
        );
    }
    for (const [group, draw] of Object.entries(recipes.pictures)) {
        for (const [name, svg] of Object.entries(draw())) add(group, name, svg, `the recipe ${group}`);
    }
    return groups;
}

/** Moves the pictures that `together.json` lists from the sheets of their groups to the one that it names. */
function seenTogether(groups: Map<string, Picture[]>): Map<string, Picture[]> {
    const others = aliases();
    for (const [sheet, listed] of Object.entries(json<Record<string, string[]>>('together.json'))) {
        const names = new Set(listed.map(name => (drawnNames().has(name) ? name : others[name]))),
            moved: Picture[] = [];
        for (const [group, pictures] of groups) {
            if (SINGLE.test(group)) continue;
            moved.push(...pictures.filter(p => names.has(p.name)));
            groups.set(
                group,
                pictures.filter(p => !names.has(p.name)),
            );
        }
        groups.set(sheet, moved);
    }
    return groups;
}

let drawn: Set<string> | undefined;

/** A drawing takes the place of an alias of its name. */
const drawnNames = () => (drawn ??= new Set([...drawnPictures().values()].flat().map(p => p.name)));

async function pictureGroup(outDir: string, group: string, pictures: Picture[]): Promise<ResItem[]> {
    const grids = { ...json<Record<string, string>>('grids.json'), ...recipes.grids };
    const others = Object.entries(aliases()).filter(([name]) => !drawnNames().has(name));
    const names = new Map(pictures.map(p => [p.name, [p.name, ...others.filter(a => a[1] === p.name).map(a => a[0])]]));
    const grid = ({ name, grid: own = grids[name] }: Picture) => (own ? { scale9grid: own } : {});
    const grounds = new Map(mapFiles().flatMap(map => map.grounds.filter(([name]) => names.has(name))));
    const key = JSON.stringify([pictures, [...names], pictures.map(grid), [...grounds]]);
    const urlOf = (name: string) => `art/${group}/${name.replace(/_(png|jpg)$/, '')}.webp`;

    const single = async (dir: string, picture: Picture): Promise<ResItem[]> => {
        const { name } = picture,
            pixels = await render({ ...picture, whole: true }),
            tiles = grounds.get(name);
        if (tiles) {
            for (const { name, x, y, w, h } of tiles) write(dir, urlOf(name), await encode(crop(pixels, x, y, w, h)));
            return tiles.map(({ name }) => ({ name, type: 'image', url: urlOf(name) }));
        }
        write(dir, urlOf(name), await encode(pixels));
        if (WIDE.test(name)) return [];
        const wide = name.replace(/_(png|jpg)$/, '_web$&'),
            subkeys = names.get(name)!.slice(1).join(',');
        return [
            {
                name,
                type: 'image',
                url: urlOf(name),
                ...(names.has(wide) ? { urlWeb: urlOf(wide) } : {}),
                ...(subkeys ? { subkeys } : {}),
                ...grid(picture),
            },
        ];
    };

    /** Those that stretch have a sheet of their own, which keeps its colours exact. */
    const sheetsOf = async (dir: string, stretch: boolean): Promise<ResItem[]> => {
        const own = pictures.filter(p => 'scale9grid' in grid(p) === stretch),
            parts = await Promise.all(own.map(p => render({ ...p, whole: stretch })));
        const { places, sheets } = pack(parts);
        return Promise.all(
            sheets.map(async (sheet, s) => {
                const sheetName = `${group}${stretch ? '_grids' : ''}${s ? s + 1 : ''}`,
                    file = `art/${sheetName}`;
                const frames = Object.fromEntries(
                    own.flatMap((picture, i) => {
                        const { x: offX, y: offY, w, h, sourceW, sourceH } = parts[i],
                            { x, y, sheet } = places[i];
                        const frame = { x, y, w, h, offX, offY, sourceW, sourceH, ...grid(picture) };
                        return sheet === s ? names.get(picture.name)!.map(n => [n, frame]) : [];
                    }),
                );
                write(dir, `${file}.json`, JSON.stringify({ frames }));
                write(dir, `${file}.webp`, await encode(sheet, stretch ? 'exact' : 'any'));
                return {
                    name: `${sheetName}_json`,
                    type: 'sheet2',
                    url: `${file}.json`,
                    url2: `${file}.webp`,
                    subkeys: Object.keys(frames).join(','),
                };
            }),
        );
    };

    return made(outDir, group, key, async dir =>
        (await Promise.all(SINGLE.test(group) ? pictures.map(p => single(dir, p)) : [sheetsOf(dir, false), sheetsOf(dir, true)])).flat(),
    );
}

function pagePictures(outDir: string, pictures: Picture[]): Promise<ResItem[]> {
    return made(outDir, PAGE, JSON.stringify(pictures), async dir => {
        await Promise.all(
            pictures.map(async p => {
                const ending = p.name.endsWith('_jpg') ? 'jpg' : 'png';
                write(
                    dir,
                    `loading/res/${p.name.slice(0, -4)}.${ending}`,
                    await encodeForPage(await render({ ...p, whole: true }), ending),
                );
            }),
        );
        return [];
    });
}

/** All animations with the tables that the player of animations reads: the files of each action, and how a name is blended. */
async function animations(outDir: string): Promise<ResItem[][]> {
    const keys: Record<string, Record<string, { img: string; json: string }>> = {},
        modes: [string, string][] = [];
    const pictures = drawnNames();
    const all = recipes.anims(),
        others = { ...json<Record<string, string>>('anim-aliases.json'), ...recipes.animAliases };
    // A drawing takes the place of an alias of its name.
    for (const name in all) delete others[name];
    const drawOne = ([name, draw]: [string, () => Anim]) => {
        // A picture may have the same name: there is an arrow that flies and one on a button.
        const own = pictures.has(`${name}_png`) ? `${name}_ani` : name;
        const anim = draw(),
            filesOf = (action: string) => ({ img: `${own}${sheetOf(anim, action)}_png`, json: `${own}_json` }),
            files = { img: `${own}_png`, json: `${own}_json` },
            actions = Object.keys(anim.clips);
        // A name with one clip needs no entry: its files are found by the name.
        if (actions.length > 1) keys[name] = Object.fromEntries(actions.map(a => [a, filesOf(a)]));
        else if (own !== name) keys[name] = { [name]: files };
        for (const [other, target] of Object.entries(others)) if (target === name) keys[other] = keys[name] ?? { [other]: files };
        if (anim.blend) modes.push([name, anim.blend]);
        return made(outDir, `ani/${name}`, JSON.stringify(anim) + (own === name ? '' : own), async dir => {
            const { set, sheets } = await buildAnim(name, anim);
            const file = `art/ani/${name}`;
            write(dir, `${file}.json`, set);
            for (const [ending, sheet] of sheets) write(dir, `${file}${ending}.webp`, sheet);
            return [
                { name: files.json, type: 'json', url: `${file}.json` },
                ...[...sheets.keys()].map(ending => ({ name: `${own}${ending}_png`, type: 'image', url: `${file}${ending}.webp` })),
            ];
        });
    };
    // By name, figures come between effects, which are drawn much faster: so the work goes on evenly.
    const byName = Object.entries(all).sort(([a], [b]) => (a < b ? -1 : 1)),
        items = await makeAll(byName, drawOne);
    for (const [other, target] of Object.entries(others))
        if (!(target in all)) throw new Error(`anim-aliases.json: ${other} leads to ${target}, which nobody has drawn`);
    const tables = await made(outDir, 'tables', JSON.stringify([keys, modes]), async dir => {
        write(dir, 'art/ani_key.json', JSON.stringify(keys));
        write(dir, 'art/s_effect_mode.json', JSON.stringify({ s_effect_mode: modes }));
        return [
            { name: 'ani_key_json', type: 'json', url: 'art/ani_key.json' },
            { name: 's_effect_mode_json', type: 'json', url: 'art/s_effect_mode.json' },
        ];
    });
    return [...items, tables];
}

/** Bitmap fonts, each a picture and a description. */
function letters(outDir: string): Promise<ResItem[][]> {
    return makeAll(Object.entries(recipes.fonts()), ([font, { height, letters }]) =>
        made(outDir, font, JSON.stringify([height, letters]), async dir => {
            const parts = await Promise.all(letters.map(({ svg }) => render({ name: font, svg }))),
                { places, sheets } = pack(parts);
            const frames = Object.fromEntries(
                letters.flatMap(({ chars }, i) => {
                    const { w, h, y } = parts[i];
                    // Outlines of neighbours share a little room.
                    const frame = {
                        x: places[i].x,
                        y: places[i].y,
                        w,
                        h,
                        offX: 0,
                        offY: y,
                        sourceW: Math.round(w - height * 0.08),
                        sourceH: height,
                    };
                    return chars.map(c => [c, frame]);
                }),
            );
            const file = `art/fonts/${font.replace(/_fnt$/, '')}`;
            write(dir, `${file}.json`, JSON.stringify({ frames }));
            write(dir, `${file}.webp`, await encode(sheets[0]));
            return [{ name: font, type: 'font2', url: `${file}.json`, url2: `${file}.webp` }];
        }),
    );
}

/** Skeletal animations: the bones as bytes, the parts as a sheet. */
function puppets(outDir: string): Promise<ResItem[][]> {
    return makeAll(Object.entries(recipes.skeletons), ([name, draw]) => {
        const { pictures, skeleton } = draw();
        return made(outDir, `ani/${name}`, JSON.stringify([pictures, skeleton]), async dir => {
            const parts = await Promise.all(Object.values(pictures).map(svg => render({ name, svg, whole: true }))),
                { places, sheets } = pack(parts);
            const frames = Object.fromEntries(
                Object.keys(pictures).map((part, i) => {
                    const { w, h } = parts[i];
                    return [part, { x: places[i].x, y: places[i].y, w, h, offX: 0, offY: 0, sourceW: w, sourceH: h }];
                }),
            );
            const file = `art/ani/${name}`;
            write(dir, `${file}_ske.dbbin`, JSON.stringify(skeleton));
            write(dir, `${file}_tex.json`, JSON.stringify({ frames }));
            write(dir, `${file}_tex.webp`, await encode(sheets[0]));
            return [
                { name: `${name}_ske_dbbin`, type: 'bin', url: `${file}_ske.dbbin` },
                { name: `${name}_tex_json`, type: 'json', url: `${file}_tex.json` },
                { name: `${name}_tex_png`, type: 'image', url: `${file}_tex.webp` },
            ];
        });
    });
}

function noises(outDir: string): Promise<ResItem[][]> {
    return makeAll(Object.entries(recipes.sounds), ([name, play]) =>
        made(outDir, `sound/${name}`, readFileSync(`${ART}/sounds.ts`, 'utf8'), async dir => {
            const { ending, bytes } = encodeSound(play()),
                url = `art/sound/${name.replace(/_mp3$/, '')}.${ending}`;
            write(dir, url, bytes);
            return [{ name, type: 'sound', url }];
        }),
    );
}

const mapFiles = () =>
    listFiles(ART, /\.tmx$/).map(path => ({ file: path.replace(/^.*\//, ''), ...splitGrounds(readFileSync(path, 'utf8')) }));

function maps(outDir: string): ResItem[] {
    return mapFiles().map(({ file, text }) => {
        write(outDir, `art/map/${file}`, text);
        return { name: file.replace('.', '_'), type: 'text', url: `art/map/${file}` };
    });
}

function write(dir: string, file: string, content: string | Uint8Array): void {
    mkdirSync(dirname(join(dir, file)), { recursive: true });
    writeFileSync(join(dir, file), content);
}

/** Sources as text, for a key. What was saved since this program began may not be in it, so no other one may find what it draws. */
const textOf = (files: string[]) => files.map(f => f + readFileSync(f, 'utf8') + (isKnown(f) ? '' : performance.timeOrigin)).join('');

let tools = '',
    fonts = '';

const KEEP_UNUSED = 3 * 86400000;

function dropUnused(): void {
    mkdirSync(CACHE, { recursive: true });
    for (const name of readdirSync(CACHE)) {
        const used = statSync(`${CACHE}/${name}`, { throwIfNoEntry: false })?.mtimeMs ?? Date.now();
        if (Date.now() - used > KEEP_UNUSED) rmSync(`${CACHE}/${name}`, { recursive: true, force: true });
    }
}

/** Makes a unit of files once for each content of its sources, then only copies them. */
async function made(outDir: string, unit: string, sources: string, make: (dir: string) => Promise<ResItem[]>): Promise<ResItem[]> {
    tools ||= textOf(listFiles('tools/build', /\/art[A-Z]\w*\.ts$|\/art\.ts$/));
    fonts ||= FONTS.map(f => hash(readFileSync(f))).join('');
    const font = sources.includes('<text') ? fonts : '',
        entry = `${CACHE}/${createHash('sha256').update(tools).update(font).update(unit).update(sources).digest('hex').slice(0, 32)}`;
    if (!existsSync(entry)) {
        // Made aside and then renamed, so that another build sees all of it or nothing.
        const draft = mkdtempSync(`${entry}-`);
        try {
            write(draft, 'items.json', JSON.stringify(await make(`${draft}/files`)));
            renameSync(draft, entry);
        } catch (e) {
            rmSync(draft, { recursive: true, force: true });
            if (!existsSync(entry)) throw e;
        }
    }
    utimesSync(entry, new Date(), new Date());
    const dir = `${entry}/files`;
    for (const from of listFiles(dir)) writeIfChanged(join(outDir, from.slice(dir.length + 1)), readFileSync(from));
    return JSON.parse(readFileSync(`${entry}/items.json`, 'utf8'));
}
