import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { GEqpAttr } from '#game';
import { Clock } from './game/Clock';

export interface Item {
    uid: number;
    type: number;
    count: number;
    time: number;
    /** Attributes of its own, by id. */
    attrs?: Record<number, number>;
    /** The attributes of god equipment. */
    godAttrs?: Pick<GEqpAttr, 'id' | 'star' | 'quality' | 'eType' | 'val'>[];
    /** Copies that are worn and so can't be spent. The feature that puts them on keeps it. */
    worn?: number;
}

/** A card with its attributes by their ids. */
export interface Card {
    ID: number;
    TypeID: number;
    mainType: number;
    /** What the player has called it. */
    name?: string;
    [attr: number]: number;
}

/** A player's role on one server. */
export interface Role {
    id: number;
    name: string;
    /** Attributes by id, as the role record carries them. */
    attrs: Record<number, number>;
    cards: Card[];
    items: Item[];
    /** Small numbers that the client keeps here. */
    userData: Record<number, number>;
    /** What the files of the features remember, each under its own name. */
    features: Record<string, unknown>;
    /** The server's day on which it last played. */
    day?: number;
}

export interface Account {
    uid: number;
    name: string;
    salt: string;
    hash: string;
    /** Server played last; 0 for none. */
    server: number;
    /** Follows the official account on its platform. */
    follows?: boolean;
    roles: Record<number, Role>;
}

interface Data {
    /** When the servers opened, in ms. */
    opened: number;
    /** When they merged, in ms. */
    merged?: number;
    /** How far the server's clock is ahead of the machine's, in ms. */
    ahead: number;
    /** What the players of each server share, by feature. */
    servers: Record<number, Record<string, unknown>>;
    lastUid: number;
    lastItem: number;
    accounts: Record<string, Account>;
}

/** Milliseconds from a change until it is written, and until a failed writing is tried again. */
const SAVE_DELAY = 500,
    RETRY_DELAY = 10_000;

/** A reason why the stand-in can't start that its user can mend; the message says how. */
export class SetupError extends Error {}

const isRecord = (value: unknown): value is Record<string, any> => !!value && typeof value === 'object' && !Array.isArray(value);

function readState(file: string): Partial<Data> {
    try {
        const data: unknown = JSON.parse(readFileSync(file, 'utf8'));
        if (isRecord(data) && isRecord(data.accounts) && Object.values(data.accounts).every(a => isRecord(a?.roles))) return data;
        throw new Error('it holds no list of accounts');
    } catch (e) {
        throw new SetupError(
            `${file} can't be read: ${(e as Error).message}. It was left as it is. Repair it, or move it away to start without accounts.`,
        );
    }
}

const unwritable = (file: string, e: unknown) =>
    `${file} can't be written: ${(e as Error).message}. Check the rights of its directory and the free space.`;

/** Names the process that has the file. */
const claimOf = (file: string) => `${file}.pid`;

/** Two processes would overwrite each other's players. */
function claim(file: string): void {
    const note = claimOf(file),
        owner = existsSync(note) ? Number(readFileSync(note, 'utf8')) : 0;
    if (owner && owner !== process.pid && isRunning(owner))
        throw new SetupError(
            `Another stand-in (process ${owner}) keeps its players in ${file}. Play on that one, or end it first. If there is none, remove ${note}.`,
        );
    try {
        mkdirSync(dirname(file), { recursive: true });
        writeFileSync(note, String(process.pid));
    } catch (e) {
        throw new SetupError(unwritable(file, e));
    }
}

function isRunning(pid: number): boolean {
    try {
        return process.kill(pid, 0);
    } catch {
        return false;
    }
}

/** Accounts and roles in one JSON file; without a file name they last as long as the process. */
export class Store {
    private readonly data: Data;
    readonly clock: Clock;
    /** Tokens of this run's logins, by account id. */
    private readonly tokens = new Map<number, string>();
    private timer?: NodeJS.Timeout;

    constructor(
        private readonly file?: string,
        time = Date.now,
        state?: string,
    ) {
        this.data = { opened: time(), ahead: 0, servers: {}, lastUid: 10000, lastItem: 0, accounts: {} };
        this.clock = new Clock(this.data, time);
        if (file && existsSync(file)) Object.assign(this.data, readState(file));
        if (state) Object.assign(this.data, JSON.parse(state));
        if (file) claim(file);
        // Without a prototype "__proto__" is a name like any other.
        this.data.accounts = Object.assign(Object.create(null), this.data.accounts);
    }

    /** All that is kept, as it is now; another store can begin with it. */
    get state(): string {
        return JSON.stringify(this.data);
    }

    get opened(): number {
        return this.data.opened;
    }

    sharedOf(server: number): Record<string, unknown> {
        return (this.data.servers[server] ??= {});
    }

    byId(uid: number): Account | undefined {
        return Object.values(this.data.accounts).find(a => a.uid === uid);
    }

    /** The accounts that have a role on a server. */
    playersOf(server: number): Account[] {
        return Object.values(this.data.accounts).filter(a => a.roles[server]);
    }

    /** False for a name that is taken or empty. `like` is an account with the same password, which saves the slow hashing. */
    create(name: string, password: string, like?: Account): boolean {
        name = name.trim();
        if (!name || name.length > 64 || !password || this.find(name)) return false;
        const salt = like?.salt ?? randomBytes(16).toString('hex');
        this.data.accounts[key(name)] = {
            uid: ++this.data.lastUid,
            name,
            salt,
            hash: like?.hash ?? hash(password, salt),
            server: 0,
            roles: {},
        };
        this.changed();
        return true;
    }

    /** The account and a fresh token, for the right password. */
    login(name: string, password: string, isTrusted = false): { account: Account; token: string } | null {
        const account = this.find(name);
        if (!account || !(isTrusted || same(hash(password, account.salt), account.hash))) return null;
        const token = randomBytes(16).toString('hex');
        this.tokens.set(account.uid, token);
        return { account, token };
    }

    /** The account that a token of its last login opens. */
    open(uid: number, token: string): Account | null {
        const known = this.tokens.get(uid);
        return known && same(known, token) ? (this.byId(uid) ?? null) : null;
    }

    isNameTaken(server: number, name: string): boolean {
        return Object.values(this.data.accounts).some(a => a.roles[server]?.name === name);
    }

    newItemId(): number {
        return ++this.data.lastItem;
    }

    /** Something was changed: it is written soon. */
    changed(): void {
        if (this.file) this.timer ??= setTimeout(() => this.save(), SAVE_DELAY);
    }

    /** Written beside the old file and then put in its place, so that a crash leaves one of them whole. */
    save(): void {
        if (!this.timer) return;
        clearTimeout(this.timer);
        this.timer = undefined;
        try {
            writeFileSync(`${this.file}.new`, JSON.stringify(this.data, null, 1), { mode: 0o600 });
            renameSync(`${this.file}.new`, this.file!);
        } catch (e) {
            console.error(`${unwritable(this.file!, e)} Play goes on, and it is tried again.`);
            this.timer = setTimeout(() => this.save(), RETRY_DELAY);
        }
    }

    /** Writes what has changed, and leaves the file to others. */
    close(): void {
        this.save();
        clearTimeout(this.timer);
        if (this.file) rmSync(claimOf(this.file), { force: true });
    }

    find(name: string): Account | undefined {
        return this.data.accounts[key(name)];
    }
}

const key = (name: string) => name.toLowerCase();
const hash = (password: string, salt: string) => scryptSync(password, salt, 32).toString('hex');

function same(a: string, b: string): boolean {
    const x = Buffer.from(a),
        y = Buffer.from(b);
    return x.length === y.length && timingSafeEqual(x, y);
}
