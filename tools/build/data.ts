import { existsSync, readFileSync } from 'node:fs';
import featureRows from '../../resource/tables/index';
import { listFiles, readData, readOnce } from './files';
import { outlineOf } from './outline';
import { listRows, type AddedRows } from './rows';

export type Row = [id: number, text: string];
/** A text as its file holds it: code says `TEXT.name`. */
export type NamedText = [id: number, name: string, text: string];

/** Everything under the data directories, checked and put together. */
export interface GameData {
    /** Table files by resource name: what the first session needs, and the rest. */
    base: Record<string, unknown>;
    full: Record<string, unknown>;
    /** Texts of the screens before login, and all others. */
    preTexts: Row[];
    texts: Row[];
}

const baseName = (path: string) => path.replace(/^.*\//, '');
/** A file's name as a resource: "s_map.json" is asked for as "s_map_json". */
export const resourceName = (path: string): string => baseName(path).replaceAll('.', '_');

/** The files of all tables, also those that aren't there: a table with a class of its name may have all its rows from `.rows.ts` files. */
function tableFiles(dir: string, added: AddedRows): string[] {
    const files = listFiles(dir, /\.json$/),
        known = new Set(files.map(baseName));
    const absent = [...new Set(Object.values(added).flatMap(Object.keys))].filter(name => !known.has(`${name}.json`));
    if (!absent.length) return files;
    const classes = new Set(listFiles('game/tables', /(?<!\.test)\.ts$/).flatMap(path => outlineOf(path).classes)),
        homeOf = (name: string) =>
            [`${dir}/base`, dir].find(home => added[`${home}/${name}.rows.ts`]) ?? (classes.has(name) ? dir : undefined);
    return [...files, ...absent.flatMap(name => homeOf(name)?.concat(`/${name}.json`) ?? [])].sort();
}

/** @param root holds `tables`, with `base` in it, and `texts`, with `preload` in it */
export function readGameData(root = 'resource', added: AddedRows = root === 'resource' ? featureRows : {}): GameData {
    const errors: string[] = [];
    const origin = new Map<string, string>();
    const once = (what: string, path: string) => {
        if (origin.has(what)) errors.push(`${what} stands in ${origin.get(what)} and in ${path}`);
        origin.set(what, path);
    };
    const data: GameData = { base: {}, full: {}, preTexts: [], texts: [] };
    for (const path of tableFiles(`${root}/tables`, added)) {
        const table = existsSync(path) ? readData(path) : { [baseName(path).slice(0, -5)]: [] };
        if (!table || typeof table !== 'object' || Array.isArray(table)) errors.push(`${path}: a table file holds an object`);
        once(`Table ${baseName(path)}`, path);
        data[path.startsWith(`${root}/tables/base/`) ? 'base' : 'full'][resourceName(path)] = table;
    }
    for (const [path, name, rows] of listRows(errors, added)) {
        const file = (data.base[`${name}_json`] ?? data.full[`${name}_json`]) as Record<string, unknown[]> | undefined;
        if (Array.isArray(file?.[name])) file[name].push(...structuredClone(rows));
        else errors.push(`${path}: there is no table ${name}: no class in game/tables has that name`);
        // If two topics chose the same gift, each would also pay the other's.
        if (name === 's_gift') for (const id of new Set((rows as Row[]).map(row => row[0]))) once(`Gift ${id}`, path);
    }
    for (const path of listFiles(`${root}/texts`, /\.json$/)) {
        const rows = readData<NamedText[]>(path);
        if (!Array.isArray(rows)) errors.push(`${path}: a text file holds a list of [id, "name", "text"]`);
        else
            for (const row of rows) {
                if (!Array.isArray(row) || typeof row[0] !== 'number' || row.length !== 3 || !/^[a-z]\w*$/.test(row[1]))
                    errors.push(`${path}: ${JSON.stringify(row)} is no [id, "name", "text"]`);
                else {
                    once(`Text ${row[0]}`, path);
                    once(`Text ${row[1]}`, path);
                    data[path.startsWith(`${root}/texts/preload/`) ? 'preTexts' : 'texts'].push([row[0], row[2]]);
                }
            }
    }
    if (errors.length) throw new Error(errors.join('\n'));
    return data;
}

const picturesOf = readOnce(path => [...readFileSync(path, 'utf8').matchAll(/(['"`])(\w+_(?:png|jpg))\1/g)].map(m => m[2]));

/** Names of pictures that data, skins and code give in full. */
export const picturesIn = (paths: string[]): string[] => paths.flatMap(path => picturesOf(path));
