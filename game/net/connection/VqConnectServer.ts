import { Event, HttpRequest, setTimeout } from '#engine';
import { Ins, NetMgr, UIMgr, ilog, mtime } from '#core';
import {
    AsyncDataProxy,
    ClearGameCache,
    Config,
    DynFlag,
    MakeFstRC,
    MsgCountSend,
    MsgDeqMgr,
    MsgLogin,
    OK_ONLY,
    OnOldUserLogin,
    OnUrlErr,
    OpenLoginWnd,
    ReconnetMgr,
    SDK_CHANNEL,
    SDKProxy,
    showLoginFailure,
    START_STEP,
    VQDCMgr,
    vqToRaviLocTargetEvent,
    WND,
    WndChoiceServer,
    WndChoiceServerIp,
    WndConfirm,
    WndNetWait,
    WndRegister,
    type s_serverIp,
} from '#game';
import { TEXT } from '#texts';

/** What the account service answers; channel adapters that log in by themselves hand on the same form. */
export interface AccountReply {
    code: number;
    resp?: { uid: number; token: string; sdkuid?: string; svr?: number; flag?: number; nick?: string; pic?: string };
}

const SERVICES = '/velquor/zq/sdk';
/** Pause before the account service is told again which server is played; each further one is twice as long. */
const TELL_AGAIN_MS = 10_000;
const NO_SECURE_ADDRESS = '此伺服器沒有安全連線位址，無法從目前的頁面進入';

/** The player's account, the chosen game server and the way into it. */
export class VqConnectServer {
    static get Ins(): VqConnectServer {
        return Ins(VqConnectServer);
    }

    private uid: number | string = 0;
    private sevToken = '';
    private sdkuid: number | string = '';
    /** Number of the server that the account service has on record; 0 while it is being told of another. */
    private LastSvr = 1;
    /** Number of the server that the start screen offers. */
    private curLastSvr = 1;
    /** Number of the server that the player has chosen. */
    private Ipid = 1;
    private serverInfo?: s_serverIp;
    /** An account that has played on no server. */
    private IsFstUser = false;
    private canAutoLogin = false;
    private whiteFlag = false;
    private nickNameDef = '';
    nickHeadDef = '';
    /** True until the event loggers have been told whether the connection succeeded. */
    private lsnToLogEvt = false;
    /** Nobody has logged in yet, the platform has logged the account out, or its login is too old: the next login comes first. */
    isLoggedOut = true;
    /** Ends the wait for the account service's answer to a login. */
    private endLogin: (() => void) | null = null;

    get UID(): string {
        return String(this.uid);
    }
    get TOKEN(): string {
        return this.sevToken;
    }
    get SDK_UID(): string {
        return String(this.sdkuid);
    }

    /** @param extra further form fields, as "key=value" joined by "&" */
    FirstSendHttp(userName = '', token = '', extra = ''): void {
        VQDCMgr.Ins.EventPt4Pravolix(START_STEP.account);
        const body = [form({ sdk: Config.CUR_SDK_TYPE, uname: userName, p: Config.AS_PRODUCT, token }), extra, form({ vq_ts: mtime() })]
            .filter(Boolean)
            .join('&');
        const request = this.sendLogin(body);
        // Of two logins the later one counts.
        this.endLogin?.();
        const endWait = WndNetWait.Ins.watch(),
            end = () => {
                endWait();
                request?.abort();
                this.endLogin = null;
            };
        this.endLogin = end;
        for (const type of [Event.COMPLETE, Event.IO_ERROR]) request?.addEventListener(type, end);
    }

    get isLoggingIn(): boolean {
        return !!this.endLogin;
    }

    OnGetLastSVR(e: Event): void {
        let reply: AccountReply;
        try {
            reply = JSON.parse((e.currentTarget as HttpRequest).response);
        } catch (error) {
            ilog.SendError(`OnGetLas crash ${error}`);
            return loginFailed();
        }
        this.OnAccLoginRet(reply);
    }

    OnAccLoginRet(reply?: AccountReply | null): void {
        const resp = reply?.code === 1 ? reply.resp : undefined;
        const audit = Config.CUR_SDK_TYPE === SDK_CHANNEL.audit;
        if (!resp) {
            // A player who has typed a password is told in that window.
            if (audit || UIMgr.Ins.IsWndVisible(WND.accountSignIn)) WndRegister.Ins.OnRefused();
            else showLoginFailure(TEXT.accountLoginFailed, () => void OpenLoginWnd(), reply?.code ?? -1);
            return;
        }
        // A platform may renew its login during the game, or bring another account.
        if (DynFlag.IsLogined) {
            if (String(resp.uid) === this.UID) {
                this.sevToken = resp.token;
                return;
            }
            ClearGameCache();
        }
        if (audit) {
            UIMgr.Ins.CloseWindow(WND.accountSignIn);
            WndRegister.Ins.DoSetCache();
        }
        const last = resp.svr ?? 0,
            page = globalThis.$_GET ?? {};
        this.isLoggedOut = false;
        this.uid = resp.uid;
        this.sevToken = resp.token;
        this.sdkuid = resp.sdkuid ?? '';
        this.LastSvr = this.curLastSvr = last;
        this.whiteFlag = resp.flag === 1 || page.flag === '1';
        this.canAutoLogin = this.IsFstUser = !(last > 0);
        if (Config.CUR_SDK_TYPE === SDK_CHANNEL.swift) {
            this.canAutoLogin = !!page.gs_id;
            if (page.gs_id) this.curLastSvr = Number(page.gs_id);
        }
        this.nickNameDef = decode(resp.nick);
        this.nickHeadDef = decode(resp.pic);
        if (!this.canAutoLogin) OnOldUserLogin();
        SDKProxy.Ins.OnAccLoginSuc();
        WndChoiceServer.Ins.CheckOpen(true, !this.CanAutoLogin());
        if (Config.UseNativeRuntime) {
            if (this.sevToken) SDKProxy.Ins.setExtraData('sdktoken', this.sevToken);
            if (this.sdkuid) SDKProxy.Ins.setExtraData('SDKAccountID', this.SDK_UID);
        }
        MakeFstRC();
    }

    /** Tells the account service which server is played, until it has answered: the next login leads there. */
    LogSvrHistory(id: number, pause = TELL_AGAIN_MS): void {
        const { uid } = this,
            isPlayed = () => uid === this.uid && id === this.Ipid;
        this.Ipid = id;
        // Until the answer has come, nobody knows which server the account service has on record.
        this.LastSvr = 0;
        const onReply = (reply: unknown) => {
            if (reply && isPlayed()) this.LastSvr = id;
            else setTimeout(() => isPlayed() && this.LastSvr !== id && this.LogSvrHistory(id, 2 * pause), this, pause);
        };
        // A late try must not replace a server that the player has chosen since.
        this.askForAccount('svr_req', { sdk: Config.CUR_SDK_TYPE, svr: id }, onReply, () => uid !== this.uid || isPlayed());
    }

    ReqHisSvrData(): void {
        this.askForAccount<{ code: number; history: number[] }>('get_svr_history', {}, reply => {
            if (reply?.code === 1) WndChoiceServerIp.Ins.SetHisSvrData(reply.history);
            // By then the player may be in the game.
            else if (!reply && UIMgr.Ins.IsWndVisible(WND.serverList)) showLoginFailure(TEXT.networkFault);
        });
    }

    /** The token proves whose account it is; it stays out of the address, which servers log. */
    private askForAccount<T>(
        service: string,
        fields: Record<string, string | number>,
        cbFunc: (reply: T | null) => void,
        isNeeded?: () => boolean,
    ): void {
        AsyncDataProxy.Ins.SafeReq<T, unknown>({
            url: Config.AS_URL + SERVICES,
            act: `${service}.php?${form({ ...fields, p: Config.AS_PRODUCT, uid: this.UID })}`,
            srcInfo: { token: encodeURIComponent(this.sevToken) },
            notChgToIP: true,
            cbFunc,
            isNeeded,
        });
    }

    /** False when the page may not open the server's only address. */
    ConnectSer(server: s_serverIp): boolean {
        MsgCountSend.Reset();
        const secure = !!server.wssip;
        if (!secure && NetMgr.needsSecure) {
            WndChoiceServer.Ins.IsConnectRet = true;
            WndConfirm.Ins.openFor(NO_SECURE_ADDRESS, OK_ONLY);
            return false;
        }
        this.lsnToLogEvt = true;
        return NetMgr.ConnectToServer(
            secure,
            server.wssip || server.ip,
            this.onConnectSucc,
            this.onReconnectSucc,
            this.onConnectClose,
            this.onConnectError,
            this,
        );
    }

    Disconnect(): void {
        this.onConnectClose(0, 'disconnect');
        NetMgr.Disconnect(true);
    }

    onConnectSucc(): void {
        if (this.lsnToLogEvt) pageEvent('GAME_ENTER_SERVER_RESP_OK');
        this.lsnToLogEvt = false;
        pageEvent('GAME_ENTER_LOGIN_REQ');
        vqToRaviLocTargetEvent('game_enter_login_req', '开始登录游服');
        VQDCMgr.Ins.EventPt4Pravolix(START_STEP.serverLogin);
        MsgDeqMgr.Ins.Hold();
        MsgLogin.create(Number(this.uid), this.sevToken).send(false);
    }

    onReconnectSucc(): void {
        ReconnetMgr.Ins.Reconnect();
        WndChoiceServer.Ins.IsConnectRet = true;
    }

    onConnectClose(_code: number, _reason: string): void {
        this.onConnectLost('game_enter_server_close', '与游服socket连接失败');
    }

    onConnectError(_message: string): void {
        this.onConnectLost('game_enter_server_error', '与游服socket连接错误');
    }

    private onConnectLost(event: string, label: string): void {
        if (this.lsnToLogEvt) {
            this.lsnToLogEvt = false;
            pageEvent('GAME_ENTER_SERVER_RESP_FAIL');
            vqToRaviLocTargetEvent(event, label);
        }
        ReconnetMgr.Ins.OnConnectError();
        WndChoiceServer.Ins.IsConnectRet = true;
    }

    SetIpStr(server: s_serverIp): void {
        this.serverInfo = server;
        this.Ipid = this.curLastSvr = server.id;
    }

    GetCurSerInfo(): s_serverIp | undefined {
        return this.serverInfo;
    }
    GetSvrName(): string {
        return this.serverInfo?.name ?? '';
    }
    GetSvrID(): number {
        return this.Ipid;
    }
    GetSvrRegionOrder(): number {
        return this.serverInfo?.regionOrder ?? 0;
    }
    GetPKGroup(): number {
        return this.serverInfo?.pkgroup ?? 0;
    }
    GetPKGroup2(): number {
        return this.serverInfo?.pkgroup2 ?? 0;
    }
    GetLastSvrID(): number {
        return this.LastSvr;
    }
    GetCurLastSvrID(): number {
        return this.curLastSvr;
    }
    IsNewUser(): boolean {
        return this.IsFstUser;
    }
    CanAutoLogin(): boolean {
        return Config.OPN_AUTO_LOGIN && this.canAutoLogin;
    }
    GetNickNameDef(): string {
        return this.nickNameDef;
    }
    GetWhiteFlagStatus(): boolean {
        return this.whiteFlag;
    }

    OnRelogin(): void {
        this.canAutoLogin = this.IsFstUser = Config.OPN_AUTO_LOGIN_FLAG = false;
    }

    private sendLogin(fields: string): HttpRequest | null {
        try {
            const request = new HttpRequest(),
                url = `${Config.AS_URL}${SERVICES}/login_req.php`,
                // The service of the audit channel takes only GET.
                posts = Config.CUR_SDK_TYPE !== SDK_CHANNEL.audit;
            request.addEventListener(Event.COMPLETE, this.OnGetLastSVR, this);
            request.addEventListener(Event.IO_ERROR, loginFailed);
            request.open(posts ? url : `${url}?${fields}`, posts ? 'POST' : 'GET');
            request.setRequestHeader('Content-Type', 'application/x-www-form-urlencoded');
            request.send(posts ? fields : undefined);
            return request;
        } catch {
            OnUrlErr();
            return null;
        }
    }
}

const loginFailed = () => showLoginFailure(TEXT.networkFault, () => void OpenLoginWnd());

function form(fields: Record<string, string | number>): string {
    return Object.entries(fields)
        .map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
        .join('&');
}

function decode(text?: string): string {
    try {
        return decodeURIComponent(text ?? '');
    } catch {
        return text ?? '';
    }
}

function pageEvent(name: string): void {
    globalThis.vqLocEvent?.(name);
}
