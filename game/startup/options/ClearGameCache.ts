import { NetMgr, Observer, UIMgr } from '#core';
import {
    ClearLocData,
    DP_FstEnterGame,
    DynFlag,
    EVT_RELOGIN,
    loginFlow,
    MsgCountSend,
    PerformanceMgr,
    ReconnetMgr,
    SecurityMgr,
    VqConnectServer,
} from '#game';

/** Forgets the player, on the way back to the login. */
export function ClearGameCache(): void {
    DynFlag.IsLogined = DynFlag.IsLoginEnd = DynFlag.hasReportLogin = false;
    DynFlag.IsNewBie = DynFlag.HasCreateRole = false;
    loginFlow.begun = false;
    // This saves the player's settings while the connection and his record are still there.
    PerformanceMgr.Ins.EndToLsn();
    DP_FstEnterGame.Reset();
    SecurityMgr.Ins.has_kicked = false;
    ReconnetMgr.Ins.ClearCache();
    MsgCountSend.Reset();
    UIMgr.Ins.closeForLogin();
    VqConnectServer.Ins.OnRelogin();
    NetMgr.Disconnect(true);
    ClearLocData();
    // An event with data is delivered at once: later it would clear what the next login has begun.
    Observer.dispatchEvent(EVT_RELOGIN, true);
}
