import { Config, SDK_CHANNEL } from '#game';

/** The channel itself tells friends of gifts. */
export function HasExtraMsg(): boolean {
    return Config.CUR_SDK_TYPE === SDK_CHANNEL.wanderersGate;
}
