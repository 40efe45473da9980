import { clearTimeout, setTimeout } from '#engine';
import { Ins, md5, Observer, unicodeToUtf8 } from '#core';
import {
    ATTR,
    BuildSettings,
    Config,
    CS_CHAT_IS_DEBUG,
    EVT_CHAT_SERVER_ENTERED,
    EVT_CHAT_SERVER_FAILED,
    EVT_RELOGIN,
    ownAttr,
    ownName,
    VqConnectServer,
    EVT_CHAT_SERVER_LOST,
} from '#game';
import { CHAT_OK, CHAT_ROUTE, ChatSocket } from '#late';

/** The port of a gate whose address names none. */
const GATE_PORT = 3401;
/** The path of the chat service on the page's own server. */
const PATH = '/chat';
const PATIENCE_MS = 10000;

enum STATUS {
    idle = -1,
    gate = 0,
    asking = 3,
    connector = 4,
    failed = 6,
    closed = 7,
    entered = 8,
}

/** The connection to the chat of all servers: a gate names a connector, which the player enters. */
export class WssMgr {
    static get Ins(): WssMgr {
        return Ins(WssMgr);
    }

    private status = STATUS.idle;
    private socket: ChatSocket | null = null;
    private attempt = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.Disconnect, this);
        Observer.addEventListener(EVT_CHAT_SERVER_FAILED, () => this.CheckConnectSer() && this.fail(STATUS.failed), this);
    }

    /** The player is in. */
    CheckConnectSer(): boolean {
        return this.status === STATUS.entered;
    }

    GetSocket(): ChatSocket | null {
        return this.socket;
    }

    /** Begins anew at the gate, unless that is under way. */
    Connet(): void {
        if (this.status === STATUS.gate) return;
        this.Disconnect();
        this.status = STATUS.gate;
        this.open(gateAddress(), () => {
            this.status = STATUS.asking;
            this.socket!.ask(CHAT_ROUTE.queryEntry, { uid: VqConnectServer.Ins.UID }, answer => {
                if (answer?.code !== CHAT_OK) return this.fail(STATUS.failed);
                this.status = STATUS.connector;
                this.open(addressOf(String(answer.host), answer.port), () => this.enter());
            });
        });
    }

    Disconnect(): void {
        clearTimeout(this.attempt);
        this.socket?.close();
        this.socket = null;
        this.status = STATUS.idle;
    }

    private open(url: string, onReady: () => void): void {
        this.socket?.close();
        this.awaitNext();
        const onOpen = () => {
            this.awaitNext();
            onReady();
        };
        this.socket = new ChatSocket(url, VqConnectServer.Ins.TOKEN, onOpen, () => this.fail(STATUS.closed));
    }

    /** On a slow line each step takes its time. */
    private awaitNext(): void {
        clearTimeout(this.attempt);
        this.attempt = setTimeout(() => this.fail(STATUS.failed), null, PATIENCE_MS);
    }

    private enter(): void {
        const server = VqConnectServer.Ins,
            [uid, group, gs, vip] = [Number(server.UID), server.GetPKGroup2(), server.GetSvrID(), ownAttr(ATTR.vipLevel)];
        const body = {
            uid,
            name: [...unicodeToUtf8(ownName())],
            vip,
            gs,
            group,
            lookface: ownAttr(ATTR.look),
            sign: md5(`${uid}${group}${gs}${vip}`),
            userid: ownAttr(ATTR.id),
        };
        this.socket!.ask(CHAT_ROUTE.entry, body, answer => {
            if (answer?.code !== CHAT_OK) return this.fail(STATUS.failed);
            clearTimeout(this.attempt);
            this.status = STATUS.entered;
            Observer.dispatchEvent(EVT_CHAT_SERVER_ENTERED);
        });
    }

    private fail(status: STATUS): void {
        this.Disconnect();
        this.status = status;
        Observer.dispatchEvent(EVT_CHAT_SERVER_LOST);
    }
}

/** Gate and connector of the page's own server are reached alike. */
function addressOf(host: string, port: number | string): string {
    const isSecure = !CS_CHAT_IS_DEBUG && (!!BuildSettings.chatHost || Config.USE_HTTPS);
    return `${isSecure ? 'wss' : 'ws'}://${host}${port ? `:${port}` : ''}${BuildSettings.chatHost ? '' : PATH}`;
}

function gateAddress(): string {
    const host = BuildSettings.chatHost;
    return addressOf(host || globalThis.location.host, host && !/:\d+$/.test(host) ? GATE_PORT : '');
}
