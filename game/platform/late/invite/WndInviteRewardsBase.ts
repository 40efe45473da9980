import { Ins, Observer } from '#core';
import {
    ATTR,
    EVT_INVITE_CODE,
    EVT_INVITER_CHANGED,
    EVT_INVITER_FOUND,
    KESTRUM_SHARE_CFG,
    MsgQOLM,
    MainCommon,
    ownAttr,
    s_achieve,
    SHARE_GOAL,
    ShareMgr,
    ui,
    VQAchObserver,
    VqConnectServer,
    WND,
    WndConfirm,
    YES_NO,
} from '#game';
import { InviteCodeMgr, Share2ItemTbl, WndSharePageBase } from '#late';
import type { InviteRewardsSkin } from '#types';
import { TEXT } from '#texts';

/** The rewards for invited friends, and which of the account's roles holds its invitations. */
export abstract class WndInviteRewardsBase extends WndSharePageBase<InviteRewardsSkin> {
    protected abstract readonly achType: number;
    protected abstract showRules(): void;
    private isQuery = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.reward_list, [], Share2ItemTbl);
        this.AddEvt('rule', this.showRules);
        this.AddEvt('show_friends', () => ui.openFor(WND.invitedFriends, ShareMgr.Ins.getLev1()));
        this.AddEvt('bth_cx', this.queryInviter);
        this.AddEvt('bth_cw', () =>
            WndConfirm.Ins.openFor(ui.text(TEXT.askMoveInviteRewards), YES_NO, null, () => MsgQOLM.SetInviter().send()),
        );
    }

    override OnInit(): void {
        super.OnInit();
        this.isQuery = false;
        this.listen(VQAchObserver, this.achType, this.OnUpdateUI);
        this.listen(Observer, EVT_INVITER_FOUND, this.showInviter);
        this.listen(Observer, EVT_INVITER_CHANGED, this.queryInviter);
        this.listen(Observer, EVT_INVITE_CODE, () => this.isQuery && this.queryInviter());
        const codes = InviteCodeMgr.Ins;
        if (['', VqConnectServer.Ins.SDK_UID].includes(codes.getSelfCode())) codes.querySelfCode();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.reward_list, s_achieve.Ins.QueryByAchieveType(this.achType, true));
        this.showInviter();
    }

    private showInviter(): void {
        const skin = this.curSkin,
            { uid, gsId, uName } = InviteCodeMgr.Ins.getInviteCache();
        ui.SetText(skin?.uname, uid ? MainCommon.nameOnServer(uName, gsId) : this.isQuery ? ui.text(TEXT.inviteRoleUnknown) : '');
        ui.ShowCtrl(skin?.bth_cx, !uid);
        ui.ShowCtrl(skin?.bth_cw, !!uid && uid !== ownAttr(ATTR.id));
    }

    private queryInviter(): void {
        this.isQuery = true;
        ui.SetStr(this.curSkin?.uname, TEXT.inviteRoleSearching);
        ui.ShowCtrl(this.curSkin?.bth_cx, false);
        InviteCodeMgr.Ins.updUserInviterInfo(VqConnectServer.Ins.SDK_UID);
    }
}

export class WndXShare2 extends WndInviteRewardsBase {
    static get Ins(): WndXShare2 {
        return Ins(WndXShare2);
    }
    static wnd = { id: WND.shareInviteRewards, skin: 'InviteRewardsSkin' };

    protected readonly achType = SHARE_GOAL.invited;

    protected showRules(): void {
        if (ShareMgr.Ins.isShowShareLink()) ui.openFor(WND.rules, TEXT.inviteLinkRulesTitle, TEXT.inviteLinkRules);
        else ui.openFor(WND.rules, TEXT.inviteCodeRulesTitle, TEXT.inviteCodeRules);
    }
}

export class WndKestrumShare2 extends WndInviteRewardsBase {
    static get Ins(): WndKestrumShare2 {
        return Ins(WndKestrumShare2);
    }
    static wnd = { id: WND.brandInvitePage, skin: 'InviteRewardsSkin' };

    protected readonly achType = SHARE_GOAL.brandInvited;
    protected override hub: number = WND.brandShareHub;
    protected override dailyLimit = KESTRUM_SHARE_CFG.invite_max_num;

    protected override get showsFriends(): boolean {
        return true;
    }

    protected showRules(): void {
        ui.openFor(WND.rules, TEXT.inviteRulesTitle, TEXT.inviteRules);
    }
}
