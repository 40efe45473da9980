import { Ins, UIMgr } from '#core';
import { BUDDY_LIST, INVITE_RELATION, MainCommon, MsgAchieve2, s_achieve, s_gift, ui, VQAchObserver, WND, WndBase } from '#game';
import { ExpTeamMgr, VQBuddyInfoMgr } from '#late';
import type { InvitedGiftSkin, InvitedGiftShowSkin } from '#types';

const GIFT_INVITATION = 1;

/** Shows the gift of a team invitation, by the type of its goal. */
abstract class InvitationGift<S extends InvitedGiftSkin | InvitedGiftShowSkin> extends WndBase<S> {
    protected goalType = 0;

    protected get goal() {
        return s_achieve.Ins.QueryItemByAchieveType(this.goalType);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAchObserver, this.goalType, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        MainCommon.ShowGift(s_gift.Ins.QueryImm(this.goal?.GiftID ?? 0), 4, 'item', this.curSkin as InvitedGiftSkin | null);
    }
}

/** An invited player claims the gift. */
export class WndTeamInvitedGift extends InvitationGift<InvitedGiftSkin> {
    static get Ins(): WndTeamInvitedGift {
        return Ins(WndTeamInvitedGift);
    }
    static wnd = { id: WND.teamInvitationGift, skin: 'InvitedGiftSkin', need_black: true };

    openFor(goalType: number): void {
        this.goalType = goalType;
        UIMgr.Ins.OpenWindow(WND.teamInvitationGift);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go_team_now', () => {
            const { goal } = this;
            if (goal && !goal.IsDone()) MsgAchieve2.CreateGet(goal.AchieveType, goal.GoalVal).send();
            this.SimpleClose();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const inviter = VQBuddyInfoMgr.Ins.GetBuddyInfoArr(BUDDY_LIST.followed).find(it => it.inviteRelation === INVITE_RELATION.inviter);
        ui.SetText(this.curSkin?.up_invite_name, inviter?.uName ?? '');
        ui.ShowCtrl(this.curSkin?.inviter_g, !!inviter);
    }
}

/** The inviter sees the gift before he invites a friend with it. */
export class WndTeamInvitedGiftShow extends InvitationGift<InvitedGiftShowSkin> {
    static get Ins(): WndTeamInvitedGiftShow {
        return Ins(WndTeamInvitedGiftShow);
    }
    static wnd = { id: WND.teamInvitationGiftPreview, skin: 'InvitedGiftShowSkin', need_black: true };

    private friend = 0;

    openFor(goalType: number, friend: number): void {
        this.goalType = goalType;
        this.friend = friend;
        UIMgr.Ins.OpenWindow(WND.teamInvitationGiftPreview);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('gift_invite', () => {
            ExpTeamMgr.Ins.reqInvite(this.friend, GIFT_INVITATION);
            this.SimpleClose();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.invite_gift_left_times, VQBuddyInfoMgr.Ins.TeamInvitedLeftTime());
    }
}
