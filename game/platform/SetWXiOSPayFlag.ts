import { Config as CoreConfig } from '#core';
import { Config, payWords, PLATFORM_DATA, SDKProxy } from '#game';

/** Says whether purchases may show. @param force words and places of purchases are those for stores that forbid them */
export function SetWXiOSPayFlag(open: boolean, force = false): void {
    payWords.NOT_SHOW_CZ = force || !!SDKProxy.Ins.GetData(PLATFORM_DATA.ios);
    let hidden = !open && payWords.NOT_SHOW_CZ;
    if (Config.FORCE_SHOW_CZ !== undefined) payWords.NOT_SHOW_CZ = hidden = !Config.FORCE_SHOW_CZ;
    Config.NOT_SHOW_PAY = CoreConfig.NOT_SHOW_PAY = hidden;
}
