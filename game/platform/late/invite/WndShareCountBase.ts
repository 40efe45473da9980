import { gLoaderCfg, Ins, Observer } from '#core';
import {
    AchieveMgr,
    clockText,
    Config,
    EVT_PLATFORM_AVATAR,
    InviteIntervel,
    KESTRUM_SHARE_CFG,
    s_achieve,
    SDK_CHANNEL,
    SHARE_CATEGORY,
    SHARE_GOAL,
    SHARE_ID,
    ui,
    VQAchCateObserver,
    VQAchObserver,
    WND,
} from '#game';
import { askPlatform, inviteFriends, SHARE_TAP_GAP_MS, ShareGoalTbl, WndSharePageBase } from '#late';
import type { ShareCountSkin } from '#types';
import { TEXT } from '#texts';

/** Channels on which the page's button counts as the first share too. */
const FIRST_SHARE_CHANNELS: readonly number[] = [SDK_CHANNEL.starrySky, SDK_CHANNEL.blueWhale];

/** The rewards for the number of today's shares. */
export abstract class WndShareCountBase extends WndSharePageBase<ShareCountSkin> {
    protected abstract readonly category: number;
    protected abstract readonly achType: number;
    private CanInvite = true;

    protected get mostShares(): number {
        return s_achieve.Ins.GetMaxPrg(this.category, this.achType);
    }

    /** The host shows friends only to those who have authorised the game. */
    protected override get showsFriends(): boolean {
        return !!gLoaderCfg.iswxgame && AchieveMgr.Ins.isCanGetOrDone(SHARE_GOAL.authorised);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.reward_list, [], ShareGoalTbl);
        this.AddClickCTEvt('award', this.onAward, this, SHARE_TAP_GAP_MS);
        this.AddEvt('preview', () => ui.openFor(WND.shareGiftPreview, this.category));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAchCateObserver, this.category, this.OnUpdateUI);
        this.listen(VQAchObserver, SHARE_GOAL.authorised, this.OnUpdateUI);
        this.listen(Observer, EVT_PLATFORM_AVATAR, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            goals = s_achieve.Ins,
            most = this.mostShares,
            shares = Math.min(AchieveMgr.Ins.GetTotalVal(this.achType), most),
            goal = goals.GetOneShowItem(this.category)?.GoalVal ?? most;
        if (!skin) return;
        ui.SetPrgInfo(skin.pro, Math.min(shares, goal), goal);
        ui.SetText(skin.cost_left, `(${shares}/${most})`);
        ui.SetListData(skin.reward_list, goals.QueryTypeAchs(this.category, true));
        ui.ShowCtrl(skin.todaynum_g, !gLoaderCfg.iswxgame);
        ui.showInLayout(skin.share_g, !this.showsFriends);
        ui.SetBtnText(skin.award, ui.text(gLoaderCfg.iswxgame ? TEXT.goAuthorise : TEXT.shareNow));
    }

    private onAward(): void {
        if (gLoaderCfg.iswxgame) askPlatform(SHARE_GOAL.authorised);
        else inviteFriends(FIRST_SHARE_CHANNELS.includes(Config.CUR_SDK_TYPE) ? SHARE_ID.first : SHARE_ID.invite);
    }

    protected override showTimes(): void {
        super.showTimes();
        const skin = this.curSkin,
            pause = InviteIntervel();
        ui.SetText(skin?.wx_left_time, pause ? ui.text(TEXT.inviteAgainAt, clockText(pause)) : '');
        ui.SetEnable(skin?.award, !pause);
        this.enableInvites(!pause);
        if (this.CanInvite === !pause) return;
        this.CanInvite = !pause;
        ui.RefreshList(skin?.reward_list);
    }
}

export class WndXShare1 extends WndShareCountBase {
    static get Ins(): WndXShare1 {
        return Ins(WndXShare1);
    }
    static wnd = { id: WND.shareCountRewards, skin: 'ShareCountSkin' };

    protected readonly category = SHARE_CATEGORY.shares;
    protected readonly achType = SHARE_GOAL.shares;
}

export class WndKestrumShare1 extends WndShareCountBase {
    static get Ins(): WndKestrumShare1 {
        return Ins(WndKestrumShare1);
    }
    static wnd = { id: WND.brandSharePage, skin: 'ShareCountSkin' };

    protected readonly category = SHARE_CATEGORY.brandShares;
    protected readonly achType = SHARE_GOAL.brandShares;
    protected override hub: number = WND.brandShareHub;
    protected override dailyLimit = KESTRUM_SHARE_CFG.invite_max_num;

    protected override get mostShares(): number {
        return KESTRUM_SHARE_CFG.share_daily_max_num;
    }
}
