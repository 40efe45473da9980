import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { WebSocketServer, type WebSocket } from 'ws';
import { InBuffer, WsCallback } from '#core';
import { MSG_TYPE, MsgML } from '#game';
import { TEXT } from '#texts';
import { GALLERY } from '../gallery/build';
import { ChatService } from './chatService';
import { answers, nameOf } from './game/answers';
import { Connection } from './game/Connection';
import { afterRequest } from './game/hooks';
import { onPaid } from './game/items';
import { seeded } from './game/random';
import { realmOf, SERVERS, type Realm } from './game/Realm';
import { checkRegistered } from './game/Registry';
import { passTime } from './game/role';
import { passServerTime } from './game/schedule';
import { loadTables } from './game/tables';
import { refuse } from './game/refuse';
import { dateStates, tellChanges } from './game/state';
import { onTalk } from './game/talk';
import { account } from './http/account';
import { crossServer } from './http/crossServer';
import { data } from './http/data';
import { serveFile, serveText } from './http/files';
import type { Service } from './http/services';
import { texts } from './http/texts';
import { serveWatched } from './http/watched';
import { platformFile } from './platforms/pages';
import { platformServices } from './platforms/services';
import './replies';
import { Store } from './store';

export interface Options {
    host?: string;
    port?: number;
    /** Folder of the built page. */
    dist?: string;
    /** Keeps accounts and progress; without it they end with the process. */
    file?: string;
    /** The store begins with this state of another one. */
    state?: string;
    /** New accounts are sent to a server by themselves. */
    fresh?: boolean;
    /** Pages load again when the game has been built again, and sign in without a password. */
    watch?: boolean;
    /** New roles begin as veterans. */
    veteran?: boolean;
    /** Makes chance repeat itself. */
    seed?: number;
    /** The machine's time in ms; a test lets it stand still. */
    time?: () => number;
    /** Takes the text frames by which a test speaks past the game. */
    onText?: (c: Connection, text: string) => void;
    /** Told of requests without an answer, and of answers that throw. */
    onFault?: (text: string) => void;
}

const MAX_FORM = 65536;
/** A player whose connection is lost may come back for so long without a new login. */
const KEPT_SECONDS = 180;
const CHAT_PATH = '/chat';
/** A client's packet has at most 1024 bytes. */
const MAX_FRAME = 4096;

/** Key of the request for a battle's award. */
const BATTLE_AWARD = `${MsgML.CreateBattleAwardReq.type}/${MsgML.CreateBattleAwardReq.op}`;

/** Before its login a socket may only ask for one. */
const BEFORE_LOGIN: readonly number[] = [MSG_TYPE.Login, MSG_TYPE.Reconnect];

/** Page, web services and game server of one machine, on one port. */
export class StandIn {
    readonly store: Store;
    readonly random: () => number;
    readonly realms: readonly Realm[];
    readonly connections = new Set<Connection>();
    /** Session of each account's last login. */
    readonly sessions = new Map<number, string>();
    /** Hears and says nothing, as a server that hangs. */
    silent = false;
    /** Does what it is asked for, but its answers get lost. */
    mute = false;
    /** Only this account is served so; without one, all are. */
    cutOff?: string;

    private readonly services: Record<string, Service> = { ...account, ...data, ...texts, ...platformServices };
    private readonly ticker = setInterval(() => this.passTime(), 1000).unref();
    private willTell = false;
    private readonly told = new Set<string>();
    private readonly http = createServer((request, response) => void this.onRequest(request, response));
    readonly chat = new ChatService(this);
    private readonly sockets = new WebSocketServer({ server: this.http, maxPayload: MAX_FRAME });

    constructor(readonly options: Options) {
        checkRegistered();
        loadTables();
        this.random = seeded(options.seed ?? Date.now());
        this.store = new Store(options.file, options.time, options.state);
        this.realms = SERVERS.map(({ id }) => realmOf(this, id));
        for (const { id } of SERVERS) for (const { roles } of this.store.playersOf(id)) dateStates(roles[id]);
        this.sockets.on('connection', (socket, { url, headers }) =>
            url === CHAT_PATH ? this.chat.welcome(socket, headers.host ?? '') : this.onSocket(socket),
        );
        this.sockets.on('error', () => {});
        // What was due while this program didn't run.
        this.passTime();
    }

    listen(): Promise<void> {
        const { port = 8080, host = '127.0.0.1' } = this.options;
        return new Promise((done, fail) => this.http.once('error', fail).listen(port, host, done));
    }

    get port(): number {
        return (this.http.address() as AddressInfo).port;
    }

    async close(): Promise<void> {
        clearInterval(this.ticker);
        this.store.close();
        this.drop();
        this.http.closeAllConnections();
        await new Promise(done => this.http.close(done));
    }

    /** Breaks every game socket, or an account's, once what was sent has arrived. */
    drop(account?: string): void {
        for (const c of this.connections) {
            if (account && c.account?.name !== account) continue;
            c.confirm(Infinity);
            c.socket?.terminate();
        }
        if (!account) this.chat.drop();
    }

    isCutOff(c: Connection): boolean {
        return !this.cutOff || c.account?.name === this.cutOff;
    }

    /** Everyone whose role is in the game. */
    players(): Connection[] {
        return [...this.connections].filter(c => c.account && c.role);
    }

    /** Puts the clock forward, and does for every server and player what has become due. */
    passTime(seconds = 0): void {
        this.store.clock.advance(seconds);
        for (const c of this.connections)
            if (c.lostAt && (c.missedTooMuch || this.store.clock.now > c.lostAt + KEPT_SECONDS)) this.connections.delete(c);
        this.catchUp();
        this.tellAll();
    }

    private catchUp(): void {
        for (const realm of this.realms) this.guarded(() => passServerTime(realm));
        for (const c of this.players()) this.guarded(() => passTime(c));
    }

    private tellAll(): void {
        for (const c of this.players()) if (c.isInGame) this.guarded(() => tellChanges(c));
    }

    /** Once for all requests that came together, in one frame with their answers. */
    private tellSoon(): void {
        if (this.willTell) return;
        this.willTell = true;
        queueMicrotask(() => {
            this.willTell = false;
            this.tellAll();
        });
    }

    /** An account plays on one socket at a time. */
    leaveOthers(mine: Connection, say: (other: Connection) => void): void {
        for (const other of this.connections) {
            if (other === mine || other.account !== mine.account) continue;
            say(other);
            other.account = undefined;
            if (other.lostAt) this.connections.delete(other);
        }
    }

    private onSocket(socket: WebSocket): void {
        let c = new Connection(this, socket);
        this.connections.add(c);
        const frames = new WsCallback(r => {
            this.onPacket(c, r);
            c = c.heir ?? c;
        });
        socket.on('message', (frame: Buffer, isBinary) =>
            isBinary ? frames.processMsg(frame, frame.length) : this.options.onText?.(c, String(frame)),
        );
        socket.on('pong', frame => c.confirm(Number(frame)));
        socket.on('close', () => {
            if (c.socket !== socket) return;
            if (c.account && c.role) c.lostAt = this.store.clock.now;
            else this.connections.delete(c);
        });
        socket.on('error', () => socket.terminate());
    }

    private onPacket(c: Connection, r: InBuffer): void {
        if (this.silent && this.isCutOff(c)) return;
        r.popUint16();
        const type = r.popUint16();
        if (!c.account && !BEFORE_LOGIN.includes(type)) return c.socket?.close();
        // What was due before the request comes before its answer, also within the ticker's second.
        this.catchUp();
        this.tellSoon();
        this.guarded(() => {
            if (type === MSG_TYPE.Talk) onTalk(c, r);
            else this.answer(c, `${type}/${r.popUint8()}`, r);
            if (c.account && c.role) afterRequest.run(c);
            this.store.changed();
        });
    }

    private answer(c: Connection, key: string, r: InBuffer): void {
        const answer = answers.get(key);
        if (!answer) return this.tellOnce(`Nothing answers ${nameOf(key)}: see tools/standin/replies`);
        const { told, waiting } = c;
        c.request = key;
        try {
            answer.act(c, ...answer.fields.map(f => f.read(r)));
            if (!answer.comesLast) c.putFirst(answer.replies, waiting);
        } finally {
            c.request = '';
        }
        // The client's own rules let nobody get here unless something has changed meanwhile.
        if (answer.costs && c.told === told) refuse(c, TEXT.stateChanged);
    }

    /** A reply that answers no question must be declared as a push. */
    checkAnswer(request: string, reply: string): void {
        if (answers.get(request)?.replies.includes(reply)) return;
        this.tellOnce(
            `${reply} goes out ${request ? `for ${nameOf(request)}` : 'unasked'}: name it by \`answeredBy\`, or declare it by \`push\``,
        );
    }

    /** A fault in one answer is told, and the others play on. */
    guarded(run: () => void): void {
        try {
            run();
        } catch (e) {
            (this.options.onFault ?? console.error)((e as Error).stack ?? String(e));
        }
    }

    tellOnce(fault: string): void {
        if (this.told.has(fault)) return;
        this.told.add(fault);
        (this.options.onFault ?? console.log)(fault);
    }

    private async onRequest(request: IncomingMessage, response: ServerResponse): Promise<void> {
        try {
            const host = request.headers.host ?? `127.0.0.1:${this.port}`,
                { pathname, searchParams } = new URL(request.url ?? '/', `http://${host}`);
            const service = this.services[pathname] ?? crossServer(pathname);
            if (this.options.watch && (await serveWatched(pathname, request, response))) return;
            const made = await platformFile(pathname, searchParams);
            if (made) serveText(pathname, made, response);
            else if (service) {
                const body = await readBody(request),
                    fields = Object.fromEntries([...searchParams, ...new URLSearchParams(body)]);
                const reply = service({
                    fields,
                    body,
                    players: this.players(),
                    realms: this.realms,
                    host,
                    secure: request.headers['x-forwarded-proto'] === 'https',
                    store: this.store,
                    fresh: !!this.options.fresh,
                    watch: !!this.options.watch,
                });
                const isText = typeof reply === 'string';
                response.writeHead(200, {
                    'Content-Type': isText ? 'text/plain; charset=utf-8' : 'application/json',
                    'Cache-Control': 'no-store',
                    // The page may come from another host.
                    'Access-Control-Allow-Origin': '*',
                });
                response.end(isText ? reply : JSON.stringify(reply));
            } else {
                const path = decodeURIComponent(pathname);
                for (const dir of [GALLERY, this.options.dist ?? 'dist']) if (await serveFile(dir, path, request, response)) return;
                response.writeHead(404).end();
            }
        } catch {
            if (!response.headersSent) response.writeHead(400);
            response.end();
        }
    }
}

async function readBody(request: IncomingMessage): Promise<string> {
    const pieces: Buffer[] = [];
    let size = 0;
    for await (const piece of request) {
        size += piece.length;
        if (size > MAX_FORM) throw new Error('The form is too long');
        pieces.push(piece);
    }
    return Buffer.concat(pieces).toString();
}

onPaid(({ request, standIn }) => {
    // A fight's price is taken with its award, which can be had only once.
    if (request && request !== BATTLE_AWARD && !answers.get(request)!.costs)
        standIn.tellOnce(`${nameOf(request)} takes something from the player: declare it by \`payments\`, not \`requests\``);
});

/** Starts the stand-in; port 0 takes a free one. */
export async function start(options: Options = {}): Promise<StandIn> {
    const standIn = new StandIn(options);
    await standIn.listen();
    return standIn;
}
