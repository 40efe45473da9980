import { HorizontalLayout } from '#engine';
import { Ins, Observer } from '#core';
import {
    BaseItemRenderer,
    EVT_ACTIVITY_INFO,
    EVT_INVITE_TASKS,
    EVT_INVITEE_DETAILS,
    INVITE_TASK,
    InvitedUserInfo,
    s_achieve,
    s_invite_task,
    SHARE_CATEGORY,
    ShareMgr,
    ui,
    VQAchCateObserver,
    WND,
    type BaseList,
} from '#game';
import {
    claimOrInvite,
    inviteFriends,
    InviteTaskTbl,
    SHARE_TAP_GAP_MS,
    showInvitedUser,
    WndSharePageBase,
    type SharePageParts,
} from '#late';
import type { InvitedFriendTblSkin, InviteEventMapsSkin, InviteLevelsSkin, InviteMapsSkin } from '#types';
import { TEXT } from '#texts';

/** The tasks of one kind that invited friends fulfil. */
export abstract class WndInviteTasksBase<S extends Partial<SharePageParts> & { reward_list: BaseList }> extends WndSharePageBase<S> {
    protected abstract readonly kind: number;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.reward_list, [], InviteTaskTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_INVITE_TASKS, EVT_ACTIVITY_INFO]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.reward_list, [...s_invite_task.Ins.QueryByType(this.kind)].sort(ShareMgr.Ins.sortByState));
    }
}

export class WndXShare3 extends WndInviteTasksBase<InviteLevelsSkin> {
    static get Ins(): WndXShare3 {
        return Ins(WndXShare3);
    }
    static wnd = { id: WND.shareFriendLevels, skin: 'InviteLevelsSkin' };

    protected readonly kind = INVITE_TASK.level;
}

export class WndXShare4 extends WndInviteTasksBase<InviteMapsSkin> {
    static get Ins(): WndXShare4 {
        return Ins(WndXShare4);
    }
    static wnd = { id: WND.shareFriendMaps, skin: 'InviteMapsSkin' };

    protected readonly kind = INVITE_TASK.map;

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAchCateObserver, SHARE_CATEGORY.shares, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const canGet = s_achieve.Ins.CanGet(SHARE_CATEGORY.shares);
        ui.SetBtnText(this.curSkin?.share_now, ui.text(canGet ? TEXT.claimAchievementAward : TEXT.inviteFriends));
    }

    protected override onShare(): void {
        claimOrInvite();
    }
}

/** The same tasks in the activity's own window, with the friends who count for them. */
export class WndXShareLev extends WndInviteTasksBase<InviteEventMapsSkin> {
    static get Ins(): WndXShareLev {
        return Ins(WndXShareLev);
    }
    static wnd = { id: WND.shareEventFriendMaps, skin: 'InviteEventMapsSkin' };

    protected readonly kind = INVITE_TASK.map;
    protected override hub: number = WND.shareEventHub;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.Friend_list, [], EventFriendTbl, Object.assign(new HorizontalLayout(), { gap: 8 }));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_INVITEE_DETAILS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const users = ShareMgr.Ins.getAndSortActArr();
        ShareMgr.Ins.UpdNewUserInfo(users.map(user => user.uid));
        ui.SetListData(this.curSkin?.Friend_list, [...users, new InvitedUserInfo()]);
    }
}

/** An empty record is the free place at the end, which invites. */
class EventFriendTbl extends BaseItemRenderer<InvitedFriendTblSkin, InvitedUserInfo> {
    static skin = 'InvitedFriendTblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.get, () => inviteFriends(), this, SHARE_TAP_GAP_MS);
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        ui.ShowCtrl(parts.have_friends, !!data.uid);
        ui.ShowCtrl(parts.free, !data.uid);
        if (data.uid) showInvitedUser(parts, data);
    }
}
