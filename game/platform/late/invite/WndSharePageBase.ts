import type { Button, DisplayObject, Label } from '#engine';
import { gLoaderCfg, Observer, UIMgr } from '#core';
import {
    clockText,
    EVT_INVITEES,
    EVT_SERVER_DAY,
    FLAG,
    inviteActivityLeft,
    isInviteActivityOn,
    KestrumShareMgr,
    partN,
    SHARE_MAX_NUM,
    ShareFlag,
    ShareMessageToFriendScene,
    ShareMgr,
    ui,
    WND,
} from '#game';
import { inviteFriends, SHARE_TAP_GAP_MS, swapHub, WndOpenDataDraw, WndXYXShare } from '#late';
import type { FriendStripSkin, ShareLimitSkin } from '#types';
import { TEXT } from '#texts';

/** The countdown ends three hours before the activity does. */
const CLOSING_SECONDS = 10800;
const FRIEND_PLACES = [1, 2, 3, 4, 5];
const FRIEND_LAYOUT = { x: 5, y: 6, width: 82, height: 82, gap: 31, circle: true };

/** The parts that a page may have. */
export interface SharePageParts {
    share_now: Button;
    Invite_num: Label;
    /** The way to the limited activity, with its countdown. */
    limit: ShareLimitSkin & DisplayObject;
    /** The countdown, on the activity's own pages. */
    left_time: Label;
    go_share: Button;
    share_flag: DisplayObject;
    invite_friends: FriendStripSkin & DisplayObject;
}

/** A page of the share hubs: the invite button, today's invitations, the activity's countdown and the host's friends. */
export abstract class WndSharePageBase<S extends Partial<SharePageParts>> extends WndOpenDataDraw<S> {
    /** The window that it stands in. */
    protected hub: number = WND.shareHub;
    protected dailyLimit = SHARE_MAX_NUM;

    private get parts(): Partial<SharePageParts> | null {
        return this.curSkin;
    }

    protected get showsFriends(): boolean {
        return false;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { parts } = this,
            friends = parts?.invite_friends;
        ui.AddClickCTEvt(parts?.share_now, this.onShare, this, SHARE_TAP_GAP_MS);
        this.AddEvtObj(parts?.limit?.limit_activity, () => swapHub(this.hub, WND.shareEventHub));
        this.AddEvtObj(parts?.go_share, () => swapHub(WND.shareEventHub, WND.shareHub));
        this.AddEvtObj(friends?.change, () => this.postMessage({ command: 'refresh' }));
        for (const place of FRIEND_PLACES) this.AddEvtObj(partN(friends, 'invite', place), () => this.inviteFriend(place - 1));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_INVITEES, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
        this.every(1000, this.onTimer);
        this.bindDot(this.parts?.limit?.limit_flag, FLAG.share, () => ShareFlag.Ins.GetActFlag());
        this.bindDot(this.parts?.share_flag, FLAG.share, () => ShareFlag.Ins.GetNoFlag());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const friends = this.parts?.invite_friends,
            showsFriends = !!gLoaderCfg.iswxgame && this.showsFriends;
        ui.SetText(this.parts?.Invite_num, `(${ShareMgr.Ins.getAndTodaySortActArr().length}/${this.dailyLimit})`);
        ui.showInLayout(friends, showsFriends);
        if (friends && showsFriends) this.updOpenDataImg(friends.player_photo, 'share', { key: FRIEND_LAYOUT });
        this.showTimes();
    }

    protected onShare(): void {
        inviteFriends();
    }

    protected enableInvites(enabled: boolean): void {
        for (const place of FRIEND_PLACES) ui.SetEnable(partN(this.parts?.invite_friends, 'invite', place), enabled);
    }

    private inviteFriend(index: number): void {
        KestrumShareMgr.Ins.sdk?.setMessageToFriendQuery({ shareMessageToFriendScene: ShareMessageToFriendScene.DEFAULT });
        this.postMessage({ command: 'type', key: 'share' });
        this.postMessage({ command: 'invite', key: { index } });
    }

    protected showTimes(): void {
        const { parts } = this,
            left = inviteActivityLeft();
        ui.showInLayout(parts?.limit, left > 0);
        ui.SetText(
            parts?.limit?.left_time ?? parts?.left_time,
            left > CLOSING_SECONDS ? clockText(left - CLOSING_SECONDS) : ui.text(TEXT.seasonOver),
        );
    }

    private onTimer(): void {
        this.showTimes();
        if (isInviteActivityOn()) return;
        if (this.hub === WND.shareEventHub) UIMgr.Ins.CloseWindow(this.hub);
        else if (this.hub === WND.shareHub) WndXYXShare.Ins.updActGroup();
    }
}
