import { imageRelease, lockImages } from '#core';
import { Config, SDK_CHANNEL } from '#game';

/** Adapts the engine to the channel. */
export function adapterGrelm(): void {
    if (Config.CUR_SDK_TYPE === SDK_CHANNEL.trial) imageRelease.ui_release_cd = 30000;
    lockImages();
}
