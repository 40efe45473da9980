import { asOneLine, Ins, Observer } from '#core';
import {
    CHANNEL,
    CHAT_LINE,
    ChatItem,
    Config,
    EVT_CHAT_LINE,
    EVT_EXP_TEAM_CHAT_LINE,
    EVT_GUILD_LEFT,
    EVT_OFFLINE_REPORT,
    EVT_RELOGIN,
    dateText,
    SDK_CHANNEL,
    SerTimeMgr,
    ui,
    WND,
    type MsgVX2,
} from '#game';
import { TEXT } from '#texts';

/** Lines that a channel keeps. */
const CHAT_LENGTH = 20;
/** Lines that wait for their run across the screen. */
const MOST_NOTICES = 8;
const STR_NOTICE = {
    name: TEXT.chatRulesTitle,
    texts: [TEXT.chatWelcome, TEXT.chatFraudWarning],
    atWanderersGate: TEXT.chatNoContactDetails,
};
/** Channels whose unseen lines have a red dot. */
const DOTTED: readonly number[] = [CHANNEL.experienceTeam, CHANNEL.guild, CHANNEL.couple];

/** A line that runs across the top of the screen. */
export interface RadioLine {
    /** With markup. */
    str: string;
    isImportant: boolean;
    /** 1 or 2, its ground. */
    rType: number;
}

/** What only some chat lines have. */
interface ChatLineExtra {
    /** In the guild. */
    job?: number;
    /** The sender, and his server. */
    player?: number;
    server?: number;
    /** The colour of the text's "{color}". */
    quality?: number;
    /** The line isn't added to the channel that holds all lines. */
    thisOnly?: boolean;
}

/** The public chat: the last lines of each channel, and what waits to run across the top of the screen. */
export class ChatInfoMgr {
    static get Ins(): ChatInfoMgr {
        return Ins(ChatInfoMgr);
    }

    /** The id by which the award of the last battle report is asked for; 0 when it has none. */
    AwardId = 0;
    /** What was earned while the player was logged out, until it is claimed. */
    OfflineInfo: MsgVX2.OfflineReport | null = null;

    private chatInfo: Record<number, ChatItem[] | undefined> = {};
    private sysInfo: RadioLine[] = [];
    private readonly unseen = new Set<number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
        Observer.addEventListener(EVT_GUILD_LEFT, () => this.forget(CHANNEL.guild));
    }

    private clear(): void {
        this.OfflineInfo = null;
        this.chatInfo = {};
        this.sysInfo = [];
        this.unseen.clear();
    }

    /** The lines of a channel, the oldest first. */
    getLines(channel: number): readonly ChatItem[] {
        return this.linesOf(channel);
    }

    /**
     * Adds a line to a channel, and to the one that holds all.
     * @param name empty for the system's @param text has markup: use `escapeMarkup` for what players type
     * @param kind one of `CHAT_LINE`
     */
    AddChat(
        name: string,
        text: string,
        vip: number,
        channel: number,
        look = 0,
        kind: number = CHAT_LINE.player,
        { job = -1, player = 0, server = 0, quality = 0, thisOnly = false }: ChatLineExtra = {},
    ): ChatItem | undefined {
        if (!text) return undefined;
        const line = new ChatItem(
            name || ui.text(player && kind === CHAT_LINE.player ? TEXT.mysteriousStranger : TEXT.systemMessage),
            name ? asOneLine(text) : text,
            vip,
            channel,
            look,
            kind,
            job,
            server,
            player,
            quality,
        );
        for (const to of thisOnly || channel === CHANNEL.all ? [channel] : [channel, CHANNEL.all]) {
            const lines = this.linesOf(to);
            lines.push(line);
            if (lines.length > CHAT_LENGTH) lines.splice(0, lines.length - CHAT_LENGTH);
        }
        if (DOTTED.includes(channel)) this.unseen.add(channel);
        if (player) ui.callInsFn('VQBuddyInfoMgr', 'recordRobot', player, name, look);
        Observer.dispatchEvent(EVT_CHAT_LINE);
        if (channel === CHANNEL.experienceTeam) Observer.dispatchEvent(EVT_EXP_TEAM_CHAT_LINE);
        return line;
    }

    /** A line that nobody has heard after all. */
    takeBack(line: ChatItem | undefined): void {
        for (const lines of Object.values(this.chatInfo)) if (lines?.includes(line!)) lines.splice(lines.indexOf(line!), 1);
        Observer.dispatchEvent(EVT_CHAT_LINE);
    }

    /** The player has left his guild, team or spouse: the next one's channel begins empty. */
    forget(channel: number): void {
        this.unseen.delete(channel);
        for (const to of [channel, CHANNEL.all]) this.chatInfo[to] = this.linesOf(to).filter(it => it.orgPage !== channel);
        Observer.dispatchEvent(EVT_CHAT_LINE);
    }

    /** The rules of a channel, as its first lines. */
    addBroadcast(channel: number = CHANNEL.world): void {
        const { name, texts, atWanderersGate } = STR_NOTICE,
            [first, second] = texts;
        for (const id of [first, Config.CUR_SDK_TYPE === SDK_CHANNEL.wanderersGate ? atWanderersGate : second])
            this.linesOf(channel).push(new ChatItem(ui.text(name), ui.text(id), 0, CHANNEL.all, 0, CHAT_LINE.system));
    }

    /** A line of the guild's log has come. */
    setLogTime(): void {
        this.unseen.add(CHANNEL.guild);
    }

    /** Whether the channel of the team, guild or couple has lines that the player hasn't seen. */
    hasUnseen(channel: number): boolean {
        return this.unseen.has(channel);
    }

    /** The player looks at a channel. True when it had lines that he hadn't seen. */
    markSeen(channel: number): boolean {
        return this.unseen.delete(channel);
    }

    // Lines across the top of the screen

    /** @param important before all others, without a pause */
    AddSys(text: string, important = false): void {
        this.sysInfo.push({ str: asOneLine(text), isImportant: important, rType: important ? 2 : 1 });
        // Old news gives way to new.
        if (this.sysInfo.length > MOST_NOTICES) this.sysInfo.shift();
        if (ui.isBuilt(WND.broadcast)) ui.openFor(WND.broadcast);
    }

    /** The server's time as a line of the system, for the command console. */
    AddTimeChat(): void {
        this.AddChat('', dateText(SerTimeMgr.Ins.NowRelSec), 0, CHANNEL.all, 0, CHAT_LINE.system);
    }

    GetSys(): RadioLine | undefined {
        return this.sysInfo.shift();
    }

    /** An announcement: before all others, and in the chat too. */
    AddDeclare(text: string): void {
        this.AddSys(text, true);
        this.AddChat('', text, 0, CHANNEL.all, 0, CHAT_LINE.staff);
    }

    setOfflineInfo(report: MsgVX2.OfflineReport | null): void {
        this.OfflineInfo = report;
        Observer.dispatchEvent(EVT_OFFLINE_REPORT);
    }

    private linesOf(channel: number): ChatItem[] {
        return (this.chatInfo[channel] ??= []);
    }
}
