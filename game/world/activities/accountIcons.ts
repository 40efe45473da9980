import {
    AchieveMgr,
    ADD_DESKTOP_OPEN_LEV,
    allShares,
    CertificationMgr,
    Config,
    DESKTOP_GIFTID,
    EVT_ACHIEVE_PROGRESS,
    EVT_FOLLOW_HINT,
    EVT_GIFT_TAKEN,
    EVT_MARRIAGE_APPLICATIONS,
    EVT_PLATFORM_VIP_GIFTS,
    FLAG,
    GOAL,
    goalOfShare,
    guidePassed,
    isGotAttentionAward,
    MainCommon,
    OfflineGiftMgr,
    QQICONAUTH_OPEN_LEV,
    SDK_CHANNEL,
    SDKProxy,
    SHARE_GOAL,
    ui,
    USER_DATA,
    UserDataMgr,
    WND,
    type Entry,
    type EntryRows,
} from '#game';
import type { BattleActSkin } from '#types';

/** From this level on the app is no longer advertised. */
const APP_ADVERT_END = 50;

/** The portal, and our own accounts. */
const onPortal = () => Config.CUR_SDK_TYPE === SDK_CHANNEL.wanderersGate || Config.CUR_SDK_TYPE === SDK_CHANNEL.trial;

/** The reward for granting the platform something. */
function platformReward(type: number, isOffered: () => boolean): Entry {
    return {
        wnd: WND.platformAuthorisation,
        shows: () => isOffered() && !AchieveMgr.Ins.isDoneByAchType(type),
        tap: () => ui.openFor(WND.platformAuthorisation, type),
        lit: () => AchieveMgr.Ins.CanGetByAchType(type),
        on: { achievements: [type] },
    };
}

/** The icons that depend on the channel and on the player's account. */
export function accountIcons(): EntryRows<BattleActSkin> {
    const sdk = SDKProxy.Ins,
        giftNews = { events: [EVT_GIFT_TAKEN] };
    return {
        gzyl: {
            wnd: WND.followAccount,
            shows: () => Config.OPEN_GZYL && !isGotAttentionAward() && !AchieveMgr.Ins.isDoneByAchType(SHARE_GOAL.followed),
            lit: () => AchieveMgr.Ins.CanGetByAchType(SHARE_GOAL.followed),
            on: { events: [EVT_GIFT_TAKEN, EVT_FOLLOW_HINT], achievements: [SHARE_GOAL.followed] },
        },
        collection: {
            wnd: WND.giftShow,
            shows: () => onPortal() && UserDataMgr.Ins.GetData(USER_DATA.hasDesktopGift) !== 1,
            tap: () => ui.openFor(WND.giftShow, Number(DESKTOP_GIFTID)),
            on: giftNews,
        },
        bttrelk_down: {
            wnd: WND.appAdvert,
            shows: () =>
                onPortal() &&
                !!globalThis.vq_game_cfg?.showTrelkDown &&
                UserDataMgr.Ins.GetData(USER_DATA.hasAppGift) !== 1 &&
                sdk.IsAndroidAcc() &&
                !MainCommon.CheckTeamLev(APP_ADVERT_END),
            on: giftNews,
        },
        bt_certification: {
            wnd: WND.certification,
            shows: () => CertificationMgr.Ins.isShow(),
            dots: [FLAG.certification],
            on: { events: [EVT_GIFT_TAKEN, EVT_ACHIEVE_PROGRESS] },
        },
        achieve: {
            wnd: WND.shareAchievements,
            shows: () => guidePassed() && sdk.NeedShowShare() && Config.OPEN_SHARE,
            lit: () => allShares().some(share => goalOfShare(share)?.CanGet()),
            on: { events: [EVT_ACHIEVE_PROGRESS] },
        },
        information: platformReward(
            SHARE_GOAL.authorised,
            () => guidePassed() && MainCommon.CheckTeamLev(QQICONAUTH_OPEN_LEV) && Config.canShowAuthAvatar(),
        ),
        share: platformReward(SHARE_GOAL.onDesktop, () => Config.canAdd2Desktop() && MainCommon.CheckTeamLev(ADD_DESKTOP_OPEN_LEV)),
        note: platformReward(SHARE_GOAL.subscribed, () => Config.canShowSubscribe() && OfflineGiftMgr.Ins.isOpen()),
        team_invite: {
            wnd: WND.teamInvitationGift,
            shows: () => AchieveMgr.Ins.CanGetByAchType(GOAL.teamGift),
            tap: () => ui.openFor(WND.teamInvitationGift, GOAL.teamGift),
            lit: () => true,
            on: { achievements: [GOAL.teamGift] },
        },
        bt_marry_apply: {
            wnd: WND.marriageApplications,
            shows: () => !!ui.callInsFn('MarriageApplyMgr', 'isShow'),
            lit: () => true,
            pulse: true,
            on: { events: [EVT_MARRIAGE_APPLICATIONS] },
        },
        bt_sdk_vip: {
            wnd: WND.channelVipGifts,
            shows: () => !!ui.callInsFn('SdkVipMgr', 'isShow'),
            lit: () => true,
            on: { events: [EVT_PLATFORM_VIP_GIFTS] },
        },
    };
}
