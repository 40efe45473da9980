import { gLoaderCfg, Ins, Observer } from '#core';
import {
    AchieveMgr,
    BuildSettings,
    CARD_REALM,
    Config,
    EVT_FOLLOW,
    reportDeed,
    PLATFORM_ACTION,
    PLATFORM_DATA,
    s_achieve,
    SDKIconMgr,
    SDKProxy,
    SHARE_GOAL,
    SHARE_KIND,
    shareHost,
    ui,
    VQAllSDKNew,
    WND,
    type s_achieve_item,
} from '#game';
import { askPlatform, InviteCodeMgr, type RewardControls, WndPlatformRewardBase } from '#late';
import type { FollowSkin } from '#types';
import { TEXT } from '#texts';

const DEFAULT_ACCOUNT = 'pruvkgzh';

/** Only the newer common script of the platforms can ask for the profile, and has a customer service. */
const hasNewerScript = () => SDKProxy.Ins.GetCurSDKObj() instanceof VQAllSDKNew;
/** Where the platform can't ask for the profile, the reward needs no authorisation. */
const isAuthorised = () => AchieveMgr.Ins.isCanGetOrDone(SHARE_GOAL.authorised) || !hasNewerScript();
const isFollowing = () => !!SDKProxy.Ins.GetData(PLATFORM_DATA.followed);
const accountName = (): string => Config.CS_INFO.pub_show_name || Config.CS_INFO.game_name || ui.text(TEXT.gameName);

function qrAddress(): string {
    const host = gLoaderCfg.iswxgame && BuildSettings.qrCodeHost;
    return host ? `${Config.address(host)}/qr/code?username=${encodeURIComponent(Config.PUB_NAME || DEFAULT_ACCOUNT)}` : '';
}

/** The reward for following the official account. The profile must be authorised first, where the platform can ask for that. */
export class WndFollow extends WndPlatformRewardBase<FollowSkin> {
    static get Ins(): WndFollow {
        return Ins(WndFollow);
    }
    static wnd = { id: WND.followAccount, skin: 'FollowSkin', need_black: true };

    protected get controls(): RewardControls {
        return { button: this.curSkin?.hq, dot: this.curSkin?.hq_flag };
    }

    protected get goal(): s_achieve_item | undefined {
        return isAuthorised() ? s_achieve.Ins.QueryItemByAchieveType(SHARE_GOAL.followed) : undefined;
    }

    protected override get gift(): s_achieve_item['GiftArr'] | undefined {
        return s_achieve.Ins.QueryItemByAchieveType(SHARE_GOAL.followed)?.GiftArr;
    }

    protected get actLabel(): string {
        return ui.text(isAuthorised() ? TEXT.goFollow : TEXT.goAuthorise);
    }

    protected act(): void {
        if (isAuthorised()) this.TryPush();
        else askPlatform(SHARE_GOAL.authorised);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('fz', this.OnCopy);
        this.AddEvt('openFull', () => SDKProxy.Ins.TakeAction(PLATFORM_ACTION.customerService));
        this.AddEvt('qr_code', this.OnPreview);
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin,
            host = gLoaderCfg.iswxgame ? shareHost() : undefined,
            // A player who comes back without having followed isn't sent off again.
            onShow = () => isFollowing() && this.TryPush();
        this.listen(Observer, EVT_FOLLOW, this.OnUpdateUI);
        host?.onShow(onShow);
        this.untilHidden(() => host?.offShow(onShow));
        this.TryPush();
        SDKIconMgr.Ins.SetUrlImg(skin?.qr_code, qrAddress());
        ui.ShowCtrl(skin?.qr_code, !!qrAddress());
        ui.SetText(skin?.gzh, accountName());
        ui.SetStr(skin?.tips3, TEXT.followAccountHint, accountName());
        ui.ShowCtrl(skin?.openFull, Config.SHOW_CUSTOMER_SERVICE && hasNewerScript());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        // The player follows, and the server hasn't counted it yet.
        if (this.goal?.UnSatisfied() && isFollowing()) ui.SetEnable(this.curSkin?.hq, false);
    }

    private OnCopy(): void {
        InviteCodeMgr.Ins.copyWithToast(accountName());
    }

    private OnPreview(): void {
        if (qrAddress()) shareHost()?.previewImage({ urls: [qrAddress()] });
    }

    /** Asks the player to follow, or tells the server that he does. */
    private TryPush(): void {
        if (!this.goal?.UnSatisfied()) return;
        if (!isFollowing()) SDKProxy.Ins.TakeAction(PLATFORM_ACTION.follow);
        // The platform of `CARD_REALM` tells the server of a follow itself.
        else if (Config.AS_PRODUCT !== CARD_REALM) reportDeed(SHARE_KIND.followedInHost);
    }
}
