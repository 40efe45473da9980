// The chat of all servers: gate and connector in one, on sockets of their own.
import type { WebSocket } from 'ws';
import { md5 } from '#core';
import { CHAT_OK, CHAT_ROUTE, packFrame, unpackFrame, type CF_Msg_Info, type ChatFrame } from '#late';
import type { Connection } from './game/Connection';
import { findPeople } from './game/people';
import { playerOf, type Player } from './game/players';
import { SERVERS } from './game/Realm';
import { eachServerMinute } from './game/schedule';
import { chatter, phrase } from './game/smallTalk';
import { roleState, serverState } from './game/state';
import { mayTalk } from './game/talk';
import type { StandIn } from './server';

const REFUSED = 500;
/** Lines that a client may ask for. */
const KEPT = 20;
const CHATTER_MINUTES = 7;

interface Line extends CF_Msg_Info {
    id: number;
}

/** All lines are kept with the first server. */
const history = serverState('crossChat', () => ({ last: 0, lines: [] as Line[] }));
/** A role has paid for its next line. */
export const paidLines = roleState('crossChat', () => ({ isPaid: false }));

/** What the client and this service know of each other. */
interface Guest {
    socket: WebSocket;
    token: string;
    /** The connection of the player who has entered. */
    role?: Connection;
    receives: boolean;
}

export class ChatService {
    private readonly guests = new Set<Guest>();

    constructor(private readonly standIn: StandIn) {}

    /** @param host as the client reached it */
    welcome(socket: WebSocket, host: string): void {
        const guest: Guest = { socket, token: '', receives: false };
        this.guests.add(guest);
        socket.on('message', (frame: Buffer, isBinary) => {
            // A test waits until all has been answered.
            if (!isBinary) return void setImmediate(() => socket.send('done'));
            this.standIn.guarded(() => this.answer(guest, unpackFrame(frame), host));
        });
        socket.on('close', () => this.guests.delete(guest));
        socket.on('error', () => socket.terminate());
    }

    /** Breaks all connections. */
    drop(): void {
        for (const { socket } of this.guests) socket.terminate();
    }

    /** Adds a line for all who listen. */
    say(player: Player, content: string): void {
        const kept = history(this.standIn.realms[0]),
            line: Line = {
                id: ++kept.last,
                name: player.name,
                content,
                vip: player.vip,
                lookface: player.look,
                gs: player.server,
                userid: player.id,
            };
        kept.lines = [...kept.lines, line].slice(-KEPT);
        for (const guest of this.guests) if (guest.receives) send(guest, { push: 'onChat', body: line });
    }

    private answer(guest: Guest, { hello, beat, ask, route, body = {} }: ChatFrame, host: string): void {
        if (typeof hello === 'string') {
            guest.token = hello;
            send(guest, { hello: 1 });
        } else if (beat) send(guest, { beat });
        else if (ask && guest.token) send(guest, { answer: ask, body: this.replyTo(guest, String(route), body, host) });
    }

    private replyTo(guest: Guest, route: string, body: any, host: string): object {
        const kept = history(this.standIn.realms[0]);
        if (route === CHAT_ROUTE.queryEntry) {
            const [name, port = ''] = host.split(':');
            return { code: CHAT_OK, host: name, port };
        }
        if (route === CHAT_ROUTE.entry) {
            guest.role = this.enter(guest, body);
            return { code: guest.role ? CHAT_OK : REFUSED };
        }
        if (!guest.role) return { code: REFUSED };
        if (route === CHAT_ROUTE.startRecv) {
            guest.receives = true;
            const msgs = kept.lines.filter(it => it.id > (Number(body.id) || 0));
            // The lines come after the answer.
            setImmediate(() => send(guest, { push: 'msgList', body: { msgs } }));
        } else if (route === CHAT_ROUTE.stopRecv) guest.receives = false;
        else if (route === CHAT_ROUTE.update) return { code: CHAT_OK, id: kept.last };
        else if (route === CHAT_ROUTE.send) return { code: this.take(guest.role, String(body.content ?? '')) ? CHAT_OK : REFUSED };
        return {};
    }

    /** The player whom token and sign prove, if he plays now. */
    private enter({ token }: Guest, { uid, group, gs, vip, sign, userid }: any): Connection | undefined {
        const account = this.standIn.store.open(Number(uid), token);
        if (!account || sign !== md5(`${uid}${group}${gs}${vip}`)) return undefined;
        return this.standIn.players().find(c => c.account === account && c.role.id === Number(userid));
    }

    /** False for a line that wasn't paid, or that nobody may say. */
    private take(c: Connection, text: string): boolean {
        const credit = paidLines(c);
        if (!credit.isPaid || !mayTalk(c, text)) return false;
        credit.isPaid = false;
        this.say(playerOf(c), text);
        const other = SERVERS.find(({ id }) => id !== c.serverId)!.id,
            [listener] = findPeople(c, { server: other, online: true, level: playerOf(c).level }, 1);
        if (listener) this.say(listener, phrase(c.now, text));
        this.standIn.store.changed();
        return true;
    }
}

function send({ socket }: Guest, frame: ChatFrame): void {
    if (socket.readyState === socket.OPEN) socket.send(packFrame(frame));
}

eachServerMinute((r, minutes) => {
    const minute = Math.floor(r.now / 60) + r.serverId,
        here = findPeople(r, { online: true });
    if (minutes === 1 && minute % CHATTER_MINUTES === 0 && here.length) r.standIn.chat.say(here[minute % here.length], chatter(minute + 3));
});
