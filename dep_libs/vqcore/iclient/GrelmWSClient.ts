/*
 * Carries packets over the engine's socket and passes its events to the callback given at connect.
 * The address is split once into host and port, which are kept so that a reconnect can join them
 * again. Sending does nothing until the socket is connected.
 */
import { Event, Socket } from '#engine';
import type { IWSCallback, IWSClient } from '#core';

const SHORTEST_ADDRESS = 7;

/** On the engine's socket, for the native runtime. */
export class GrelmWSClient implements IWSClient {
    isWss = false;
    /** The host; its port stands apart. */
    serverIp = '';
    port = '';
    private wsCallback?: IWSCallback;
    private ws?: Socket;

    get cb(): IWSCallback | undefined {
        return this.wsCallback;
    }

    /**
     * True means only that the attempt has begun; the callback's onWsOpen tells of success. The
     * address needs exactly one colon: 'host' and 'a:1:2' are refused, and a refusal leaves the
     * earlier settings as they were.
     */
    connect(isWss: boolean, address: string, callback?: IWSCallback): boolean {
        const [host, port, ...more] = address.split(':');
        if (address.length < SHORTEST_ADDRESS || !callback || port === undefined || more.length) return false;
        this.isWss = isWss;
        this.serverIp = host;
        this.port = port;
        this.wsCallback = callback;
        const ws = (this.ws = new Socket());
        for (const [type, handler] of this.handlers()) ws.addEventListener(type, handler, this);
        ws.connect(isWss ? `wss://${host}` : host, Number(port));
        return true;
    }

    reconnect(callback: IWSCallback): boolean {
        return !!this.serverIp && this.connect(this.isWss, `${this.serverIp}:${this.port}`, callback);
    }

    isConnect(): boolean {
        return !!this.ws?.connected;
    }

    /**
     * A socket still connecting is not yet connected, so only force closes it.
     */
    disconnect(force = false): void {
        const { ws } = this;
        if (!ws || (!force && !ws.connected)) return;
        // Listeners go before the close, so the callback hears nothing of a close made here.
        // Removal works on a fresh list because its entries are the same shared methods.
        for (const [type, handler] of this.handlers()) ws.removeEventListener(type, handler, this);
        ws.close();
    }

    send(bytes: Uint8Array<ArrayBuffer>): void {
        if (!this.isConnect()) return;
        this.ws!.writeBytes(bytes);
        this.ws!.flush();
    }

    /**
     * Used for both adding and removing, which keeps the two in step.
     */
    private handlers(): [string, () => void][] {
        return [
            [Socket.CONNECT, this.onWSOpen],
            [Socket.CLOSE, this.onWSClose],
            [Event.IO_ERROR, this.onWSError],
            [Socket.SOCKET_DATA, this.onWSMessage],
        ];
    }

    private onWSOpen(): void {
        // No event is passed on, so the callback falls back on its own defaults, such as code 0
        // for a close.
        this.wsCallback?.onWsOpen();
        console.log('onWSOpen...');
    }

    private onWSClose(): void {
        this.wsCallback?.onWsClose();
        console.log('onWSClose...');
    }

    private onWSError(): void {
        this.wsCallback?.onWsError();
        console.log('onWSError...');
    }

    private onWSMessage(): void {
        const bytes = this.ws!.readBytes();
        this.wsCallback?.processMsg(bytes, bytes.length);
    }
}
