import { nameOfWindow } from './Play';
import { mayDiffer } from './plays';
import type { Session } from './Session';
import type { Signatures } from './signature';
import type { Pace, Traces } from './stall';

interface Question {
    about: string;
    ask: (session: Session, ids: number[]) => Promise<void>;
}

/** What a window says while it has nothing to show. */
const NOTHING = /暫無|還沒有|沒有|尚無|無人|未上榜|虛位以待/;
const MOST_LINES = 12;
/** Looks at a difference, each on a page of its own. */
const FRESH_PAGES = 3;

/** What each window can be asked. */
export const QUESTIONS: Record<string, Question> = {
    reload: {
        about: 'after all controls were tapped, does it show what a freshly loaded page shows?',
        async ask(session, ids) {
            await session.task('live', ids);
            await compare(session, ids);
        },
    },
    day: {
        about: 'the same once midnight has passed',
        async ask(session, ids) {
            await session.task('signatures', ids);
            await session.task('nextDay');
            await compare(session, ids);
        },
    },
    account: {
        about: 'does the next account on the same page find what a fresh page shows him?',
        async ask(session, ids) {
            await session.task('live', ids);
            await session.task('nextAccount');
            await compare(session, ids, 'bob');
        },
    },
    silence: {
        about: 'before the server has answered, does it claim that there is nothing?',
        async ask(session, ids) {
            const answered = await session.task('signatures', ids);
            // From here on the server's state holds what the samples did.
            await session.loadFrom(session.state, 0, 'alice');
            await session.task('silence');
            const silent = await session.task('signatures', ids);
            for (const id of ids) {
                const answers = new Set(Object.values(answered[id]));
                for (const [place, text] of Object.entries(silent[id]))
                    if (NOTHING.test(text) && !answers.has(text))
                        session.faults.add(`Window ${nameOfWindow(id)} says too early ${place}: "${text}"`);
            }
        },
    },
    prices: {
        about: 'when nothing but premium money is left to pay with, does each tap take the price that it names?',
        ask: (session, ids) => session.task('payPremium', ids),
    },
    twice: {
        about: 'do two taps before the answer, or before it shows, cost what one tap costs, and is the second not refused?',
        ask: (session, ids) => session.task('payTwice', ids),
    },
    double: {
        about: 'does a double tap leave what a single one leaves?',
        ask: (session, ids) => session.task('tapTwice', ids),
    },
    hasty: {
        about: 'do eight taps on and on at one place pay for something that the first has not meant?',
        ask: (session, ids) => session.task('tapHastily', ids),
    },
    lost: {
        about: 'when a tap has lost its request with the connection, does the next one work?',
        ask: (session, ids) => session.task('loseRequests', ids, true),
    },
    unheard: {
        about: 'the same when the server never answers it, while the connection stands',
        ask: (session, ids) => session.task('loseRequests', ids, false),
    },
    aged: {
        about: 'half an hour after it and others were closed, are it and its tabs as they were?',
        ask: (session, ids) => session.task('age', ids),
    },
    scroll: {
        about: 'do lists stay where the player scrolled them, and begin anew with other content?',
        ask: (session, ids) => session.task('scroll', ids),
    },
    follow: { about: 'while it is open, does it follow what the player gains?', ask: (session, ids) => session.task('followGains', ids) },
    absent: {
        about: 'when its files can be had only after ten seconds, does it come whole?',
        ask: (session, ids) => session.task('withholdFiles', ids, { seconds: 10 }),
    },
    gone: {
        about: 'when its files never come, can the player leave it, and open it later?',
        ask: (session, ids) => session.task('withholdFiles', ids, { seconds: 10, isEndless: true }),
    },
    hung: {
        about: 'when the first requests for its files are never answered, does it come all the same?',
        ask: (session, ids) => session.task('withholdFiles', ids, { seconds: 10, hangs: true }),
    },
    stall: {
        about: 'after a tap and a frame of 1.5 s, does it come to rest as on a smooth page?',
        ask: (session, ids) => stall(session, ids, 'long', 1500),
    },
    hidden: {
        about: 'the same when the page is hidden for 20 s',
        ask: (session, ids) => stall(session, ids, 'hidden', 20_000),
    },
    paused: {
        about: 'the same on a phone, whose game pauses meanwhile',
        ask: (session, ids) => stall(session, ids, 'paused', 20_000),
    },
    noise: { about: 'does it bear answers full of nonsense?', ask: (session, ids) => session.task('makeNoise', ids, 1) },
};

/**
 * Compares what the windows show with what they show on fresh pages. For these the server goes back to where it was, so that what the
 * samples do happens again. On each page chance is another and it is a minute later, so that what goes on by itself differs there too.
 */
export async function compare(session: Session, ids: number[], account = 'alice'): Promise<void> {
    // The first look may itself change things, or mark them as seen, so it doesn't count.
    await session.task('signatures', ids);
    const { state } = session,
        lived = await session.task('signatures', ids);
    const fresh = async (seed: number): Promise<Signatures> => {
        await session.loadFrom(state, seed, account);
        return session.task('signatures', ids);
    };
    const first = await fresh(0);
    let differing = ids.flatMap(id =>
        [...new Set([...Object.keys(lived[id]), ...Object.keys(first[id])])]
            .filter(key => lived[id][key] !== first[id][key] && !mayDiffer(id, key))
            .map(key => ({ id, key })),
    );
    for (let seed = 1; differing.length && seed < FRESH_PAGES; seed++) {
        const next = await fresh(seed);
        differing = differing.filter(({ id, key }) => next[id][key] === first[id][key]);
    }
    for (const id of ids) {
        const found = differing
            .filter(it => it.id === id)
            .map(({ key }) => `${key}: "${lived[id][key] ?? ''}", on a fresh page "${first[id][key] ?? ''}"`);
        if (found.length) session.faults.add(`Window ${nameOfWindow(id)}\n${found.slice(0, MOST_LINES).join('\n')}`);
    }
}

type Taps = [control: string, traces: Traces][];

/** Compares what each tap leaves with what the same tap leaves on a smooth page. What another chance brings there, too, is no fault. */
async function stall(session: Session, ids: number[], pace: Pace, stallMs: number): Promise<void> {
    const { state } = session;
    const run = async (ids: number[], pace: Pace, seed = 0) => {
        await session.loadFrom(state, seed, 'alice');
        const taps = await session.task('stall', ids, pace, stallMs);
        return new Map(ids.map((id, i) => [id, taps[i]]));
    };
    const smooth = [await run(ids, 'smooth')],
        stalled = await run(ids, pace),
        found = (id: number) =>
            differences(
                id,
                stalled.get(id)!,
                smooth.flatMap(it => (it.has(id) ? [it.get(id)!] : [])),
            );
    let named = ids.filter(id => found(id).length);
    for (let seed = 1; named.length && seed < FRESH_PAGES; seed++) {
        smooth.push(await run(named, 'smooth', seed));
        named = named.filter(id => found(id).length);
    }
    // What one window has begun, such as automatic fights, goes on in the next: the last word has a page of its own.
    for (const id of ids.length > 1 ? named : []) {
        smooth.push(await run([id], 'smooth'));
        stalled.set(id, (await run([id], pace)).get(id)!);
    }
    for (const id of named)
        if (found(id).length) session.faults.add(`Window ${nameOfWindow(id)}\n${found(id).slice(0, MOST_LINES).join('\n')}`);
}

/** What taps leave on a page that stalls, and on none of the smooth ones. */
function differences(id: number, stalled: Taps, smooth: Taps[]): string[] {
    const found: string[] = [],
        pages = smooth.map(it => new Map(it)),
        /** Places that change by themselves. */
        restless = new Set(smooth.flat().flatMap(([, traces]) => Object.keys(traces)));
    for (const key of new Set([...stalled, ...smooth[0]].map(it => it[0]))) {
        const traces = new Map(stalled).get(key),
            usual = pages.map(it => it.get(key)).filter(it => !!it),
            name = key.replace(/\/\S+ /g, '/');
        if (key === 'failed') {
            found.push((traces ?? usual[0]).fault);
            continue;
        }
        if (!traces || !usual.length) {
            if (!mayDiffer(id, name) && pages.every(it => it.has(key) === !traces))
                found.push(`${name}: ${traces ? 'only' : 'not'} there to tap`);
            continue;
        }
        for (const place of new Set([traces, ...usual].flatMap(it => Object.keys(it)))) {
            const isState = /^(paid$|fought$|opened )/.test(place);
            if (
                mayDiffer(id, place) ||
                (isState
                    ? usual.some(it => it[place] === traces[place] || (place !== 'fought' && it.fought !== traces.fought))
                    : restless.has(place))
            )
                continue;
            found.push(`${name}: ${place} ${traces[place] ?? 'not'}${isState ? `, smooth ${usual[0][place] ?? 'not'}` : ''}`);
        }
    }
    return found;
}
