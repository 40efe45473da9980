import { UIMgr } from '#core';
import {
    ATTR,
    BIND_INVITEE_MAX_LEV,
    claimGoal,
    DoShareAct,
    MsgQOLM,
    ownAttr,
    s_achieve,
    SHARE_CATEGORY,
    SHARE_ID,
    ShareMgr,
    WND,
    WndConfirm,
    YES_NO,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** A share button takes one tap in this time. */
export const SHARE_TAP_GAP_MS = 2000;

export function becomeInviter(): void {
    if (!ShareMgr.Ins.isInviter()) MsgQOLM.SetInviter().send();
}

/** Invites as an inviter: nobody can use the code of a player who isn't one. */
export function asInviter(invite: () => void): void {
    const { Ins: share } = ShareMgr,
        act = () => {
            becomeInviter();
            invite();
        };
    // An inviter can't enter a friend's code any more.
    if (share.isShowShareLink() || share.isInviter() || share.isInvitee() || ownAttr(ATTR.level) > BIND_INVITEE_MAX_LEV) act();
    else WndConfirm.Ins.openFor(ui.text(TEXT.askBecomeInviter), YES_NO, null, act);
}

/** Shares an invitation; where a share can't carry one, shows the invite code. */
export function inviteFriends(shareId: number = SHARE_ID.invite): void {
    asInviter(() => {
        if (ShareMgr.Ins.isShowShareLink()) DoShareAct(shareId);
        else UIMgr.Ins.OpenWindow(WND.myInviteCode);
    });
}

export function claimOrInvite(): void {
    if (!claimGoal(s_achieve.Ins.GetOneShowItem(SHARE_CATEGORY.shares), { bag: false })) inviteFriends();
}

/** From the share hub to the limited activity, or back. */
export function swapHub(from: number, to: number): void {
    UIMgr.Ins.CloseWindow(from);
    UIMgr.Ins.OpenWindow(to);
}
