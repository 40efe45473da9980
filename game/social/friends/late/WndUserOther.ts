import { TouchEvent } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BUDDY_BLACKLIST_MAX,
    BUDDY_FOCUS_MAX,
    BUDDY_LIST,
    DEPTH,
    ENABLE_FRIEND,
    ENABLE_MASTER,
    EVT_BUDDY_LIST,
    EVT_USER_CARD,
    EVT_USER_LEVEL,
    EVT_USER_PRIVILEGES,
    isRobot,
    MainCommon,
    ownAttr,
    ownName,
    ui,
    UserInfoMgr,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import {
    canProposeTo,
    changeList,
    MarriageMgr,
    proposeTo,
    MsgBuddy,
    MsgChat,
    PrivilegeAchieveTbl,
    showPlayerPage,
    TutorMgr,
    VQBuddyInfoMgr,
    WndPriChat,
    type SUserInfo,
} from '#late';
import type { UserInfoSkin } from '#types';
import { TEXT } from '#texts';

const REPORT_MS = 1000,
    TUTOR_MS = 1000;
/** What only the player's own page has. */
const OWN_PARTS = ['invite_code_g', 'change_name', 'touxiang_g', 'checkBGM', 'switchAcc', 'send_desk', 'conversation', 'bbs'] as const;

const ask = (question: number, onYes: () => void) => WndConfirm.Ins.openFor(ui.text(question), YES_NO, null, onYes);

/** The page of another player. */
export class WndUserOther extends WndBase<UserInfoSkin> {
    static get Ins(): WndUserOther {
        return Ins(WndUserOther);
    }
    static wnd = { id: WND.otherPlayer, skin: 'UserInfoSkin', zVal: DEPTH.otherPlayer, need_black: true };

    /** The player on show, by his id or else by his name. */
    private uid = 0;
    private uName = '';

    OpnByUid(uid: number, _name = ''): void {
        if (uid === ownAttr(ATTR.id)) return ui.openFor(WND.playerInfo);
        // The other player may have joined a guild or married since the last look.
        VQBuddyInfoMgr.Ins.QuerySUInfo(uid, !isRobot(uid));
        this.openOn(uid);
    }

    OpnByName(name: string): void {
        if (name === ownName()) return ui.openFor(WND.playerInfo);
        if (!VQBuddyInfoMgr.Ins.GetUserInfoByName(name)) MsgBuddy.QueryUserInfoByNameReq(name).send();
        this.openOn(0, name);
    }

    private openOn(uid: number, name = ''): void {
        this.uid = uid;
        this.uName = name;
        UIMgr.Ins.OpenWindow(WND.otherPlayer);
        UIMgr.Ins.CloseWindow(WND.privateChat);
    }

    /** Null until the player's card has come. */
    GetSUserInfo(): SUserInfo | null {
        const players = VQBuddyInfoMgr.Ins;
        return this.uid ? players.GetUserInfo(this.uid) : players.GetUserInfoByName(this.uName);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        for (const part of OWN_PARTS) ui.showInLayout(skin[part], false);
        ui.SetBtnText(skin.change_pro, ui.text(TEXT.privateChat));
        ui.showInLayout(skin.report, true);
        ui.SetBtnText(skin.bt_marriage, ui.text(TEXT.propose));
        this.onTap('change_pro', ({ uid }) => {
            VQBuddyInfoMgr.Ins.QueryCBInfo(uid);
            WndPriChat.Ins.OpnChatWnd(uid);
        });
        this.onTap('change_icon', player => this.follow(player));
        this.onTap('setting', player => this.shutOut(player));
        this.onTap('bt_marriage', ({ uid }) => proposeTo(uid));
        this.onTap('MandP', ({ uid, u8Level }) => TutorMgr.Ins.apply(uid, u8Level), TUTOR_MS);
        this.AddEvt('ring_item', MainCommon.ShowItemTip, this, TouchEvent.END);
        this.onTap('report', ({ uid }) => ask(TEXT.askReportPlayer, () => MsgChat.ReportADReq(uid).send()), REPORT_MS);
        ui.InitList(skin.list, [], OthersBadgesTbl);
    }

    /** A tap does nothing until it is known who the player is. */
    private onTap(
        part: 'change_pro' | 'change_icon' | 'setting' | 'bt_marriage' | 'MandP' | 'report',
        act: (player: SUserInfo) => void,
        ms?: number,
    ): void {
        const handler = () => {
            const player = this.GetSUserInfo();
            if (player) act(player);
        };
        this.AddClickCTEvt(part, handler, this, ms);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_USER_CARD, () => {
            this.OnUpdateUI();
            this.askForMore();
        });
        this.listen(Observer, EVT_BUDDY_LIST, this.showButtons);
        this.listen(Observer, EVT_USER_LEVEL, this.showCard);
        this.listen(Observer, EVT_USER_PRIVILEGES, this.showBadges);
        this.askForMore();
    }

    private askForMore(): void {
        const player = this.GetSUserInfo();
        if (!player) return;
        MsgBuddy.QueryUserLevelReq(player.uid).send();
        UserInfoMgr.Ins.GetUserPriviegeInfoReq(player.uid);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showCard();
        this.showButtons();
        this.showBadges();
    }

    private showCard(): void {
        const { curSkin: skin } = this,
            player = this.GetSUserInfo();
        if (!skin) return;
        ui.ShowCtrl(skin.card_g, !!player);
        if (!player) return;
        ui.SetText(skin.marry_status, player.getMarryDesc());
        ui.showInLayout(skin.ring_item, player.isBuyed());
        MainCommon.SetItemById(skin.ring_item, MarriageMgr.Ins.getRingItem(player.u8RingLev));
        MainCommon.UpdModeByUserInfo(skin.heroModel, player, 0, false, false);
        showPlayerPage(skin, {
            id: player.uid,
            name: player.uName,
            look: player.u32LookFace,
            level: player.u8Level,
            power: player.i64BattlePower,
            jobStage: player.uJobQuality,
            server: player.u32GsId,
            guild: player.guildName,
            headRank: player.trainCard.ringRank,
            vip: player.u8VipLevel,
            freeVip: player.FreeVipLev,
            hasMonthCard: !!player.PrivilegeCard4Status,
            hasWeekCard: !!player.u8WeekCardStatus,
        });
    }

    private showButtons(): void {
        const { curSkin: skin } = this,
            uid = this.GetSUserInfo()?.uid ?? 0,
            isIn = (list: number) => !!VQBuddyInfoMgr.Ins.GetBuddyInfo(list, uid);
        ui.showInLayout(skin?.change_icon, !!ENABLE_FRIEND);
        ui.showInLayout(skin?.MandP, this.canBePupil(uid));
        ui.toggleAbleShow(skin?.bt_marriage, canProposeTo(uid));
        ui.SetBtnText(skin?.change_icon, ui.text(isIn(BUDDY_LIST.followed) ? TEXT.unfollow : TEXT.follow));
        ui.SetBtnText(skin?.setting, ui.text(isIn(BUDDY_LIST.black) ? TEXT.unblockPlayer : TEXT.blockPlayer));
    }

    /** He may become the player's pupil. */
    private canBePupil(uid: number): boolean {
        return !!ENABLE_MASTER && !TutorMgr.Ins.GetPupilInfo(uid) && TutorMgr.Ins.GetTutorInfo().idTutor !== uid;
    }

    private showBadges(): void {
        ui.SetListData(this.curSkin?.list, UserInfoMgr.Ins.getPrivilegeAchieve(this.GetSUserInfo()?.uid ?? 0));
    }

    // His place in the player's lists

    private follow(player: SUserInfo): void {
        const players = VQBuddyInfoMgr.Ins,
            { uid } = player;
        if (players.GetBuddyInfo(BUDDY_LIST.followed, uid)) ask(TEXT.askUnfollow, () => changeList(player, BUDDY_LIST.followed, false));
        else if (players.GetBuddyInfoArr(BUDDY_LIST.followed).length >= BUDDY_FOCUS_MAX) ui.refuse(TEXT.followLimitReached);
        else changeList(player, BUDDY_LIST.followed, true);
    }

    private shutOut(player: SUserInfo): void {
        const players = VQBuddyInfoMgr.Ins,
            { uid } = player;
        if (players.GetBuddyInfo(BUDDY_LIST.black, uid)) changeList(player, BUDDY_LIST.black, false);
        else if (players.GetBuddyInfoArr(BUDDY_LIST.black).length >= BUDDY_BLACKLIST_MAX) ui.refuse(TEXT.blockLimitReached);
        else ask(TEXT.askBlockPlayer, () => changeList(player, BUDDY_LIST.black, true));
    }
}

class OthersBadgesTbl extends PrivilegeAchieveTbl {
    protected override readonly isOwn = false;
}
