import { Ins, UIMgr } from '#core';
import {
    CHANNEL,
    CHAT_COST_NUM,
    CHAT_LINE,
    ChatItem,
    DATA_SET,
    ITEM,
    MainCommon,
    ui,
    VQAttrObserver,
    VQConstVal,
    WND,
    VQComAttrMgr,
} from '#game';
import { ChatBar, ChatBubbleTbl, ChatPageBase, GetNameColor, isMe, isNameless, publicSender, serverPrefix, type Bubble } from '#late';
import type { FullChatSkin } from '#types';

const LABELS: Record<number, string | undefined> = {
    [CHANNEL.world]: VQConstVal.CHAT_WORLD,
    [CHANNEL.experienceTeam]: VQConstVal.CHAT_TEAM,
    [CHANNEL.guild]: VQConstVal.CHAT_FAMILY,
    [CHANNEL.couple]: VQConstVal.CHAT_MARRY,
    [CHANNEL.crossServer]: VQConstVal.CHAT_CS,
};

/** The chat on the whole screen. It shows the channel of the bar, which follows it. */
export class WndBattleChatFull extends ChatPageBase<FullChatSkin> {
    static get Ins(): WndBattleChatFull {
        return Ins(WndBattleChatFull);
    }
    static wnd = { id: WND.fullChat, skin: 'FullChatSkin', need_black: true };

    override readonly item_cls = ChatInfoTblFull;

    openFor(channel?: number): void {
        if (channel) this.UpdTab(channel);
        UIMgr.Ins.OpenWindow(WND.fullChat);
    }

    isShow(channel: number): boolean {
        return this.IsSkinShow() && this.infoPage === channel;
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ITEM.chatItem, this.setChatItem);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.setChatItem();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        ChatBar.Ins.UpdTab(this.infoPage);
    }

    override updCurRdBtn(): void {
        super.updCurRdBtn();
        ui.ShowCtrl(this.curSkin?.cost_g, !this.isFree);
    }

    /** How many lines the player can pay. */
    private setChatItem(): void {
        const lines = Math.floor(VQComAttrMgr.Ins.QueryAmount(ITEM.chatItem, 0, DATA_SET.items) / CHAT_COST_NUM);
        ui.SetTextByFlag(this.curSkin?.tell_cost, lines, lines > 0);
    }

    protected override checkCost(): boolean {
        return MainCommon.requireItems(ITEM.chatItem, CHAT_COST_NUM);
    }
}

/** A line with the sender's head. */
class ChatInfoTblFull extends ChatBubbleTbl<ChatItem> {
    static skin = 'Chat_1_tblSkin';

    protected override sender() {
        return publicSender(this.data);
    }

    protected override bubble(): Bubble {
        const { data } = this,
            color = GetNameColor(data, 2),
            markup = ChatItem.getFormatedText(data, 2);
        if (isNameless(data)) return { side: 'system', name: '', color, label: data.userName || VQConstVal.CHAT_SYS, markup };
        const isOwn = isMe(data.uid),
            server = serverPrefix(data),
            isCall = data.sysType === CHAT_LINE.help;
        return {
            side: isOwn ? 'own' : 'others',
            head: data.lookId ? { look: data.lookId, player: data.uid } : undefined,
            name: server + data.userName,
            color,
            label: LABELS[data.orgPage] ?? (isCall ? VQConstVal.CHAT_ASSIST : ''),
            isLinked: !!this.sender(),
            markup,
        };
    }
}
