import { readFileSync } from 'node:fs';
import { posix } from 'node:path';
import type { Source } from './conventions';
import { listFiles, readData } from './files';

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
    return new Set([...skins, ...listFiles('resource/tables/base').map(path => posix.basename(path).replace(/\..*/, ''))]);
}

const isMessages = ({ path }: Source) => /\/Msg[A-Z]\w*\.ts$/.test(path);

/**
 * Files of the main script that only late code uses. There they would cost every player bytes before the sign-in.
 * @param early windows and red dots that must be there before the extension script has come, though no main code names them
 */
export function onlyForLate(sources: Source[], named = foundByName(), early = readData<string[]>('tools/build/early.json')): string[] {
    const owners = new Map(sources.flatMap(s => s.exports.map(name => [name, s] as const))),
        byPath = new Map(sources.map(s => [s.path, s]));
    const usedBy = (s: Source) =>
        [...s.uses.map(([name]) => owners.get(name)), ...filesUsedBy(s).map(([path]) => byPath.get(path))].filter(
            it => it && it !== s,
        ) as Source[];
    const used = new Set(sources.flatMap(usedBy));
    const isTopic = (s: Source) => s.windows.length || s.needs.some(([name]) => /Flag\w*Base$/.test(name));
    // Shared pieces serve all features, and a piece that nobody uses yet may be a beginning.
    const isStart = (s: Source) =>
        s.path.startsWith('game/ui/') ||
        early.includes(s.path) ||
        s.joins.length ||
        (!used.has(s) && !isTopic(s) && !isMessages(s)) ||
        s.exports.some(name => named.has(name));
    const main = sources.filter(s => !isLate(s.path)),
        needed = new Set(main.filter(isStart));
    const follow = () => {
        for (const s of needed) for (const other of usedBy(s)) if (!isLate(other.path)) needed.add(other);
    };
    follow();
    // Message files belong to the code that they tell.
    for (const s of main) if (isMessages(s) && (!usedBy(s).length || usedBy(s).some(other => needed.has(other)))) needed.add(s);
    follow();
    return main.filter(s => !needed.has(s)).map(s => s.path);
}
