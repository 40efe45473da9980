import { Observer } from '#core';
import { BUDDY_LIST, EVT_BUDDY_LIST, UIFlyWndMgr } from '#game';
import { MsgBuddy, VQBuddyInfoMgr, type ComBuddyInfo } from '#late';
import { TEXT } from '#texts';

/** Follows a player or shuts him out, or no longer. The server knows no robots: they are only in the lists that stand here. */
export function changeList({ uid, isRobot }: Pick<ComBuddyInfo, 'uid' | 'isRobot'>, list: number, isAdded: boolean): void {
    const { followed } = BUDDY_LIST,
        [add, remove, added, removed] =
            list === followed
                ? ([MsgBuddy.AddFocuseReq, MsgBuddy.DelFocuseReq, TEXT.followed, TEXT.unfollowed] as const)
                : ([MsgBuddy.AddBlackReq, MsgBuddy.DelBlackReq, TEXT.blocked, TEXT.unblocked] as const);
    if (!isRobot) return void (isAdded ? add : remove)(uid).send();
    if (isAdded) VQBuddyInfoMgr.Ins.AddBuddyInfo(list, uid);
    else VQBuddyInfoMgr.Ins.DelBuddyInfo(list, uid);
    Observer.dispatchEvent(EVT_BUDDY_LIST, list);
    UIFlyWndMgr.Ins.openSuccessTipWindow2(isAdded ? added : removed);
}
