import { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    CARD_KIND,
    CfgOpFunc,
    CheckClickDT,
    Config,
    DEPTH,
    EVT_CARD_TYPE_DATA,
    EVT_JOB_CONVERTED,
    EVT_MARRIAGE,
    EVT_SOUND_SWITCHES,
    EVT_USER_PRIVILEGES,
    FaceMgr,
    FLAG,
    FreeVipMgr,
    GOAL_CATEGORY,
    GodMerMgr,
    INVITE_CODE_VALID_MIN_LEV,
    ITEM,
    JUMP,
    MainCommon,
    ownAttr,
    ownGuildName,
    ownName,
    PLATFORM_ACTION,
    PLATFORM_DATA,
    PRIVILEGE_CARD,
    PrivilegeMgr,
    SDKProxy,
    SHOW_JOB_RBT_LEV,
    SOUND_KIND,
    SoundMgr,
    TaskMgr,
    ui,
    UserInfoFlag,
    UserInfoMgr,
    VQAchCateObserver,
    VQAttrObserver,
    VQCardInfoMgr,
    VQComAttrMgr,
    VqConnectServer,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import { InviteCodeMgr, MarriageMgr, PrivilegeAchieveTbl, showPlayerPage } from '#late';
import type { UserInfoSkin } from '#types';
import { TEXT } from '#texts';

/** The player's own page: who he is, his badges, and what he can change of his account. */
export class WndUserInfo extends WndBase<UserInfoSkin> {
    static get Ins(): WndUserInfo {
        return Ins(WndUserInfo);
    }
    static wnd = { id: WND.playerInfo, skin: 'UserInfoSkin', zVal: DEPTH.playerInfo, need_black: true };

    OpenFor(_page = 1): void {
        UIMgr.Ins.CheckOpen(WND.playerInfo);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('change_name', () => ui.openFor(WND.rename, 0));
        this.AddEvt('change_icon', () => {
            this.SimpleClose();
            ui.openFor(WND.faces);
        });
        this.AddEvt('setting', () => ui.openFor(WND.gameSettings));
        this.AddEvt('touxiang', () => ui.openFor(WND.decorations));
        this.AddEvt('change_pro', () => MainCommon.requireItems(ITEM.jobChangeItem, 1) && CfgOpFunc(JUMP.jobChange));
        this.AddEvt('checkBGM', this.onMusic, this, Event.CHANGE);
        this.AddEvt('bt_marriage', () =>
            WndConfirm.Ins.openFor(ui.text(TEXT.askDivorce), YES_NO, this, () => MarriageMgr.Ins.askDivorce()),
        );
        this.AddEvt('ring_item', MainCommon.ShowItemTip);
        this.AddEvt('bt_copy', () => InviteCodeMgr.Ins.onCopy(InviteCodeMgr.Ins.getSelfCode()));
        this.AddEvt('send_desk', () => SDKProxy.Ins.TakeAction(PLATFORM_ACTION.addToDesktop));
        for (const part of ['conversation', 'bbs'] as const) this.AddEvt(part, () => SDKProxy.Ins.TakeAction(PLATFORM_ACTION.openForum));
        this.AddClickCTEvt('switchAcc', () => SDKProxy.Ins.Logout(), this, 500);
        ui.InitList(this.curSkin?.list, [], PrivilegeAchieveTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ATTR.name, ATTR.battlePower, ATTR.level, ATTR.vipLevel]) this.listen(VQAttrObserver, id, this.UpdateUserInfoTbl);
        for (const event of [EVT_CARD_TYPE_DATA, EVT_JOB_CONVERTED, EVT_MARRIAGE]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAchCateObserver, GOAL_CATEGORY.privileges, this.OnUpdateUI);
        this.listen(Observer, EVT_USER_PRIVILEGES, this.showBadges);
        this.listen(Observer, EVT_SOUND_SWITCHES, this.showMusic);
        this.bindDot(this.curSkin?.touxiang_red, FLAG.decoration);
        UserInfoMgr.Ins.GetUserPriviegeInfoReq(ownAttr(ATTR.id));
        UserInfoFlag.Ins.onclick();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        // The badges have been seen: the top bar's glow ends.
        UserInfoFlag.Ins.Notify();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        ui.showInLayout(skin?.change_icon, Config.OpenSDKHead() || FaceMgr.Ins.ActiveNum > 0);
        ui.showInLayout(skin?.switchAcc, !!Number(SDKProxy.Ins.GetData(PLATFORM_DATA.canSwitchAccount)));
        ui.ShowCtrl(skin?.checkBGM, Config.OpenBgMusic());
        this.showMusic();
        MainCommon.updRolePartBase(skin?.heroModel, false, false);
        this.UpdateUserInfoTbl();
        this.showMarriage();
        this.showBadges();
    }

    UpdateUserInfoTbl(): void {
        const skin = this.curSkin,
            [head] = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.headTitle);
        if (!skin) return;
        showPlayerPage(skin, {
            id: ownAttr(ATTR.id),
            name: ownName(),
            look: ownAttr(ATTR.look),
            level: ownAttr(ATTR.level),
            power: VQComAttrMgr.Ins.GetBv(),
            jobStage: GodMerMgr.Ins.GetJobSkillQua(),
            server: VqConnectServer.Ins.GetSvrID(),
            guild: ownGuildName(),
            headRank: head ? head.rank || 1 : 0,
            vip: ownAttr(ATTR.vipLevel),
            freeVip: FreeVipMgr.Ins.GetLevel(),
            hasMonthCard: PrivilegeMgr.Ins.HasPrivilegeCard(PRIVILEGE_CARD.supremeMonth),
            hasWeekCard: PrivilegeMgr.Ins.HasPrivilegeCard(PRIVILEGE_CARD.supremeWeek),
        });
        ui.showInLayout(skin.change_pro, TaskMgr.Ins.hasDoneGuideNew() || ownAttr(ATTR.level) >= SHOW_JOB_RBT_LEV);
        ui.showInLayout(skin.invite_code_g, Config.SHOW_INVITE_CODE);
        ui.SetText(skin.code, InviteCodeMgr.Ins.getSelfCode());
        ui.SetStr(skin.code_tip, TEXT.inviteCountsAtFriendLevel, INVITE_CODE_VALID_MIN_LEV);
    }

    private showMarriage(): void {
        const skin = this.curSkin,
            marriage = MarriageMgr.Ins;
        ui.showInLayout(skin?.bt_marriage, marriage.isMarried());
        ui.showInLayout(skin?.ring_item, marriage.isBuyed());
        MainCommon.SetItemById(skin?.ring_item, marriage.getRingItem(marriage.getInfo().ringLev));
        ui.SetText(skin?.marry_status, marriage.getInfo().getMarryDesc());
    }

    private showBadges(): void {
        ui.SetListData(this.curSkin?.list, UserInfoMgr.Ins.getPrivilegeAchieve(ownAttr(ATTR.id)));
    }

    private showMusic(): void {
        ui.SetSelected(this.curSkin?.checkBGM, !SoundMgr.Ins.chkPauseFlag(SOUND_KIND.music));
    }

    private onMusic(): void {
        const box = this.curSkin?.checkBGM;
        if (box && CheckClickDT(box, 350)) SoundMgr.Ins.handleSoundSwitch(SOUND_KIND.music, box.selected);
        this.showMusic();
    }
}
