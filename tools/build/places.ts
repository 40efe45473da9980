import { readFileSync } from 'node:fs';
import { posix } from 'node:path';
import type { Source } from './conventions';
import { listFiles } from './files';

/** Goes into the extension script, which loads after the login. */
export const isLate = (path: string): boolean => path.includes('/late/');

/** The source files that a file imports by their paths. */
const filesUsedBy = ({ path, usesFiles }: Source): [path: string, line: number][] =>
    usesFiles.map(([file, line]) => [`${posix.join(posix.dirname(path), file)}.ts`, line]);

/** A script would get a copy of its own of what it takes from the other script by a path. */
export function checkPaths(sources: Source[], errors: string[]): void {
    for (const s of sources)
        for (const [path, line] of filesUsedBy(s))
            if (isLate(path) !== isLate(s.path))
                errors.push(
                    `${s.path}:${line}: import from '${isLate(path) ? '#late' : '#game'}', not from the file: it is in the other script`,
                );
}

/** Classes that the game finds by their names: those in skins, and the tables that are read before the extension script has come. */
function foundByName(): Set<string> {
    const skins = listFiles('resource', /\.skml$/).flatMap(path => [...readFileSync(path, 'utf8').matchAll(/<([A-Z]\w+)/g)].map(m => m[1]));
    return new Set([...skins, ...listFiles('resource/tables/base', /\.json$/).map(path => posix.basename(path, '.json'))]);
}

/** Files of the main script that only late code uses. There they would cost every player bytes before the sign-in. */
export function onlyForLate(sources: Source[], named = foundByName()): string[] {
    const owners = new Map(sources.flatMap(s => s.exports.map(name => [name, s] as const))),
        byPath = new Map(sources.map(s => [s.path, s]));
    const usedBy = (s: Source) =>
        [...s.uses.map(name => owners.get(name)), ...filesUsedBy(s).map(([path]) => byPath.get(path))].filter(
            it => it && it !== s,
        ) as Source[];
    const used = new Set(sources.flatMap(usedBy));
    // Windows and red dots are found by the game itself, and what nobody uses may be a beginning. Shared pieces serve all.
    const isStart = (s: Source) =>
        !used.has(s) ||
        s.path.startsWith('game/ui/') ||
        s.windows.length ||
        s.joins.length ||
        s.needs.some(([name]) => /Flag\w*Base$/.test(name)) ||
        s.exports.some(name => named.has(name));
    const needed = new Set(sources.filter(s => !isLate(s.path) && isStart(s)));
    for (const s of needed) for (const other of usedBy(s)) if (!isLate(other.path)) needed.add(other);
    return sources.filter(s => !isLate(s.path) && !needed.has(s)).map(s => s.path);
}
