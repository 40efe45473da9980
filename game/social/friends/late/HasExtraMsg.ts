import { Config } from '#game';

/** The channel itself tells friends of gifts. */
export function HasExtraMsg(): boolean {
    return Config.CUR_SDK_TYPE === 157;
}
