import type { Connection } from './Connection';
import type { Realm } from './Realm';

/** When a listener runs among those of its hook; most need none of these. */
export const ORDER = { first: 0, items: 1, cards: 2, features: 3, last: 4 };

/**
 * A moment at which features have something to do, or a question that they answer. Calling it adds a listener; `run` calls all of them
 * and has their answers. What concerns a whole server gets a `Realm` in place of the role.
 */
export function hook<A extends unknown[] = [], Answer = void, C extends Realm = Connection>() {
    type Listener = (c: C, ...args: A) => Answer;
    const listeners: { listener: Listener; order: number }[] = [];
    const add = (listener: Listener, order = ORDER.features) => {
        listeners.push({ listener, order });
        listeners.sort((a, b) => a.order - b.order);
    };
    return Object.assign(add, { run: (c: C, ...args: A) => listeners.map(({ listener }) => listener(c, ...args)) });
}

/** Before each login, with nothing sent: give the role what it lacks, be it new or stored by an older build. */
export const beforeLogin = hook();
/** Send what the client must know before the role record. Whole states go by `tells`. */
export const atLogin = hook();
/** The server's day has changed since the role last played: set anew what no `dailyState` holds. Before a login nothing is sent. */
export const atNewDay = hook<[daysPassed: number]>();
/** Once a minute of the server's clock while the role plays. */
export const eachMinute = hook();
/** The role becomes a veteran, with nothing sent: give it enough to try everything. */
export const forVeteran = hook();
/** The role leaves a map for another. */
export const onMapLeft = hook<[map: number]>();
/** After each request and command. */
export const afterRequest = hook();
/** One of the role's attributes is about to change: send what the client must know by then. */
export const beforeAttr = hook<[id: number, value: number]>();
/** One of the role's attributes has changed. */
export const onAttr = hook<[id: number, value: number, old: number]>();
