import type { Store } from '../store';
import type { StandIn } from '../server';

/** The servers of the list. */
export const SERVERS = [
    { id: 1, name: '晨曦' },
    { id: 2, name: '暮光' },
];

/** One server with all that its players share, whoever plays. Every `Connection` is the realm of its player too. */
export interface Realm {
    readonly standIn: StandIn;
    readonly store: Store;
    readonly serverId: number;
    /** The server's time in seconds. */
    readonly now: number;
    /** The only source of chance, so that a test can seed it. */
    readonly random: () => number;
}

export function realmOf(standIn: StandIn, serverId: number): Realm {
    const { store, random } = standIn;
    return {
        standIn,
        store,
        serverId,
        random,
        get now() {
            return store.clock.now;
        },
    };
}
