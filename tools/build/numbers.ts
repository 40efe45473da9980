import { readFileSync } from 'node:fs';
import type { Plugin } from 'rolldown';
import { listFiles } from './files';

const doorOf = (file: string) => (file.includes('/late/') ? '#late' : '#game');

/** The numbers in lists such as `export const WND = { bag: 610 } as const`, by `#game WND.bag`. */
export function numbersIn(file: string, code: string): [path: string, value: string][] {
    return [...code.matchAll(/^export const (\w+) = \{([^{}]*)\} as const;/gm)].flatMap(([, list, members]) =>
        [...members.replace(/\/\/.*/g, '').matchAll(/(\w+): (\d+)(?=\s*(?:,|$))/g)].map(([, name, value]): [string, string] => [
            `${doorOf(file)} ${list}.${name}`,
            value,
        ]),
    );
}

/** Replaces the members of imported lists by their numbers. */
export function putNumbers(code: string, numbers: ReadonlyMap<string, string>): string {
    const doors = new Map<string, string>();
    for (const [, names, door] of code.matchAll(/^import \{([^}]*)\} from '(#game|#late)';/gm))
        for (const name of names.match(/\w+/g) ?? []) doors.set(name, door);
    return code.replace(
        /(?<!['"`.\w]|typeof )([A-Z]\w*)\.\w+\b(?!['"`.(])/g,
        (path, list: string) => numbers.get(`${doors.get(list)} ${path}`) ?? path,
    );
}

/** Named numbers cost the player nothing. The bundler does the same by itself for constants that are no members. */
export function withNumbers(): Plugin {
    const files = listFiles('game', /(?<!\.(test|play))\.ts$/),
        numbers = new Map(files.flatMap(file => numbersIn(file, readFileSync(file, 'utf8'))));
    return {
        name: 'with-numbers',
        transform: { filter: { id: /[\\/]game[\\/].*\.ts$/ }, handler: code => putNumbers(code, numbers) },
    };
}
