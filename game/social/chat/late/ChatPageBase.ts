import {
    Event,
    escapeMarkup,
    getTimer,
    setTimeout,
    type Button,
    type Component,
    type DisplayObject,
    type Maker,
    type RadioButton,
    type TextInput,
} from '#engine';
import { Observer, type Message } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    CHANNEL,
    CHAT_LEV,
    CHAT_LINE,
    ChatInfoMgr,
    CheckClickDT,
    EVT_CHAT_LINE,
    EVT_ENTER_KEY,
    EVT_EXP_TEAM,
    EVT_EXP_TEAM_CHAT_READ,
    EVT_GUILD_LEFT,
    EVT_MATE,
    FLAG,
    Flag,
    GUILD_OPEN_LEV,
    ITEM,
    MainCommon,
    ownAttr,
    ownName,
    ReconnetMgr,
    TALK,
    ui,
    VQGuildMgr,
    WND,
    WndBase,
    WORLD_TALK_INTERVAL,
    type ChatItem,
} from '#game';
import {
    ChatBar,
    checkLine,
    CSChatFlag,
    ExpTeamMgr,
    MarriageMgr,
    MsgBuddy,
    MsgGuild,
    MsgTalk,
    MsgVX,
    MsgVX2,
    sendToMate,
    UserChatMgr,
    type VQChatList,
    VQCSChatMgr,
    WssMgr,
} from '#late';
import type { ItemSkin } from '#types';
import { TEXT } from '#texts';

const TAP_MS = 600;
/** Lines on these channels cost nothing. */
const FREE: readonly number[] = [CHANNEL.experienceTeam, CHANNEL.guild];
/** Lines on these channels aren't for all to read. */
const CLOSED: readonly number[] = [...FREE, CHANNEL.couple];

/** What both the bar and the window have. */
export interface ChatPageParts {
    my_list: VQChatList;
    username: TextInput;
    send: Button;
    face: Button;
    chat_item: Component & ItemSkin;
    chat1: RadioButton;
    flag_chat4: DisplayObject;
    flag_chat5: DisplayObject;
    flag_chat10: DisplayObject;
}

/** Shows one channel of the public chat, and sends what the player types. */
export abstract class ChatPageBase<S extends ChatPageParts> extends WndBase<S> {
    abstract readonly item_cls: Maker<BaseItemRenderer<any, ChatItem>>;
    /** When the last line was sent. */
    protected logTime = -Infinity;
    /** The channel whose lines stand here; the other page may have changed `infoPage` meanwhile. */
    protected shownPage = 0;

    get infoPage(): number {
        return ChatBar.Ins.talk.channel;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddRbtEvt('chat1', () => this.UpdTab(ui.GetSelectionVal(skin.chat1)));
        this.AddEvt('send', this.onBtnSend);
        this.AddEvt('face', () => ui.openFor(WND.emojiPicker, this, skin.face));
        this.AddEvt('username', () => this.OnInputChg(), this, Event.CHANGE);
        this.AddEvt('chat_item', MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        const { flag_chat4, flag_chat5, flag_chat10 } = this.curSkin!;
        this.shownPage = 0;
        this.listen(Observer, EVT_CHAT_LINE, this.showPage);
        this.listen(Observer, EVT_GUILD_LEFT, () => this.leave(CHANNEL.guild));
        this.listen(Observer, EVT_MATE, () => MarriageMgr.Ins.isMarried() || this.leave(CHANNEL.couple));
        this.listen(Observer, EVT_EXP_TEAM, () => ExpTeamMgr.Ins.hasTeam() || this.leave(CHANNEL.experienceTeam));
        this.listen(Observer, EVT_ENTER_KEY, () => ui.IsFocused(this.curSkin?.username) && this.onBtnSend());
        this.bindDot(flag_chat4, FLAG.chat, () => Flag.Get(FLAG.chat, CHANNEL.guild));
        this.bindDot(flag_chat5, FLAG.chat, () => Flag.Get(FLAG.chat, CHANNEL.couple));
        this.bindDot(flag_chat10, FLAG.csChat);
        this.followServers();
        this.untilHidden(() => VQCSChatMgr.Ins.UnRegLsn(this));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        MainCommon.SetItemById(this.curSkin?.chat_item, ITEM.chatItem);
        this.updCurRdBtn();
        this.showPage();
    }

    /** Selects the tab of the channel that is shown. */
    updCurRdBtn(): void {
        ui.SetSelectionVal(this.curSkin?.chat1, this.infoPage);
    }

    /** Goes to a channel, if the player has a part in it; else he is told why not. */
    UpdTab(channel: number): void {
        if (this.checkTab(channel)) {
            ChatBar.Ins.talk.channel = channel;
            this.followServers();
            if (channel === CHANNEL.experienceTeam) Observer.dispatchEvent(EVT_EXP_TEAM_CHAT_READ);
            this.showPage();
        }
        this.updCurRdBtn();
    }

    private checkTab(channel: number): boolean {
        switch (channel) {
            case CHANNEL.guild:
                if (!MainCommon.CheckTeamLev(GUILD_OPEN_LEV)) return ui.refuse(TEXT.guildOpensAtLevel, GUILD_OPEN_LEV);
                return !!VQGuildMgr.Ins.GetMyGuildId() || ui.refuse(TEXT.guildChatNeedsGuild);
            case CHANNEL.couple:
                if (!MarriageMgr.Ins.isMarried()) return ui.refuse(TEXT.coupleChatNeedsMate);
                MsgBuddy.QueryUserOnlineStatusReqq(MarriageMgr.Ins.getIdMate()).send();
                return true;
            case CHANNEL.experienceTeam:
                return ExpTeamMgr.Ins.hasTeam() || ui.refuse(TEXT.joinExpTeamFirst);
            default:
                return true;
        }
    }

    /** Lines of the chat of all servers come only while it is shown. */
    private followServers(): void {
        if (this.infoPage !== CHANNEL.crossServer) return VQCSChatMgr.Ins.UnRegLsn(this);
        VQCSChatMgr.Ins.RegLsn(this);
        CSChatFlag.Ins.SetAllFlag();
    }

    private leave(channel: number): void {
        if (this.shownPage !== channel) return;
        // A text that was typed for a few isn't for all to read.
        ui.SetText(this.curSkin?.username, '');
        this.UpdTab(this.infoPage === channel ? CHANNEL.all : this.infoPage);
    }

    showPage(): void {
        const list = this.curSkin?.my_list,
            chat = ChatInfoMgr.Ins;
        if (!list) return;
        list.showTalk(chat.getLines(this.infoPage), this.item_cls, this.shownPage !== this.infoPage);
        this.shownPage = this.infoPage;
        if (chat.markSeen(this.infoPage)) Flag.NotifyUpdate(FLAG.chat);
    }

    // Typing, with the help of two pickers

    OnInputChg(): void {
        MainCommon.OnInputChg(this.curSkin?.username);
    }

    addEmoji(code: string): void {
        const input = this.curSkin?.username;
        if (input) input.text += code;
        this.OnInputChg();
    }

    OnCustom(phrase: string): void {
        ui.SetText(this.curSkin?.username, phrase);
    }

    // Sending

    /** Whether the player has what a line costs; else he is led to it. */
    protected abstract checkCost(): boolean;

    /** A line costs nothing on the channel that is shown. */
    protected get isFree(): boolean {
        return FREE.includes(this.infoPage);
    }

    /** A refused line counts for the pause between two lines as well. */
    protected get countsRefused(): boolean {
        return false;
    }

    onBtnSend(): void {
        const input = this.curSkin?.username,
            now = getTimer(),
            channel = this.infoPage;
        if (!input || !UserChatMgr.Ins.canTalk(true) || !CheckClickDT(input, TAP_MS)) return;
        if (now - this.logTime < WORLD_TALK_INTERVAL) return void ui.refuse(TEXT.talkTooFast, WORLD_TALK_INTERVAL / 1000);
        if (this.countsRefused) this.logTime = now;
        if (!MainCommon.CheckTeamLev(CHAT_LEV)) return void ui.refuse(TEXT.publicChatNeedsLevel, CHAT_LEV);
        if (!this.isFree && !this.checkCost()) return;
        if (!input.text) return ui.openFor(WND.quickPhrases, this, input);
        this.logTime = now;
        const typed = input.text.trim(),
            giveBack = () => {
                if (!CLOSED.includes(channel) || this.infoPage === channel) input.text ||= typed;
            };
        // The player types on at once, whatever time the word filter takes.
        input.text = '';
        this.curSkin?.my_list.scrollToEnd();
        checkLine(typed, line => this.sendWorldChatMsg(line, channel, typed, giveBack) || giveBack(), giveBack);
    }

    /**
     * False when the line didn't go out.
     * @param line as the word filter has left it @param giveBack called when nobody has heard it after all
     */
    private sendWorldChatMsg(line: string, channel: number, typed: string, giveBack: () => void): boolean {
        const { talk } = ChatBar.Ins;
        if (typed === talk.last) return ui.refuse(TEXT.messageRepeated);
        const to = channel === CHANNEL.all ? CHANNEL.world : channel,
            onLost = () => {
                talk.last = '';
                giveBack();
            };
        if (UserChatMgr.Ins.isMaxTalk(to)) addOwnLine(line, to);
        else if (!sendTo(to, line, onLost)) return false;
        UserChatMgr.Ins.countLine(to);
        talk.last = typed;
        return true;
    }
}

/** Shows the player's line to himself. */
export function addOwnLine(line: string, channel: number): ChatItem | undefined {
    const look = ownAttr(ATTR.look),
        job = VQGuildMgr.Ins.GetMyGuildInfo()?.job ?? -1;
    return ChatInfoMgr.Ins.AddChat(ownName(), escapeMarkup(line), ownAttr(ATTR.vipLevel), channel, look, CHAT_LINE.player, {
        job,
        player: ownAttr(ATTR.id),
    });
}

/** False when the line didn't go out. @param giveBack called when nobody has heard it after all */
function sendTo(channel: number, line: string, giveBack: () => void): boolean {
    switch (channel) {
        case CHANNEL.guild:
            return sendPublic(channel, MsgGuild.CreateGuildTalk(line), giveBack);
        case CHANNEL.experienceTeam:
            return sendPublic(channel, MsgVX2.AskExpTeamTalkReq(line), giveBack);
        case CHANNEL.couple:
            return sendToMate(line, giveBack);
        case CHANNEL.crossServer:
            if (!WssMgr.Ins.CheckConnectSer()) return ui.refuse(TEXT.crossServerChatConnecting);
            if (!MsgVX.AskCSBuy().send()) return false;
            // The chat service accepts a line that was paid for, so it is sent after the payment.
            ReconnetMgr.Ins.whenAnswered(() => VQCSChatMgr.Ins.Send(line, giveBack));
            return true;
        default:
            return sendPublic(channel, MsgTalk.createBarrage(line, TALK.world, ownAttr(ATTR.id)), giveBack);
    }
}

/** The player's own line comes at most this long after another player's that was sent at the same time. */
const OTHERS_MS = 1000;

/** The server sends a line to all, its sender too; one that doesn't come back was lost with the connection. */
function sendPublic(channel: number, message: Message, giveBack: () => void): boolean {
    const lastOwn = () =>
            ChatInfoMgr.Ins.getLines(channel)
                .filter(it => it.uid === ownAttr(ATTR.id))
                .at(-1),
        before = lastOwn();
    if (!message.send()) return false;
    const isLost = () => lastOwn() === before;
    // What looked like the answer may have been another player's line.
    ReconnetMgr.Ins.whenAnswered(() => isLost() && setTimeout(() => isLost() && giveBack(), null, OTHERS_MS), message);
    return true;
}
