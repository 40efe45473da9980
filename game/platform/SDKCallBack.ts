import { VqConnectServer, type AccountReply } from '#game';

/** Where the adapters hand in the result of a login. */
export const SDKCallBack = {
    /** The platform named an account: the account service must still let it in. */
    OnSDKLoginCB(ok: boolean, account = '', token = '', extra = ''): void {
        if (ok) VqConnectServer.Ins.FirstSendHttp(account, token, extra);
    },

    /** The platform has logged the player in already, as the account service would. */
    OnNoSendLoginPhpLoginCB(ok: boolean, reply?: AccountReply): void {
        if (ok) VqConnectServer.Ins.OnAccLoginRet(reply);
    },
};
