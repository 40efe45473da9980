import { guard } from '#engine';
import { Config, log, SDK_CHANNEL, SDKProxy, SetWXiOSPayFlag } from '#game';

const DEFAULT_PAY_LEVEL = 40;

interface Page {
    VQError?: (event: ErrorEvent) => void;
    uc?: { getSystemInfoSync(): string | { platform?: string } };
    uc_opn_cz?: boolean;
    uc_opn_cz_lev?: number;
}

/** Called by the page: from here on script errors are reported by the game, and the channel's adapter stands. */
export function SDKInit(): boolean {
    const page = globalThis as Page;
    // The game goes on without what fails here.
    guard(() => {
        if (!Config.UseRuntime) page.VQError = reportError;
        if (Config.CUR_SDK_TYPE === SDK_CHANNEL.ucMiniGame && page.uc && isIOS(page.uc.getSystemInfoSync())) {
            SetWXiOSPayFlag(page.uc_opn_cz ?? true, true);
            Config.OPEN_CZ_LEV = page.uc_opn_cz_lev || DEFAULT_PAY_LEVEL;
        }
        if (Config.CUR_SDK_TYPE === SDK_CHANNEL.noPurchases) SetWXiOSPayFlag(false, true);
    });
    return SDKProxy.Ins.InitSDK();
}

function isIOS(info: string | { platform?: string }): boolean {
    if (typeof info !== 'string') return info.platform === 'iOS';
    try {
        return JSON.parse(info).platform === 'iOS';
    } catch {
        return false;
    }
}

function reportError(event: ErrorEvent): void {
    const told = `msg: ${event.message} stack: ${event.error?.stack ?? 'null'}`;
    if (event.filename) return log.SendError(`filename: ${event.filename} ${told}`);
    let text = `Obj ${event} ${told}`;
    for (const key in event) {
        const value = event[key as keyof ErrorEvent] as unknown;
        if (key === 'timeStamp' || typeof value === 'function') continue;
        const source = key === 'srcElement' ? (value as HTMLImageElement | null)?.src : undefined;
        text += ` ${key}: ${value}${source ? `(${source})` : ''}`;
    }
    log.SendError(text, true);
}
