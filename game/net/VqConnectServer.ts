import { Ins } from '#core';

/** The player's account and the chosen game server. */
export class VqConnectServer {
    static get Ins(): VqConnectServer { return Ins(VqConnectServer); }

    get UID(): string { return '0'; }
    get SDK_UID(): string { return ''; }

    GetSvrID(): number {
        return 1;
    }

    GetPKGroup2(): number {
        return 0;
    }
}
