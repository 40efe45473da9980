import { readFileSync } from 'node:fs';
import featureRows from '../../resource/tables/index';
import type { Rows } from '../../resource/tables/rows';
import { listFiles } from './files';

export type Row = [id: number, text: string];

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

/** Reads a data file; a fault names the file and the place. */
export function readData<T = any>(path: string): T {
    try {
        return JSON.parse(readFileSync(path, 'utf8'));
    } catch (e) {
        throw new Error(`${path}: ${(e as Error).message}`);
    }
}

/** @param root holds `tables`, with `base` in it, and `texts`, with `preload` in it */
export function readGameData(root = 'resource', added: Record<string, Rows> = root === 'resource' ? featureRows : {}): GameData {
    const errors: string[] = [];
    const origin = new Map<string, string>();
    const once = (what: string, path: string) => {
        if (origin.has(what)) errors.push(`${what} stands in ${origin.get(what)} and in ${path}`);
        origin.set(what, path);
    };
    const data: GameData = { base: {}, full: {}, preTexts: [], texts: [] };
    for (const path of listFiles(`${root}/tables`, /\.json$/)) {
        const table = readData(path);
        if (!table || typeof table !== 'object' || Array.isArray(table)) errors.push(`${path}: a table file holds an object`);
        once(`Table ${baseName(path)}`, path);
        data[path.startsWith(`${root}/tables/base/`) ? 'base' : 'full'][resourceName(path)] = table;
    }
    for (const [path, tables] of Object.entries(added)) {
        for (const [name, rows] of Object.entries(tables)) {
            const file = (data.base[`${name}_json`] ?? data.full[`${name}_json`]) as Record<string, unknown[]> | undefined;
            if (Array.isArray(file?.[name])) file[name].push(...structuredClone(rows));
            else errors.push(`${path}: there is no table ${name}`);
        }
    }
    for (const path of listFiles(`${root}/texts`, /\.json$/)) {
        const rows = readData<Row[]>(path);
        if (!Array.isArray(rows)) errors.push(`${path}: a text file holds a list of [id, "text"]`);
        else
            for (const row of rows) {
                if (!Array.isArray(row) || typeof row[0] !== 'number' || typeof row[1] !== 'string')
                    errors.push(`${path}: ${JSON.stringify(row)} is no [id, "text"]`);
                else once(`Text ${row[0]}`, path);
            }
        data[path.startsWith(`${root}/texts/preload/`) ? 'preTexts' : 'texts'].push(...rows);
    }
    if (errors.length) throw new Error(errors.join('\n'));
    return data;
}

/** Operations that show a text by its id, and where the ids stand among their arguments. */
const TEXT_CALLS: Record<string, number[]> = {
    'VQComStr.Ins.Get': [0],
    'VQComStr.Ins.GetEx': [0],
    'VQComStr.Ins.Format': [0],
    'VQComStr.Ins.Format2': [0],
    openErrorTipWindow2: [0],
    openSuccessTipWindow2: [0],
    tipResult: [1, 2],
    OnConnectGameSvrFailed: [0],
    SetStr: [1],
    errorEvent: [1],
};
/** Windows whose `openFor` takes a title and a text. */
const TEXT_WINDOWS = new Set(['184', '185', '186', '187']);
const CALL = new RegExp(`(?<!\\w)(${Object.keys(TEXT_CALLS).join('|').replaceAll('.', '\\.')}|openFor)\\(`, 'g');
const CONSTANT = /\bSTR_\w+(?:: [^=\n]+)? = (\[[^\]]*\]|\d+)/g;

/** Ids of texts that code names: as numbers in the calls above, and in constants called STR_... */
export function textIdsIn(code: string): number[] {
    code = code.replace(/\/\*[\s\S]*?\*\/|(?<!\S)\/\/.*$/gm, '');
    const ids: number[] = [];
    // A number stands alone or is what a condition chooses; one that is calculated with is no id yet.
    const take = (argument = '') => {
        for (const [, id] of argument.matchAll(/(?:^|[?:]\s*)(\d+)(?=\s*(?:$|:))/g)) ids.push(Number(id));
    };
    for (const call of code.matchAll(CALL)) {
        const given = argumentsAt(code, call.index + call[0].length);
        const places = call[1] !== 'openFor' ? TEXT_CALLS[call[1]] : TEXT_WINDOWS.has(given[0]) ? [1, 2] : [];
        for (const i of places) take(given[i]);
    }
    for (const [, value] of code.matchAll(CONSTANT)) ids.push(...(value.match(/\d+/g) ?? []).map(Number));
    return ids.filter(id => id > 0);
}

/** The arguments of a call, as text, from behind its opening bracket. */
function argumentsAt(code: string, at: number): string[] {
    const found: string[] = [];
    let depth = 0,
        from = at,
        quote = '';
    for (let i = at; i < code.length; i++) {
        const c = code[i];
        if (quote) {
            if (c === '\\') i++;
            else if (c === quote) quote = '';
        } else if (c === "'" || c === '"' || c === '`') quote = c;
        else if ('([{'.includes(c)) depth++;
        else if (depth && ')]}'.includes(c)) depth--;
        else if (!depth && (c === ',' || c === ')')) {
            found.push(code.slice(from, i).trim());
            if (c === ')') break;
            from = i + 1;
        }
    }
    return found;
}

/** Names of pictures that data, skins and code give in full. */
export function picturesIn(paths: string[]): string[] {
    return paths.flatMap(path => [...readFileSync(path, 'utf8').matchAll(/(['"`])(\w+_(?:png|jpg))\1/g)].map(m => m[2]));
}

/** Fails when code shows a text that no file holds. */
export function checkTexts(data: GameData, sources: string[]): void {
    const known = new Set([...data.preTexts, ...data.texts].map(row => row[0]));
    const missing = new Map<number, string>();
    for (const path of sources)
        for (const id of textIdsIn(readFileSync(path, 'utf8'))) if (!known.has(id) && !missing.has(id)) missing.set(id, path);
    if (missing.size)
        throw new Error(
            ['Texts without an entry in resource/texts:', ...[...missing].map(([id, path]) => `    ${id} in ${path}`)].join('\n'),
        );
}
