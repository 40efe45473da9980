import { Message, i32, i64, push, reply, requests, str } from '#core';
import {
    Config,
    DynFlag,
    LOGIN_AGAIN,
    LOGIN_OK,
    MSG_TYPE,
    OK_ONLY,
    OnBeginToLoginSuc,
    OnLoginGSvrFail,
    PLATFORM_ACTION,
    ReconnetMgr,
    SDKProxy,
    START_STEP,
    UIFlyWndMgr,
    VQDCMgr,
    WndConfirm,
    createRole,
    VqConnectServer,
    vqToRaviLocTargetEvent,
    ui,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.Reconnect);
const SESSION = str(32);

/** The socket's login, and its return after a lost connection. */
export class MsgReconnect extends Message {
    static idAccount = 0;
    /** Proof of this login; empty until the server gives it. */
    static strSession = '';

    static CreateReconnectReq = ask(2, i64, i32, SESSION).from(() => [MsgReconnect.idAccount, Config.CODE_VER, MsgReconnect.strSession]);

    /** Answers the login: by this session the client comes back after a lost connection. */
    static reply1 = push([SESSION], session => {
        MsgReconnect.strSession = session;
    });

    /** 0 when the game goes on; else the server no longer knows the session. */
    static reply3 = reply([i32], result => {
        if (!result) return ReconnetMgr.Ins.OnReconnectSuc();
        UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.connectionCut);
        ReconnetMgr.Ins.OnReconnectErr();
    });

    /** The last two fields say nothing to the client. */
    static reply4 = push([i64, i32, i64, SESSION], (account, code) => {
        MsgReconnect.idAccount = account;
        if (code === LOGIN_OK) {
            ReconnetMgr.Ins.OnLoginSuc();
            vqToRaviLocTargetEvent('game_sdk_login_suc', 'game_sdk登录成功');
            VQDCMgr.Ins.EventPt4Pravolix(START_STEP.gameLogin);
            VQDCMgr.Ins.EventPt4Pravolix(START_STEP.gameLogin2);
            OnBeginToLoginSuc();
            return;
        }
        OnLoginGSvrFail();
        VqConnectServer.Ins.isLoggedOut = code === LOGIN_AGAIN;
        if (code === LOGIN_AGAIN)
            WndConfirm.Ins.openFor(ui.text(TEXT.loginExpired), OK_ONLY, null, () => SDKProxy.Ins.TakeAction(PLATFORM_ACTION.loginAgain));
        else WndConfirm.Ins.openFor(ui.text(TEXT.loginFailed, code), OK_ONLY);
    });

    /** The account has no role yet. */
    static reply5 = push([], () => {
        OnBeginToLoginSuc();
        DynFlag.IsNewBie = true;
        createRole();
    });

    /** The account has a role, whose record follows. */
    static reply7 = push([], () => {
        OnBeginToLoginSuc();
        ReconnetMgr.Ins.awaitServer();
    });
}
