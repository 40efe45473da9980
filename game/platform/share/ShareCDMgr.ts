import { Timer } from '#engine';
import { Ins, Observer } from '#core';
import {
    AchieveMgr,
    Config,
    DoOnSharedCB,
    EVT_RELOGIN,
    EVT_SHARE_STARTED,
    PLATFORM_ACTION,
    s_achieve_relation,
    s_share,
    SDKProxy,
    SerTimeMgr,
    SHARE_ID,
    ui,
    USER_DATA,
    UserDataMgr,
    valuesOf,
    VQAchObserver,
    WND,
    WndTurnMgr,
    type s_share_item,
} from '#game';

const TICK_MS = 1500;

export const allShares = (): s_share_item[] => s_share.Ins.views(valuesOf(s_share.Ins.GetData()));

/** Opens the prompt to show off the card that a share is about. */
export function promptShare(share: s_share_item): void {
    const card = s_achieve_relation.Ins.QueryData(share.ach_type);
    if (card) ui.openFor(WND.shareAchievementPrompt, share, card);
}

/** Shares that count as done after a wait, since many platforms never report one. */
export class ShareCDMgr {
    static get Ins(): ShareCDMgr {
        return Ins(ShareCDMgr);
    }

    static atLogin(): void {
        ShareCDMgr.Ins.OnLoginSuc();
    }

    private readonly lsnShare = new Set<number>();
    private readonly timer = new Timer(TICK_MS, 0);

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.OnRelogin, this);
        this.timer.addEventListener(Timer.TICK, this.OnTick, this);
    }

    /** Seconds left to wait; -1 for a share that was never started. */
    GetLogLT(shareId: number): number {
        const due = UserDataMgr.Ins.GetDataEx(USER_DATA.shareDue + shareId, -1);
        return due < 0 ? -1 : Math.max(0, due - SerTimeMgr.Ins.NowRelSec);
    }

    OnPreShareAch(shareId: number, waitSec: number): void {
        if (this.GetLogLT(shareId) <= 0) {
            UserDataMgr.Ins.SetData(USER_DATA.shareDue + shareId, SerTimeMgr.Ins.NowRelSec + waitSec);
            this.lsnShare.add(shareId);
            this.timer.start();
        }
        Observer.dispatchEvent(EVT_SHARE_STARTED);
    }

    OnShareSuc(shareId: number): void {
        if (shareId < 0) return;
        // An invitation has no wait, and its record would fall on the mark of the follow award.
        if (shareId !== SHARE_ID.invite) UserDataMgr.Ins.SetData(USER_DATA.shareDue + shareId, 0);
        this.lsnShare.delete(shareId);
        SDKProxy.Ins.TakeAction(PLATFORM_ACTION.setShareText, '');
    }

    OnLoginSuc(): void {
        if (!Config.OPEN_SHARE_ACH) return;
        if (UserDataMgr.Ins.GetData(USER_DATA.shareDue + SHARE_ID.daily)) this.lsnShare.add(SHARE_ID.daily);
        for (const { id, ach_type, ach_val } of allShares()) {
            if (AchieveMgr.Ins.IsDone(ach_type, ach_val)) continue;
            if (UserDataMgr.Ins.GetData(USER_DATA.shareDue + id)) this.lsnShare.add(id);
            else if (AchieveMgr.Ins.UnSatisfied(ach_type, ach_val)) VQAchObserver.addEventListener(ach_type, this.OnAchUpd, this);
        }
        if (this.lsnShare.size) this.timer.start();
        else this.timer.reset();
    }

    private OnTick(): void {
        for (const id of [...this.lsnShare].reverse()) if (this.GetLogLT(id) <= 0) DoOnSharedCB(Config.CUR_SDK_TYPE, true, id);
    }

    private OnAchUpd({ data: type }: { data: number }): void {
        const share = s_share.Ins.QueryForAch(type);
        const canGet = () => !!share && AchieveMgr.Ins.CanGet(share.ach_type, share.ach_val);
        if (Config.OPEN_SHARE && canGet()) WndTurnMgr.Ins.add(() => canGet() && promptShare(share!));
    }

    private OnRelogin(): void {
        this.lsnShare.clear();
        this.timer.reset();
        for (const share of allShares()) VQAchObserver.removeEventListener(share.ach_type, this.OnAchUpd, this);
    }
}
