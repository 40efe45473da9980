import type { Connection } from '../game/Connection';
import type { Realm } from '../game/Realm';
import type { Store } from '../store';

/** One request to a web service. */
export interface Call {
    /** Fields of the address and of the form together. */
    fields: Record<string, string>;
    body: string;
    /** Everyone whose role is in the game. */
    players: Connection[];
    /** The servers of the list. */
    realms: readonly Realm[];
    /** Host and port as the caller knows this server. */
    host: string;
    secure: boolean;
    store: Store;
    /** New accounts are told no last server and are sent to one by themselves. */
    fresh: boolean;
    /** A player who reloads the page after a change needs no password. */
    watch: boolean;
}

/** What answers an address: a record that becomes JSON, or a text. */
export type Service = (call: Call) => object | string;

export const OK = { code: 1 };
export const REFUSED = { code: 2 };
