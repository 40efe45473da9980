import { capabilities, player } from '#engine';
import { E_COPY_MAP_POS, gLoaderCfg, ilog, InitCfg, VQScreenAdapter } from '#core';
import {
    ATTR,
    BuildSettings,
    CARD_REALM,
    GameSettingTmp,
    GetStoreData,
    LoadScript,
    LOC_TYPE,
    needUpInputIDArr,
    NOT_OPEN_SHARE_SDKTYPE,
    onUIBasePartAdded,
    onUIBasePartRemoved,
    ownAttr,
    ownName,
    PLATFORM_DATA,
    SDK_CHANNEL,
    SDKProxy,
    VqConnectServer,
    VQDCMgr,
} from '#game';

/** Globals and query keys of the page that the settings read. */
interface Page {
    CS_INFO?: Record<string, any>;
    VQ_WEB_GAME?: boolean;
    vcVer?: number;
    $_GET?: Record<string, string | undefined>;
    /** What the channel's host says of the player's login. */
    OPEN_DATA?: { loginType?: string };
    /** The host's own page functions on the QQ channels. */
    QQ_PAGE?: { canIShow(name: string): boolean };
}

const page = globalThis as Page;
const query = (key: string) => page.$_GET?.[key];

const GS_CODE_SUFFIX: Record<number, number> = { 0: 99, 2: 99, 800: 98, 3100: 2, 3200: 2, 3610: 3 };
const NO_CLOSE_FRIENDS = [157, 3640, 3641, 3642, 3643, 3644, 3645, 3646, 3647, 3680, 3681, 3683, 3684];

/** The settings of the game: what the page says at the start, and the rules of its channel. */
export class Config {
    /** Number of the channel that the game runs on (the SDK type). */
    static CUR_SDK_TYPE = 2;
    static CUR_VERSION = 99999;
    static CODE_VER = 110;
    static RES_VER = 1530;
    static DATA_VER = 1043;
    /** Product number; the page sets it before `Init`. */
    static AS_PRODUCT: number = CARD_REALM;

    static AS_URL = '';
    static DATA_URL = '';
    /** Addresses to fall back on. */
    static DATA_URL_IP_SET: string[] = [];
    static WFILTER_URL = '';
    static WFILTER_URL_WX = '';
    static WDATA_URL_IP_SET: string[] = [];

    static OPEN_DC = false;
    static USE_HTTPS = false;
    static WEB_GAME = false;
    /** The page's record of this edition: names, pictures, customer service. */
    static CS_INFO: Record<string, any> = {};
    static UseRuntime = false;
    static UseNativeRuntime = false;
    /** Minors' play time is limited. */
    static LIMIT_PLAY_TIME = false;
    static TestGsGroup = 0;
    static IS_IOS_APP_TEST = false;

    static OPN_AUTO_LOGIN_FLAG = true;
    /** Off while the server that the player would be sent to is missing from the list. */
    static OPN_AUTO_LOGIN_FLAG1 = true;

    static OPEN_CZ = true;
    static XYX_OPEN_CZ = true;
    /** Level from which hidden recharge entries show. */
    static OPEN_CZ_LEV = 58;
    static NOT_SHOW_PAY = false;
    static FORCE_SHOW_CZ?: boolean;
    static ACCEPT_SDK_PAY_CB = false;
    static NO_IOS_VIPSDK = false;

    static QQ_ACTIVITY_URL = '';
    static QQ_REWARD_VIDEO_ID = '';
    static QQ_EBRN = false;
    static QQAppPlatform?: string;
    static SUB_ID?: Record<string, string>;
    static PUB_NAME = '';
    static YYG_BTN = false;
    static OPEN_GZYL = true;
    static SHOW_CUSTOMER_SERVICE = true;
    static ChatReportType = 0;
    static SDK_OPEN_MIYOU?: boolean;
    static PRIVACY_FILE = 'privacy_txt';
    static CLOSE_SDK_HEAD = false;

    static PRIVACY_REQUIRE_SDK_TYPES = [3646, 3660, 3661, 3662, 3663, 3664, 3666, 3667, 3669, 3670, 3671, 3672];
    static OPEN_SHARE_EXCLUCDE_SDK_TYPES = [3660, 3661, 3662, 3669, 3670];

    static get PRIVACY_REQUIRE_GNAMES(): readonly string[] {
        return BuildSettings.privacyGameNames;
    }

    private static _OPEN_SHARE?: boolean;
    private static _OPEN_SHARE_ACH?: boolean;
    private static _FOR_AUDIT?: boolean;

    /** Called by the page once the game's script is there. */
    static Init(sdkType: number, version: number, openDC = false, useHttps = false): boolean {
        this.CS_INFO = page.CS_INFO ?? {};
        this.WEB_GAME = !!page.VQ_WEB_GAME;
        GameSettingTmp.Ins.initWebFlag();
        this.CUR_SDK_TYPE = sdkType;
        this.CUR_VERSION = version;
        this.OPEN_DC = openDC;
        this.USE_HTTPS = useHttps || globalThis.location?.protocol === 'https:';
        if (openDC) VQDCMgr.Ins.Init(this.AS_PRODUCT, sdkType, version);
        this.initAddresses();
        InitCfg(
            {
                IS_XIAOYOUXI: !!gLoaderCfg.isminigame,
                COPY_MAP_POS: E_COPY_MAP_POS.center,
                UI_PART_ADDED_CB: onUIBasePartAdded,
                UI_PART_REMOVED_CB: onUIBasePartRemoved,
                FULL_FIT: capabilities.isMobile,
                LOG_URL: this.address(BuildSettings.logHost),
            },
            () => this.errorInfo(),
            this.UseRuntime,
        );
        if (!this.WEB_GAME && capabilities.isMobile) VQScreenAdapter.Ins.exatFit = true;
        this.initStatusBar();
        player.updateScreen();
        if (query('vq_debug') === '1') LoadScript('resource/js/vqdebug.js', () => {});
        ilog.Print(`vq Config init ${sdkType} ${version}`);
        return true;
    }

    private static initAddresses(): void {
        const s = BuildSettings,
            account = this.address(this.USE_HTTPS ? s.accountHostSecure : s.accountHost);
        this.AS_URL = account;
        this.DATA_URL = this.address(s.dataHost);
        if (this.AS_PRODUCT !== CARD_REALM && s.filterHost) this.WFILTER_URL = `${this.address(s.filterHost)}/gobw`;
        this.WFILTER_URL_WX = `${account}/velquor/zq/newsdk/router/h/${s.routerToken}/m/login/s/3640/p/65/f/secCheck/`;
        this.DATA_URL_IP_SET = [];
        this.WDATA_URL_IP_SET = [];
        if (this.CUR_SDK_TYPE === SDK_CHANNEL.audit) this.AS_URL = this.address(s.accountHostAudit);
        if (this.CUR_SDK_TYPE === SDK_CHANNEL.trial) this.DATA_URL = this.address(s.dataHostChannel0, 'http:');
        if (this.IS_IOS_APP_TEST) this.AS_URL = this.address(s.accountHostIosTest, 'https:');
    }

    /** A host's address; without a host the page's own. */
    static address(host: string, scheme = this.USE_HTTPS ? 'https:' : 'http:'): string {
        return host ? `${scheme}//${host}` : (globalThis.location?.origin ?? '');
    }

    /** Phones with a notch say in the page's query how much of the screen it takes. */
    private static initStatusBar(): void {
        const top = query('safe_inset_top'),
            height = query('safe_inset_height');
        ilog.Print(`safe_inset_top ${top}`);
        ilog.Print(`safe_inset_height ${height}`);
        const bar = (Number(top) / Number(height)) * (VQScreenAdapter.Ins.sizeObj?.displayHeight ?? 0) * 2;
        if (!top || !height || !Number.isFinite(bar)) return;
        VQScreenAdapter.Ins.setStatusBarH(bar);
        ilog.Print(`setStatusBarH ${bar}`);
    }

    /** What every error report says of its build, player and server. */
    private static errorInfo(): Record<string, unknown> {
        const server = VqConnectServer.Ins;
        return {
            ver: page.vcVer || this.CUR_VERSION,
            uid: server.UID,
            sid: server.GetSvrID(),
            sdkuid: server.SDK_UID,
            sdk: this.CUR_SDK_TYPE,
            PID: this.AS_PRODUCT,
            sname: ownName(),
            lev: ownAttr(ATTR.level),
            viplev: ownAttr(ATTR.vipLevel),
        };
    }

    // Build and channel

    /** A build for those at work on the game. */
    static get DEV_MODE(): boolean {
        return this.CUR_SDK_TYPE <= 2;
    }

    /** The build that a store's reviewers see. */
    static get FOR_AUDIT(): boolean {
        return this._FOR_AUDIT ?? query('vq_audit') === '1';
    }
    static set FOR_AUDIT(v: boolean | undefined) {
        this._FOR_AUDIT = v;
    }

    /** Group of game servers that this build plays on. */
    static GetGsCode(): number {
        return Number(this.TestGsGroup) || this.AS_PRODUCT * 100 + (GS_CODE_SUFFIX[this.CUR_SDK_TYPE] ?? 6);
    }

    static GetGsCodeByPkGroup2(): number {
        return Math.trunc(VqConnectServer.Ins.GetPKGroup2() / 1000);
    }

    static isXiaoYouXi(): boolean {
        return !!gLoaderCfg.isminigame || this.CUR_SDK_TYPE === SDK_CHANNEL.ucMiniGame;
    }

    /** Skeletal figures are too slow in the browser of these phones. */
    static needFallback2SeqAni(): boolean {
        return !this.UseRuntime && capabilities.iosVersion >= 14;
    }

    /** The page must move up while a text is typed. */
    static needUpInput(): boolean {
        return !this.WEB_GAME && needUpInputIDArr.includes(this.CUR_SDK_TYPE);
    }

    static OpenBgMusic(): boolean {
        return true;
    }

    static opnOldXYXFlag(): boolean {
        return false;
    }

    static get SHOW_INVITE_CODE(): boolean {
        return false;
    }

    static get CAN_REPLACE_CHAT(): boolean {
        return !gLoaderCfg.iswxgame;
    }

    /** The player's picture on the platform may stand for the hero's. */
    static OpenSDKHead(): boolean {
        return !this.CLOSE_SDK_HEAD && (this.CUR_SDK_TYPE === SDK_CHANNEL.trial || !!gLoaderCfg.isqqgame || !!gLoaderCfg.iswxgame);
    }

    // Privacy and login

    static get OPN_AUTO_LOGIN(): boolean {
        return this.OPN_AUTO_LOGIN_FLAG && this.CUR_SDK_TYPE !== SDK_CHANNEL.trial && (!this.needPrivacyRight() || this.hasCheckPrivacy());
    }

    static needPrivacyRight(): boolean {
        return (
            this.DEV_MODE ||
            this.PRIVACY_REQUIRE_GNAMES.includes(query('g_name') ?? '') ||
            this.PRIVACY_REQUIRE_SDK_TYPES.includes(this.CUR_SDK_TYPE) ||
            (this.AS_PRODUCT === 65 && !gLoaderCfg.isqqgame && this.CUR_SDK_TYPE !== SDK_CHANNEL.wanderersGate)
        );
    }

    static hasCheckPrivacy(): boolean {
        return !!GetStoreData(LOC_TYPE.CHECK_PRIVACY_TIME);
    }

    static isTrelk4WXLogin(): boolean {
        return this.CUR_SDK_TYPE === SDK_CHANNEL.wanderersGate && page.OPEN_DATA?.loginType === 'wx';
    }

    // Sharing, and what the hosts offer

    static get OPEN_SHARE(): boolean {
        if (this.OPEN_SHARE_EXCLUCDE_SDK_TYPES.includes(this.CUR_SDK_TYPE) || !SDKProxy.Ins.GetData(PLATFORM_DATA.shareOpen)) return false;
        return this._OPEN_SHARE ?? this.CUR_SDK_TYPE !== SDK_CHANNEL.noShare;
    }
    static set OPEN_SHARE(v: boolean | undefined) {
        this._OPEN_SHARE = v;
    }

    static get OPEN_SHARE_ACH(): boolean {
        return this._OPEN_SHARE_ACH ?? true;
    }
    static set OPEN_SHARE_ACH(v: boolean | undefined) {
        this._OPEN_SHARE_ACH = v;
    }

    static getQQAppPlatform(): string | undefined {
        if (!gLoaderCfg.isqqgame) return undefined;
        return (this.QQAppPlatform ??= gLoaderCfg.hostInfo?.()?.AppPlatform || 'qq');
    }

    static CheckQQAppPlatform(name: string): boolean {
        return this.getQQAppPlatform() === name;
    }

    static isQQAppPlatform(): boolean {
        return this.CheckQQAppPlatform('qq');
    }

    static checkMqqDataCanIShow(name: string): boolean {
        try {
            return !!page.QQ_PAGE?.canIShow(name);
        } catch {
            return false;
        }
    }

    static canAdd2Desktop(): boolean {
        return this.isQQAppPlatform() || this.checkMqqDataCanIShow('favoritesToDesktop');
    }

    static canShowQQActivity(): boolean {
        return !!gLoaderCfg.isqqgame && !!this.QQ_ACTIVITY_URL;
    }

    static canInitiativeSub(): boolean {
        return this.isQQAppPlatform() || !!gLoaderCfg.iswxgame;
    }

    static canShowSubscribe(): boolean {
        return this.canInitiativeSub();
    }

    static canShowAuthAvatar(): boolean {
        return this.canInitiativeSub();
    }

    static canShowCwmiyou(): boolean {
        return this.SDK_OPEN_MIYOU ?? ![...NO_CLOSE_FRIENDS, ...NOT_OPEN_SHARE_SDKTYPE].includes(this.CUR_SDK_TYPE);
    }
}
