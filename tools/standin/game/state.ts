import type { Role } from '../store';
import type { Connection, Sent, SubOpOf } from './Connection';
import type { Realm } from './Realm';
import { Registry } from './Registry';

const names = new Registry<string, true>(name => `The ${name} is declared twice`);

function stateIn<T>(kept: Record<string, unknown>, name: string, initial: () => T): T {
    return (kept[name] ??= initial()) as T;
}

/**
 * Declares what a feature keeps in each role, as plain JSON data: `const mails = roleState('mail', () => [] as Mail[])`, then `mails(c)`.
 * Changes to it are saved without further ado.
 */
export function roleState<T extends object>(name: string, initial: (c: Connection) => T): (c: Connection) => T {
    names.set(`roleState '${name}'`, true);
    return c => stateIn(c.role.features, name, () => initial(c));
}

/** The same for what all players of a server share. */
export function serverState<T extends object>(name: string, initial: (r: Realm) => T): (r: Realm) => T {
    names.set(`serverState '${name}'`, true);
    return r => stateIn(r.store.sharedOf(r.serverId), name, () => initial(r));
}

const daily: string[] = [];

const renewedEach =
    (period: 'day' | 'week') =>
    <T extends object, K extends object = {}>(
        name: string,
        initial: (c: Connection, last?: T & K) => T,
        lasting?: (c: Connection) => K,
    ): ((c: Connection) => T & K) => {
        const kept = roleState<{ period: number; value?: T & K }>(name, () => ({ period: 0 }));
        if (period === 'day') daily.push(name);
        return c => {
            const state = kept(c),
                now = c.store.clock[period];
            if (state.period !== now) {
                const fresh = initial(c, state.value);
                Object.assign(state, { period: now, value: lasting ? { ...lasting(c), ...state.value, ...fresh } : fresh });
            }
            return state.value!;
        };
    };

/**
 * Like `roleState`, but it begins anew each day by itself, also while the player is away: `dailyState('signIn', () => ({ taken: 0 }))`.
 * What belongs to the same state and outlasts the day stands in a further function: `() => ({ total: 0 })`.
 */
export const dailyState = renewedEach('day');
/** The same for each week, from Monday on. */
export const weeklyState = renewedEach('week');

/** Older builds kept some daily states without their day: then they are of the day on which the role last played. */
export function dateStates({ features, day }: Role): void {
    for (const name of daily) {
        const value = features[name];
        if (value && !('period' in (value as object))) features[name] = { period: day, value };
    }
}

const tellers: ((c: Connection) => void)[] = [];

/** When a player is told of changes: for what takes more than one message. */
export const onTell = (teller: (c: Connection) => void): void => void tellers.push(teller);

/**
 * Declares the message that tells a player of a state: `tells(MsgML, 170, (c, tell) => tell(bosses(c).nextTime))`. It goes out at his
 * login, and whenever a request, the clock or somebody else has changed what it says; nothing else needs to send it. A state of several
 * such messages calls `tell` for each. Returns what answers a request for the state, changed or not.
 */
export function tells<M extends object, N extends SubOpOf<M>>(
    owner: M,
    op: N,
    state: (c: Connection, tell: (...values: Sent<M, N>) => void) => void,
): (c: Connection) => void {
    const number = tellers.length;
    const send = (c: Connection, isAsked: boolean) => {
        let place = 0;
        state(c, (...values) => c.sendState(`${number}/${place++}`, isAsked, owner, op, values));
    };
    onTell(c => send(c, false));
    return c => send(c, true);
}

export const tellChanges = (c: Connection): void => tellers.forEach(tell => tell(c));
