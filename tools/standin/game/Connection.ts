import type { WebSocket } from 'ws';
import { InBuffer, OutBuffer, type Message, type Reply } from '#core';
import { messageClasses, MSG_TYPE } from '#game';
import type { Account, Role, Store } from '../store';
import type { StandIn } from '../server';
import type { Realm } from './Realm';

/** Values that a message class's reply of a sub-op reads. */
export type Sent<M, N extends number> = M extends { [K in `reply${N}`]: Reply<infer A> } ? A : never;

/** The sub-ops of the replies of a message class. */
export type SubOpOf<M> = { [K in keyof M]: K extends `reply${infer N extends number}` ? N : never }[keyof M];

/** The client takes no more packets of one frame. */
const MAX_PACKETS = 1024;
const MAX_PACKET = 65535;
/** A client that has missed more must log in again. */
const MAX_MISSED = 2000;
const PING_ECHO = 14;
/** Between an echo and what was asked for before its ping. */
const LATE_MS = 20;
let lastFrame = 0;

/** Echoes, and the time, which can't wait. */
const isPrompt = (packet: Buffer) =>
    packet.readUInt16LE(2) === MSG_TYPE.TimeSyn || (packet.readUInt16LE(2) === MSG_TYPE.DBThread && packet[4] === PING_ECHO);

/** Blocks to write in, empty again: a new one for each packet took longer than all else that the server does. */
const blocks: OutBuffer[] = [];

function written(fill: (w: OutBuffer) => void): Uint8Array<ArrayBuffer> {
    const w = blocks.pop() ?? new OutBuffer(MAX_PACKET);
    fill(w);
    const bytes = w.buffer;
    w.dataBuff.fill(0, 0, w.size);
    w.curOffset = 0;
    blocks.push(w);
    return bytes;
}

function address(w: OutBuffer, type: number): void {
    w.modifyInt16(w.size, 0);
    w.modifyInt16(type, 2);
}

let types: Map<object, number> | undefined;

function typeOf(owner: object): number {
    types ??= new Map([...messageClasses()].map(([type, it]) => [it, type]));
    // What late code adds to a message class stands before that class.
    const type = types.get(owner) ?? types.get(Object.getPrototypeOf(owner));
    if (type === undefined) throw new Error('This message class has no type');
    return type;
}

/**
 * One client's socket. Packets written in one go share a frame. Without a socket it serves to change the role of a player who isn't there.
 */
export class Connection implements Realm {
    account?: Account;
    /** The minute of the server's clock in which this player was last looked after. */
    minute = 0;
    private packets: Buffer[] = [];
    /** Answers and pushes wait until the game has seen the echoes of later pings, as no order between them is promised. */
    private late: Buffer[] = [];
    /** Those that waited already in a test's last frame. */
    private due: Buffer[] = [];
    /** The client has been told of its role. */
    isInGame = false;
    /** How many packets were made for this player. */
    told = 0;
    /** What didn't reach the client since its socket was lost. */
    private missed: Buffer[] = [];
    /** Frames that the browser hasn't confirmed yet: a dead line takes them without an error. */
    private unconfirmed: { frame: number; packets: Buffer[] }[] = [];
    private readonly lastTold = new Map<string, Buffer>();
    private isQuiet = false;
    /** The request that is being answered, by "type/sub-op". */
    request = '';
    /** When its socket was lost, in seconds. */
    lostAt = 0;
    /** The connection that this one's socket has gone to. */
    heir?: Connection;

    constructor(
        readonly standIn: StandIn,
        public socket: WebSocket | null,
        /** The server of the role, when it isn't the one that the account plays on. */
        private readonly server?: number,
    ) {}

    get store(): Store {
        return this.standIn.store;
    }

    /** The server's time in seconds. */
    get now(): number {
        return this.store.clock.now;
    }

    /** The only source of chance, so that a test can seed it. */
    get random(): () => number {
        return this.standIn.random;
    }

    /** Changes the role without telling the client. */
    quietly(change: () => void): void {
        const was = this.isQuiet;
        this.isQuiet = true;
        try {
            change();
        } finally {
            this.isQuiet = was;
        }
    }

    /** The role that plays here; only asked for after the login. */
    get role(): Role {
        return this.account!.roles[this.serverId];
    }

    /** One socket serves all servers of the list; the login names the one that is played. */
    get serverId(): number {
        return this.server ?? this.account!.server;
    }

    /** Sends what the client reads as that reply: `c.send(MsgMail, 1, 1)`. */
    send<M extends object, N extends SubOpOf<M>>(owner: M, op: N, ...values: Sent<M, N>): void {
        if (!this.isQuiet && this.socket) this.push(this.write(owner, op, values));
    }

    /** Sends what `key` stands for, if it says something else than last time or is asked for. */
    sendState<M extends object, N extends SubOpOf<M>>(key: string, isAsked: boolean, owner: M, op: N, values: Sent<M, N>): void {
        if (this.isQuiet || !this.socket) return;
        const packet = this.write(owner, op, values);
        if (!isAsked && this.lastTold.get(key)?.equals(packet)) return;
        this.lastTold.set(key, packet);
        this.push(packet);
    }

    /** The client begins anew, and knows nothing. */
    forgetTold(): void {
        this.lastTold.clear();
    }

    private write(owner: object, op: number, values: unknown[]): Buffer {
        const { fields, isPush } = (owner as Record<string, Reply<any[]>>)[`reply${op}`];
        if (this.isInGame && !isPush) this.standIn.checkAnswer(this.request, `${typeOf(owner)}/${op}`);
        const bytes = written(w => {
            w.pushBuffer(null, 4);
            w.pushUint8(op);
            fields.forEach((f, i) => f.write(w, values[i]));
            address(w, typeOf(owner));
        });
        return Buffer.from(bytes.buffer);
    }

    /** Sends a message as the client would. */
    sendMessage(message: Message): void {
        if (this.isQuiet || !this.socket) return;
        address(message.out!, message.iMsgType);
        this.push(Buffer.from(message.out!.buffer));
    }

    /** Puts the answer to a request ahead of the changes that it brings, as no order between them is promised. */
    putFirst(replies: readonly string[], since: number): void {
        const isAnswer = (packet: Buffer) => replies.includes(`${packet.readUInt16LE(2)}/${packet[4]}`),
            packets = this.packets.splice(since);
        this.packets.push(...packets.filter(isAnswer), ...packets.filter(it => !isAnswer(it)));
    }

    get waiting(): number {
        return this.packets.length;
    }

    private push(packet: Buffer): void {
        this.told++;
        this.packets.push(packet);
        if (this.packets.length === 1) queueMicrotask(() => this.flush());
        else if (this.packets.length === MAX_PACKETS) this.flush();
    }

    flush(): void {
        const { packets } = this;
        this.packets = [];
        if (!this.isInGame) return this.deliver(packets);
        this.late.push(...packets.filter(it => !isPrompt(it)));
        this.deliver(packets.filter(isPrompt));
        if (!this.standIn.options.onText) setTimeout(() => this.deliver(this.late.splice(0)), LATE_MS);
    }

    /** A frame of a test has passed. True if something waits for the next one. */
    passFrame(): boolean {
        this.deliver(this.due);
        this.due = this.late;
        this.late = [];
        return !!this.due.length;
    }

    get isLate(): boolean {
        return !!this.late.length;
    }

    private deliver(packets: Buffer[]): void {
        if (!packets.length) return;
        const { silent, mute } = this.standIn,
            isLost = (silent || mute) && this.standIn.isCutOff(this);
        if (!this.isOpen || isLost) {
            if (this.account) this.missed.push(...packets);
            return;
        }
        for (let i = 0; i < packets.length; i += MAX_PACKETS) {
            const some = packets.slice(i, i + MAX_PACKETS);
            this.unconfirmed.push({ frame: ++lastFrame, packets: some });
            this.socket!.send(Buffer.concat(some));
            this.socket!.ping(String(lastFrame));
        }
    }

    /** The browser has this frame, and all before it. */
    confirm(frame: number): void {
        this.unconfirmed = this.unconfirmed.filter(it => it.frame > frame);
    }

    get isOpen(): boolean {
        return !!this.socket && this.socket.readyState === this.socket.OPEN;
    }

    get missedTooMuch(): boolean {
        return this.missed.length > MAX_MISSED;
    }

    /** The client is back on another connection's socket: it learns what it has missed. */
    resume(on: Connection): void {
        on.heir = this;
        if (this.socket !== on.socket) this.socket?.terminate();
        this.socket = on.socket;
        this.lostAt = 0;
        this.late = [...this.unconfirmed.flatMap(it => it.packets), ...this.missed, ...this.due, ...this.late];
        this.due = [];
        this.unconfirmed = [];
        this.missed = [];
        this.flush();
    }
}

/** A record that its reader takes from the packet by itself. */
export const body = (fill: (w: OutBuffer) => void): InBuffer => new InBuffer(written(fill));
