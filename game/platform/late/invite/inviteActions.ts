import { UIMgr } from '#core';
import { claimGoal, DoShareAct, MsgQOLM, s_achieve, SHARE_CATEGORY, SHARE_ID, ShareMgr, WND } from '#game';

/** A share button takes one tap in this time. */
export const SHARE_TAP_GAP_MS = 2000;

export function becomeInviter(): void {
    if (!ShareMgr.Ins.isInviter()) MsgQOLM.SetInviter().send();
}

/** Shares an invitation; where a share can't carry one, shows the invite code. */
export function inviteFriends(shareId: number = SHARE_ID.invite): void {
    becomeInviter();
    if (ShareMgr.Ins.isShowShareLink()) DoShareAct(shareId);
    else UIMgr.Ins.OpenWindow(WND.myInviteCode);
}

export function claimOrInvite(): void {
    if (!claimGoal(s_achieve.Ins.GetOneShowItem(SHARE_CATEGORY.shares), { bag: false })) inviteFriends();
}

/** From the share hub to the limited activity, or back. */
export function swapHub(from: number, to: number): void {
    UIMgr.Ins.CloseWindow(from);
    UIMgr.Ins.OpenWindow(to);
}
