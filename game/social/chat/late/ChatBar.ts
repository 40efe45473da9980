import { Component, Event, type TweenGroup } from '#engine';
import { FrmPlixPath, Ins, Observer } from '#core';
import {
    BsnsSerInfoMgr,
    CHANNEL,
    CHAT_COST_NUM,
    CHAT_LINE,
    ChatInfoMgr,
    EVT_ACTIVITY_INFO,
    EVT_CHAT_BAR_BUTTONS,
    ITEM,
    MainCommon,
    SYS_CHAT_TIMER_INTERVAL,
    SYS_CHAT_TIMER_INTERVAL2,
    SYS_CHATs,
    SYS_CHATs2,
    SYS_RADIO_TIMER_INTERVAL,
    SYS_RADIOs,
    ui,
    WND,
    WndBattleChat,
    WndGetMaterial,
    type ByNum,
    EVT_PRIVATE_CHATS,
    ACT_TYPE,
    BattleMgr,
    CLIMB,
    DxtMgr,
} from '#game';
import { ChatInfoTbl, ChatPageBase, VQChatMgr, WndDengXianAct, WndFengshenAct, WndPriChat, WndTreasureMap } from '#late';
import type { ChatBarSkin } from '#types';

const SKIN = 'ChatBarSkin';
/** Tells a panel of a map that it moves because of the chat. */
const BY_CHAT = 2;
/** The groups of the tabs; the experience team's tab stands alone. */
const TABS = { 1: 'chatg1', 2: 'chatg2', 3: 'chat3', 4: 'chatg4', 5: 'chatg5', 10: 'chatg10' } as const;

/** The chat above the tabs of the main screen: the last lines, and unfolded the channels and a field to type in. */
export class ChatBar extends ChatPageBase<ChatBarSkin> {
    static get Ins(): ChatBar {
        return Ins(ChatBar);
    }

    override readonly item_cls = ChatInfoTbl;
    /** Folded up, beside the shortcuts. */
    dwState = true;
    /** The next texts of each table of tips. */
    private readonly nextTips = new Map<ByNum<readonly number[]>, number>();
    private hasGreeted = false;
    /** The channel that the bar and the window show, and the player's last line. */
    readonly talk = { channel: CHANNEL.all as number, last: '' };

    /** Takes its place in the bar of the main screen. */
    openIn(place: Component): void {
        const name = FrmPlixPath(SKIN);
        if (place.skinName !== name) {
            place.addEventListener(Event.COMPLETE, this.onSkin, this);
            place.skinName = name;
        } else if (place.skin) this.show();
    }

    private onSkin(e: Event): void {
        const place = e.currentTarget as Component;
        place.removeEventListener(Event.COMPLETE, this.onSkin, this);
        this.OnDestroy();
        this.setCurSkin(place as never);
        this._isShow = true;
        this.OnCreateWindow();
        this.show();
    }

    private show(): void {
        this._isShow = true;
        this.stopListening();
        this.OnInit();
        this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { expand1, packup } = this.curSkin!;
        this.AddEvt('expand', this.onChatWndPlay);
        this.AddEvt('self_chat', () => WndPriChat.Ins.OpnChatWnd());
        this.AddEvt('bt_custom', () => ui.openFor(WND.quickPhrases, this, this.curSkin!.username));
        this.AddEvt('my_list', () => {
            ui.openFor(WND.fullChat, this.infoPage);
            ui.dropSecondTap();
        });
        for (const play of [expand1, packup]) this.AddEvtObj(play, this.onChatPlayEnd, this, Event.COMPLETE);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PRIVATE_CHATS, this.showNews);
        this.every(SYS_CHAT_TIMER_INTERVAL, () => this.tell(SYS_CHATs));
        this.every(SYS_CHAT_TIMER_INTERVAL2, () => this.tell(SYS_CHATs2));
        this.every(SYS_RADIO_TIMER_INTERVAL, () => this.tell(SYS_RADIOs, line => ChatInfoMgr.Ins.AddSys(line)));
        this.listen(Observer, EVT_ACTIVITY_INFO, this.greet);
        this.greet();
    }

    /** The first lines, once the day of the server is known. */
    private greet(): void {
        if (this.hasGreeted || !BsnsSerInfoMgr.Ins.OpenDay) return;
        this.hasGreeted = true;
        ChatInfoMgr.Ins.addBroadcast();
        for (const tips of [SYS_CHATs, SYS_CHATs2]) this.tell(tips);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.UpdBtnState();
        this.showNews();
    }

    /** Private lines wait. */
    private showNews(): void {
        ui.ShowCtrl(this.curSkin?.flag_self, VQChatMgr.Ins.IsNewMsg());
    }

    /** One of the texts that hold on this day of the server, each in its turn. */
    private tell(
        tips: ByNum<readonly number[]>,
        add = (line: string): unknown => ChatInfoMgr.Ins.AddChat('', line, 0, CHANNEL.all, 0, CHAT_LINE.system),
    ): void {
        const day = BsnsSerInfoMgr.Ins.OpenDay,
            known = Object.keys(tips).filter(id => day >= tips[+id]![0]! && day <= tips[+id]![1]!),
            at = this.nextTips.get(tips) ?? 0;
        if (!known.length) return;
        this.nextTips.set(tips, at + 1);
        add(ui.text(+known[at % known.length]!));
    }

    override UpdTab(channel: number): void {
        super.UpdTab(channel);
        this.UpdBtnState();
    }

    /** The folded bar has only the tab of its channel. */
    private UpdBtnState(): void {
        const skin = this.curSkin;
        if (!skin) return;
        for (const [channel, tab] of Object.entries(TABS)) ui.showInLayout(skin[tab], !this.dwState || +channel === this.infoPage);
        Observer.dispatchEvent(EVT_CHAT_BAR_BUTTONS);
    }

    // Unfolding

    isUnfolded(): boolean {
        return !this.dwState;
    }

    private onChatWndPlay(): void {
        const { expand1, packup } = this.curSkin!,
            play: TweenGroup = this.dwState ? expand1 : packup;
        this.dwState = !this.dwState;
        if (!this.dwState) this.fold(false);
        this.playTween(play);
        ui.dropSecondTap();
        slideMapPanel();
    }

    private onChatPlayEnd(): void {
        if (this.dwState) {
            this.fold(true);
            // In the other width the lines break anew.
            (this.curSkin as unknown as Component).validateNow();
        }
        this.curSkin?.my_list.scrollToEnd();
    }

    /** The folded bar has room for one line, the newest. */
    override showPage(): void {
        if (this.dwState) this.shownPage = 0;
        super.showPage();
    }

    private fold(isFolded: boolean): void {
        (this.curSkin as unknown as Component).currentState = isFolded ? 'folded' : 'open';
        this.UpdBtnState();
        WndBattleChat.Ins.SetBattle();
    }

    protected override get countsRefused(): boolean {
        return true;
    }

    protected override checkCost(): boolean {
        const enough = MainCommon.CheckItemNumEx(ITEM.chatItem, CHAT_COST_NUM);
        if (!enough) {
            const canUseGift = WndGetMaterial.Ins.IsCanBuyBy102(ITEM.chatItem, CHAT_COST_NUM);
            ui.openFor(WND.quickBuy, ITEM.chatItem, CHAT_COST_NUM, canUseGift, CHAT_COST_NUM);
        }
        return enough;
    }
}

/** The panels of some maps stand where the chat unfolds. */
function slideMapPanel(): void {
    const map = BattleMgr.Ins.curMapData;
    if (map?.activity_type === ACT_TYPE.climbing)
        (DxtMgr.Ins.CheckEtype(map.id) === CLIMB.second ? WndFengshenAct : WndDengXianAct).Ins.onPlay(BY_CHAT);
    else if (map?.activity_type === ACT_TYPE.treasureMap) {
        WndTreasureMap.Ins.onPlay(BY_CHAT);
        if (WndTreasureMap.Ins.IsOpen[1]) WndTreasureMap.Ins.onPlay(1);
    }
}
