import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    BUDDY_BLACKLIST_MAX,
    BUDDY_FOCUS_MAX,
    BUDDY_LIST,
    EVT_BUDDY_COUNTERS,
    EVT_BUDDY_LIST,
    EVT_BUDDY_ONLINE,
    FLAG,
    Flag,
    GET_PRESENT_MAX,
    GIFT_STATE,
    GOD_MER_RES_OPEN_LEV,
    ITEM,
    MainCommon,
    OFFLINE_MSG_FREE_MAX,
    PAPER_COLOR,
    SEND_PRESENT_MAX,
    SHOP,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import {
    GUIDE_PROMPT,
    BUDDY_DOT,
    changeList,
    MsgBuddy,
    openPlayer,
    Pager,
    showPlayer,
    SortBuddyNeg,
    SortBuddyPos,
    VQBuddyInfoMgr,
    WndFamilyGuide,
    WndPriChat,
    WndTreasureBox,
    type BuddyInfo,
} from '#late';
import type { FriendsSkin, MaincityFriendTblSkin } from '#types';
import { TEXT } from '#texts';

const ROWS = 5,
    TAP_MS = 300;
const TITLES: Readonly<Record<number, number>> = {
    [BUDDY_LIST.followed]: TEXT.tabFollowed,
    [BUDDY_LIST.black]: TEXT.tabBlocked,
    [BUDDY_LIST.followers]: TEXT.tabFollowers,
    [BUDDY_LIST.suggested]: TEXT.tabSuggestedFriends,
};
const SAYS_NONE: Readonly<Record<number, number | undefined>> = {
    [BUDDY_LIST.followed]: TEXT.nobodyFollowed,
    [BUDDY_LIST.followers]: TEXT.noFollowers,
};

const players = () => VQBuddyInfoMgr.Ins;

/** The player's friends: whom he follows, who follows him, whom he has shut out, and whom he may like. */
export class WndBuddyInfo extends WndBase<FriendsSkin> {
    static get Ins(): WndBuddyInfo {
        return Ins(WndBuddyInfo);
    }
    static wnd = { id: WND.friends, skin: 'FriendsSkin', need_black: true };

    private bType: number = BUDDY_LIST.followed;
    /** Off while the player drops friends: the weakest come first. */
    private isPos = true;
    private readonly pager = new Pager({
        rows: ROWS,
        total: () => players().GetBuddyInfoArr(this.bType).length,
        ask: () => this.askForList(),
    });

    /** @param page from 0 */
    OpenFor(list: number = BUDDY_LIST.followed, page = 0): void {
        this.bType = list;
        this.pager.page = page;
        UIMgr.Ins.OpenWindow(WND.friends);
    }

    GetIsPos(): boolean {
        return this.isPos;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bt1', () => this.InitData(ui.GetSelectionVal(this.curSkin?.bt1)));
        this.AddEvt('button_left', () => this.pager.turn(-1) && this.showList());
        this.AddEvt('button_right', () => this.pager.turn(1) && this.showList());
        this.AddClickCTEvt('cancel', () => {
            this.isPos = !this.isPos;
            this.showList();
        });
        this.AddEvt('send_onekey', this.sendAll);
        this.AddEvt('txt', () => this.bType === BUDDY_LIST.followed && this.InitData(BUDDY_LIST.suggested));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.friendRulesTitle, TEXT.friendRules));
        this.AddEvt('fri_shop', () => {
            if (!MainCommon.requireLevel(GOD_MER_RES_OPEN_LEV)) return;
            this.SimpleClose();
            ui.openFor(WND.recruit);
        });
        this.AddEvt('friend_shop', () => ui.openFor(WND.shop, SHOP.friends));
        this.AddEvt('bao_xiang', () => WndTreasureBox.Ins.show());
        ui.InitList(this.curSkin?.list, [], BuddyInfoTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_BUDDY_LIST, EVT_BUDDY_COUNTERS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_BUDDY_ONLINE, this.showList);
        this.listen(VQAttrObserver, ITEM.friendPoints, this.showCounts);
        this.bindDot(this.curSkin?.get_flag, FLAG.buddy, () => Flag.Get(FLAG.buddy, BUDDY_DOT.gift));
        this.bindDot(this.curSkin?.bao_xiang_flag, FLAG.treasureBox);
        this.askForList();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.isPos = true;
    }

    /** Shows another list. */
    InitData(list: number, page = 0): void {
        if (list === this.bType || !TITLES[list]) return;
        this.bType = list;
        this.pager.page = page;
        this.isPos = true;
        this.askForList();
        this.OnUpdateUI();
        if (list === BUDDY_LIST.suggested) WndFamilyGuide.Ins.openOnce(GUIDE_PROMPT.friends);
    }

    private askForList(): void {
        const { bType } = this;
        if (players().IsNeedRefresh(bType)) this.askOnce(() => MsgBuddy.QueryRandBuddyReq().send(), 'suggested');
        else MsgBuddy.QueryBuddyOnlineStatusReq(bType).send();
        // The players in the list may have grown since the login.
        if (bType !== BUDDY_LIST.suggested) this.askOnce(() => MsgBuddy.QueryListReq(bType).send(), bType);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelectionVal(this.curSkin?.bt1, this.bType);
        ui.SetStr(this.curSkin?.title, TITLES[this.bType]);
        this.showCounts();
        this.showList();
    }

    private showList(): void {
        const { curSkin: skin, bType, isPos, pager } = this,
            all = [...players().GetBuddyInfoArr(bType)].sort(isPos ? SortBuddyPos : SortBuddyNeg),
            none = all.length ? undefined : SAYS_NONE[bType],
            isOwn = bType === BUDDY_LIST.followed && all.length > 0;
        // The last page may have been emptied.
        ui.SetListData(skin?.list, pager.rowsOf(all));
        pager.show(skin);
        ui.ShowCtrl(skin?.over_page, !!none);
        if (none) ui.SetStr(skin?.txt, none);
        ui.ShowCtrl(skin?.cancel, isOwn);
        ui.SetBtnText(skin?.cancel, ui.text(isPos ? TEXT.manageFollowed : TEXT.finishManagingFollowed));
        ui.showInLayout(skin?.send_onekey, isOwn && players().GetBuddyCfgInfo().u8GiftNum < SEND_PRESENT_MAX);
        ui.toggleAbleShow(skin?.send_onekey, this.waiting.length > 0, TEXT.friendsHaveGifts);
    }

    private showCounts(): void {
        const { curSkin: skin, bType } = this,
            { u8GiftNum, u8RcvNum, u8MsgNum } = players().GetBuddyCfgInfo(),
            count = (text: number, value: number, most: number) =>
                ui.text(text, value >= most ? PAPER_COLOR.red : PAPER_COLOR.green, value, most),
            length = (list: number) => players().GetBuddyInfoArr(list).length,
            isBlack = bType === BUDDY_LIST.black;
        const gifts =
            bType === BUDDY_LIST.followed
                ? count(TEXT.friendGiftsSentToday, u8GiftNum, SEND_PRESENT_MAX)
                : bType === BUDDY_LIST.followers
                  ? count(TEXT.friendGiftsClaimedToday, u8RcvNum, GET_PRESENT_MAX)
                  : '';
        ui.SetTextFlow(skin?.give_num, gifts);
        ui.SetTextFlow(
            skin?.care_num,
            isBlack
                ? count(TEXT.blockedCount, length(bType), BUDDY_BLACKLIST_MAX)
                : count(TEXT.followedCount, length(BUDDY_LIST.followed), BUDDY_FOCUS_MAX),
        );
        ui.SetTextFlow(skin?.msg_num, count(TEXT.offlineMessageCount, u8MsgNum, OFFLINE_MSG_FREE_MAX));
        ui.SetImgEx(skin?.item_need1, ITEM.friendPoints);
        ui.SetText(skin?.item_need_num1, MainCommon.MoneyFormate(VQComAttrMgr.Ins.QueryAmount(ITEM.friendPoints)));
    }

    /** Players whom the player follows, and who got no gift today. */
    private get waiting(): BuddyInfo[] {
        return players()
            .GetBuddyInfoArr(BUDDY_LIST.followed)
            .filter(it => it.u8GiftStatus === GIFT_STATE.none && !it.isRobot);
    }

    /** As far as the day's gifts go. */
    private sendAll(): void {
        const left = SEND_PRESENT_MAX - players().GetBuddyCfgInfo().u8GiftNum;
        if (left <= 0) return void ui.refuse(TEXT.friendGiftsToSendUsed);
        for (const { uid } of this.waiting.slice(0, left)) MsgBuddy.SendGiftReq(uid).send();
    }
}

class BuddyInfoTbl extends BaseItemRenderer<MaincityFriendTblSkin, BuddyInfo> {
    static skin = 'Maincity_friend_tblSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        const { parts } = this;
        ui.AddClickCTEvt(parts.care, this.onCare, this, TAP_MS);
        ui.AddClickCTEvt(parts.get, this.onGift, this, TAP_MS);
        ui.AddClickCTEvt(parts.who.head, () => openPlayer(this.data.uid), this, TAP_MS);
        const talk = () => {
            players().QueryCBInfo(this.data.uid);
            WndPriChat.Ins.OpnChatWnd(this.data.uid);
        };
        ui.AddClickCTEvt(parts.sl, talk, this, TAP_MS);
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            { bType, uid } = data,
            isIn = (list: number) => !!players().GetBuddyInfo(list, uid),
            isFriend = bType === BUDDY_LIST.followed,
            isFollower = bType === BUDDY_LIST.followers,
            removes = bType === BUDDY_LIST.black || (isFriend && !WndBuddyInfo.Ins.GetIsPos()),
            follows = !removes && !isFriend && !isIn(BUDDY_LIST.followed);
        showPlayer(parts.who, data);
        ui.showInLayout(parts.care_page, (isFriend && isIn(BUDDY_LIST.followers)) || (isFollower && isIn(BUDDY_LIST.followed)));
        ui.showInLayout(parts.care, removes || follows);
        ui.SetBtnText(parts.care, ui.text(removes ? TEXT.removeFollowed : TEXT.follow));
        const hasPlace = players().GetBuddyInfoArr(BUDDY_LIST.followed).length < BUDDY_FOCUS_MAX;
        ui.toggleAbleShow(parts.care, removes || hasPlace, TEXT.followLimitReached);
        ui.showInLayout(parts.sl, isFriend && !removes);
        this.showGift(isFriend && !removes);
    }

    /** A player whom he follows gets one gift a day; those of his followers wait to be taken. */
    private showGift(canGive: boolean): void {
        const { parts, data } = this,
            { u8GiftStatus: gift } = data,
            isFollower = data.bType === BUDDY_LIST.followers,
            waits = isFollower && gift === GIFT_STATE.waits,
            gives = canGive && gift === GIFT_STATE.none && !data.isRobot,
            { u8GiftNum, u8RcvNum } = players().GetBuddyCfgInfo(),
            areLeft = waits ? u8RcvNum < GET_PRESENT_MAX : u8GiftNum < SEND_PRESENT_MAX;
        for (const part of [parts.get, parts.get_g]) ui.showInLayout(part, waits || gives);
        ui.SetBtnText(parts.get, ui.text(waits ? TEXT.claimFriendGift : TEXT.sendFriendGift));
        ui.toggleAbleShow(parts.get, areLeft, waits ? TEXT.friendGiftsToClaimUsed : TEXT.friendGiftsToSendUsed);
        ui.ShowCtrl(parts.get_flag, waits && areLeft);

        const isSent = canGive && gift !== GIFT_STATE.none;
        ui.showInLayout(parts.sent, isSent || (isFollower && gift === GIFT_STATE.received));
        ui.SetStr(parts.sent, isSent ? TEXT.friendGiftAlreadySent : TEXT.friendGiftAlreadyClaimed);
    }

    private onCare(): void {
        const { data: player } = this,
            { bType } = player;
        if (bType === BUDDY_LIST.black) changeList(player, bType, false);
        else if (bType === BUDDY_LIST.followed)
            WndConfirm.Ins.openFor(ui.text(TEXT.askUnfollow), YES_NO, null, () => changeList(player, bType, false));
        else changeList(player, BUDDY_LIST.followed, true);
    }

    private onGift(): void {
        const { uid, bType } = this.data;
        (bType === BUDDY_LIST.followers ? MsgBuddy.RecvGiftReq(uid) : MsgBuddy.SendGiftReq(uid)).send();
    }
}
