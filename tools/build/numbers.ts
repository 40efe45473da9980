import { readFileSync } from 'node:fs';
import type { Plugin } from 'rolldown';
import { listFiles } from './files';

/** The numbers in lists such as `export const WND = { bag: 610 } as const`, by `WND.bag`. */
export function numbersIn(code: string): [path: string, value: string][] {
    return [...code.matchAll(/^export const (\w+) = \{([^{}]*)\} as const;/gm)].flatMap(([, list, members]) =>
        [...members.replace(/\/\/.*/g, '').matchAll(/(\w+): (\d+)(?=\s*(?:,|$))/g)].map(([, name, value]): [string, string] => [
            `${list}.${name}`,
            value,
        ]),
    );
}

/** Replaces the members of imported lists by their numbers. */
export function putNumbers(code: string, numbers: ReadonlyMap<string, string>): string {
    const lists = [...code.matchAll(/^import \{([^}]*)\} from '#(?:game|late)';/gm)].flatMap(([, names]) => names.match(/\w+/g) ?? []),
        imported = new Set(lists);
    return code.replace(
        /(?<!['"`.\w]|typeof )([A-Z]\w*)\.\w+\b(?!['"`.(])/g,
        (path, list: string) => (imported.has(list) ? numbers.get(path) : undefined) ?? path,
    );
}

/** The names in `game/constants` cost the player nothing. The bundler does the same by itself for constants that are no members. */
export function withNumbers(): Plugin {
    const files = listFiles('game/constants', /(?<!\.test)\.ts$/),
        numbers = new Map(files.flatMap(file => numbersIn(readFileSync(file, 'utf8'))));
    return {
        name: 'with-numbers',
        transform: { filter: { id: /[\\/]game[\\/].*\.ts$/ }, handler: code => putNumbers(code, numbers) },
    };
}
