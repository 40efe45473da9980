import { player } from '#engine';
import { gLoaderCfg, InitCfg, UIMgr, WndLoading, type CoreSettings } from '#core';

const WND_LOADING = 1000000;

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
    UIMgr.Ins.CloseWindow(WND_LOADING);
}

/** Hides the bars of the loader's window. */
export function onLoaderDone(): void {
    WndLoading.Ins.showPrgG(false);
}
