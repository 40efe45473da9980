import { nativeBridge, setTimeout } from '#engine';
import { NetMgr } from '#core';
import { ReconnetMgr, VqConnectServer, WndChoiceServer } from '#game';

/** A native program shows its own login only once the page has settled. */
export const NATIVE_LOGIN_DELAY_MS = 600;
const LOGOUT_DELAY_MS = 100;

/** Calls a platform's code whose failure must not stop what follows. */
export function ignoringFaults<T>(call: () => T): T | undefined {
    try {
        return call();
    } catch (e) {
        console.warn(e);
        return undefined;
    }
}

/** The native shell or app has logged the player out. */
export function onNativeLogout(): void {
    VqConnectServer.Ins.isLoggedOut = true;
    ReconnetMgr.Ins.canShowTip = false;
    NetMgr.Disconnect();
    setTimeout(
        () => {
            ReconnetMgr.Ins.OnLoginAgainCheck();
            WndChoiceServer.Ins.IsConnectRet = true;
            console.log('onConnect OnLogout end');
        },
        null,
        LOGOUT_DELAY_MS,
    );
}

/** Gives the native app something to keep. The blanks belong to the format. */
export function sendExtraData(key: string, value: unknown): void {
    nativeBridge.call('VQSDK_setExtraData', `{ "key": ${JSON.stringify(key)}, "val": ${JSON.stringify(value)} }`);
}

/** A call to the native shell, whose fields are parted by "|". One inside a field would shift those behind it. */
export function callShell(name: string, ...fields: (string | number)[]): void {
    nativeBridge.call(name, fields.map(field => String(field).replaceAll('|', '｜')).join('|'));
}
