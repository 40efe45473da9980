import { clearTimeout, setTimeout } from '#engine';
import { GrelmWSClient, MsgMgr, WSClient, WsCallback, type IWSCallback, type IWSClient, type OutBuffer } from '#core';

/** A dropped connection's socket gets this long to close before the next one opens. */
const RECONNECT_DELAY = 10;

/** The one connection to the game server. */
export class NetMgr {
    /** Connections run on the engine's socket, as in the native runtime. */
    static grelmSocket = false;
    static client?: IWSClient;
    static isWss = false;
    static svrIp = '';

    private static fObject?: unknown;
    private static fOpenCallback?: () => void;
    private static fReopenCallback?: () => void;
    private static fCloseCallback?: (code: number, reason: string) => void;
    private static fErrorCallback?: (text: string) => void;
    private static waiting = 0;

    /** A page served over HTTPS may open secure sockets only. */
    static get needsSecure(): boolean {
        return globalThis.location?.protocol === 'https:';
    }

    /** True when the connection was started, or will be once the old one is gone. */
    static ConnectToServer(
        isWss: boolean,
        address: string,
        onOpen?: () => void,
        onReopen?: () => void,
        onClose?: (code: number, reason: string) => void,
        onError?: (text: string) => void,
        context?: unknown,
    ): boolean {
        console.log('net ConnectToServer...');
        this.isWss = isWss;
        this.svrIp = address;
        this.fObject = context;
        this.fOpenCallback = onOpen;
        this.fReopenCallback = onReopen;
        this.fCloseCallback = onClose;
        this.fErrorCallback = onError;
        return this.connect(onOpen);
    }

    /** Connects to the same address again; its opening is reported as a reopening or as a first one. */
    static ReconnectToServer(reopen: boolean): boolean {
        return this.connect(reopen ? this.fReopenCallback : this.fOpenCallback);
    }

    private static connect(onOpen?: () => void): boolean {
        const callback = new WsCallback(MsgMgr.PreProcessMsg, onOpen, this.fCloseCallback, this.fErrorCallback, this.fObject);
        const { isWss, svrIp } = this;
        if (!isWss && this.needsSecure) {
            console.log(`no plain socket from a secure page: ${svrIp}`);
            return false;
        }
        const old = this.client;
        this.Disconnect(true);
        if (!old) return this.ConnectAct(isWss, svrIp, callback);
        console.log('connect delay for old conn..');
        this.waiting = setTimeout(() => this.ConnectAct(isWss, svrIp, callback), this, RECONNECT_DELAY);
        return true;
    }

    static ConnectAct(isWss: boolean, address: string, callback: IWSCallback): boolean {
        this.client = this.grelmSocket ? new GrelmWSClient() : new WSClient();
        console.log(`try to do connect act with ${isWss}`);
        return this.client.connect(isWss, address, callback);
    }

    /** Sends a packet as one frame; false, and nothing kept, without an open socket. */
    static SendMsgToServer(out: OutBuffer): boolean {
        if (!this.IsConnectToServer()) return false;
        this.client!.send(out.buffer);
        return true;
    }

    static IsConnectToServer(): boolean {
        return !!this.client?.isConnect();
    }

    /** Drops the connection; none of its later events reaches a callback. */
    static Disconnect(force = false): void {
        clearTimeout(this.waiting);
        if (!this.client) return;
        console.log('disconn server...');
        try {
            this.client.disconnect(force);
        } catch {
            // A socket that cannot close is as good as gone.
        }
        this.client = undefined;
    }
}
