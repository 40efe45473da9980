import { gLoaderCfg } from '#core';
import { Config } from '#game';

/** Whether the channel has players on phones only: there the game is an app, or runs inside one. */
export function IsCurSDKOnlyMobile(): boolean {
    return Config.UseRuntime || !!gLoaderCfg.isminigame;
}
