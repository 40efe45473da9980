import { imageRelease, lockImages } from '#core';
import { Config } from '#game';

/** Adapts the engine to the channel. */
export function adapterGrelm(): void {
    if (Config.CUR_SDK_TYPE === 0) imageRelease.ui_release_cd = 30000;
    lockImages();
}
