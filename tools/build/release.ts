import { readFileSync, utimesSync } from 'node:fs';
import { dirname } from 'node:path';
import type { Release } from './deliver';
import { hash, listFiles, readData, writeIfChanged } from './files';
import { pagesLeftOut } from './page';

/** Beside the published folder stand the lists of what it holds: `last.json`, and one for each release. */
const listsOf = (dist: string) => `${dirname(dist)}/releases`;
const lastOf = (dist: string) => `${listsOf(dist)}/last.json`;

/** What the last build has published. */
export const lastRelease = (dist = 'dist'): Release => readData<Release>(lastOf(dist));

export function saveRelease(dist: string, release: Release): void {
    writeIfChanged(lastOf(dist), JSON.stringify(release, null, 1));
}

/** All that the last build and the kept releases need. */
export const usedFiles = (dist: string): Set<string> => new Set(listFiles(listsOf(dist)).flatMap(path => readData<Release>(path).files));

/** Keeps the list of what was built, and returns its path: until that is deleted, later builds leave its files to the pages that are still open. */
export function keepRelease(dist: string): string {
    const text = readFileSync(lastOf(dist), 'utf8'),
        kept = `${listsOf(dist)}/${lastRelease(dist).version}-${hash(text).slice(0, 8)}.json`;
    writeIfChanged(kept, text);
    // The newest is the one that is served, also after a step back.
    utimesSync(kept, new Date(), new Date());
    return kept;
}

/** Ends a build that is meant for players. */
export default function main(): void {
    keepRelease('dist');
    const left = pagesLeftOut();
    if (left.length) console.log(`Left out: ${left.join(', ')}. page/pages.json gives no address for a script of their platform.`);
}
