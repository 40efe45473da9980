import { setTimeout } from '#engine';
import { gLoaderCfg } from '#core';
import {
    AchieveMgr,
    ATTR,
    DynFlag,
    GetStoreData,
    LOC_TYPE,
    MsgAchieve2,
    reportDeed,
    ownAttr,
    PLATFORM_ACTION,
    s_achieve,
    s_share,
    SDKProxy,
    SerTimeMgr,
    SetStoreData,
    SHARE_CD,
    SHARE_GOAL,
    SHARE_ID,
    SHARE_KIND,
    ShareCDMgr,
    ui,
    USER_DATA,
    UserDataMgr,
    VqConnectServer,
    VQDCMgr,
    WND,
    type s_achieve_item,
    type s_share_item,
} from '#game';

const INVITE_PAUSE_SECONDS = 120;

/** The achievement type that counts the player's shares. */
export const GetShareAchType = (): number => SHARE_GOAL.shares;

export function goalOfShare(share: s_share_item | undefined): s_achieve_item | undefined {
    return share && s_achieve.Ins.QuerySomeAch(share.ach_cate, share.ach_type, share.ach_val);
}

/** Seconds until a daily share is rewarded again. */
export function dailyShareWait(): number {
    return Math.max(0, ownAttr(ATTR.lastShareAt) + SHARE_CD - SerTimeMgr.Ins.NowRelSec);
}

/** Seconds for which the invite buttons rest after a share inside the host. */
export function InviteIntervel(): number {
    return Math.max(0, UserDataMgr.Ins.GetData(USER_DATA.lastHostShare) + INVITE_PAUSE_SECONDS - SerTimeMgr.Ins.NowRelSec);
}

/** Starts a share. @param countsAfter seconds until it counts as done, whatever the platform reports; null leaves that to the platform */
export function DoShareAct(shareId: number, countsAfter: number | null = null, desc = ''): void {
    SetStoreData(LOC_TYPE.LAST_SHARE_ID, shareId);
    if (countsAfter !== null) ShareCDMgr.Ins.OnPreShareAch(shareId, countsAfter);
    if (gLoaderCfg.iswxgame && !AchieveMgr.Ins.isDoneByAchType(SHARE_GOAL.authorised)) {
        ui.openFor(WND.platformAuthorisation, SHARE_GOAL.authorised);
        return;
    }
    const uid = ownAttr(ATTR.id);
    SDKProxy.Ins.TakeAction(PLATFORM_ACTION.share, { uid, serid: VqConnectServer.Ins.GetSvrID(), desc, tag: '' });
}

/** The platform reports a share. It doesn't say which, so it is the one that was started last. */
export function OnSharedCB(source: number, ok: boolean): void {
    if (ok) VQDCMgr.Ins.EventPt('share_suc');
    if (gLoaderCfg.iswxgame) UserDataMgr.Ins.SetData(USER_DATA.lastHostShare, SerTimeMgr.Ins.NowRelSec, false);
    const stored = GetStoreData(LOC_TYPE.LAST_SHARE_ID);
    setTimeout(() => DoOnSharedCB(source, ok, stored ? Number(stored) : SHARE_ID.none), null, 0);
}

export function DoOnSharedCB(_source: number, ok: boolean, shareId: number, force = false): void {
    if (!DynFlag.IsLogined) {
        if (ok || force) DynFlag.lastSharedWithoutLogin = true;
        return;
    }
    DynFlag.lastSharedWithoutLogin = false;
    if (ok || force) reportShare(shareId);
    ShareCDMgr.Ins.OnShareSuc(shareId);
}

function reportShare(shareId: number): void {
    const report = (...kinds: number[]) => kinds.forEach(kind => reportDeed(kind));
    switch (shareId) {
        case SHARE_ID.daily:
            return dailyShareWait() ? undefined : report(SHARE_KIND.daily);
        case SHARE_ID.menu:
            return report(SHARE_KIND.menu);
        case SHARE_ID.first:
            return report(SHARE_KIND.first, SHARE_KIND.invite);
        case SHARE_ID.invite:
            return report(SHARE_KIND.invite);
        default: {
            const goal = goalOfShare(s_share.Ins.Query(shareId));
            // As in `reportDeed`, the connection may have been lost meanwhile.
            if (goal?.CanGet()) MsgAchieve2.CreateGet(goal.AchieveType, goal.GoalVal).sendReliably();
        }
    }
}
