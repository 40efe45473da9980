import { InitGameAll, NetMgr, UIMgr } from '#core';
import {
    BattleFunc,
    ClearGameCache,
    Config,
    DigitalShowManager,
    DynFlag,
    initJobModel,
    LoadFstRC,
    MsgCountSend,
    PLATFORM_ACTION,
    ReconnetMgr,
    SDKProxy,
    VQDataResMgr,
    VqConnectServer,
    VQDCMgr,
    WND,
    WndChoiceServer,
    WndNetWait,
} from '#game';

/** `begun`: the game server let the player in, and the first resources were asked for. */
export const loginFlow = { begun: false };

/** Called by the page once the game's base stands: reads what came before the login and opens the channel's login. */
export function OnVemBoLoaded(): boolean {
    const done = [
        VQDataResMgr.InitPreLoad(),
        InitGameAll(),
        BattleFunc.Init(),
        ReconnetMgr.Ins.Init(),
        WndNetWait.Ins.Init(),
        VQDataResMgr.InitBaseCfg(),
    ].every(Boolean);
    DigitalShowManager.Ins.Load();
    initJobModel();
    MsgCountSend.Reset();
    VQDCMgr.Ins.WXEventPt('event_3');
    OpenLoginWnd(false);
    return done;
}

/** Opens the channel's login. */
export function OpenLoginWnd(reopen = false): boolean {
    if (reopen) SDKProxy.Ins.ReOpenLoginWnd();
    else SDKProxy.Ins.OpenLoginWnd();
    return true;
}

// A new account is led to a server by itself where the channel wants that; the page's loading panel stays meanwhile.

/** The account has played before. */
export function OnOldUserLogin(): void {
    if (Config.OPN_AUTO_LOGIN) removePanel();
}

/** There are servers to choose from. */
export function OnSerListSuc(): void {
    if (Config.OPN_AUTO_LOGIN) WndChoiceServer.Ins.OnBeGingame(true);
}

export function OnSerListFail(): void {
    if (Config.OPN_AUTO_LOGIN) removePanel();
}

/** A connection attempt is over. @param showStart without a connection: the player may try again */
export function OnConnectEnd(showStart: boolean): void {
    if (!Config.OPN_AUTO_LOGIN) return;
    removePanel();
    if (showStart) UIMgr.Ins.CheckOpen(WND.startScreen);
}

/** The game server refused the account, or says something during the game. */
export function OnLoginGSvrFail(): void {
    globalThis.vqLocEvent?.('GAME_ENTER_LOGIN_FAIL');
    WndChoiceServer.Ins.IsConnectRet = true;
    if (DynFlag.IsLogined) return;
    // If the server hung up, a new login would begin by itself, and take the reason off the screen.
    NetMgr.Disconnect(true);
    if (Config.OPN_AUTO_LOGIN) UIMgr.Ins.CheckOpen(WND.startScreen);
}

function removePanel(): void {
    globalThis.removeLoading?.();
}

/** The game server let the account in: what the game needs first is loaded. */
export function OnBeginToLoginSuc(): boolean {
    DynFlag.IsLogined = true;
    if (loginFlow.begun) return true;
    loginFlow.begun = true;
    VQDCMgr.Ins.WXEventPt('event_5');
    UIMgr.Ins.CloseAllWindow();
    LoadFstRC();
    WndChoiceServer.Ins.IsConnectRet = true;
    return true;
}

/** Back to the login, with everything of the player forgotten. The account stays logged in unless the platform forgets it. */
export function ReOpenLoginWnd(reopenPlatform = true, autoConnect = false): boolean | void {
    ClearGameCache();
    if (!SDKProxy.Ins.IsTokenWillClear()) {
        WndChoiceServer.Ins.CheckOpen(true, true, autoConnect);
        return;
    }
    WndChoiceServer.Ins.CheckOpen(false);
    if (!reopenPlatform) return true;
    SDKProxy.Ins.Logout();
    return OpenLoginWnd(true);
}

/** The platform has logged the player out. */
export function ReOpenSDKLoginWnd(): boolean {
    VqConnectServer.Ins.isLoggedOut = true;
    ClearGameCache();
    WndChoiceServer.Ins.CheckOpen(false);
    return OpenLoginWnd(true);
}

/** Lets the platform tell a friend something. */
export function PushMsgToFrd(frd: string, content: string): void {
    SDKProxy.Ins.TakeAction(PLATFORM_ACTION.messageFriend, { frd, content, msgtype: 2, cb: () => {} });
}
