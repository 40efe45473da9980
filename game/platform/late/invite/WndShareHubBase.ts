import type { Image } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    AchieveMgr,
    ACTIVITY,
    ATTR,
    BsnsSerInfoMgr,
    clockText,
    Config,
    EVT_ACHIEVE_PROGRESS,
    EVT_ACTIVITY_INFO,
    EVT_SERVER_DAY,
    FLAG,
    GetShareAchType,
    isInviteActivityOn,
    ownAttr,
    partN,
    s_achieve,
    SerTimeMgr,
    SHARE_CATEGORY,
    SHARE_GOAL,
    ShareFlag,
    ShareMgr,
    ui,
    WND,
    WndBase,
} from '#game';
import { asInviter, claimOrInvite, InviteCodeMgr, SHARE_TAP_GAP_MS, WndShareMenu } from '#late';
import type { ShareHubSkin } from '#types';
import { TEXT } from '#texts';

const TAB = { shares: 1, invites: 2, levels: 3, maps: 4, rank: 5 };
/** A wait of this length or more shows in red. */
const LONG_WAIT_SECONDS = 600;

function isTabOffered(tab: number): boolean {
    if (tab >= TAB.maps) return isInviteActivityOn();
    if (tab === TAB.shares) return ShareMgr.Ins.isShowShareLink();
    return ShareMgr.Ins.offersFriendRewards();
}

function isTabLit(tab: number): boolean | undefined {
    switch (tab) {
        case TAB.shares:
            return s_achieve.Ins.CanGet(SHARE_CATEGORY.shares);
        case TAB.invites:
            return s_achieve.Ins.CanGet(SHARE_CATEGORY.invited);
        case TAB.levels:
            return ShareFlag.Ins.HaveCanGet();
        case TAB.maps:
            return ShareFlag.Ins.HaveCanGetAct();
        default:
            return BsnsSerInfoMgr.Ins.GetFirstGetItem(ACTIVITY.invitation)?.canGet;
    }
}

/** Tabs of share tasks below the reward for the next share. */
export abstract class WndShareHubBase extends WndBase<ShareHubSkin> {
    /** The window of each of its tabs. */
    protected abstract readonly pages: Record<number, number>;
    protected abstract get firstTab(): number;
    private tabId = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        // The hubs share their skin, but not their tabs.
        for (const tab of Object.values(TAB)) ui.SetRbtGroup(partN(this.curSkin, 'bth', tab), `shareHub${this.pages[TAB.rank]}`);
        this.AddRbtEvt('bth1', () => this.openCase(ui.GetSelectionVal(this.curSkin?.bth1)));
        this.AddClickCTEvt('award', claimOrInvite, this, SHARE_TAP_GAP_MS);
        this.AddEvt('bt_copy', () => asInviter(() => InviteCodeMgr.Ins.onCopyEx()));
        this.AddEvt('preview', () => ui.openFor(WND.shareGiftPreview, SHARE_CATEGORY.shares));
        this.AddEvt('daily_gift', () => UIMgr.Ins.OpenWindow(WND.shareGift));
        this.AddEvt('menu_gift', () => UIMgr.Ins.OpenWindow(WND.shareMenuReward));
        this.AddEvt('rule', () => {
            if (!ShareMgr.Ins.isShowShareLink()) ui.openFor(WND.rules, TEXT.inviteCodeRulesTitle, TEXT.inviteCodeRules);
            else if (Config.opnOldXYXFlag()) ui.openFor(WND.rules, TEXT.dailyShareRulesTitle, TEXT.dailyShareRules);
            else ui.openFor(WND.rules, TEXT.shareRulesTitle, TEXT.shareRules);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.tabId = 0;
        BsnsSerInfoMgr.Ins.CheckInit(ACTIVITY.invitation);
        for (const event of [EVT_SERVER_DAY, EVT_ACHIEVE_PROGRESS]) this.listen(Observer, event, this.updAch);
        this.listen(Observer, EVT_ACTIVITY_INFO, this.updActGroup);
        for (const tab of Object.values(TAB)) this.bindDot(partN(this.curSkin, 'bth', tab)?.flag, FLAG.share, () => isTabLit(tab));
        this.bindGiftDot(this.curSkin?.daily_gift_flag, SHARE_GOAL.dailyShare, SHARE_GOAL.allDailyShares);
        this.bindGiftDot(this.curSkin?.menu_gift_flag, SHARE_GOAL.menuShare);
        this.every(500, this.onTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.curSkin) return;
        if (this.tabId) this.updAch();
        else this.openCase(this.firstTab);
        this.updActGroup();
        this.onTime();
    }

    private bindGiftDot(dot: Image | undefined, ...goals: number[]): void {
        this.bindDot(dot, FLAG.share, () => goals.some(type => AchieveMgr.Ins.CanGetByAchType(type)));
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
    }

    openCase(tab: number): void {
        this.tabId = tab;
        ui.SetSelectionVal(this.curSkin?.bth1, tab);
        ui.ShowCtrl(this.curSkin?.invite_g, this.pages[tab] !== WND.shareInviteRank);
        this.updAch();
        this.closeAllSubWnds();
        UIMgr.Ins.OpenWindow(this.pages[tab]);
    }

    /** Shows the tabs that are offered now, and leaves one of an activity that has ended. */
    updActGroup(): void {
        for (const tab of Object.values(TAB)) ui.showInLayout(partN(this.curSkin, 'bth', tab), tab in this.pages && isTabOffered(tab));
        if (this.tabId !== this.firstTab && !isTabOffered(this.tabId)) this.openCase(this.firstTab);
    }

    private updAch(): void {
        const skin = this.curSkin,
            byLink = ShareMgr.Ins.isShowShareLink(),
            most = s_achieve.Ins.GetMaxPrg(SHARE_CATEGORY.shares, GetShareAchType()),
            canGet = s_achieve.Ins.CanGet(SHARE_CATEGORY.shares);
        ui.showInLayout(skin?.daily_gift_g, byLink);
        // The page of the shares has these parts itself.
        for (const part of [skin?.daily_share_g, skin?.preview]) ui.showInLayout(part, byLink && this.tabId !== TAB.shares);
        ui.SetText(skin?.total_val, `(${Math.min(AchieveMgr.Ins.GetTotalVal(GetShareAchType()), most)}/${most})`);
        ui.SetBtnText(skin?.award, ui.text(canGet ? TEXT.claimAchievementAward : TEXT.shareNow));
        ui.ShowCtrl(skin?.award_flag, canGet);
        ui.showInLayout(skin?.menu_gift_g, byLink && WndShareMenu.Ins.isShow());
    }

    private onTime(): void {
        const wait = ownAttr(ATTR.shareWaitEnd) - SerTimeMgr.Ins.NowRelSec;
        ui.SetTextByFlag(this.curSkin?.time, wait > 0 ? clockText(wait) : '', wait < LONG_WAIT_SECONDS);
    }
}

export class WndXYXShare extends WndShareHubBase {
    static get Ins(): WndXYXShare {
        return Ins(WndXYXShare);
    }
    static wnd = { id: WND.shareHub, skin: 'ShareHubSkin', need_black: true };

    protected readonly pages = {
        [TAB.shares]: WND.shareCountRewards,
        [TAB.invites]: WND.shareInviteRewards,
        [TAB.levels]: WND.shareFriendLevels,
        [TAB.maps]: WND.shareFriendMaps,
        [TAB.rank]: WND.shareInviteRank,
    };

    protected get firstTab(): number {
        return ShareMgr.Ins.isShowShareLink() ? TAB.shares : TAB.invites;
    }
}

/** The limited invitation activity. */
export class WndLevShareMain extends WndShareHubBase {
    static get Ins(): WndLevShareMain {
        return Ins(WndLevShareMain);
    }
    static wnd = { id: WND.shareEventHub, skin: 'ShareHubSkin', need_black: true };

    protected readonly pages = { [TAB.maps]: WND.shareEventFriendMaps, [TAB.rank]: WND.shareEventRank };

    protected get firstTab(): number {
        return TAB.maps;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        if (this.curSkin) this.curSkin.frame.title = ui.text(TEXT.timedInvitation);
    }
}
