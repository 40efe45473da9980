import { gLoaderCfg, WndLoading } from '#core';

/** Tells the page and the loader's window of a step of the start. */
export function onEvtPt(key: string, text: string): void {
    gLoaderCfg.EventCB?.(key, text);
    WndLoading.Ins.SetDesc(text);
}

/** One of the fixed names of what the start needs: it must be asked for again, and the player reads so. */
export function onWaiting(what: string): void {
    onEvtPt('on_loader_waiting', `網路不穩，正在重新取得${what}…`);
}
