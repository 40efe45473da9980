import { gLoaderCfg, Ins, Observer } from '#core';
import {
    AchieveMgr,
    ATTR,
    Config,
    EVT_LOGIN,
    EVT_SHARE_BRAND,
    KESTRUM_SHARE_CFG,
    MainCommon,
    MsgVX4,
    OpenDataDrawMgr,
    PLATFORM_ACTION,
    s_achieve,
    SDK_CHANNEL,
    SDKProxy,
    SHARE_CATEGORY,
    SHARE_GOAL,
    shareHost,
    ShareMessageToFriendScene,
    UserInteractiveDataType,
    VQAchCateObserver,
    VQAttrObserver,
    type s_achieve_item,
    type ShareHost,
} from '#game';

/** The share-and-invite event of one group of channels. */
export class KestrumShareMgr {
    static get Ins(): KestrumShareMgr {
        return Ins(KestrumShareMgr);
    }

    readonly sdk: ShareHost | null = (gLoaderCfg.iswxgame && shareHost()) || null;
    /** The player's id on the platform. */
    OpenID: unknown = 0;
    clickFlag = true;
    private shareMessageToFriendScene: string | null = null;

    constructor() {
        this.initialize();
    }

    private initialize(): void {
        const asked = globalThis.$_GET?.kestrum_share;
        if (asked !== undefined) KESTRUM_SHARE_CFG.enable = parseInt(asked, 10) || 0;
        if (!this.sdk) return;
        VQAttrObserver.addEventListener(ATTR.level, this.OnUpdate, this);
        for (const category of [SHARE_CATEGORY.shares, SHARE_CATEGORY.invited])
            VQAchCateObserver.addEventListener(category, this.OnUpdate, this);
        Observer.addEventListener(EVT_LOGIN, this.checkUserInteractiveData, this);
        this.sdk.onShareMessageToFriend?.(result => console.log('onShareMessageToFriend', result));
        this.sdk.onInteractiveStorageModified(() => this.checkUserInteractiveData());
        this.sdk.updateShareMenu({ withShareTicket: true, isPrivateMessage: true });
        this.checkLaunchOptions(this.sdk);
    }

    /** Start-up calls it, so that the host's handlers are in place early. */
    init(): void {}

    /** @param full with the share and invite pages, not the gift page alone */
    canShowEntry(full = false): boolean {
        const { enable, SDK_TYPES, gift_lev, full_lev } = KESTRUM_SHARE_CFG;
        return (
            !!enable &&
            SDK_TYPES.includes(Config.CUR_SDK_TYPE) &&
            Config.OPEN_SHARE &&
            MainCommon.CheckOpen(gift_lev) &&
            (!full || MainCommon.CheckOpen(full_lev))
        );
    }

    updClickFlag(): void {
        this.clickFlag = false;
    }

    fromShareLink(): boolean {
        return Config.CUR_SDK_TYPE === SDK_CHANNEL.trial || !!this.shareMessageToFriendScene;
    }

    hasGift2Get(): boolean {
        return AchieveMgr.Ins.CanGetAny(SHARE_CATEGORY.brandGifts, SHARE_GOAL.brandGifts);
    }

    hasGotGiftNum(): number {
        return AchieveMgr.Ins.GetCurVal(SHARE_GOAL.brandGifts);
    }

    canGetGiftNumTotal(): number {
        return s_achieve.Ins.GetLastAch(SHARE_CATEGORY.brandGifts);
    }

    /** The number of the next gift; 0 while it isn't earned. */
    getCurGiftVal(): number {
        const next = this.hasGotGiftNum() + 1;
        return next <= AchieveMgr.Ins.GetTotalVal(SHARE_GOAL.brandGifts) ? next : 0;
    }

    /** The place of the friend whom the host draws on the gift. */
    getCurrentGiftIdx(): number {
        return 0;
    }

    get waitingGift(): s_achieve_item | undefined {
        return s_achieve.Ins.QuerySomeAch(SHARE_CATEGORY.brandGifts, SHARE_GOAL.brandGifts, this.getCurGiftVal());
    }

    private OnUpdate(): void {
        Observer.dispatchEvent(EVT_SHARE_BRAND);
    }

    private checkLaunchOptions(host: ShareHost): void {
        const scene = host.getLaunchOptionsSync().query?.shareMessageToFriendScene;
        if (scene !== ShareMessageToFriendScene.DEFAULT) return;
        this.shareMessageToFriendScene = scene;
        OpenDataDrawMgr.Ins.postMessage({ command: 'receive_invite' });
    }

    /** Only the host knows how many friends accepted. */
    private checkUserInteractiveData(): void {
        SDKProxy.Ins.TakeAction(PLATFORM_ACTION.readInteraction, { key: UserInteractiveDataType.INVITE_NUM, cb: this.reportInviteNum });
    }

    private reportInviteNum(this: void, value: unknown): void {
        MsgVX4.SpecialInviteAchieveReq(Number(value) || 0).send();
    }
}
