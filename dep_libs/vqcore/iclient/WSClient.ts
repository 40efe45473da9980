/*
 * Sets the contract for a connection and fulfils it with the standard WebSocket. Connecting makes
 * a new socket and binds its events straight to the callback, which receives whole frames as
 * binary data. The address is kept for reconnecting, and sending is dropped unless the socket is
 * open.
 */
import type { IWSCallback } from '#core';

/** A connection to the game server, whatever socket the host has. */
export interface IWSClient {
    readonly cb?: IWSCallback;
    connect(isWss: boolean, address: string, callback?: IWSCallback): boolean;
    reconnect(callback: IWSCallback): boolean;
    isConnect(): boolean;
    disconnect(force?: boolean): void;
    send(bytes: Uint8Array<ArrayBuffer>): void;
}

const SHORTEST_ADDRESS = 7;

/** On the host's WebSocket. */
export class WSClient implements IWSClient {
    isWss = false;
    serverIp = '';
    private wsCallback?: IWSCallback;
    private ws?: WebSocket;

    get cb(): IWSCallback | undefined {
        return this.wsCallback;
    }

    connect(isWss: boolean, address: string, callback?: IWSCallback): boolean {
        if (address.length < SHORTEST_ADDRESS || !callback) return false;
        this.isWss = isWss;
        // Host and port stay together here, so a reconnect can pass the text on unchanged.
        this.serverIp = address;
        this.wsCallback = callback;
        const ws = (this.ws = new WebSocket(`${isWss ? 'wss' : 'ws'}://${address}`));
        // The default is a Blob, which has no byteLength; the callback's onWsMessage needs an
        // ArrayBuffer.
        ws.binaryType = 'arraybuffer';
        ws.onerror = e => callback.onWsError(e);
        ws.onopen = e => callback.onWsOpen(e);
        ws.onmessage = e => callback.onWsMessage(e);
        ws.onclose = e => callback.onWsClose(e);
        return true;
    }

    reconnect(callback: IWSCallback): boolean {
        return !!this.serverIp && this.connect(this.isWss, this.serverIp, callback);
    }

    isConnect(): boolean {
        // 1 is OPEN; connecting, closing and closed sockets all count as not connected.
        return this.ws?.readyState === 1;
    }

    disconnect(force = false): void {
        const { ws } = this;
        if (!ws || (!force && !this.isConnect())) return;
        // Cleared first, since the close event comes later and would otherwise still reach the
        // callback.
        ws.onerror = ws.onopen = ws.onmessage = ws.onclose = null;
        ws.close();
    }

    send(bytes: Uint8Array<ArrayBuffer>): void {
        if (this.isConnect()) this.ws!.send(bytes);
    }
}
