import { clearTimeout, Event, getTimer, reportFault, setTimeout, Timer, Tween, type Scroller } from '#engine';
import { gLoaderCfg, Ins, loader, NetMgr, Observer, SIZE_RULE, UIMgr } from '#core';
import {
    AsyncDataProxy,
    CheckClickDT,
    Config,
    DynFlag,
    EVT_LOGIN,
    EVT_NOTICE,
    EVT_RELOGIN,
    GetStoreData,
    LOC_TYPE,
    log,
    OK_ONLY,
    OnConnectEnd,
    OnSerListFail,
    OnSerListSuc,
    OpenLoginWnd,
    partN,
    PLATFORM_ACTION,
    PLATFORM_DATA,
    PublicNoticeMgr,
    SDK_CHANNEL,
    SDKProxy,
    SerTimeMgr,
    SetSerIcon,
    SetStoreData,
    START_STEP,
    SVR_TIME_OUT,
    ui,
    UIFlyWndMgr,
    VqConnectServer,
    VQDCMgr,
    VQServerIpMgr,
    vqToRaviLocTargetEvent,
    WND,
    WndChoiceServerBase,
    WndConfirm,
    WndNetWait,
    WndPublicNoticePre,
    YES_NO,
    type ServerNews,
} from '#game';
import type { LoadingStartSkin } from '#types';
import { TEXT } from '#texts';

/** What the data service answers about the game servers. */
interface ServerList {
    s_serverIp?: any[];
    newgs?: number[];
    recommend_gs?: number;
    newgs2?: ServerNews[];
}

const LIST_RETRY = 4000;
/** A list younger than this is not asked for again when a server turns out closed, or the answer hasn't come. */
const LIST_AGE = 15000;
const SWITCH_DT = 500;
/** How long the platform's login may take to show. */
const LOGIN_DT = 2000;
/** Strips that pass behind the windows: how far until they repeat, and in what time. */
const STRIPS: Record<string, [width: number, ms: number]> = {
    BGScroller: [900, 60000],
    BGScroller1: [900, 20000],
    BGScroller3: [600, 25000],
};

const pageEvent = (name: string) => globalThis.vqLocEvent?.(name);

/** The start screen: shows the chosen server and leads into it. */
export class WndChoiceServer extends WndChoiceServerBase<LoadingStartSkin> {
    static get Ins(): WndChoiceServer {
        return Ins(WndChoiceServer);
    }
    static wnd = { id: WND.startScreen, skin: 'Loading_startSkin', adapter: SIZE_RULE.stage };

    /** The server list is on its way. */
    private isReqingCfg = false;
    private showSerInfo = false;
    /** The platform hasn't logged the player in, and may need another call. */
    private isLoginOverdue = false;
    private isListRetSuc = true;
    private logCfgTime = 0;
    private _IsConnectRet = true;
    private readonly timerReq = new Timer(LIST_RETRY, 100);
    private timeoutID = 0;
    /** The game begins by itself with the next list: after a lost connection, or for a press that came before the list. */
    private canAutoConnect = false;
    /** How often the page may still begin by itself after a lost connection. */
    private tryConnectTimes = 3;

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, this.OnLogout, this);
        this.timerReq.addEventListener(Timer.TICK, this.OnUpdSvrList, this);
    }

    /**
     * @param showServer the account is known: asks for the servers and shows the chosen one
     * @param autoConnect enters it as soon as the list is there
     */
    CheckOpen(showServer: boolean, open = true, autoConnect = false): void {
        this.showSerInfo = showServer;
        this.isLoginOverdue = false;
        // A press before the login still counts.
        this.canAutoConnect = autoConnect ? this.tryConnectTimes-- > 0 : showServer && this.canAutoConnect;
        if (showServer) {
            this.isReqingCfg = true;
            this.ReqSerCfg();
            pageEvent('OPN_SERVER_WND');
            VQDCMgr.Ins.EventPt4Pravolix(START_STEP.serverList);
            if (Config.UseNativeRuntime) UIMgr.Ins.CloseWindow(WND.nativeSplash);
        }
        if (open) UIMgr.Ins.CheckOpen(WND.startScreen);
    }

    /** Says that the login has yet to come; the button opens it again. */
    offerLogin(): void {
        globalThis.removeLoading?.();
        SDKProxy.Ins.endLogin();
        this.showSerInfo = false;
        this.isLoginOverdue = true;
        UIMgr.Ins.CheckOpen(WND.startScreen);
    }

    OpenWindow(): void {
        UIMgr.Ins.OpenWindow(WND.startScreen);
    }

    OnClose(): void {
        UIMgr.Ins.CloseWindow(WND.startScreen);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('BtChoice', () => UIMgr.Ins.OpenWindow(WND.serverList));
        this.AddEvt('BtBeginGame', () => this.OnBeGingame());
        this.AddEvt('announcement', () => WndPublicNoticePre.Ins.CheckOpen());
        this.AddEvt('switchAcc', this.OnSwitchAcc);
        this.AddEvt('ysbh', this.onCheckPrivacy, this, Event.CHANGE);
        for (let i = 1, title; (title = partN(this.curSkin, 'titile', i)); i++)
            this.AddEvtObj(title, () => UIMgr.Ins.OpenWindow(WND.privacyPolicy));
    }

    override OnInit(): void {
        super.OnInit();
        loader.showBanner(false);
        SDKProxy.Ins.TakeAction(PLATFORM_ACTION.serverListCame);
        this.listen(Observer, EVT_LOGIN, this.OnClose);
        this.listen(Observer, EVT_NOTICE, this.OnUpdNoticeBtn);
        const skin = this.curSkin;
        this.clearAni();
        skin?.AddEffectFront('eff', 'fengmian');
        skin?.AddEffectFront('BeginGame', 'ksyx');
        for (const [name, [scrollH, ms]] of Object.entries(STRIPS)) {
            const strip = (ui.getCtrl(skin, name) as Scroller | null)?.viewport;
            if (!strip) continue;
            strip.scrollH = 0;
            Tween.get(strip, { loop: true, override: true }).to({ scrollH }, ms);
        }
        this.SetConnectRet(true);
        this.every(1000, this.OnTimer);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.clearAni();
        for (const name of Object.keys(STRIPS)) Tween.removeAll((ui.getCtrl(this.curSkin, name) as Scroller | null)?.viewport);
        this.timerReq.reset();
    }

    private clearAni(): void {
        this.curSkin?.DelSeqAni('eff', 'fengmian');
        this.curSkin?.DelSeqAni('BeginGame', 'ksyx');
    }

    // Display

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        ui.ShowCtrl(skin?.serG, this.CheckSerIp());
        ui.ShowCtrl(skin?.noLogin, this.isLoginOverdue);
        this.SetText();
        const page = globalThis as { gGameInfo?: { ver?: number }; vcVer?: number },
            pageVer = page.gGameInfo?.ver;
        ui.SetText(skin?.ver, `V:${Config.CUR_SDK_TYPE}`);
        ui.SetText(skin?.res, `R:${pageVer ? `${pageVer}.` : ''}${Config.RES_VER}.${page.vcVer ?? Config.CUR_VERSION}`);
        this.OnTimer();
        this.OnUpdNoticeBtn();
        ui.ShowCtrl(
            skin?.switchAcc,
            Config.CUR_SDK_TYPE === SDK_CHANNEL.switchAccount && !!SDKProxy.Ins.GetData(PLATFORM_DATA.canSwitchAccount),
        );
        if (gLoaderCfg.isminigame && !ui.GetVisible(skin?.bg)) {
            const isFree = !UIMgr.Ins.IsWndVisible(WND.loaderProgress);
            ui.ShowCtrl(skin?.bg, isFree);
            ui.ShowCtrl(skin?.bgRect, isFree);
            ui.SetImg(skin?.bg, 'loaderbg_jpg');
        }
        this.updateBeginBtn();
    }

    SetText(): void {
        const server = VQServerIpMgr.Ins.Get_s_serverip(VqConnectServer.Ins.GetSvrID());
        ui.SetText(
            this.curSkin?.serName,
            server ? `${server.region}${server.name}` : this.isListRetSuc ? '' : ui.text(TEXT.awaitingServers),
        );
        if (server) SetSerIcon(server, this.curSkin);
    }

    OnUpdNoticeBtn(): void {
        ui.ShowCtrl(this.curSkin?.announcement, PublicNoticeMgr.Ins.HasComNotice());
    }

    private OnTimer(): void {
        const skin = this.curSkin,
            sdk = SDKProxy.Ins;
        ui.ShowCtrl(skin?.flag1, !!sdk.GetData(PLATFORM_DATA.startMark1));
        ui.ShowCtrl(skin?.flag2, !!sdk.GetData(PLATFORM_DATA.startMark2));
        ui.ShowCtrl(skin?.flag3, this.showSerInfo);
        ui.ShowCtrl(skin?.flag4, !this.isReqingCfg && this.isListRetSuc);
    }

    private OnSwitchAcc(): void {
        const button = this.curSkin?.switchAcc;
        if (button && CheckClickDT(button, SWITCH_DT)) SDKProxy.Ins.SwitchAcc();
    }

    // Privacy terms

    private onCheckPrivacy(): void {
        SetStoreData(LOC_TYPE.CHECK_PRIVACY_TIME, ui.IsSelected(this.curSkin?.ysbh) ? String(SerTimeMgr.Ins.NowRelSec) : '');
        this.updateBeginBtn();
    }

    private updateBeginBtn(): void {
        const skin = this.curSkin;
        ui.SetSelected(skin?.ysbh, !!GetStoreData(LOC_TYPE.CHECK_PRIVACY_TIME));
        // A greyed button still takes a press, and then says what is missing.
        ui.SetImgByFlag2(skin?.BtBeginGame, this.canBeginGame());
        ui.ShowCtrl(skin?.ysbh_g, Config.needPrivacyRight());
    }

    canBeginGame(showTip = false): boolean {
        if (!Config.needPrivacyRight() || GetStoreData(LOC_TYPE.CHECK_PRIVACY_TIME)) return true;
        return showTip && ui.refuse(TEXT.acceptTermsFirst);
    }

    // Servers

    /** Whether a server shows; chooses it. */
    CheckSerIp(): boolean {
        if (!this.showSerInfo || this.isReqingCfg) return false;
        const account = VqConnectServer.Ins,
            servers = VQServerIpMgr.Ins,
            fresh = servers.GetNewServerArray();
        const wanted =
            account.GetCurLastSvrID() > 0
                ? account.GetCurLastSvrID()
                : (fresh[Math.floor(Math.random() * fresh.length)]?.id ?? servers.LastID);
        let server = servers.Get_s_serverip(wanted);
        if (!server) {
            Config.OPN_AUTO_LOGIN_FLAG1 = false;
            server = servers.Get_s_serverip(servers.LastID);
        }
        if (server) account.SetIpStr(server);
        return true;
    }

    private ReqSerCfg(): void {
        this.logCfgTime = getTimer();
        const endWait = WndNetWait.Ins.watch();
        AsyncDataProxy.Ins.SafeReq<ServerList, unknown>({
            act: 'get_svrlist2',
            srcInfo: { gs_group: Config.GetGsCode() },
            bGet: true,
            cbFunc: reply => {
                endWait();
                this.onSerCfg(reply);
            },
        });
    }

    private onSerCfg(reply: ServerList | null): void {
        SDKProxy.Ins.TakeAction(PLATFORM_ACTION.serverListCame);
        // An earlier list may have brought the player into the game meanwhile.
        const isAuto = VqConnectServer.Ins.CanAutoLogin() && this.IsConnectRet && !DynFlag.IsLogined,
            servers = VQServerIpMgr.Ins;
        if (reply?.s_serverIp) {
            this.isListRetSuc = true;
            servers.InitData(reply.s_serverIp);
            this.timerReq.reset();
            servers.SetExtInfo(reply.newgs, reply.recommend_gs);
            servers.SetLastInfo(reply.newgs2);
            pageEvent('SERVER_LIST_OK');
            vqToRaviLocTargetEvent('server_list_ok', '服务器列表下载成功');
        } else {
            this.isListRetSuc = false;
            this.timerReq.start();
        }
        this.isReqingCfg = false;
        if (isAuto) this.beginByItself();
        else if (this.curSkin) this.OnUpdateUI();
        if (this.curSkin) this.checkRetry();
    }

    /** A new account is led into a server without the start screen, unless something is in the way. */
    private beginByItself(): void {
        this.CheckSerIp();
        if (Config.OPN_AUTO_LOGIN_FLAG1 && this.isListRetSuc) return OnSerListSuc();
        OnSerListFail();
        // From here on the player acts himself. A list that failed is asked for again while the window shows.
        UIMgr.Ins.CheckOpen(WND.startScreen);
    }

    private OnUpdSvrList(): void {
        this.timerReq.reset();
        if (this.curSkin && !this.isListRetSuc) this.ReqSerCfg();
    }

    private checkRetry(): void {
        if (!this.canAutoConnect) return;
        this.canAutoConnect = false;
        if (!VqConnectServer.Ins.isLoggedOut) this.OnBeGingame();
    }

    // Into the game

    /** @param auto not the player's press: says nothing where it can't go on */
    OnBeGingame(auto = false): void {
        if (!this.canBeginGame(!auto)) return;
        pageEvent('PRE_CLK_TO_LOGIN_SVR');
        const account = VqConnectServer.Ins,
            server = account.GetCurSerInfo();
        if (account.isLoggedOut) return this.awaitLogin();
        // A player who returns to his own server needs no new list, which may be late.
        const awaitsServers = !server || (this.isReqingCfg && server.id !== account.GetCurLastSvrID());
        this.canAutoConnect = awaitsServers;
        if (awaitsServers) {
            UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.awaitingServers);
            return this.OnCheckTips();
        }
        if (server.s === 1 && !SDKProxy.Ins.GetData(PLATFORM_DATA.whiteListed) && !account.GetWhiteFlagStatus()) {
            OnConnectEnd(true);
            WndConfirm.Ins.openFor(server.s_desc || ui.text(TEXT.serverInMaintenance), OK_ONLY, this, this.OnCheckTips);
            if (Config.OPN_AUTO_LOGIN && !this.curSkin) UIMgr.Ins.CheckOpen(WND.startScreen);
            return;
        }
        pageEvent('CLK_TO_LOGIN_SVR');
        vqToRaviLocTargetEvent('clk_to_login_svr', '点击进入游戏按钮');
        VQDCMgr.Ins.EventPt4Pravolix(START_STEP.serverChosen);
        if (!Config.UseRuntime) this.checkBrowser();
        const button = this.curSkin?.BtBeginGame;
        if (!auto) {
            if (!button?.enabled) return OnConnectEnd(true);
            button.enabled = false;
        }
        clearTimeout(this.timeoutID);
        this.timeoutID = setTimeout(this.onTimeout, this, SVR_TIME_OUT);
        this.IsConnectRet = false;
        log.Debug('OnBegineGame');
        try {
            if (account.GetLastSvrID() !== account.GetSvrID()) account.LogSvrHistory(account.GetSvrID());
            pageEvent('GAME_ENTER_SERVER_REQ');
            account.ConnectSer(server);
        } catch (e) {
            reportFault(e);
            vqToRaviLocTargetEvent('game_enter_server_crash', '游服连接socket异常');
            log.Debug('onbtnbeginGame crash');
            this.SetConnectRet(true);
            ui.refuse(TEXT.serverUnreachable);
            OnConnectEnd(true);
        }
    }

    /** On a slow line the answer to the platform's login may still be on its way. */
    private awaitLogin(): void {
        const button = this.curSkin?.BtBeginGame;
        if (VqConnectServer.Ins.isLoggingIn || SDKProxy.Ins.expectLogin()) {
            this.canAutoConnect = true;
            ui.refuse(TEXT.serverIsSlow);
        } else if (!button || CheckClickDT(button, LOGIN_DT)) OpenLoginWnd();
    }

    /** Old browsers are told what they lack, and may try all the same. */
    private checkBrowser(): void {
        const hasSocket = 'WebSocket' in globalThis;
        if (hasSocket && typeof ArrayBuffer.prototype.slice === 'function') return;
        OnConnectEnd(true);
        WndConfirm.Ins.openFor(`您的系统不支持${hasSocket ? '数据流' : 'WebSocket'}，请尝试升级系统或者更新运行程序解决。`, OK_ONLY);
    }

    /** The server says nothing: whatever still comes of this attempt is dropped, and the player may try again. */
    private onTimeout(): void {
        log.Debug('OnBegineGame timeout');
        this.timeoutID = 0;
        NetMgr.Disconnect(true);
        this.SetConnectRet(true);
        ui.refuse(TEXT.serverUnreachable);
        OnConnectEnd(true);
    }

    /** No connection is being tried. Setting it also takes the page's loading panel away. */
    get IsConnectRet(): boolean {
        return this._IsConnectRet;
    }
    set IsConnectRet(done: boolean) {
        this.SetConnectRet(done);
        if (done) OnConnectEnd(false);
    }

    SetConnectRet(done: boolean): void {
        this._IsConnectRet = done;
        if (done) {
            clearTimeout(this.timeoutID);
            this.timeoutID = 0;
            UIMgr.Ins.CloseWindow(WND.connecting);
            ui.SetEnable(this.curSkin?.BtBeginGame, true);
        } else if (this.curSkin) UIMgr.Ins.OpenWindow(WND.connecting);
    }

    /** The game server is full, busy or not open. A new player is offered another new one. */
    OnConnectGameSvrFailed(textId: number): void {
        this.IsConnectRet = true;
        NetMgr.Disconnect();
        const text = ui.text(textId),
            account = VqConnectServer.Ins;
        VQServerIpMgr.Ins.PushHasTry(account.GetCurLastSvrID());
        if (!account.IsNewUser() || !VQServerIpMgr.Ins.GetNextSvrID()) return WndConfirm.Ins.openFor(text, OK_ONLY);
        WndConfirm.Ins.openFor(text + ui.text(TEXT.askOtherServer), YES_NO, this, this.OnSerBusy);
    }

    private OnSerBusy(): void {
        const next = VQServerIpMgr.Ins.GetNextSvrID();
        if (!next) return;
        VqConnectServer.Ins.SetIpStr(next);
        this.SetText();
    }

    /** Asks for the list again, unless that was done just now. */
    private OnCheckTips(): void {
        if (getTimer() - this.logCfgTime > LIST_AGE) this.ReqSerCfg();
    }

    private OnLogout(): void {
        this.isListRetSuc = true;
        this.timerReq.reset();
        this.isReqingCfg = false;
    }
}
