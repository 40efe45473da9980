import { capabilities, setTimeout } from '#engine';
import { getScreenHeight, gLoaderCfg, Observer, SceneMgr, UIMgr } from '#core';
import {
    CARD_REALM,
    OK_ONLY,
    PLATFORM_ACTION,
    ATTR,
    Config,
    DIRECT_SHARE_SDKTYPE,
    EVT_FOLLOW,
    EVT_FOLLOW_HINT,
    EVT_PAY_STATE,
    EVT_PLATFORM_VIP,
    EVT_SDK_CREATE_ROLE,
    GetStoreData,
    ignoringFaults,
    initSdkAdInfo,
    isPlimexWXSdk,
    KestrumShareMgr,
    LOC_TYPE,
    reportDeed,
    OnSharedCB,
    ownAttr,
    PageSDKBase,
    payWords,
    PLATFORM_DATA,
    ReOpenSDKLoginWnd,
    SetStoreData,
    SetWXiOSPayFlag,
    SHARE_DELAY_TIME,
    SHARE_KIND,
    showLoginFailure,
    SoundMgr,
    SUBSCRIB_PREFAB,
    UpdPayWnd,
    USER_DATA,
    UserDataMgr,
    VQAttrObserver,
    VqConnectServer,
    VQDCMgr,
    vqToRaviLocTargetEvent,
    WND,
    WndConfirm,
    type ISDKBase,
    type PlatformLogin,
    ui,
} from '#game';
import { TEXT } from '#texts';

type Callback = (answer: any) => void;

/** The platforms' common page object. Everything beyond login, pay, share and follow goes through one call with a name. */
interface AllSDK {
    SDKInit(
        onLogin: (info?: PlatformLogin | null, retry?: boolean) => void,
        onPay: (code: number) => void,
        onShare: (share?: { type: number }) => void,
        onLogout: (out: boolean) => void,
        onInit: (ok: boolean) => void,
    ): void;
    SetGameScreenSize(width: number, height: number): void;
    Login(): void;
    Logout(): void;
    PAY_PARAMS: new () => Record<string, unknown>;
    Pay(params: Record<string, unknown>): void;
    OpenFocus(): number | boolean;
    Focus(arg: null, callback: Callback): void;
    Share(params: Record<string, unknown>): void;
    ShowShareTips(): boolean;
    GetSeverListSuf(): void;
    ExtendAPI(name: string, params: unknown, callback: Callback | null): any;
}

/** Show and hide events, profile and pages of a mini-game host. */
interface Host {
    onShow(call: () => void): void;
    offShow(call: () => void): void;
    onHide(call: () => void): void;
    offHide(call: () => void): void;
    getSetting(options: { success: (result: { authSetting: Record<string, boolean> }) => void }): void;
    getUserInfo(options: { success: Callback }): void;
    openActivityPage?(options: { url: string; success: () => void; fail: () => void }): void;
}

/** What the player's last share was worth: it counted, or it was too short. */
const SHARE_VERDICT = { counted: 1, short: 2 };
const SHORT_SHARE_MS = 2000;
const DESK_SCENE = 1089;
const NO_LEVEL = 99999;
const ROLE_ANSWER_MS = 5000;
/** A channel whose smaller sub-channels count as none. */
const GROUPING_CHANNEL = 138,
    FIRST_SUB_CHANNEL = 2000;

const page = globalThis as { vq_allsdk?: AllSDK; wx?: Host; qq?: Host };
const query = (key: string) => globalThis.$_GET?.[key];

/** The adapter for channels whose page carries the platforms' common script. */
export class VQAllSDKNew extends PageSDKBase implements ISDKBase {
    private phoneBound = false;
    private customerService = false;
    private backIcon = '';
    private advert: { type?: number; data?: any } = {};
    private readonly advertInterval = 100;
    private advertInited = false;
    private noAutoRole?: boolean;
    private shareOpen = true;
    private followHint = false;
    private webChannel?: string;
    private platformUid?: string;
    private avatar?: string;
    private endShareWatch = () => {};

    private get sdk(): AllSDK {
        return page.vq_allsdk!;
    }

    private ext(name: string, params: unknown = null, callback: Callback | null = null): any {
        return this.sdk.ExtendAPI(name, params, callback);
    }

    protected initPageObject(): void {
        this.sdk.SDKInit(
            (info, retry) => this.onLogin(info, retry),
            code => this.OnPaySuc(code),
            share => this.onShared(share),
            out => {
                if (out) ReOpenSDKLoginWnd();
            },
            ok => this.onInit(ok),
        );
    }

    protected setScreenSize(width: number, height: number): void {
        this.sdk.SetGameScreenSize(width, height);
    }

    // Login

    protected login(): void {
        this.phoneBound = this.awardTaken = this.customerService = false;
        this.backIcon = '';
        this.advert = {};
        this.noAutoRole = this.avatar = undefined;
        this.endShareWatch();
        const func = (answer?: unknown) => {
            this.noAutoRole = answer != null && Number(answer) === 0;
            Observer.dispatchEvent(EVT_SDK_CREATE_ROLE);
        };
        this.ext('IsCreateRole', { func });
        // A new player waits for the answer, and some platforms don't know the question.
        setTimeout(() => this.noAutoRole ?? func(), null, ROLE_ANSWER_MS);
        this.ext('OpenPayCb', null, answer => this.onPaySwitch(Number(answer) === 0));
        this.sdk.Login();
    }

    private onLogin(info?: PlatformLogin | null, retry = !!gLoaderCfg.isminigame): void {
        if (!info) {
            vqToRaviLocTargetEvent('allsdk_login_error', 'allsdk登录错误');
            showLoginFailure(TEXT.loginIncomplete, () => (retry ? this.OpenLoginWnd() : location.reload()));
            return;
        }
        vqToRaviLocTargetEvent('allsdk_login_suc', 'allsdk登录成功');
        this.takeLogin(info);
        this.webChannel = info.channel;
        this.platformUid = info.sdkuid;
        VQDCMgr.Ins.WXEventPt('event_4');
        this.ext('GetShareInfo', { fuid: info.sdkuid });
        this.ext('GetData', { code: 1 }, answer => {
            if (!answer?.success) return;
            SetStoreData(LOC_TYPE.LAST_SHARE_ID, '1000');
            OnSharedCB(-1, true);
        });
        this.ext('GetData', { code: 2 }, answer => {
            KestrumShareMgr.Ins.OpenID = answer;
        });
        this.TakeAction(PLATFORM_ACTION.checkFollow, {
            cb: (answer: unknown) => {
                if (answer) this.followed = true;
                Observer.dispatchEvent(EVT_FOLLOW);
            },
        });
        this.TakeAction(PLATFORM_ACTION.fetchFollowHint);
        this.TakeAction(PLATFORM_ACTION.fetchChatReport);
        this.TakeAction(PLATFORM_ACTION.checkSecretFriends, {
            cb: (answer: boolean) => {
                Config.SDK_OPEN_MIYOU = answer;
            },
        });
        initSdkAdInfo();
    }

    override Logout(): void {
        this.sdk.Logout();
    }

    SwitchAcc(): void {
        this.sdk.Logout();
    }

    QuerySubChannelID(): number {
        const channel = Number(this.ext('GetChannelID')) || 0;
        return Config.CUR_SDK_TYPE === GROUPING_CHANNEL && channel < FIRST_SUB_CHANNEL ? 0 : channel;
    }

    // Payment

    Pay(orderID: string, goodsID: number, goodsCount: number, rmb: number, description: string): void {
        this.sdk.Pay(
            Object.assign(new this.sdk.PAY_PARAMS(), { orderID, goodsID, goodsCount, rmb, goodsName: description, goodsDesc: description }),
        );
    }

    /** The platform opens or closes payment while the game runs. */
    private onPaySwitch(open: boolean): void {
        if (!Config.ACCEPT_SDK_PAY_CB) return;
        if (!payWords.NOT_SHOW_CZ) {
            Config.OPEN_CZ = open;
            return;
        }
        if (!Config.XYX_OPEN_CZ) return;
        Config.OPEN_CZ_LEV = open ? 0 : NO_LEVEL;
        SetWXiOSPayFlag(open);
        UpdPayWnd();
        Observer.dispatchEvent(EVT_PAY_STATE);
    }

    // Sharing

    private share(): boolean {
        let started = false;
        ignoringFaults(() => {
            const wx = !!gLoaderCfg.iswxgame,
                params = { ftype: 1, fuid: this.platformUid };
            this.sdk.Share(wx ? { ...params, fsuid: ownAttr(ATTR.id), fsgsid: VqConnectServer.Ins.GetSvrID() } : params);
            if (this.sdk.ShowShareTips()) UIMgr.Ins.OpenWindow(WND.shareTips);
            started = true;
            if (wx) this.watchShare();
            else this.countLater();
        });
        return started;
    }

    /** These platforms never tell whether something was shared. */
    private get countsByTime(): boolean {
        return !!gLoaderCfg.isminigame || DIRECT_SHARE_SDKTYPE.includes(Config.CUR_SDK_TYPE);
    }

    private countLater(): void {
        if (this.countsByTime) setTimeout(OnSharedCB, null, SHARE_DELAY_TIME, -1, true);
    }

    private onShared(share?: { type: number }): void {
        if (share && !this.countsByTime) OnSharedCB(share.type, true);
    }

    /** A player who comes back from the share too soon can't have shared; the next time counts at once. */
    private watchShare(): void {
        const data = UserDataMgr.Ins,
            wx = page.wx!;
        const verdict = (value: number) => data.SetData(USER_DATA.lastShareVerdict, value, false);
        if (data.GetData(USER_DATA.lastShareVerdict) === SHARE_VERDICT.short) {
            OnSharedCB(-1, true);
            return verdict(SHARE_VERDICT.counted);
        }
        // The host may not have hidden the game for the last share.
        this.endShareWatch();
        const onShow = () => {
            wx.offShow(onShow);
            if (Date.now() - Number(GetStoreData(LOC_TYPE.LAST_SHARE_TIMESTAMP)) < SHORT_SHARE_MS) {
                WndConfirm.Ins.openFor(ui.text(TEXT.shareTooShort), OK_ONLY);
                return verdict(SHARE_VERDICT.short);
            }
            verdict(SHARE_VERDICT.counted);
            OnSharedCB(-1, true);
        };
        const onHide = () => {
            wx.offHide(onHide);
            SetStoreData(LOC_TYPE.LAST_SHARE_TIMESTAMP, Date.now());
            wx.onShow(onShow);
        };
        wx.onHide(onHide);
        this.endShareWatch = () => {
            wx.offHide(onHide);
            wx.offShow(onShow);
        };
    }

    // Data

    override GetData(id: number): any {
        switch (id) {
            case PLATFORM_DATA.canSwitchAccount:
                return this.ext('ShowSwitchAcc') || false;
            case PLATFORM_DATA.device:
                return this.ext('GetDeviceID') || '';
            case PLATFORM_DATA.subChannel:
                return this.ext('GetFQChannelID') || String(Config.CUR_SDK_TYPE);
            case PLATFORM_DATA.advertChannel:
                return this.webChannel || this.ext('GetADVChannelID') || '';
            case PLATFORM_DATA.platform:
                return this.ext('GetPlatform') || '';
            case PLATFORM_DATA.advertisingId:
                return this.ext('GetIDFA') || '';
            case PLATFORM_DATA.followOpen:
                return this.sdk.OpenFocus() || false;
            case PLATFORM_DATA.phoneBound:
                return this.phoneBound;
            case PLATFORM_DATA.backIcon:
                this.ext('GetData', null, answer => this.SetData(PLATFORM_DATA.backIcon, answer?.backicon ?? ''));
                return this.backIcon;
            case PLATFORM_DATA.customerService:
                return (
                    this.ext('GetData', null, answer => this.SetData(PLATFORM_DATA.customerService, !!answer?.kf)) || this.customerService
                );
            case PLATFORM_DATA.isPlimex:
                return isPlimexWXSdk();
            case PLATFORM_DATA.advert:
                return this.advert.type === 1 ? this.advert.data : this.advert.type === 2 ? (this.advert.data?.imglist ?? '') : '';
            case PLATFORM_DATA.advertInterval:
                return this.advert.type === 2 ? (this.advert.data?.intervals ?? this.advertInterval) : this.advertInterval;
            case PLATFORM_DATA.app:
                return this.ext('GetCurApp') || '';
            case PLATFORM_DATA.appPlatform:
                return this.ext('GetCurPlatform') || '';
            case PLATFORM_DATA.system:
                return this.ext('GetCurOS') || '';
            case PLATFORM_DATA.channelGroup:
                return this.ext('Getfchid') || '';
            case PLATFORM_DATA.fromDesktop:
                return Number(this.ext('GetScene')) === DESK_SCENE;
            case PLATFORM_DATA.avatar:
                return this.ext('GetAvatarUrl') || this.avatar || '';
            case PLATFORM_DATA.invitedBy:
                return this.ext('Getfuid') || query('fuid') || '';
            case PLATFORM_DATA.ios:
                return !!gLoaderCfg.isminigame && String(this.GetData(PLATFORM_DATA.platform)).toLowerCase() === 'ios';
            case PLATFORM_DATA.advertsPrepared:
                return this.advertInited;
            case PLATFORM_DATA.iosDevice:
                return capabilities.os.toLowerCase() === 'ios';
            case PLATFORM_DATA.showsFanPage:
                return this.ext('IsShowFb') || false;
            case PLATFORM_DATA.asksForRole:
                return !!gLoaderCfg.isminigame;
            case PLATFORM_DATA.roleWindow:
                return this.noAutoRole;
            case PLATFORM_DATA.shareOpen:
                this.ext('OpenShare', null, answer => {
                    this.shareOpen = !!answer;
                });
                return this.shareOpen;
            case PLATFORM_DATA.followHint:
                return this.followHint;
            case PLATFORM_DATA.sharer:
                return Number(query('fsuid')) || 0;
            case PLATFORM_DATA.sharerServer:
                return Number(query('fsgsid')) || 0;
            default:
                return super.GetData(id);
        }
    }

    override SetData(id: number, value: any): void {
        super.SetData(id, value);
        switch (id) {
            case PLATFORM_DATA.backIcon:
                this.backIcon = value;
                break;
            case PLATFORM_DATA.customerService:
                this.customerService = value;
                break;
            case PLATFORM_DATA.advert:
                this.advert = value;
                break;
            case PLATFORM_DATA.avatar:
                this.avatar = value;
                VQAttrObserver.dispatchEvent(ATTR.look);
                break;
            case PLATFORM_DATA.rankData:
                this.ext('SaveRankData', value);
                break;
            case PLATFORM_DATA.advertsPrepared:
                this.advertInited = value;
                break;
        }
    }

    // Actions

    TakeAction(id: number, arg: any = null): any {
        const cb: Callback | null = arg?.cb ?? null,
            sdktype = Config.CUR_SDK_TYPE,
            none = () => {};
        switch (id) {
            case PLATFORM_ACTION.share:
                return !!arg && this.share();
            case PLATFORM_ACTION.follow:
                this.sdk.Focus(null, answer => this.onFollowed(answer));
                return true;
            case PLATFORM_ACTION.addToDesktop:
                return this.ext('AddShurtCut', null, arg);
            case PLATFORM_ACTION.openForum:
                return this.ext('OpenBBS');
            case PLATFORM_ACTION.closePay:
                return ignoringFaults(() => this.ext('ClosePay')) ?? false;
            case PLATFORM_ACTION.getGift:
                if (arg) this.ext('GetGift', { gift_id: arg.giftID }, cb);
                return false;
            case PLATFORM_ACTION.reportInfo:
                if (arg)
                    (
                        globalThis as { velquor_sdk?: { vqAllSDK: { ExtendAPI(request: object, callback: Callback): void } } }
                    ).velquor_sdk?.vqAllSDK.ExtendAPI({ type: 3, info: arg }, none);
                return false;
            case PLATFORM_ACTION.certify:
                return this.ext('Certification', { sdktype }, cb);
            case PLATFORM_ACTION.bindPhone:
                return this.ext('BindPhone', { sdktype }, cb);
            case PLATFORM_ACTION.openMiniProgram:
            case PLATFORM_ACTION.openOtherMiniProgram:
                return this.ext('NavigateToMiniProgram');
            case PLATFORM_ACTION.openShareMenu:
                this.countLater();
                return this.ext('ShowShareMenu');
            case PLATFORM_ACTION.askToShow:
                return this.ext('CanIShow', arg);
            case PLATFORM_ACTION.moreGames:
                return this.ext('HrefMore');
            case PLATFORM_ACTION.customerService:
                return ignoringFaults(() => this.ext('CustomerService'));
            case PLATFORM_ACTION.serverListCame:
                ignoringFaults(() => this.sdk.GetSeverListSuf());
                return true;
            case PLATFORM_ACTION.vipLevel:
                ignoringFaults(() =>
                    this.ext('GetVipLevel', null, answer =>
                        ignoringFaults(() => Observer.dispatchEvent(EVT_PLATFORM_VIP, JSON.parse(answer).level)),
                    ),
                );
                return false;
            case PLATFORM_ACTION.reportChat:
                if (arg) ignoringFaults(() => this.ext('Chat', arg));
                return false;
            case PLATFORM_ACTION.countDiamonds:
                ignoringFaults(() => this.ext('GetDiamondNum', null, none));
                return false;
            case PLATFORM_ACTION.openStore:
                SoundMgr.Ins.pauseSound();
                ignoringFaults(() => this.ext('ShowStore'));
                return false;
            case PLATFORM_ACTION.backToHall:
                ignoringFaults(() => this.ext('BackToHall'));
                return false;
            case PLATFORM_ACTION.checkDiamondPay:
                ignoringFaults(() => this.ext('IsDiamondPay', { rmb: arg?.rmb }, cb));
                return false;
            case PLATFORM_ACTION.readPlatform:
                ignoringFaults(() => this.ext('GetCurPlat', null, none));
                return false;
            case PLATFORM_ACTION.fetchAdvert:
                return this.ext('GetRandAd', null, answer => {
                    if (answer) this.SetData(PLATFORM_DATA.advert, answer);
                });
            case PLATFORM_ACTION.vipCustomerService:
                return this.ext('CustomerService', { vip: ownAttr(ATTR.vipLevel) });
            case PLATFORM_ACTION.visitMiniProgram:
                return this.ext('NavigateToMiniProgram', {}, none);
            case PLATFORM_ACTION.prepareAdverts:
                return this.ext('AdvertisingInit', { layer: SceneMgr.Ins.GameLayer, x: 0, y: getScreenHeight() / 2 }, arg);
            case PLATFORM_ACTION.exclusiveGift:
                return this.ext('ExclusiveGift', 1);
            case PLATFORM_ACTION.runIfPaymentShows:
                return !!arg && Config.OPEN_CZ_LEV <= ownAttr(ATTR.level) && !Config.NOT_SHOW_PAY && arg();
            case PLATFORM_ACTION.collectData:
                return arg && this.ext('DataCollect', arg);
            case PLATFORM_ACTION.openFanPage:
                return this.ext('FbPageGo');
            case PLATFORM_ACTION.checkText:
                return arg && this.ext('CheckCode', arg, cb);
            case PLATFORM_ACTION.readProfile:
                return this.readProfile(cb);
            case PLATFORM_ACTION.reportValidPlayer:
                return this.ext('ReportValid', null, arg);
            case PLATFORM_ACTION.authorise:
                if (gLoaderCfg.iswxgame) UIMgr.Ins.OpenWindow(WND.authorisationPrompt);
                return this.ext('Authorization', null, cb);
            case PLATFORM_ACTION.sendToDesktop:
                return this.ext('SendToDesk', {}, cb);
            case PLATFORM_ACTION.subscribe: {
                const ids = Config.SUB_ID ?? SUBSCRIB_PREFAB[sdktype];
                return this.ext('Subcrib', ids?.length ? { tmplIds: ids } : {}, cb);
            }
            case PLATFORM_ACTION.checkSuperVip:
                return this.ext('CheckSVIP', {}, cb);
            case PLATFORM_ACTION.addSuperVip:
                return this.ext('AddSVIP', {}, cb);
            case PLATFORM_ACTION.connectSuperVip:
                return this.ext('connectSVIP', {}, cb);
            case PLATFORM_ACTION.loggedOut:
                return this.ext('KickOut', { sdktype });
            case PLATFORM_ACTION.checkFollow:
                return this.ext('CheckFocus', {}, cb);
            case PLATFORM_ACTION.fetchFollowHint:
                return this.ext('WXOpenFocus', null, answer => {
                    this.followHint = answer;
                    Observer.dispatchEvent(EVT_FOLLOW_HINT);
                });
            case PLATFORM_ACTION.openActivityPage:
                return this.openActivityPage(cb);
            case PLATFORM_ACTION.readInteraction:
                this.readInteraction(arg.key, cb);
                return false;
            case PLATFORM_ACTION.fetchChatReport:
                return this.ext('OpenChatReport', null, answer => {
                    Config.ChatReportType = answer;
                });
            case PLATFORM_ACTION.addRecentColour:
                return this.ext('AddRecentColorSign', arg?.data, cb);
            case PLATFORM_ACTION.checkSecretFriends:
                return this.ext('OpenMIYOU', {}, cb);
            case PLATFORM_ACTION.callMiniProgram:
                return this.ext('NavigateToMiniProgram', {}, cb);
            case PLATFORM_ACTION.setShareData:
                this.ext('SetWeChatShareData', arg);
                return true;
            case PLATFORM_ACTION.reportFloor:
                this.ext('FloorReport', arg, cb);
                return true;
            default:
                return false;
        }
    }

    private onFollowed(answer: unknown): void {
        if (answer) {
            this.followed = true;
            if (Config.AS_PRODUCT !== CARD_REALM) reportDeed(SHARE_KIND.followedInHost);
        }
        Observer.dispatchEvent(EVT_FOLLOW);
    }

    private readProfile(cb: Callback | null): true {
        const { wx } = page;
        if (wx && cb)
            wx.getSetting({
                success: ({ authSetting }) => {
                    if (authSetting['scope.userInfo']) wx.getUserInfo({ success: cb });
                },
            });
        return true;
    }

    private openActivityPage(cb: Callback | null): boolean {
        if (!gLoaderCfg.isqqgame || !page.qq?.openActivityPage) return false;
        page.qq.openActivityPage({ url: Config.QQ_ACTIVITY_URL, success: () => cb?.(true), fail: () => cb?.(false) });
        return true;
    }

    private readInteraction(key: unknown, cb: Callback | null): void {
        this.ext('GetUserInteractiveData', { key: [String(key)] }, answer => {
            const { ret, msg } = answer?.data ?? {};
            const found =
                ret === 0 ? (msg?.kv_list as { key: string; value: number }[] | undefined)?.find(e => e.key === String(key)) : undefined;
            cb?.(found?.value ?? 0);
        });
    }

    /** A reminder that the device itself shows later. */
    AddLocalNotice(noticeId: number, title: string, subtitle: string, body: string, time = 0): any {
        const texts = Object.entries({ noticeId, title, subtitle, body, time }).map(([key, value]) => [key, String(value)]);
        return this.ext('AddLocalNotice', Object.fromEntries(texts)) || 0;
    }
}
