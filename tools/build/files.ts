import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, readdirSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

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

/** Writes a file with its directories; leaves it alone when nothing changed. */
export function writeIfChanged(path: string, content: string | Uint8Array): boolean {
    if (existsSync(path)) {
        const old = readFileSync(path);
        if (old.equals(typeof content === 'string' ? Buffer.from(content) : content)) return false;
    }
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, content);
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

/** Does a step only when its sources have changed since it last succeeded, or its output is gone; else answers what it answered then. */
export async function whenChanged<T>(step: string, sources: string[], output: string, run: () => Promise<T>): Promise<T> {
    const state = createHash('sha256');
    for (const path of sources.flatMap(s => (statSync(s, { throwIfNoEntry: false })?.isFile() ? s : listFiles(s)))) {
        state.update(`${path} ${stateOf(path)}\n`);
    }
    const note = `build/steps/${step}.json`,
        now = state.digest('hex');
    if (existsSync(note) && existsSync(output)) {
        const last = JSON.parse(readFileSync(note, 'utf8')) as { state: string; answer: T };
        if (last.state === now) return last.answer;
    }
    const answer = await run();
    writeIfChanged(note, JSON.stringify({ state: now, answer }));
    return answer;
}
