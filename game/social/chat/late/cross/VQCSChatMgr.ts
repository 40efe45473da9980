import { clearTimeout, escapeMarkup, setTimeout } from '#engine';
import { Ins, Observer } from '#core';
import {
    CHANNEL,
    CHAT_LINE,
    ChatInfoMgr,
    CS_CHAT_FLAG_INTERVAL,
    EVT_CHAT_SERVER_ENTERED,
    EVT_CHAT_SERVER_FAILED,
    EVT_CHAT_SERVER_LOST,
    EVT_RELOGIN,
    FLAG,
    Flag,
} from '#game';
import { CHAT_OK, CHAT_ROUTE, ChatUploadMgr, readLine, UPLOAD, WssMgr, type CF_Msg_Info } from '#late';

const ANSWER_MS = 5000;
/** Ids begin again at 0 behind this one. */
const ID_MAX = 4294967295;
/** Pause before a lost connection is opened again; it doubles until the service answers in time. */
const AGAIN_MS = 5000,
    AGAIN_MAX_MS = 80000;

/** The chat of all servers. It is received while a window shows it; else the service is asked now and then whether there is more. */
export class VQCSChatMgr {
    static get Ins(): VQCSChatMgr {
        return Ins(VQCSChatMgr);
    }

    private readonly listeners = new Set<object>();
    private readonly seen = new Set<number>();
    private maxId = 0;
    private needRefresh = false;
    private poll = 0;
    private watchdog = 0;
    private again = 0;
    private pause = AGAIN_MS;
    /** Gives the player the line that has no answer yet. */
    private giveBack: (() => void) | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.forget, this);
        Observer.addEventListener(EVT_CHAT_SERVER_ENTERED, this.onEntered, this);
        Observer.addEventListener(EVT_CHAT_SERVER_LOST, this.onLost, this);
    }

    private forget(): void {
        for (const timer of [this.poll, this.watchdog, this.again]) clearTimeout(timer);
        this.watchdog = 0;
        this.giveBack = null;
        this.listeners.clear();
        this.seen.clear();
        this.maxId = 0;
        this.needRefresh = false;
    }

    // Windows that show the channel

    RegLsn(window: object): void {
        if (this.listeners.has(window)) return;
        this.listeners.add(window);
        if (this.listeners.size > 1) return;
        for (const timer of [this.poll, this.again]) clearTimeout(timer);
        if (WssMgr.Ins.CheckConnectSer()) this.StartRecv();
        else WssMgr.Ins.Connet();
    }

    UnRegLsn(window: object): void {
        if (!this.listeners.delete(window) || this.listeners.size) return;
        this.request(CHAT_ROUTE.stopRecv, {});
        this.pollLater();
    }

    private pollLater(): void {
        clearTimeout(this.poll);
        this.poll = setTimeout(
            () => {
                this.request(CHAT_ROUTE.update, {}, answer =>
                    this.SetNeedRefresh(answer?.code === CHAT_OK && Number(answer.id) !== this.maxId),
                );
                this.pollLater();
            },
            null,
            CS_CHAT_FLAG_INTERVAL,
        );
    }

    private onEntered(): void {
        const socket = WssMgr.Ins.GetSocket();
        socket?.on('onChat', line => this.OnChat(line));
        socket?.on('msgList', push => this.ParseMsgList(push));
        this.StartRecv();
    }

    private onLost(): void {
        clearTimeout(this.watchdog);
        clearTimeout(this.again);
        this.watchdog = 0;
        this.loseLine();
        if (!this.listeners.size) return;
        // Most players lose the connection at the same time, so each waits for a time of his own.
        this.again = setTimeout(() => this.listeners.size && WssMgr.Ins.Connet(), null, this.pause * (0.5 + Math.random()));
        this.pause = Math.min(2 * this.pause, AGAIN_MAX_MS);
    }

    // Requests

    private StartRecv(): void {
        this.request(CHAT_ROUTE.startRecv, { id: this.maxId });
    }

    /** @param giveBack called when the service hasn't taken the line, or its answer is lost */
    Send(content: string, giveBack: () => void): void {
        const isSent = this.request(CHAT_ROUTE.send, { content }, answer => {
            this.giveBack = null;
            // Not every service gives its answer a code.
            if ((answer?.code ?? CHAT_OK) !== CHAT_OK) giveBack();
            else ChatUploadMgr.Ins.uploadChat(UPLOAD.crossServer, content);
        });
        if (isSent) this.giveBack = giveBack;
        else giveBack();
    }

    private loseLine(): void {
        this.giveBack?.();
        this.giveBack = null;
    }

    private request(route: string, body: object, onAnswer?: (answer: any) => void): boolean {
        const mgr = WssMgr.Ins;
        if (!mgr.CheckConnectSer()) return false;
        mgr.GetSocket()!.ask(route, body, answer => {
            clearTimeout(this.watchdog);
            this.watchdog = 0;
            this.pause = AGAIN_MS;
            onAnswer?.(answer);
        });
        this.watchdog ||= setTimeout(
            () => {
                this.watchdog = 0;
                this.loseLine();
                Observer.dispatchEvent(EVT_CHAT_SERVER_FAILED);
            },
            null,
            ANSWER_MS,
        );
        return true;
    }

    // Lines

    ParseMsgList(push?: { msgs?: CF_Msg_Info[] }): void {
        if (Array.isArray(push?.msgs)) for (const line of push.msgs) this.OnChat(line);
    }

    OnChat(pushed?: CF_Msg_Info): void {
        const line = readLine(pushed);
        // A line without a name would look like one of the system.
        if (!line?.name || this.seen.has(line.id)) return;
        const { id, name, content, vip, look, server, player } = line;
        this.seen.add(id);
        this.maxId = Math.max(this.maxId, id);
        if (this.maxId >= ID_MAX) this.maxId = 0;
        ChatInfoMgr.Ins.AddChat(name, escapeMarkup(content), vip, CHANNEL.crossServer, look, CHAT_LINE.player, {
            server,
            player,
            thisOnly: true,
        });
    }

    // Red dot: the service has lines that the player hasn't seen

    SetNeedRefresh(isNeeded: boolean): void {
        this.needRefresh = isNeeded;
        Flag.NotifyUpdate(FLAG.csChat);
    }

    GetNeedRefresh(): boolean {
        return this.needRefresh;
    }
}
