import { classNameOf } from '#engine';
import { UIMgr } from '#core';
import { anyDotLit, BsnsSerInfoMgr, FlagBase, FlagMgr, UserInfoFlag, VQFlagMgr, WND, type Dot } from '#game';
import { ChatFlag } from '#late';
import { hold } from './forPlays';
import type { Play } from './Play';

export type Amount = [item: number, count: number];

/** A red dot, what lights it and the deed that ends it. */
export interface DotCase {
    dot: Dot | (() => unknown);
    prepare?: (p: Play) => unknown;
    /** The dot must be dark one item short of this, and lit with it. */
    price?: () => Amount;
    /** Done again and again until the dot is dark. */
    deed: (p: Play) => { send(): unknown } | Promise<unknown> | boolean | void;
    /** A part that shows the dot, and how its window opens. */
    mark?: [wnd: number, path: string, open?: () => unknown];
}

const MOST_DEEDS = 40;

/** Days pass until the server has been open for so many. */
export async function toDay(p: Play, day: number): Promise<void> {
    while (BsnsSerInfoMgr.Ins.OpenDay < day) await p.command('day');
    // The idle chest has filled meanwhile, which opens a question.
    await p.wait(2000);
    await p.close(WND.confirm);
}

/** The dots that a recompute changes: one of their triggers is missing. The badges stay lit for one recompute by design. */
function staleDots(): string[] {
    const treeOf = (flag: FlagBase) => JSON.stringify(FlagMgr.Ins['flagDataMap'][flag.flagID]),
        waiting = FlagMgr.Ins['flagChgMap'];
    return VQFlagMgr.Ins.allFlags().flatMap(flag => {
        // Other players' lines may come at this very moment, and are told within 30 ms.
        if (!(flag instanceof FlagBase) || waiting.has(flag.flagID) || flag instanceof UserInfoFlag || flag instanceof ChatFlag) return [];
        const before = treeOf(flag);
        flag.UpdateOp();
        return before === treeOf(flag) ? [] : classNameOf(flag);
    });
}

async function follow(p: Play, { dot, prepare, price, deed, mark }: DotCase): Promise<void> {
    const isLit = typeof dot === 'function' ? dot : () => anyDotLit([dot]);
    await prepare?.(p);
    if (price) {
        const [item, count] = price();
        await hold(p, item, count - 1);
        await p.until(() => !isLit(), 2, 'the dark dot, one item short');
        await hold(p, item, count);
    }
    await p.until(isLit, 2, 'the dot');
    if (mark) {
        const [wnd, path, open = () => p.isShown(wnd) || UIMgr.Ins.OpenWindow(wnd)] = mark;
        open();
        await p.lit(wnd, path);
    }
    for (let deeds = 0; isLit(); deeds++) {
        if (deeds === MOST_DEEDS) throw new Error('The deed does not end the dot');
        const done = await deed(p);
        if (done && typeof done === 'object' && 'send' in done) (done as { send(): unknown }).send();
        await p.wait(1200, 100);
    }
    if (mark) await p.dark(mark[0], mark[1]);
}

/** Follows each dot from its cause to its deed. */
export const followDots = (cases: Record<string, DotCase>) => async (p: Play) => {
    await p.pauseFights();
    const screen = p.openWindows();
    for (const [name, it] of Object.entries(cases)) {
        await follow(p, it).catch((error: Error) => p.faults.add(`${name}: ${error.message}`));
        for (const id of p.openWindows()) if (!screen.includes(id)) UIMgr.Ins.CloseWindow(id);
        await p.wait(2000, 100);
        for (const dot of staleDots()) p.faults.add(`${name}: ${dot} was not recomputed`);
    }
};
