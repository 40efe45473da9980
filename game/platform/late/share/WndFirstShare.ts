import { Ins } from '#core';
import {
    Config,
    DoShareAct,
    LOC_TYPE,
    PLATFORM_ACTION,
    s_achieve,
    SDK_CHANNEL,
    SDKProxy,
    SetStoreData,
    SHARE_CATEGORY,
    SHARE_GOAL,
    SHARE_ID,
    ShareCDMgr,
    WND,
    XYX_NOR_SHARE_CD,
    type s_achieve_item,
    ui,
} from '#game';
import { becomeInviter, SHARE_TAP_GAP_MS, WndPlatformRewardBase, type RewardControls } from '#late';
import type { FirstShareSkin, ShareMenuSkin } from '#types';
import { TEXT } from '#texts';

/** On this channel the reward waits until the share's own wait has passed. */
const WAITING_CHANNEL = SDK_CHANNEL.miniGame;
const MENU_CHANNELS: readonly number[] = [SDK_CHANNEL.wanderersGate, SDK_CHANNEL.trial, SDK_CHANNEL.own];

/** The reward for the first share. */
export abstract class WndFirstShareBase extends WndPlatformRewardBase<FirstShareSkin> {
    protected override tapGapMs = SHARE_TAP_GAP_MS;
    protected override closesWhenDone = true;

    protected get controls(): RewardControls {
        return { button: this.curSkin?.award, dot: this.curSkin?.award_flag };
    }

    protected get goal(): s_achieve_item | undefined {
        return s_achieve.Ins.GetOneShowItem(SHARE_CATEGORY.firstShare, true);
    }

    protected get actLabel(): string {
        return ui.text(TEXT.shareNow);
    }

    protected act(): void {
        DoShareAct(SHARE_ID.first, XYX_NOR_SHARE_CD);
    }

    protected override onBtnFunc(): void {
        becomeInviter();
        const mustWait = Config.CUR_SDK_TYPE === WAITING_CHANNEL && ShareCDMgr.Ins.GetLogLT(SHARE_ID.first) !== 0;
        if (!(mustWait && this.goal?.CanGet())) super.onBtnFunc();
    }
}

export class WndFirstShare extends WndFirstShareBase {
    static get Ins(): WndFirstShare {
        return Ins(WndFirstShare);
    }
    static wnd = { id: WND.firstShare, skin: 'FirstShareSkin', need_black: true };
}

export class WndAddDesktop extends WndFirstShareBase {
    static get Ins(): WndAddDesktop {
        return Ins(WndAddDesktop);
    }
    static wnd = { id: WND.addToDesktop, skin: 'FirstShareSkin', need_black: true, noEntrance: true };
}

/** The reward for a share through the platform's own menu. */
export class WndShareMenu extends WndPlatformRewardBase<ShareMenuSkin> {
    static get Ins(): WndShareMenu {
        return Ins(WndShareMenu);
    }
    static wnd = { id: WND.shareMenuReward, skin: 'ShareMenuSkin', need_black: true };

    protected override closesWhenDone = true;

    isShow(): boolean {
        return MENU_CHANNELS.includes(Config.CUR_SDK_TYPE) && !this.goal?.IsDone();
    }

    protected get controls(): RewardControls {
        return { button: this.curSkin?.bt_share, dot: this.curSkin?.bt_share_flag };
    }

    protected get goal(): s_achieve_item | undefined {
        return s_achieve.Ins.QueryForTask(SHARE_GOAL.menuShare, 1);
    }

    protected get actLabel(): string {
        return ui.text(TEXT.openMenu);
    }

    protected act(): void {
        SetStoreData(LOC_TYPE.LAST_SHARE_ID, SHARE_ID.menu);
        SDKProxy.Ins.TakeAction(PLATFORM_ACTION.openShareMenu);
    }
}
