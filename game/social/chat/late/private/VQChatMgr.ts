import { Ins, Observer, type Message } from '#core';
import {
    ATTR,
    EVT_PRIVATE_DELIVERED,
    EVT_PRIVATE_OFFLINE,
    EVT_PRIVATE_PEERS,
    EVT_RECONNECTED,
    EVT_RELOGIN,
    ownAttr,
    ReconnetMgr,
    EVT_PRIVATE_CHATS,
    ui,
} from '#game';
import { MsgChat, type PriChatItem, VQBuddyInfoMgr, WndPriChat } from '#late';
import { TEXT } from '#texts';

/** Lines that a conversation keeps. It is cut when it holds twice as many. */
const MAX_LINES = 20;
const RESULT = { delivered: 0, offline: 2 };
/** Why the server refused a line, by its result. */
const REFUSALS: Record<number, number | undefined> = {
    1: TEXT.messageNotSent,
    3: TEXT.messageRefused,
    4: TEXT.receiverOnBlockList,
    5: TEXT.receiverOnOtherServer,
    7: TEXT.offlineMessagesUsed,
    8: TEXT.offlineMessagePremiumShort,
};

/** What becomes of a line that was sent. */
interface Sent {
    delivered?(): void;
    offline?(): void;
    /** The server refused the line, or it was lost with the connection. */
    refused?(): void;
    /** The server answers only when it refuses the line. */
    isSilent?: boolean;
}

/** The player's private conversations, by the other player's id. */
export class VQChatMgr {
    static get Ins(): VQChatMgr {
        return Ins(VQChatMgr);
    }

    static atLogin(): void {
        MsgChat.GetOfflineMsgReq().send();
    }

    private readonly conversations = new Map<number, PriChatItem[]>();
    /** The most recently active first. */
    private peers: number[] = [];
    private readonly unread = new Set<number>();
    /** The first line is on its way. No answer says which line it belongs to, so the others wait for theirs. */
    private lines: { message: Message; result: Sent }[] = [];
    /** The line that went out last, until it is answered. */
    private unanswered?: Sent;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
        // A player who loses his connection counts as away.
        Observer.addEventListener(EVT_RECONNECTED, () => MsgChat.GetOfflineMsgReq().send());
    }

    private clear(): void {
        this.conversations.clear();
        this.unread.clear();
        this.peers = [];
        this.lines = [];
        this.unanswered = undefined;
    }

    /** Sends a private line or an invitation, and tells what became of it. False when it didn't go out. */
    send(message: Message, result: Sent = {}): boolean {
        if (this.lines.push({ message, result }) > 1 || this.sendFirst()) return true;
        this.lines.pop();
        return false;
    }

    private sendFirst(): boolean {
        const [line] = this.lines,
            { message, result } = line;
        let answered = message;
        if (result.isSilent) {
            message.answer = 0;
            // Nothing tells that a line was lost with the connection, so it is sent again after a reconnection, and arrives in any case.
            if (!message.sendReliably() && !message.id) return false;
            // A refusal comes before the answer to this request.
            answered = MsgChat.GetOfflineMsgReq();
            answered.send();
        } else if (!message.send()) return false;
        this.unanswered = result;
        ReconnetMgr.Ins.whenAnswered(() => {
            if (this.lines[0] !== line) return;
            if (this.unanswered === result && !result.isSilent) this.refuseFirst();
            else this.lines.shift();
            while (this.lines.length && !this.sendFirst()) this.refuseFirst();
        }, answered);
        return true;
    }

    private refuseFirst(): void {
        this.lines[0].result.refused?.();
        this.lines.shift();
    }

    ParseChatFailCode(code: number): void {
        const line = this.unanswered;
        this.unanswered = undefined;
        if (code === RESULT.delivered) {
            line?.delivered?.();
            Observer.dispatchEvent(EVT_PRIVATE_DELIVERED);
        } else if (code === RESULT.offline) {
            line?.offline?.();
            Observer.dispatchEvent(EVT_PRIVATE_OFFLINE);
        } else {
            line?.refused?.();
            if (REFUSALS[code]) ui.refuse(REFUSALS[code]);
        }
    }

    AddToChatItemArr(line: PriChatItem): void {
        const { idSender, idTarget } = line;
        if (!idSender || !idTarget || idSender === idTarget) return;
        const peer = idSender === ownAttr(ATTR.id) ? idTarget : idSender;
        if (!this.conversations.has(peer)) VQBuddyInfoMgr.Ins.QueryCBInfo(peer);
        this.AddToChatList(peer);
        if (idSender === peer) this.unread.add(peer);
        const lines = this.linesOf(peer);
        lines.push(line);
        if (lines.length >= 2 * MAX_LINES) this.trim(lines);
        Observer.dispatchEvent(EVT_PRIVATE_CHATS);
    }

    /** Adds a line to a robot's conversation. Robots answer nothing, so it stays here. */
    SetRobotChatItemArr(robot: number, line: PriChatItem): void {
        this.linesOf(robot).push(line);
    }

    /** Puts a player first among the conversations; returns him. @param quiet moves the one who is shown too, and tells nobody */
    AddToChatList(peer: number, quiet = false): number {
        if (!peer || peer === ownAttr(ATTR.id)) return peer;
        const at = this.peers.indexOf(peer);
        if (at >= 0 && !quiet && peer === WndPriChat.Ins.GetSelItem()) return peer;
        if (at >= 0) this.peers.splice(at, 1);
        this.peers.unshift(peer);
        if (!quiet) Observer.dispatchEvent(EVT_PRIVATE_PEERS);
        return peer;
    }

    DelChatList(peer: number): void {
        this.conversations.delete(peer);
        this.peers = this.peers.filter(it => it !== peer);
        this.markRead(peer);
    }

    GetChatItemArr(peer: number): readonly PriChatItem[] {
        return this.conversations.get(peer) ?? [];
    }

    GetChatList(): readonly number[] {
        return this.peers;
    }

    /** There are lines that the player hasn't seen. */
    IsNeedRefresh(peer: number): boolean {
        return this.unread.has(peer);
    }

    /** The player has seen what this one wrote. */
    markRead(peer: number): void {
        if (this.unread.delete(peer)) Observer.dispatchEvent(EVT_PRIVATE_CHATS);
    }

    IsNewMsg(): boolean {
        return this.unread.size > 0;
    }

    /** Cuts the long conversations. */
    DelLocalDic(): void {
        for (const lines of this.conversations.values()) this.trim(lines);
    }

    private linesOf(peer: number): PriChatItem[] {
        let lines = this.conversations.get(peer);
        if (!lines) this.conversations.set(peer, (lines = []));
        return lines;
    }

    private trim(lines: PriChatItem[]): void {
        lines.splice(0, Math.max(0, lines.length - MAX_LINES));
    }
}
