import { readFileSync } from 'node:fs';
import type { Plugin } from 'rolldown';
import { minifySync, transformSync } from 'rolldown/utils';
import { listFiles } from './files';

type Source = [file: string, code: string];
type Numbers = ReadonlyMap<string, string>;

const LIST = /^export const (\w+) = \{([^{}]*)\} as const;/gm;
const doorOf = (file: string) => (file.includes('/late/') ? '#late' : '#game');

/** The numbers in lists such as `export const WND = { bag: 610 } as const`, by `#game WND.bag`. */
export function numbersIn(file: string, code: string): [path: string, value: string][] {
    return [...code.matchAll(LIST)].flatMap(([, list, members]) =>
        [...members.replace(/\/\/.*/g, '').matchAll(/(\w+): (\d+)(?=\s*(?:,|$))/g)].map(([, name, value]): [string, string] => [
            `${doorOf(file)} ${list}.${name}`,
            value,
        ]),
    );
}

/** Replaces the members of imported lists by their numbers. */
export function putNumbers(code: string, numbers: Numbers): string {
    const doors = new Map<string, string>();
    for (const [, names, door] of code.matchAll(/^import \{([^}]*)\} from '(#game|#late)';/gm))
        for (const name of names.match(/\w+/g) ?? []) doors.set(name, door);
    return code.replace(
        /(?<!['"`.\w]|typeof )([A-Z]\w*)\.\w+\b(?!['"`.(])/g,
        (path, list: string) => numbers.get(`${doors.get(list)} ${path}`) ?? path,
    );
}

/** The words left in code when it runs: without comments, types, and imports that only types need. */
const wordsIn = (code: string, path: string) =>
    minifySync(path, transformSync(path, code).code, { compress: false, mangle: false }).code.match(/\w+/g) ?? [];

/** The lists that nothing needs any more once their numbers stand in the code. */
export function spareLists(sources: readonly Source[], numbers: Numbers): Set<string> {
    const isPlain = (members: string) => /^(\s*\w+: \d+,?)+\s*$/.test(members.replace(/\/\/.*|\/\*[^]*?\*\//g, '')),
        lists = sources.flatMap(([, code]) => [...code.matchAll(LIST)]),
        spare = new Set(lists.flatMap(([, name, members]) => (isPlain(members) ? name : [])));
    for (const [file, code] of sources) {
        const rest = putNumbers(code, numbers).replace(LIST, (_, _name, members: string) => `({${members}});`);
        if (rest.match(/\w+/g)?.some(word => spare.has(word))) for (const word of wordsIn(rest, file)) spare.delete(word);
    }
    return spare;
}

function readLists(): { numbers: Numbers; spare: Set<string> } {
    const sources = listFiles('game', /(?<!\.(test|play))\.ts$/).map((file): Source => [file, readFileSync(file, 'utf8')]),
        numbers = new Map(sources.flatMap(([file, code]) => numbersIn(file, code)));
    return { numbers, spare: spareLists(sources, numbers) };
}

/** Code that gives a page the lists which its scripts do without, for plays and for what is typed there. */
export function listsForTools(): string {
    const { numbers, spare } = readLists(),
        doors: Record<string, Record<string, Record<string, number>>> = { '#game': {}, '#late': {} };
    for (const [path, value] of numbers) {
        const [door, list, name] = path.split(/[ .]/);
        if (spare.has(list)) (doors[door][list] ??= {})[name] = Number(value);
    }
    return `Object.assign(vq.game, ${JSON.stringify(doors['#game'])}); Object.assign(vq.late, ${JSON.stringify(doors['#late'])});`;
}

/** Named numbers cost the player nothing. The bundler does the same by itself for constants that are no members. */
export function withNumbers(): Plugin {
    const { numbers, spare } = readLists();
    return {
        name: 'with-numbers',
        transform: {
            filter: { id: /[\\/]game[\\/].*\.ts$/ },
            handler: code => putNumbers(code, numbers).replace(LIST, (list, name: string) => (spare.has(name) ? '' : list)),
        },
    };
}
