import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { WebSocketServer, type WebSocket } from 'ws';
import { InBuffer, WsCallback } from '#core';
import * as game from '#game';
import type { Answer } from './game/answers';
import { Connection } from './game/Connection';
import { account } from './http/account';
import { data, noCrossServer } from './http/data';
import { serveFile } from './http/files';
import type { Service } from './http/services';
import { texts } from './http/texts';
import { answers } from './replies';
import { onTalk } from './replies/talk';
import { Store, type Account } from './store';

export interface Options {
    host?: string;
    port?: number;
    /** Folder of the built page. */
    dist?: string;
    /** Keeps accounts and progress; without it they end with the process. */
    file?: string;
    fresh?: boolean;
}

const MAX_FORM = 65536;
/** A client's packet has at most 1024 bytes. */
const MAX_FRAME = 4096;

const { MSG_TYPE } = game;
/** Before its login a socket may only ask for one. */
const BEFORE_LOGIN: readonly number[] = [MSG_TYPE.Login, MSG_TYPE.Reconnect];

/** Page, web services and game server of one machine, on one port. */
export class StandIn {
    readonly store: Store;
    readonly connections = new Set<Connection>();
    /** Session of each account's last login. */
    readonly sessions = new Map<number, string>();
    /** Takes everything and says nothing, as a server that hangs. */
    silent = false;

    private readonly services: Record<string, Service> = { ...account, ...data, ...texts };
    private readonly byRequest = new Map<string, Answer>(answers.map(a => [`${a.type}/${a.op}`, a]));
    private readonly unanswered = new Set<string>();
    private readonly http = createServer((request, response) => void this.onRequest(request, response));
    private readonly sockets = new WebSocketServer({ server: this.http, maxPayload: MAX_FRAME });

    constructor(private readonly options: Options) {
        this.store = new Store(options.file);
        this.sockets.on('connection', socket => this.onSocket(socket));
        this.sockets.on('error', () => {});
    }

    listen(): Promise<void> {
        const { port = 8080, host = '127.0.0.1' } = this.options;
        return new Promise((done, fail) => this.http.once('error', fail).listen(port, host, done));
    }

    get port(): number {
        return (this.http.address() as AddressInfo).port;
    }

    async close(): Promise<void> {
        this.store.save();
        this.drop();
        this.http.closeAllConnections();
        await new Promise(done => this.http.close(done));
    }

    /** Breaks every game socket, as a lost network does. */
    drop(): void {
        for (const c of this.connections) c.socket.terminate();
    }

    /** Everyone whose role is in the game. */
    players(): Connection[] {
        return [...this.connections].filter(c => c.account && c.role);
    }

    accountOf(uid: number): Account | undefined {
        return this.store.byId(uid);
    }

    /** An account plays on one socket at a time. */
    leaveOthers(mine: Connection, say: (other: Connection) => void): void {
        for (const other of this.connections) {
            if (other === mine || other.account !== mine.account) continue;
            say(other);
            other.account = undefined;
        }
    }

    private onSocket(socket: WebSocket): void {
        const c = new Connection(this, socket);
        this.connections.add(c);
        const frames = new WsCallback(r => this.onPacket(c, r));
        socket.on('message', (frame: Buffer) => frames.processMsg(frame, frame.length));
        socket.on('close', () => this.connections.delete(c));
        socket.on('error', () => socket.terminate());
    }

    private onPacket(c: Connection, r: InBuffer): void {
        if (this.silent) return;
        r.popUint16();
        const type = r.popUint16();
        if (!c.account && !BEFORE_LOGIN.includes(type)) return c.socket.close();
        try {
            if (type === MSG_TYPE.Talk) return onTalk(c, r);
            const key = `${type}/${r.popUint8()}`, answer = this.byRequest.get(key);
            if (answer) answer.act(c, ...answer.fields.map(f => f.read(r)));
            else this.missAnswer(key);
        } catch (e) {
            console.error(e);
        }
    }

    /** Says once what a feature still needs here. */
    private missAnswer(key: string): void {
        if (this.unanswered.has(key)) return;
        this.unanswered.add(key);
        console.log(`No answer yet for ${nameOf(key)} (${key})`);
    }

    private async onRequest(request: IncomingMessage, response: ServerResponse): Promise<void> {
        try {
            const host = request.headers.host ?? `127.0.0.1:${this.port}`, { pathname, searchParams } = new URL(request.url ?? '/', `http://${host}`);
            const service = this.services[pathname] ?? (pathname.startsWith('/cs/') ? noCrossServer : undefined);
            if (service) {
                const fields = Object.fromEntries([...searchParams, ...new URLSearchParams(await readBody(request))]);
                const reply = service({ fields, host, secure: request.headers['x-forwarded-proto'] === 'https', store: this.store, fresh: !!this.options.fresh });
                const isText = typeof reply === 'string';
                response.writeHead(200, { 'Content-Type': isText ? 'text/plain; charset=utf-8' : 'application/json', 'Cache-Control': 'no-store' });
                response.end(isText ? reply : JSON.stringify(reply));
            } else if (!await serveFile(this.options.dist ?? 'dist', decodeURIComponent(pathname), request, response)) {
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

/** The name of a request as the client's code has it. */
function nameOf(key: string): string {
    for (const [owner, members] of Object.entries(game)) {
        if (!/^Msg[A-Z]/.test(owner)) continue;
        for (const [name, ask] of Object.entries(members as object)) if (`${ask?.type}/${ask?.op}` === key) return `${owner}.${name}`;
    }
    return 'an unknown request';
}

/** Starts the stand-in; port 0 takes a free one. */
export async function start(options: Options = {}): Promise<StandIn> {
    const standIn = new StandIn(options);
    await standIn.listen();
    return standIn;
}
