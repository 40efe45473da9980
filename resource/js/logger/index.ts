// The publisher's logger: a script of its own, so that the page can report before the game is there.
import settings from '../../settings.json';
import { channelLabel, channelOnDevice, hosts } from './channels';
import { DcLogger } from './DcLogger';

const PROMOTION_KEY = 'tulvochannel';
const ToraviDcLogger = new DcLogger();

/** A mini-game's player stays with the promotion that first brought him. */
function promotion(): string | 0 {
    const host = hosts.wx ?? hosts.qq;
    const key = host && (ToraviDcLogger.getLocalStorage(PROMOTION_KEY) || host.getLaunchOptionsSync().query?.[PROMOTION_KEY]);
    if (key) ToraviDcLogger.setLocalStorage(PROMOTION_KEY, key);
    return key || 0;
}

function StartToraviDcLogger(): void {
    const channel = channelOnDevice(gGameInfo.chn),
        ofShell = (globalThis as { VQNativeShell?: { GetChannelID?(): string } }).VQNativeShell?.GetChannelID?.();
    const config = {
        appId: settings.loggerAppId,
        channel: ofShell || channel,
        channeldesc: ofShell || channelLabel(channel),
        tulvochannel: promotion(),
    };
    console.log(`configData: ${JSON.stringify(config)}`);
    ToraviDcLogger.config(config);
    ToraviDcLogger.start();
}

Object.assign(globalThis, { ToraviDcLogger, StartToraviDcLogger });
