import { TileLayout } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    EVT_INVITEE_DETAILS,
    EVT_INVITEES,
    EVT_SHARE_TASKS,
    MainCommon,
    MsgQOLM,
    PER_PAGE,
    ShareMgr,
    trialFloor,
    ui,
    WND,
    WndBase,
    type InvitedUserInfo,
} from '#game';
import type { InvitedFriendsSkin, MyfriendsTblSkin } from '#types';
import { TEXT } from '#texts';

interface FriendReward {
    user: InvitedUserInfo;
    /** His place among all invited players, from 1, and the level that earns the reward. */
    order: number;
    level: number;
}

/** Name and face stay empty until the server has sent them. */
export function showInvitedUser(
    parts: Pick<MyfriendsTblSkin, 'player' | 'player_name' | 'level' | 'level_num'>,
    user: InvitedUserInfo,
): void {
    const look = ShareMgr.Ins.GetNewUserInfo(user.uid);
    ui.SetStr(parts.level, TEXT.friendLevel, user.nLevel);
    ui.SetStr(parts.level_num, TEXT.friendTrialFloor, trialFloor(user.nMapID));
    ui.SetText(parts.player_name, look?.name ?? '');
    ui.ShowCtrl(parts.player, !!look);
    if (look) MainCommon.SetRoleTopEff(parts.player, look.lookface, look.userid);
}

/** All invited friends in pages, with a reward for each who has reached a level. */
export class WndShareFriends extends WndBase<InvitedFriendsSkin> {
    static get Ins(): WndShareFriends {
        return Ins(WndShareFriends);
    }
    static wnd = { id: WND.invitedFriends, skin: 'InvitedFriendsSkin', need_black: true };

    CurLev = 0;
    private page = 0;

    private get pages(): number {
        return Math.max(1, Math.ceil(ShareMgr.Ins.invitedUsers.length / PER_PAGE));
    }

    openFor(level: number): void {
        this.CurLev = level;
        UIMgr.Ins.OpenWindow(WND.invitedFriends);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(
            this.curSkin?.list,
            [],
            MyfriendsTbl,
            Object.assign(new TileLayout(), { requestedColumnCount: 3, horizontalGap: 10, verticalGap: 10 }),
        );
        this.AddEvt('button_left', () => this.turnTo(this.page - 1));
        this.AddEvt('button_right', () => this.turnTo(this.page + 1));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_INVITEES, EVT_INVITEE_DETAILS, EVT_SHARE_TASKS]) this.listen(Observer, event, this.OnUpdateUI);
        this.turnTo(0);
    }

    private turnTo(page: number): void {
        if (page < 0 || page >= this.pages) return;
        this.page = page;
        MsgQOLM.QueryShareLevPage(this.CurLev, page).sendReliably();
        this.OnUpdateUI();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            first = this.page * PER_PAGE,
            users = ShareMgr.Ins.invitedUsers.slice(first, first + PER_PAGE);
        ShareMgr.Ins.UpdNewUserInfo(users.map(user => user.uid));
        ui.SetStr(skin?.hint, TEXT.friendLevelGiftHint, this.CurLev);
        ui.showPage(skin, this.page + 1, this.pages);
        this.showNone(skin?.empty, !users.length);
        ui.SetListData(
            skin?.list,
            users.map((user, i) => ({ user, order: first + i + 1, level: this.CurLev })),
        );
    }
}

class MyfriendsTbl extends BaseItemRenderer<MyfriendsTblSkin, FriendReward> {
    static skin = 'Myfriends_tblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.get, () => MsgQOLM.AskShareLevAward(this.data.level, this.data.order).send(), this);
    }

    override OnDataChg(): void {
        const { parts } = this,
            { user, order, level } = this.data,
            reward = ShareMgr.Ins.levelReward(level, order),
            isReached = (ShareMgr.Ins.GetUserInfo(level, order)?.level ?? 0) >= level;
        showInvitedUser(parts, user);
        ui.SetEnable(parts.get, isReached && !!reward && !reward.getFlag);
        ui.SetBtnText(
            parts.get,
            ui.text(reward?.getFlag ? TEXT.shareGiftClaimed : isReached ? TEXT.claimAchievementAward : TEXT.goalNotYetReached),
        );
    }
}
