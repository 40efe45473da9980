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
