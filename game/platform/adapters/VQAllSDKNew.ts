import { capabilities, setTimeout } from '#engine';
import { getScreenHeight, gLoaderCfg, Observer, SceneMgr, UIMgr } from '#core';
import {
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
    MsgML,
    OnSharedCB,
    ownAttr,
    PageSDKBase,
    payWords,
    ReOpenSDKLoginWnd,
    SetStoreData,
    SetWXiOSPayFlag,
    SHARE_DELAY_TIME,
    SHARE_KIND,
    showLoginFailure,
    SoundMgr,
    SUBSCRIB_PREFAB,
    UpdPayWnd,
    UserDataMgr,
    VQAttrObserver,
    VQComStr,
    VqConnectServer,
    VQDCMgr,
    vqToRaviLocTargetEvent,
    WND,
    WndConfirm,
    type ISDKBase,
    type PlatformLogin,
} from '#game';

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
const SHARE_VERDICT = { id: 3400003, counted: 1, short: 2 };
const SHORT_SHARE_MS = 2000;
const DESK_SCENE = 1089;
const NO_LEVEL = 99999;
const SUB_CHANNELS_138 = 2000;
const STR_SHORT_SHARE = 38700010;
const STR_NETWORK = 200;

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
        this.ext('IsCreateRole', {
            func: (answer: unknown) => {
                this.noAutoRole = answer != null && Number(answer) === 0;
                Observer.dispatchEvent(EVT_SDK_CREATE_ROLE);
            },
        });
        this.ext('OpenPayCb', null, answer => this.onPaySwitch(Number(answer) === 0));
        this.sdk.Login();
    }

    private onLogin(info?: PlatformLogin | null, retry = !!gLoaderCfg.isminigame): void {
        if (!info) {
            vqToRaviLocTargetEvent('allsdk_login_error', 'allsdk登录错误');
            showLoginFailure(STR_NETWORK, () => (retry ? this.OpenLoginWnd() : location.reload()));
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
        this.TakeAction(46, {
            cb: (answer: unknown) => {
                if (answer) this.followed = true;
                Observer.dispatchEvent(EVT_FOLLOW);
            },
        });
        this.TakeAction(47);
        this.TakeAction(50);
        this.TakeAction(52, {
            cb: (answer: boolean) => {
                Config.SDK_OPEN_MIYOU = answer;
            },
        });
        initSdkAdInfo();
    }

    Logout(): void {
        this.sdk.Logout();
    }

    SwitchAcc(): void {
        this.sdk.Logout();
    }

    QuerySubChannelID(): number {
        const channel = Number(this.ext('GetChannelID')) || 0;
        return Config.CUR_SDK_TYPE === 138 && channel < SUB_CHANNELS_138 ? 0 : channel;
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
            else if (this.countsByTime) setTimeout(OnSharedCB, null, SHARE_DELAY_TIME, -1, true);
        });
        return started;
    }

    /** These platforms never tell whether something was shared. */
    private get countsByTime(): boolean {
        return !!gLoaderCfg.isminigame || DIRECT_SHARE_SDKTYPE.includes(Config.CUR_SDK_TYPE);
    }

    private onShared(share?: { type: number }): void {
        if (share && !this.countsByTime) OnSharedCB(share.type, true);
    }

    /** Who comes back from the share too soon can't have shared; the next time counts at once. */
    private watchShare(): void {
        const data = UserDataMgr.Ins,
            wx = page.wx!;
        const verdict = (value: number) => data.SetData(SHARE_VERDICT.id, value, false);
        if (data.GetData(SHARE_VERDICT.id) === SHARE_VERDICT.short) {
            OnSharedCB(-1, true);
            return verdict(SHARE_VERDICT.counted);
        }
        const onShow = () => {
            wx.offShow(onShow);
            if (Date.now() - Number(GetStoreData(LOC_TYPE.LAST_SHARE_TIMESTAMP)) < SHORT_SHARE_MS) {
                WndConfirm.Ins.openFor(VQComStr.Ins.Get(STR_SHORT_SHARE), 0);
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
    }

    // Data

    override GetData(id: number): any {
        switch (id) {
            case 5:
                return this.ext('ShowSwitchAcc') || false;
            case 6:
                return this.ext('GetDeviceID') || '';
            case 7:
                return this.ext('GetFQChannelID') || String(Config.CUR_SDK_TYPE);
            case 8:
                return this.webChannel || this.ext('GetADVChannelID') || '';
            case 9:
                return this.ext('GetPlatform') || '';
            case 10:
                return this.ext('GetIDFA') || '';
            case 11:
                return this.sdk.OpenFocus() || false;
            case 14:
                return this.phoneBound;
            case 21:
                this.ext('GetData', null, answer => this.SetData(21, answer?.backicon ?? ''));
                return this.backIcon;
            case 22:
                return this.ext('GetData', null, answer => this.SetData(22, !!answer?.kf)) || this.customerService;
            case 23:
                return isPlimexWXSdk();
            case 24:
                return this.advert.type === 1 ? this.advert.data : this.advert.type === 2 ? (this.advert.data?.imglist ?? '') : '';
            case 25:
                return this.advert.type === 2 ? (this.advert.data?.intervals ?? this.advertInterval) : this.advertInterval;
            case 26:
                return this.ext('GetCurApp') || '';
            case 27:
                return this.ext('GetCurPlatform') || '';
            case 28:
                return this.ext('GetCurOS') || '';
            case 29:
                return this.ext('Getfchid') || '';
            case 30:
                return Number(this.ext('GetScene')) === DESK_SCENE;
            case 31:
                return this.ext('GetAvatarUrl') || this.avatar || '';
            case 32:
                return this.ext('Getfuid') || query('fuid') || '';
            case 33:
                return !!gLoaderCfg.isminigame && String(this.GetData(9)).toLowerCase() === 'ios';
            case 35:
                return this.advertInited;
            case 36:
                return capabilities.os.toLowerCase() === 'ios';
            case 37:
                return this.ext('IsShowFb') || false;
            case 38:
                return !!gLoaderCfg.isminigame;
            case 39:
                return this.noAutoRole;
            case 41:
                this.ext('OpenShare', null, answer => {
                    this.shareOpen = !!answer;
                });
                return this.shareOpen;
            case 42:
                return this.followHint;
            case 43:
                return Number(query('fsuid')) || 0;
            case 44:
                return Number(query('fsgsid')) || 0;
            default:
                return super.GetData(id);
        }
    }

    override SetData(id: number, value: any): void {
        super.SetData(id, value);
        switch (id) {
            case 21:
                this.backIcon = value;
                break;
            case 22:
                this.customerService = value;
                break;
            case 24:
                this.advert = value;
                break;
            case 31:
                this.avatar = value;
                VQAttrObserver.dispatchEvent(ATTR.look);
                break;
            case 34:
                this.ext('SaveRankData', value);
                break;
            case 35:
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
            case 0:
                return !!arg && this.share();
            case 1:
                this.sdk.Focus(null, answer => this.onFollowed(answer));
                return true;
            case 3:
                return this.ext('AddShurtCut', null, arg);
            case 4:
                return this.ext('OpenBBS');
            case 5:
                return ignoringFaults(() => this.ext('ClosePay')) ?? false;
            case 6:
                if (arg) this.ext('GetGift', { gift_id: arg.giftID }, cb);
                return false;
            case 11:
                if (arg)
                    (
                        globalThis as { velquor_sdk?: { vqAllSDK: { ExtendAPI(request: object, callback: Callback): void } } }
                    ).velquor_sdk?.vqAllSDK.ExtendAPI({ type: 3, info: arg }, none);
                return false;
            case 12:
                return this.ext('Certification', { sdktype }, cb);
            case 13:
                return this.ext('BindPhone', { sdktype }, cb);
            case 14:
            case 31:
                return this.ext('NavigateToMiniProgram');
            case 15:
                return this.ext('ShowShareMenu');
            case 16:
                return this.ext('CanIShow', arg);
            case 17:
                return this.ext('HrefMore');
            case 18:
                return ignoringFaults(() => this.ext('CustomerService'));
            case 19:
                ignoringFaults(() => this.sdk.GetSeverListSuf());
                return true;
            case 20:
                ignoringFaults(() =>
                    this.ext('GetVipLevel', null, answer =>
                        ignoringFaults(() => Observer.dispatchEvent(EVT_PLATFORM_VIP, JSON.parse(answer).level)),
                    ),
                );
                return false;
            case 21:
                if (arg) ignoringFaults(() => this.ext('Chat', arg));
                return false;
            case 22:
                ignoringFaults(() => this.ext('GetDiamondNum', null, none));
                return false;
            case 23:
                SoundMgr.Ins.pauseSound();
                ignoringFaults(() => this.ext('ShowStore'));
                return false;
            case 24:
                ignoringFaults(() => this.ext('BackToHall'));
                return false;
            case 25:
                ignoringFaults(() => this.ext('IsDiamondPay', { rmb: arg?.rmb }, cb));
                return false;
            case 26:
                ignoringFaults(() => this.ext('GetCurPlat', null, none));
                return false;
            case 27:
                return this.ext('GetRandAd', null, answer => {
                    if (answer) this.SetData(24, answer);
                });
            case 28:
                return this.ext('CustomerService', { vip: ownAttr(ATTR.vipLevel) });
            case 29:
                return this.ext('NavigateToMiniProgram', {}, none);
            case 30:
                return this.ext('AdvertisingInit', { layer: SceneMgr.Ins.GameLayer, x: 0, y: getScreenHeight() / 2 }, arg);
            case 32:
                return this.ext('ExclusiveGift', 1);
            case 33:
                return !!arg && Config.OPEN_CZ_LEV <= ownAttr(ATTR.level) && !Config.NOT_SHOW_PAY && arg();
            case 34:
                return arg && this.ext('DataCollect', arg);
            case 35:
                return this.ext('FbPageGo');
            case 36:
                return arg && this.ext('CheckCode', arg, cb);
            case 37:
                return this.readProfile(cb);
            case 38:
                return this.ext('ReportValid', null, arg);
            case 39:
                if (gLoaderCfg.iswxgame) UIMgr.Ins.OpenWindow(WND.authorisationPrompt);
                return this.ext('Authorization', null, cb);
            case 40:
                return this.ext('SendToDesk', {}, cb);
            case 41: {
                const ids = Config.SUB_ID ?? SUBSCRIB_PREFAB[sdktype];
                return this.ext('Subcrib', ids?.length ? { tmplIds: ids } : {}, cb);
            }
            case 42:
                return this.ext('CheckSVIP', {}, cb);
            case 43:
                return this.ext('AddSVIP', {}, cb);
            case 44:
                return this.ext('connectSVIP', {}, cb);
            case 45:
                return this.ext('KickOut', { sdktype });
            case 46:
                return this.ext('CheckFocus', {}, cb);
            case 47:
                return this.ext('WXOpenFocus', null, answer => {
                    this.followHint = answer;
                    Observer.dispatchEvent(EVT_FOLLOW_HINT);
                });
            case 48:
                return this.openActivityPage(cb);
            case 49:
                this.readInteraction(arg.key, cb);
                return false;
            case 50:
                return this.ext('OpenChatReport', null, answer => {
                    Config.ChatReportType = answer;
                });
            case 51:
                return this.ext('AddRecentColorSign', arg?.data, cb);
            case 52:
                return this.ext('OpenMIYOU', {}, cb);
            case 53:
                return this.ext('NavigateToMiniProgram', {}, cb);
            case 54:
                this.ext('SetWeChatShareData', arg);
                return true;
            case 55:
                this.ext('FloorReport', arg, cb);
                return true;
            default:
                return false;
        }
    }

    private onFollowed(answer: unknown): void {
        if (answer) {
            this.followed = true;
            if (Config.AS_PRODUCT !== 76) MsgML.CreateShareReq(SHARE_KIND.followedInHost).send();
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
