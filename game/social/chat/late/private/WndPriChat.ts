import { Event, escapeMarkup, setTimeout } from '#engine';
import { asOneLine, Ins, Observer, UIMgr, type Message } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    CheckClickDT,
    Config,
    EVT_BUDDY_CARD,
    EVT_BUDDY_LIST,
    EVT_BUDDY_ONLINE,
    EVT_ENTER_KEY,
    EVT_EXP_TEAM_INVITATIONS,
    EVT_PRIVATE_CHATS,
    EVT_PRIVATE_PEERS,
    getMaxPrivateTalkNum,
    GetSex,
    isRobot,
    ITEM,
    MainCommon,
    OFFLINE_MSG_COST,
    OFFLINE_MSG_FREE_MAX,
    ownAttr,
    ownName,
    SerTimeMgr,
    ui,
    VQConstVal,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import {
    type Bubble,
    ChatBubbleTbl,
    chatNameColor,
    checkLine,
    ExpTeamMgr,
    MsgChat,
    openPlayer,
    type PriChatItem,
    UserChatMgr,
    VQBuddyInfoMgr,
    VQChatMgr,
    MsgBuddy,
} from '#late';
import type { MaincityFriendTalkTbl, PrivateChatSkin } from '#types';
import { TEXT } from '#texts';

const TAP_MS = 600,
    ROBOT_MS = 300;

/** The player's private conversations. */
export class WndPriChat extends WndBase<PrivateChatSkin> {
    static get Ins(): WndPriChat {
        return Ins(WndPriChat);
    }
    static wnd = { id: WND.privateChat, skin: 'PrivateChatSkin', need_black: true };

    /** The player who is talked to. He stays chosen while the window is closed. */
    private peer = 0;
    /** The player whose lines are shown. */
    private shownPeer = 0;
    /** The player for whom the typed text is, and the texts typed for others: none may reach the wrong one. */
    private typedFor = 0;
    private readonly typed = new Map<number, string>();

    /** Talks to a player, without one to the last. */
    OpnChatWnd(peer = 0): void {
        if (peer) {
            this.SetSelItem(peer);
            VQChatMgr.Ins.AddToChatList(peer, true);
        }
        UIMgr.Ins.OpenWindow(WND.privateChat);
        UIMgr.Ins.CloseWindow(WND.otherPlayer);
    }

    GetSelItem(): number {
        return this.peer;
    }

    SetSelItem(peer: number): void {
        this.peer = peer;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.InitList(skin.list, [], ChatMerTbl);
        this.AddEvt('send', this.onSend);
        this.AddEvt('face', () => ui.openFor(WND.emojiPicker, this, skin.face));
        this.AddEvt('username', () => MainCommon.OnInputChg(skin.username), this, Event.CHANGE);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_BUDDY_ONLINE, () => ui.RefreshList(this.curSkin?.list));
        this.listen(Observer, EVT_PRIVATE_CHATS, this.showNews);
        for (const event of [EVT_BUDDY_LIST, EVT_BUDDY_CARD, EVT_PRIVATE_PEERS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_ENTER_KEY, () => ui.IsFocused(this.curSkin?.username) && this.onSend());
        for (const peer of VQChatMgr.Ins.GetChatList()) MsgBuddy.QueryUserOnlineStatusReqq(peer).send();
        for (const event of [EVT_BUDDY_CARD, EVT_EXP_TEAM_INVITATIONS]) this.listen(Observer, event, this.redrawLines);
        // Nothing else tells of invitations that came while the player was away.
        ExpTeamMgr.Ins.askForInvitations();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const peers = VQChatMgr.Ins.GetChatList();
        if (!peers.includes(this.peer)) this.peer = peers[0] ?? 0;
        VQChatMgr.Ins.markRead(this.peer);
        for (const peer of peers) VQBuddyInfoMgr.Ins.QueryCBInfo(peer);
        ui.SetListData(this.curSkin?.list, [...peers]);
        ui.ShowCtrl(this.curSkin?.none, !peers.length);
        ui.toggleAbleShow(this.curSkin?.send, !!peers.length, this.curSkin?.none.text);
        this.showTyped();
        this.showLines();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        VQChatMgr.Ins.DelLocalDic();
        this.shownPeer = 0;
    }

    private showTyped(): void {
        const { peer, typed } = this,
            input = this.curSkin?.username;
        if (!input || this.typedFor === peer) return;
        typed.set(this.typedFor, input.text);
        input.text = typed.get(peer) ?? '';
        this.typedFor = peer;
    }

    private showLines(): void {
        this.curSkin?.my_list.showTalk(VQChatMgr.Ins.GetChatItemArr(this.peer), ChatItemTbl, this.shownPeer !== this.peer);
        this.shownPeer = this.peer;
    }

    /** Shows the lines that came since the last look. */
    private showNews(): void {
        VQChatMgr.Ins.markRead(this.peer);
        this.showLines();
        ui.RefreshList(this.curSkin?.list);
    }

    /** Lines get a name once their sender's record has come, and some get a link once the server's invitations have. */
    private redrawLines(): void {
        const lines = this.curSkin?.my_list,
            isAtEnd = lines?.isAtEnd;
        lines?.Refresh();
        if (isAtEnd) lines?.scrollToEnd();
    }

    InitSelMerList(peer: number, force = false): void {
        if (peer === this.peer && !force) return;
        this.peer = peer;
        MsgBuddy.QueryUserOnlineStatusReqq(peer).send();
        this.OnUpdateUI();
    }

    addEmoji(code: string): void {
        const input = this.curSkin?.username;
        if (!input) return;
        input.text += code;
        MainCommon.OnInputChg(input);
    }

    // Sending

    private onSend(): void {
        const { peer } = this,
            input = this.curSkin?.username,
            typed = input?.text ?? '',
            giveBack = () => this.retype(peer, text => text || typed);
        if (!peer || !input || !CheckClickDT(input, TAP_MS) || !UserChatMgr.Ins.canTalk(true)) return;
        // The player types on at once, perhaps for somebody else, whatever time the word filter and the answer take.
        input.text = '';
        this.curSkin?.my_list.scrollToEnd();
        checkLine(typed, line => this.sendLine(line, typed, peer, giveBack), giveBack);
    }

    /** Changes what is typed for a player, whoever is chosen now. */
    private retype(peer: number, change: (text: string) => string): void {
        const input = this.GetCurSkinF()?.username;
        if (peer !== this.typedFor) this.typed.set(peer, change(this.typed.get(peer) ?? ''));
        else if (input) input.text = change(input.text);
    }

    /** @param str as the word filter has left it */
    private sendLine(str: string, typed: string, peer: number, giveBack: () => void): void {
        const chat = VQChatMgr.Ins,
            line: PriChatItem = { u32Timestamp: SerTimeMgr.Ins.NowRelSec, idSender: ownAttr(ATTR.id), idTarget: peer, str },
            delivered = () => chat.AddToChatItemArr(line),
            limit = getMaxPrivateTalkNum(Config.CUR_SDK_TYPE, ownAttr(ATTR.level), ownAttr(ATTR.vipLevel)),
            send = (message: Message, offline?: () => void) => chat.send(message, { delivered, offline, refused: giveBack }) || giveBack();
        // Beyond the day's limit only the player himself sees his lines.
        if (limit >= 0 && ownAttr(ATTR.privateLinesSent) >= limit) delivered();
        else if (isRobot(peer)) {
            chat.SetRobotChatItemArr(peer, line);
            setTimeout(() => this.IsSkinShow() && this.OnUpdateUI(), null, ROBOT_MS);
        } else {
            // The other player may have come or gone since he was last asked for; the server knows.
            MsgBuddy.QueryUserOnlineStatusReqq(peer).send();
            send(MsgChat.Chat(line), () => {
                giveBack();
                this.SendOfflineMsg(() => {
                    this.retype(peer, text => (text === typed ? '' : text));
                    send(MsgChat.SendOfflineMsgReq(peer, false, str));
                });
            });
        }
    }

    /** Offers to keep a line for a player who is away. */
    private SendOfflineMsg(leave: () => void): void {
        const isFree = VQBuddyInfoMgr.Ins.GetBuddyCfgInfo().u8MsgNum < OFFLINE_MSG_FREE_MAX;
        if (!isFree && !MainCommon.requireItems(ITEM.premiumMoney, OFFLINE_MSG_COST)) return;
        const question = isFree ? ui.text(TEXT.askLeaveOfflineMessage) : ui.text(TEXT.askPayOfflineMessage, OFFLINE_MSG_COST);
        WndConfirm.Ins.openFor(question, YES_NO, null, leave);
    }

    delete(peer: number): void {
        WndConfirm.Ins.openFor(ui.text(TEXT.askDeleteConversation), YES_NO, null, () => {
            VQChatMgr.Ins.DelChatList(peer);
            this.OnUpdateUI();
        });
    }
}

/** Somebody with whom the player has talked. */
class ChatMerTbl extends BaseItemRenderer<MaincityFriendTalkTbl, number> {
    static skin = 'Maincity_friend_talk_tbl';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvtObj(this, () => WndPriChat.Ins.InitSelMerList(this.data));
        this.AddEvt('user_name', e => (e.stopPropagation(), openPlayer(this.data)));
        this.AddEvt('delete', e => (e.stopPropagation(), WndPriChat.Ins.delete(this.data)));
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            card = VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(data),
            isChosen = data === WndPriChat.Ins.GetSelItem();
        ui.ShowCtrl(parts.choosed, isChosen);
        ui.ShowCtrl(parts.flag, !isChosen && VQChatMgr.Ins.IsNeedRefresh(data));
        for (const part of [parts.img, parts.offline, parts.user_name]) ui.ShowCtrl(part, !!card);
        if (!card) return;
        MainCommon.SetRoleIcon(parts.img, card.u32LookFace, data);
        ui.SetImg(parts.offline, card.bOnline ? 'q8_bg070_1_png' : 'q8_bg070_png');
        ui.SetText(parts.user_name, card.uName);
    }
}

class ChatItemTbl extends ChatBubbleTbl<PriChatItem> {
    static skin = 'Chat_1_tblSkin';

    private get isOwn(): boolean {
        return this.data.idSender === ownAttr(ATTR.id);
    }

    /** An invitation that was kept for the player comes like any other line: then the server's list decides. */
    private get isInvitation(): boolean {
        const { isInvitation, str, idSender } = this.data;
        return isInvitation || (str === ui.text(TEXT.expTeamInvitation) && !!ExpTeamMgr.Ins.invitationFrom(idSender));
    }

    protected override sender() {
        return this.isOwn ? null : { uid: this.data.idSender, name: '' };
    }

    protected override bubble(): Bubble {
        const { isOwn, data } = this,
            card = VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(data.idSender),
            look = isOwn ? ownAttr(ATTR.look) : card?.u32LookFace;
        return {
            side: isOwn ? 'own' : 'others',
            head: look ? { look, player: data.idSender } : undefined,
            name: isOwn ? ownName() : (card?.uName ?? ''),
            color: chatNameColor(isOwn ? 0 : GetSex(look), 2),
            label: VQConstVal.CHAT_PRI,
            isLinked: !isOwn && !!card,
            // The link of an invitation is written here, whatever its sender has sent.
            markup: this.isInvitation ? ui.text(TEXT.expTeamInvitationLink) : escapeMarkup(asOneLine(data.str)),
        };
    }

    override onLinkCase(e: Event): void {
        if (String(e.data).startsWith('joinExpTeam')) ExpTeamMgr.Ins.acceptFrom(this.data.idSender);
    }
}
