import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, readdirSync, renameSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

/** The digits that stand for a content in the names of files. */
export const hash = (content: string | Uint8Array): string => createHash('sha256').update(content).digest('hex').slice(0, 16);

/** The digest by which a script is checked before it runs. */
export const digestOf = (text: string): string => `sha256-${createHash('sha256').update(text).digest('base64')}`;

/** All files below a directory, as paths with forward slashes, in a fixed order. */
export function listFiles(dir: string, match: RegExp = /./): string[] {
    if (!existsSync(dir)) return [];
    return readdirSync(dir, { recursive: true, withFileTypes: true })
        .filter(e => e.isFile())
        .map(e => join(e.parentPath, e.name).replaceAll('\\', '/'))
        .filter(path => match.test(path))
        .sort();
}

/** Changes with each writing of the file. */
export function stateOf(path: string): string {
    const { mtimeMs, size } = statSync(path);
    return `${mtimeMs} ${size}`;
}

/** Whether this program was built of a source as it is now: what was saved since it began may not be in it. Some archives unpack with a later time. */
export function isKnown(path: string): boolean {
    const { mtimeMs } = statSync(path);
    return mtimeMs < performance.timeOrigin || mtimeMs > Date.now();
}

/** Reads a file again only when it has changed. */
export function readOnce<T, A extends unknown[]>(read: (path: string, ...args: A) => T): (path: string, ...args: A) => T {
    const kept = new Map<string, { state: string; value: T }>();
    return (path, ...args) => {
        const state = stateOf(path);
        let last = kept.get(path);
        if (last?.state !== state) kept.set(path, (last = { state, value: read(path, ...args) }));
        return last.value;
    };
}

/** Writes a file with its directories; leaves it alone when nothing changed. Others see all of it or what was there before. */
export function writeIfChanged(path: string, content: string | Uint8Array): boolean {
    if (existsSync(path)) {
        const old = readFileSync(path);
        if (old.equals(typeof content === 'string' ? Buffer.from(content) : content)) return false;
    }
    const draft = `${path}.${process.pid}~`;
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(draft, content);
    renameSync(draft, path);
    return true;
}

/** Reads a data file; a fault names the file and the place. */
export function readData<T = any>(path: string): T {
    try {
        return JSON.parse(readFileSync(path, 'utf8'));
    } catch (e) {
        throw new Error(`${path}: ${(e as Error).message}`);
    }
}

/** Changes with each writing, moving and deletion below these places. */
function stateOfAll(places: string[]): string {
    const files = places.flatMap(place => (statSync(place, { throwIfNoEntry: false })?.isFile() ? place : listFiles(place)));
    return createHash('sha256')
        .update(files.map(path => `${path} ${stateOf(path)}\n`).join(''))
        .digest('hex');
}

/** Does a step only when its sources or its outputs aren't as it left them; else answers what it answered then. */
export async function whenChanged<T>(step: string, sources: string[], outputs: string[], run: () => Promise<T>): Promise<T> {
    const note = `build/steps/${step}.json`,
        last = existsSync(note) ? readData<{ sources: string; outputs: string; answer: T }>(note) : null,
        now = stateOfAll(sources);
    if (last?.sources === now && last.outputs === stateOfAll(outputs)) return last.answer;
    const answer = await run();
    writeIfChanged(note, JSON.stringify({ sources: now, outputs: stateOfAll(outputs), answer }));
    return answer;
}
