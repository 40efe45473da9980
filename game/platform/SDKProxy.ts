import { clearTimeout, getTimer, setTimeout } from '#engine';
import { ilog, Ins, UIMgr } from '#core';
import {
    AddRmbMgr,
    Config,
    log,
    OK_ONLY,
    PLATFORM_DATA,
    SDK_CHANNEL,
    SDKAppBase,
    SDKUC,
    SDKZevIvav,
    sendExtraData,
    START_STEP,
    VQAllSDKAgent,
    VQAllSDKNew,
    VQAllSDKRuntime,
    VQDCMgr,
    VQSDKNone,
    VqConnectServer,
    vqToRaviLocTargetEvent,
    WND,
    WndChoiceServer,
    WndConfirm,
    type ISDKBase,
} from '#game';

/** A platform that hasn't logged the player in within this time may never do so. */
const LOGIN_PATIENCE_MS = 20_000;
/** If the platform is silent for this long after the player wants to enter, he has probably closed its login. */
const PRESS_PATIENCE_MS = 3000;

/**
 * The channel's platform, whichever it is. The channel number chooses an adapter at the start; a fault in the platform's code is
 * reported and never stops the game.
 */
export class SDKProxy {
    static get Ins(): SDKProxy {
        return Ins(SDKProxy);
    }

    private sdk: ISDKBase | null = null;
    private loginTimer = 0;
    /** When `loginTimer` ends. */
    private loginDue = 0;

    /** The platform logs players in by itself. */
    get UseSDKLogin(): boolean {
        return Config.CUR_SDK_TYPE !== SDK_CHANNEL.trial && Config.CUR_SDK_TYPE !== SDK_CHANNEL.own;
    }

    IsAndroidAcc(): boolean {
        return Number(this.GetData(PLATFORM_DATA.device)) === 1;
    }
    /** The platform forgets its login with every logout. */
    IsTokenWillClear(): boolean {
        return Config.CUR_SDK_TYPE === SDK_CHANNEL.morningStar;
    }
    NeedShowShare(): boolean {
        return true;
    }
    NeedShowAttention(): boolean {
        return Config.CUR_SDK_TYPE === SDK_CHANNEL.trial || Number(this.GetData(PLATFORM_DATA.followOpen)) === 1;
    }
    NeedShowCollect(): boolean {
        return Config.CUR_SDK_TYPE === SDK_CHANNEL.trial || Config.CUR_SDK_TYPE === SDK_CHANNEL.miniGame;
    }
    GetCurSDKObj(): ISDKBase | null {
        return this.sdk;
    }

    /** True when an adapter stands afterwards. */
    InitSDK(): boolean {
        if (this.sdk) {
            log.Debug('sdkproxy has been initialised');
            return true;
        }
        this.sdk = this.makeAdapter();
        try {
            if (!this.Init()) {
                log.Debug('sdkproxy init failed');
                this.sdk = null;
                return false;
            }
        } catch (e) {
            this.report('init crash', e);
        }
        log.Debug('sdkproxy init');
        return true;
    }

    private makeAdapter(): ISDKBase {
        switch (Config.CUR_SDK_TYPE) {
            case SDK_CHANNEL.audit:
                return new SDKZevIvav();
            case SDK_CHANNEL.trial:
            case SDK_CHANNEL.own:
                return new VQSDKNone();
            case SDK_CHANNEL.app:
                return new SDKAppBase();
            case SDK_CHANNEL.uc:
                return new SDKUC();
            default:
                if (Config.UseRuntime) return new VQAllSDKRuntime();
                return (globalThis as { IsNewAllSDK?: boolean }).IsNewAllSDK ? new VQAllSDKNew() : new VQAllSDKAgent();
        }
    }

    Init(): boolean {
        return this.sdk?.Init() ?? false;
    }

    QuerySubChannelID(): number {
        return this.ask('QuerySubChannelID', 'QuerySubChannelID crash', 0);
    }

    OpenLoginWnd(): void {
        globalThis.vqLocEvent?.('OPN_SDK_LOGIN');
        vqToRaviLocTargetEvent('opn_sdk_login', '打开登录界面');
        VQDCMgr.Ins.EventPt4Pravolix(START_STEP.platformLogin);
        this.ask('OpenLoginWnd', 'open loginwnd crash', undefined);
        this.awaitLogin();
    }

    /** The player wants to enter. True while the platform's answer to the login may still be on its way. */
    expectLogin(): boolean {
        if (!this.loginTimer) return false;
        this.awaitLogin(Math.min(PRESS_PATIENCE_MS, this.loginDue - getTimer()));
        return true;
    }

    /** The platform has logged the player in, or refused. */
    endLogin(): void {
        clearTimeout(this.loginTimer);
        this.loginTimer = 0;
    }

    private awaitLogin(patience = LOGIN_PATIENCE_MS): void {
        clearTimeout(this.loginTimer);
        this.loginDue = getTimer() + patience;
        this.loginTimer = setTimeout(
            () => {
                this.loginTimer = 0;
                const { isLoggedOut, isLoggingIn } = VqConnectServer.Ins,
                    isTyping = UIMgr.Ins.IsWndOpn(WND.accountSignIn);
                if (isLoggedOut && !isLoggingIn && !isTyping) WndChoiceServer.Ins.offerLogin();
            },
            null,
            patience,
        );
    }

    OnAccLoginSuc(): void {
        this.endLogin();
        VQDCMgr.Ins.EventPt4Pravolix(START_STEP.accountKnown);
        this.ask('OnAccLoginSuc', 'OnAccLoginSuc crash', undefined);
    }

    OnLogin(text: string): void {
        this.ask('OnLogin', 'OnLogin crash', undefined, text);
    }
    OnLogout(text: string): void {
        this.ask('OnLogout', 'OnLogout crash', undefined, text);
    }
    SetData(id: number, value: any): void {
        this.ask('SetData', 'SetData crash', undefined, id, value);
    }
    GetData(id: number): any {
        return this.ask('GetData', 'GetData crash', null, id);
    }
    OnPayDone(text: string): void {
        this.ask('OnPayDone', 'OnPayDone crash', undefined, text);
    }
    ReOpenLoginWnd(): void {
        this.ask('ReOpenLoginWnd', 'reopen login wnd crash', undefined);
        this.awaitLogin();
    }
    Logout(): void {
        this.ask('Logout', 'Logout crash', undefined);
    }
    SwitchAcc(): void {
        this.ask('SwitchAcc', 'switchacc crash', undefined);
    }
    TakeAction(id: number, arg: any = null): any {
        return this.ask('TakeAction', 'TakeAction crash', false, id, arg);
    }
    OnTakeActionCB(text: string): void {
        this.ask('OnTakeActionCB', 'OnTakeActionCB crash', undefined, text);
    }

    /** False when the platform can't log in again by itself. */
    OnLoginAgain(): boolean {
        if (!this.sdk?.OnLoginAgain) return false;
        this.ask('OnLoginAgain', 'OnLoginAgain crash', undefined);
        return true;
    }

    Pay(order: string, goods: number, count: number, price: number, description: string): void {
        log.Debug('sdkproxy Pay');
        try {
            this.sdk?.Pay(order, goods, count, price, description);
        } catch (e) {
            AddRmbMgr.Ins.endPayLock();
            WndConfirm.Ins.openFor(`哎...验证出错了(${e})...`, OK_ONLY);
            this.report('pay crash', e);
        }
    }

    /** Gives the native app around the page something to keep. */
    setExtraData(key: string, value: string): void {
        sendExtraData(key, value);
    }

    /** Calls the adapter; returns the neutral value for one that is missing, that lacks the operation or that fails. */
    private ask<T>(operation: keyof ISDKBase, fault: string, none: T, ...args: unknown[]): T {
        // The main screen reads the platform's data all the time, which would fill the log.
        if (operation !== 'GetData') log.Debug(`sdkproxy ${operation}`);
        const call = this.sdk?.[operation] as ((...args: unknown[]) => T) | undefined;
        if (!call) return none;
        try {
            return call.apply(this.sdk, args);
        } catch (e) {
            this.report(fault, e);
            return none;
        }
    }

    private report(label: string, error: unknown): void {
        ilog.SendError(`${Config.CUR_SDK_TYPE} ${Config.CUR_VERSION} sdkproxy ${label}${error}`);
    }
}
