import { player } from '#engine';
import { gLoaderCfg, InitCfg, UIMgr, WndLoading, type CoreSettings } from '#core';

/** State of the loader; `gBgResTag` is the picture behind its window. */
export const loaderState = { gBgResTag: '' };

/** Called by the page before the engine starts. */
export function Init(settings: Partial<CoreSettings>, background?: string): boolean {
    loaderState.gBgResTag = background ?? '';
    InitCfg(settings, () => ({}), !!gLoaderCfg.isruntime);
    player.updateScreen();
    return true;
}

/** Closes the loader's window. */
export function Clear(): void {
    UIMgr.Ins.CloseWindow(WndLoading.ID);
}

/** Hides the bars of the loader's window. */
export function onLoaderDone(): void {
    WndLoading.Ins.showPrgG(false);
}
