import { readFileSync, utimesSync } from 'node:fs';
import type { Release } from './deliver';
import { hash, readData, writeIfChanged } from './files';

/** Keeps the list of what was built: until that is deleted, later builds leave its files to the pages that are still open. */
export function keepRelease(dist: string): void {
    const text = readFileSync(`${dist}/release.json`, 'utf8'),
        kept = `${dist}/releases/${readData<Release>(`${dist}/release.json`).version}-${hash(text).slice(0, 8)}.json`;
    writeIfChanged(kept, text);
    // The newest is the one that is served, also after a step back.
    utimesSync(kept, new Date(), new Date());
}

export default function main(): void {
    keepRelease('dist');
}
