import { availableParallelism } from 'node:os';
import { readData } from '../../build/files';
import { samples, ways } from './plays';
import { compare } from './questions';
import type { Session, SessionOptions } from './Session';

const WINDOWS_A_PAGE = 12;
/** Five pages on eight processors are the fastest: browser and stand-in need theirs. */
const PAGES = Number(process.env.PLAY_PAGES) || Math.max(1, Math.floor((availableParallelism() * 5) / 8));

/** What one page does. */
export interface Job {
    name: string;
    options: SessionOptions;
    run: (session: Session) => Promise<void>;
}

/** Tells whether a path or name is among those asked for; each word is a regular expression, and none asks for all. */
export const matcher = (words: string[]) => (text: string) => !words.length || words.some(word => new RegExp(word).test(text));

/** Fails for a word that matches nothing: a typing error would otherwise pass as a success. */
export function checkWords(words: string[], has: (wanted: ReturnType<typeof matcher>) => boolean): void {
    const unknown = words.filter(word => !has(matcher([word])));
    if (unknown.length) throw new Error(`Nothing matches ${unknown.join(', ')}`);
}

/** Windows in the groups that share a role: those of one file of samples, else those of one feature. */
export function windowGroups(wanted: (path: string) => boolean): [name: string, ids: number[]][] {
    const sources = readData<Record<number, string>>('build/windows.json');
    const groups = new Map<string, number[]>();
    for (const id of new Set([...samples.keys(), ...Object.keys(sources).map(Number)])) {
        const name = samples.get(id)?.file ?? sources[id].match(/^game\/[^/]+\//)![0];
        groups.set(name, [...(groups.get(name) ?? []), id]);
    }
    return [...groups]
        .filter(
            ([name, ids]) =>
                wanted(name) || ids.some(id => sources[id] && (wanted(sources[id]) || wanted(sources[id].replace('/late/', '/')))),
        )
        .flatMap(([name, ids]) =>
            Array.from({ length: Math.ceil(ids.length / WINDOWS_A_PAGE) }, (_, i): [string, number[]] => [
                name,
                ids.slice(i * WINDOWS_A_PAGE, (i + 1) * WINDOWS_A_PAGE),
            ]),
        );
}

export function wayJobs(wanted: (path: string) => boolean): Job[] {
    return ways.flatMap(({ file, name, role, commands, second, web, page, signedOut, afterReload }, index) => {
        const run = async (session: Session) => {
            await session.task('way', index, 'play');
            await session.collectFaults();
            if (!afterReload || session.faults.size) return;
            await session.load();
            await session.task('way', index, 'afterReload');
        };
        return wanted(`${file}: ${name}`)
            ? [{ name: `${file}: ${name}`, options: { role, commands, second, web, page, signedOut }, run }]
            : [];
    });
}

/** Looks at windows and, on a phone, taps all that they hold; then they must show what a fresh page shows. */
export function sweepJobs(wanted: (path: string) => boolean, web: boolean): Job[] {
    return windowGroups(wanted).map(([name, ids]) => ({
        name: `${name}: windows ${ids.join(' ')}${web ? ', wide' : ''}`,
        options: { web },
        async run(session) {
            await session.task('sweep', ids, web);
            await session.collectFaults();
            if (!web && !session.faults.size) await compare(session, ids);
        },
    }));
}

/** Works through a list, a few entries side by side. */
export async function sideBySide<T>(list: T[], work: (entry: T) => Promise<void>): Promise<void> {
    const waiting = [...list];
    await Promise.all(
        Array.from({ length: PAGES }, async () => {
            while (waiting.length) await work(waiting.shift()!);
        }),
    );
}
