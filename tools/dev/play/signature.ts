import { Button, Component, Image, ItemRenderer, Pressable, Scroller, type DisplayObject, type TextField } from '#engine';
import { forgetIns, UIBase, UIMgr } from '#core';
import { MINUTE_MS } from '#game';
import { nameOf } from '../browser/faults';
import { shownIn, textOf } from './screen';

/** What each window shows, by its id and the place in it. */
export type Signatures = Record<number, Record<string, string>>;

const stateOf = (it: DisplayObject): string =>
    [
        // Clocks go on.
        textOf(it).replace(/\d+:\d+(:\d+)?|\d+(天|小時|分鐘|秒|s\b)/g, 'T'),
        it instanceof Component && !it.enabled && 'disabled',
        it instanceof Button && (it as { selected?: boolean }).selected && 'selected',
        it instanceof Image && typeof it.source === 'string' && `<${it.source}>`,
    ]
        .filter(Boolean)
        .join(' ');

/** The same, with the looks that say that something is missing. */
export const appearance = (it: DisplayObject): string =>
    [
        stateOf(it),
        textOf(it) &&
            (it as TextField).textFlow.map(run => `#${(run.style?.textColor ?? (it as TextField).textColor).toString(16)}`).join(''),
        it instanceof Pressable && it.refusal && 'refuses',
        it.filters?.length && 'filtered',
    ]
        .filter(Boolean)
        .join(' ');

export function signature(skin: DisplayObject, read = stateOf): Record<string, string> {
    const found: Record<string, string> = {};
    for (const it of shownIn(skin)) {
        const state = read(it);
        if (!state) continue;
        let path = '';
        for (let o: DisplayObject | null = it; o && o !== skin; o = o.parent)
            path = `/${o instanceof ItemRenderer ? o.itemIndex : nameOf(o).replace(/^.* /, '')}${path}`;
        let n = 0;
        while (`${path}#${n}` in found) n++;
        found[`${path}#${n}`] = state;
    }
    return found;
}

export function scrollUp(skin: DisplayObject): void {
    for (const it of shownIn(skin)) if (it instanceof Scroller && it.viewport) it.viewport.scrollV = it.viewport.scrollH = 0;
}

/** All that shows, the map's figures too; these move over and under each other by themselves. */
export const everything = (stage: DisplayObject): string =>
    [
        ...shownIn(UIMgr.Ins).map(stateOf),
        ...shownIn(stage, it => it !== UIMgr.Ins)
            .map(stateOf)
            .sort(),
    ]
        .filter(Boolean)
        .join('|');

/** As half an hour after they were closed: the skins of closed windows go, their controllers stay. */
export function throwAwaySkins(): void {
    const closed = UIMgr.Ins['delWndTimerLog'];
    for (const id of closed.keys()) closed.set(id, -Infinity);
    UIMgr.Ins.OnUpdate(MINUTE_MS);
}

/** Closed windows forget their tabs, as they do on a fresh page; what the managers hold stays. */
export function beginWindowsAnew(): void {
    UIMgr.Ins.CloseAllWindow(true, true);
    forgetIns(it => it instanceof UIBase && !it.outlivesLogin && !it.GetCurSkinF());
}
