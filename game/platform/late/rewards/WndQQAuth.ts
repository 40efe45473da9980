import { Ins, Observer, UIMgr } from '#core';
import {
    DEPTH,
    EVT_PLATFORM_AVATAR,
    reportDeed,
    PLATFORM_ACTION,
    PLATFORM_DATA,
    s_achieve,
    SDKProxy,
    SHARE_GOAL,
    SHARE_KIND,
    ui,
    UIFlyWndMgr,
    WND,
    type s_achieve_item,
} from '#game';
import { WndPlatformRewardBase, type RewardControls } from '#late';
import type { PlatformAuthSkin } from '#types';
import { TEXT } from '#texts';

/** By achievement type. */
const DEEDS: Record<number, { action: number; report: number; title: number; hint: number; button: number; banner: string }> = {
    [SHARE_GOAL.authorised]: {
        action: PLATFORM_ACTION.authorise,
        report: SHARE_KIND.authorised,
        title: TEXT.authoriseGift,
        hint: TEXT.authoriseGiftHint,
        button: TEXT.goAuthorise,
        banner: 'profile_banner_png',
    },
    [SHARE_GOAL.onDesktop]: {
        action: PLATFORM_ACTION.sendToDesktop,
        report: SHARE_KIND.onDesktop,
        title: TEXT.desktopGift,
        hint: TEXT.desktopGiftHint,
        button: TEXT.addToDesktop,
        banner: 'desktop_banner_png',
    },
    [SHARE_GOAL.subscribed]: {
        action: PLATFORM_ACTION.subscribe,
        report: SHARE_KIND.subscribed,
        title: TEXT.subscribeGift,
        hint: TEXT.subscribeGiftHint,
        button: TEXT.subscribe,
        banner: 'notice_banner_png',
    },
};

type Answer = { userInfo?: { avatarUrl?: string } } | null | undefined;

/** Asks the platform for the deed of an achievement type. */
export function askPlatform(type: number): void {
    SDKProxy.Ins.TakeAction(DEEDS[type].action, { cb: (answer: Answer) => onQQAuthCallback(type, answer) });
}

export function onQQAuthCallback(type: number, answer: Answer): void {
    const isProfile = type === SHARE_GOAL.authorised;
    if (answer) {
        if (isProfile) SDKProxy.Ins.SetData(PLATFORM_DATA.avatar, answer.userInfo?.avatarUrl ?? '');
        reportDeed(DEEDS[type].report);
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.platformTaskDone);
    } else ui.refuse(TEXT.platformTaskUnfinished);
    if (isProfile) Observer.dispatchEvent(EVT_PLATFORM_AVATAR, !!answer);
}

/** The reward for authorising the profile, for the desktop entry or for subscribing to notices. */
export class WndQQAuth extends WndPlatformRewardBase<PlatformAuthSkin> {
    static get Ins(): WndQQAuth {
        return Ins(WndQQAuth);
    }
    static wnd = { id: WND.platformAuthorisation, skin: 'PlatformAuthSkin', zVal: DEPTH.platformAuthorisation, need_black: true };

    protected override closesWhenDone = true;
    private actType: number = SHARE_GOAL.authorised;
    private isAutoOpen = false;
    /** The game no longer opens it by itself in this run. */
    private subcribNotShow = false;

    openFor(type: number, isAutoOpen = false): void {
        if (isAutoOpen && this.subcribNotShow) return;
        this.isAutoOpen = isAutoOpen;
        this.actType = type;
        UIMgr.Ins.CheckOpen(WND.platformAuthorisation);
    }

    protected get controls(): RewardControls {
        return { button: this.curSkin?.open_note, dot: this.curSkin?.open_note_flag };
    }

    protected get goal(): s_achieve_item | undefined {
        return s_achieve.Ins.QueryItemByAchieveType(this.actType);
    }

    protected get actLabel(): string {
        return ui.text(DEEDS[this.actType].button);
    }

    protected act(): void {
        if (this.goal) askPlatform(this.actType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('hide_this_time', () => (this.subcribNotShow = !!this.curSkin?.hide_this_time.selected), this, 'change');
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { title, hint, banner } = DEEDS[this.actType];
        if (!skin) return;
        skin.frame.title = ui.text(title);
        ui.SetStr(skin.hint, hint);
        ui.SetImg(skin.banner, banner);
        ui.ShowCtrl(skin.hide_this_time, this.actType === SHARE_GOAL.subscribed && this.isAutoOpen);
        ui.SetSelected(skin.hide_this_time, this.subcribNotShow);
    }
}
