// Shared by the logger and the game; it imports from neither.
import settings from '../../settings.json';

/** What the logger uses of a mini-game host. */
export interface LoggerHost {
    getSystemInfoSync(): { platform: string; system: string; version: string };
    getLaunchOptionsSync(): { query?: Record<string, string> };
    getStorageSync(key: string): string;
    setStorageSync(key: string, value: string): void;
    request(options: { url: string; method: 'GET'; dataType: 'text'; header: Record<string, string> }): void;
}

/** Apps give web pages an object of the same name, but only a mini-game was launched. */
function hostOf(name: 'wx' | 'qq'): LoggerHost | undefined {
    const host = (globalThis as { wx?: LoggerHost; qq?: LoggerHost })[name];
    return host?.getLaunchOptionsSync ? host : undefined;
}

export const hosts = {
    get wx() {
        return hostOf('wx');
    },
    get qq() {
        return hostOf('qq');
    },
};

/** These channels count their iOS players under the next number. */
const PARTED_BY_SYSTEM = [3610, 3640, 3663, 3666, 3671];

export function channelOnDevice(channel: number): number {
    try {
        const isIOS = (hosts.wx ?? hosts.qq)?.getSystemInfoSync().platform === 'ios';
        return isIOS && PARTED_BY_SYSTEM.includes(channel) ? channel + 1 : channel;
    } catch {
        return channel;
    }
}

export function channelLabel(channel: number): string {
    if (!channel) return '空';
    const group = Object.entries(settings.channelLabels).find(([, channels]) => channels.includes(channel));
    return group ? `${group[0]}-${channel}` : '未知';
}
