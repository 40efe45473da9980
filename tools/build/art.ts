import { createHash } from 'node:crypto';
import { copyFileSync, existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { recipes } from '../../resource/art/recipes';
import { DEFS } from '../../resource/art/pen';
import { encode, pack, render, type Picture } from './artPack';
import { listFiles } from './files';

/** An entry of the resource configuration; addresses count from the directory that `buildArt` was given. */
export interface ResItem {
    name: string;
    type: string;
    url: string;
    url2?: string;
    scale9grid?: string;
    subkeys?: string;
}

const ART = 'resource/art';
const CACHE = 'build/art';
/** Groups whose pictures stay files of their own: backgrounds, and what maps load by its name. */
const SINGLE = new Set(['back', 'map']);

const json = <T>(file: string): T => JSON.parse(readFileSync(`${ART}/${file}`, 'utf8')) as T;

/** Draws all art into a directory and tells the resource configuration about it. What did not change is only copied. */
export async function buildArt(outDir: string): Promise<ResItem[]> {
    const groups = drawnPictures();
    const items = await Promise.all([...groups].map(([group, pictures]) => pictureGroup(outDir, group, pictures)));
    return items.flat();
}

/** Plain pictures for names that nobody has drawn; the others are left out. */
export async function standIns(outDir: string, names: string[]): Promise<ResItem[]> {
    const drawn = new Set([...drawnPictures().values()].flat().map(p => p.name));
    for (const alias of Object.keys(json('aliases.json'))) drawn.add(alias);
    const missing = [...new Set(names)].filter(n => /_(png|jpg)$/.test(n) && !drawn.has(n)).sort();
    return missing.length ? pictureGroup(outDir, 'standin', missing.map(name => ({ name, svg: recipes.standin(name) }))) : [];
}

/** Every picture by its group: the SVG files and what the recipes draw. */
function drawnPictures(): Map<string, Picture[]> {
    const groups = new Map<string, Picture[]>(), origin = new Map<string, string>();
    const add = (group: string, name: string, svg: string, from: string) => {
        if (origin.has(name)) throw new Error(`Picture ${name} is drawn in ${origin.get(name)} and in ${from}`);
        origin.set(name, from);
        if (!groups.has(group)) groups.set(group, []);
        groups.get(group)!.push({ name, svg });
    };
    for (const path of listFiles(ART, /^resource\/art\/[^/]+\/[^/]+\.svg$/)) {
        const [, , group, file] = path.split('/');
        // The shared gradients and shadows work in every file.
        add(group, file.replace(/(?:\.(png|jpg))?\.svg$/, (_, type = 'png') => `_${type}`), readFileSync(path, 'utf8').replace(/<svg\b[^>]*>/, `$&${DEFS}`), path);
    }
    for (const [group, draw] of Object.entries(recipes.pictures)) {
        for (const [name, svg] of Object.entries(draw())) add(group, name, svg, `the recipe ${group}`);
    }
    return groups;
}

async function pictureGroup(outDir: string, group: string, pictures: Picture[]): Promise<ResItem[]> {
    const grids = json<Record<string, string>>('grids.json');
    const aliases = Object.entries(json<Record<string, string>>('aliases.json'));
    const names = new Map(pictures.map(p => [p.name, [p.name, ...aliases.filter(a => a[1] === p.name).map(a => a[0])]]));
    const grid = (name: string) => (grids[name] ? { scale9grid: grids[name] } : {});
    const key = JSON.stringify([pictures, [...names], pictures.map(p => grid(p.name))]);
    return cached(outDir, group, key, async dir => {
        const parts = await Promise.all(pictures.map(p => render({ ...p, whole: SINGLE.has(group) || p.name in grids })));
        if (SINGLE.has(group)) {
            const files = await Promise.all(parts.map(p => encode(p, true)));
            return pictures.flatMap(({ name }, i) => {
                const url = `${group}/${name.replace(/_(png|jpg)$/, '')}.webp`;
                write(dir, url, files[i]);
                return names.get(name)!.map(n => ({ name: n, type: 'image', url, ...grid(name) }));
            });
        }
        const { places, sheets } = pack(parts);
        return Promise.all(sheets.map(async (sheet, s) => {
            const file = s ? `${group}${s + 1}` : group;
            const frames = Object.fromEntries(pictures.flatMap(({ name }, i) => {
                const p = parts[i], at = places[i];
                const frame = { x: at.x, y: at.y, w: p.w, h: p.h, offX: p.x, offY: p.y, sourceW: p.sourceW, sourceH: p.sourceH, ...grid(name) };
                return at.sheet === s ? names.get(name)!.map(n => [n, frame]) : [];
            }));
            write(dir, `${file}.json`, JSON.stringify({ frames }));
            write(dir, `${file}.webp`, await encode(sheet));
            return { name: `${file}_json`, type: 'sheet2', url: `${file}.json`, url2: `${file}.webp`, subkeys: Object.keys(frames).join(',') };
        }));
    });
}

function write(dir: string, file: string, content: string | Uint8Array): void {
    mkdirSync(dirname(join(dir, file)), { recursive: true });
    writeFileSync(join(dir, file), content);
}

let toolText = '';

/** Makes a unit of files once for each content of its sources, then copies them. */
async function cached(outDir: string, unit: string, source: string, make: (dir: string) => Promise<ResItem[]>): Promise<ResItem[]> {
    toolText ||= listFiles('tools/build', /\/art\w*\.ts$/).map(f => readFileSync(f, 'utf8')).join('');
    const digest = createHash('sha256').update(toolText).update(source).digest('hex');
    const dir = `${CACHE}/${unit}`, note = `${dir}/made.json`;
    let made = existsSync(note) ? JSON.parse(readFileSync(note, 'utf8')) as { digest: string; items: ResItem[] } : null;
    if (made?.digest !== digest) {
        rmSync(dir, { recursive: true, force: true });
        made = { digest, items: await make(`${dir}/files`) };
        write(dir, 'made.json', JSON.stringify(made));
    }
    for (const from of listFiles(`${dir}/files`)) {
        const to = join(outDir, 'art', from.slice(dir.length + 7));
        const have = existsSync(to) ? statSync(to) : null, want = statSync(from);
        if (have?.size === want.size && have.mtimeMs >= want.mtimeMs) continue;
        mkdirSync(dirname(to), { recursive: true });
        copyFileSync(from, to);
    }
    return made.items.map(item => ({ ...item, url: `art/${item.url}`, ...(item.url2 ? { url2: `art/${item.url2}` } : {}) }));
}
