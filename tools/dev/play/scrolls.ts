import { DataGroup, HorizontalLayout, RadioButton, Scroller, type Component, type DisplayObject } from '#engine';
import { WND_INFO, type UISkinBase } from '#core';
import { BaseList, WndBase } from '#game';
import { nameOf } from '../browser/faults';
import { nameOfWindow, SETTLE_MS, type Play } from './Play';
import { samples } from './plays';
import { isInside, pointOn, shownIn, textOf } from './screen';
import { controlsOf, type Control, type Sweep } from './sweep';

/** How much must be out of sight before a place counts. */
const SLACK = 24;
const MOST_TAPS = 30;
const LOG_SLACK = 40;
/** An item such as fights bring while a window is open. */
const PET_PIECE = 12001014;
/** The first one tapped may be a tab that is chosen already. */
const ROWS_OF_A_KIND = 2;
/** Longer frames make long waits quick. */
const LONG_FRAME_MS = 100;

interface Place {
    scroller: Scroller;
    h: number;
    v: number;
    /** The items of a list, or the texts of a page. */
    content: readonly unknown[];
}

/** Scrolls lists and pages to their middle: they must stay there with the same content, and leave that place with another. */
export class Scrolls {
    /** What each window does at the events it listens to. */
    private readonly heard = new Map<unknown, Map<string, () => unknown>>();
    /** The faults that are about scrolling, or broke it off. */
    readonly found = new Set<string>();

    constructor(
        private readonly p: Play,
        private readonly sweep: Sweep,
    ) {
        const { heard } = this,
            base = WndBase.prototype as unknown as { listen(source: unknown, type: unknown, handler: (e: object) => unknown): void },
            { listen } = base;
        base.listen = function (source, type, handler) {
            if (!heard.has(this)) heard.set(this, new Map());
            heard.get(this)!.set(String(type), () => handler.call(this, { type, data: undefined }));
            listen.call(this, source, type, handler);
        };
    }

    async ask(id: number): Promise<void> {
        const { p, sweep } = this,
            { spare = [] } = samples.get(id) ?? {};
        if (spare === true || !(await sweep.open(id)) || !scrollersIn(p.part(id)).length) return;
        await this.openTwice(id);
        await this.watch(id, 'a gain', () => p.command(`item ${PET_PIECE} 1`));
        if (hasMore(p.part(id)))
            for (const [type, act] of this.heard.get(WND_INFO[id]!.cls.Ins) ?? [])
                await this.watch(id, `event ${type}`, async () => {
                    try {
                        act();
                    } catch {
                        // The listener needs data.
                    }
                });
        await this.openAgain(id);
        await this.tapAll(id, spare);
    }

    /** Taps the rows in sight and the tabs. */
    private async tapAll(id: number, spare: string[]): Promise<void> {
        const { p, sweep } = this,
            tapped: Control[] = [];
        const isNew = (it: Control) =>
            !tapped.some(({ key }) => key === it.key) &&
            tapped.filter(other => kindOf(other) === kindOf(it)).length < (it.key === kindOf(it) ? 1 : ROWS_OF_A_KIND);
        while (tapped.length < MOST_TAPS && (p.isShown(id) || (await sweep.open(id).catch(() => false)))) {
            const skin = p.part<UISkinBase>(id),
                company = p.openWindows();
            await this.toMiddle(id);
            const control = controlsOf(skin, row => !!pointOn(row)).find(
                it =>
                    isNew(it) &&
                    (it.object instanceof RadioButton || hasMore(skin)) &&
                    !spare.includes(it.name) &&
                    !/^(close|back)/.test(it.name) &&
                    pointOn(it.object),
            );
            if (!control) return;
            tapped.push(control);
            const { x, y } = pointOn(control.object)!;
            const tap = async () => {
                await p.tapAt(x, y);
                for (let questions = 0; questions < 2; questions++) {
                    await p.wait(SETTLE_MS, LONG_FRAME_MS);
                    if (p.question() && p.question() !== id) await p.confirm().catch(() => {});
                }
                await sweep.closeOthers([...company, ...p.openWindows().filter(other => isInside(p.part(other), skin))]);
            };
            await this.watch(id, `a tap on ${kindOf(control)}`, tap, control.object);
        }
    }

    /** Does something while all is scrolled to the middle, and compares. What is tapped outside of a list may begin it anew. */
    private async watch(id: number, cause: string, act: () => Promise<unknown>, tapped?: DisplayObject): Promise<void> {
        const { p } = this,
            before = await this.toMiddle(id),
            revealing = new Map(before.map(it => [it, tapped ? placeShowing(tapped, it) : it.h]));
        await act();
        await p.wait(SETTLE_MS, LONG_FRAME_MS);
        if (!p.isShown(id)) return;
        const after = placesIn(p.part(id));
        for (const was of before) {
            const is = after.find(it => it.scroller === was.scroller);
            if (!is || !(was.h || was.v)) continue;
            const { h, v } = hiddenOf(was.scroller),
                isAtEnd = (is.h || is.v) >= Math.max(h, v) - 1,
                // Arrows and tabs outside of a list may move it, and what is cut comes into view.
                mayMove =
                    (tapped && !isInside(tapped, was.scroller)) ||
                    (isAtEnd && isNearEnd(was)) ||
                    (is.v === was.v && Math.abs(is.h - revealing.get(was)!) < 1);
            if (isOther(was.content, is.content)) {
                // A shorter list has moved to its end; elsewhere stands the row that is chosen.
                if ((is.h || is.v) && (isSame(is, was) || isAtEnd)) this.note(id, was, is, 'stays scrolled with other content', cause);
            } else if (!isSame(is, was) && !mayMove && (await this.fits(was))) this.note(id, was, is, 'moves', cause);
        }
    }

    /** Whether the content is still long enough for a place. */
    private async fits({ scroller, h, v }: Place): Promise<boolean> {
        const view = scroller.viewport!;
        Object.assign(view, { scrollH: h, scrollV: v });
        await this.p.wait(50);
        return view.scrollH === h && view.scrollV === v;
    }

    /** What is no list begins where the window puts it, in each opening. */
    private async openTwice(id: number): Promise<void> {
        const first = placesIn(this.p.part(id));
        await this.sweep.open(id);
        for (const is of placesIn(this.p.part(id))) {
            const was = first.find(it => it.scroller === is.scroller);
            if (was && !isSame(is, was) && !(ownerOf(is.scroller) instanceof BaseList))
                this.note(id, was, is, 'begins elsewhere', 'another opening');
        }
    }

    private async openAgain(id: number): Promise<void> {
        const { p, sweep } = this;
        const first = placesIn(p.part(id)).map(({ scroller }) => scroller.viewport!);
        for (const view of first) view.scrollH = view.scrollV = 0;
        await sweep.open(id);
        const begun = placesIn(p.part(id)),
            left = await this.toMiddle(id);
        await sweep.open(id);
        for (const is of placesIn(p.part(id))) {
            const [was, anew] = [left, begun].map(places => places.find(it => it.scroller === is.scroller));
            if (was && anew && isSame(is, was) && !isSame(is, anew)) this.note(id, was, is, 'is still scrolled', 'another opening');
        }
    }

    private async toMiddle(id: number): Promise<Place[]> {
        const skin = this.p.part<UISkinBase>(id);
        for (const it of scrollersIn(skin)) shorten(it);
        await this.p.wait(50);
        for (const it of scrollersIn(skin)) {
            const { h, v } = hiddenOf(it);
            it.stopAnimation();
            if (h > SLACK) it.viewport!.scrollH = Math.round(h / 2);
            if (v > SLACK) it.viewport!.scrollV = Math.round(v / 2);
        }
        await this.p.wait(100);
        return placesIn(skin);
    }

    /** The first cause will do. */
    private note(id: number, was: Place, is: Place, fault: string, cause: string): void {
        const what = `Window ${nameOfWindow(id)}: ${nameOf(ownerOf(was.scroller)).replace(/^.* /, '')} ${fault}`,
            place = ({ h, v }: Place) => Math.round(h || v);
        if ([...this.found].some(it => it.startsWith(what))) return;
        const text = `${what} after ${cause} (${place(was)} to ${place(is)})`;
        this.found.add(text);
        this.p.faults.add(text);
    }
}

/** Also those of the windows inside: another tab may show another subject in the same one. */
const scrollersIn = (skin: DisplayObject): Scroller[] =>
    shownIn(skin).filter((it): it is Scroller => it instanceof Scroller && !!it.viewport);

const placesIn = (skin: DisplayObject): Place[] =>
    scrollersIn(skin).map(scroller => {
        const { scrollH: h, scrollV: v } = scroller.viewport!;
        return { scroller, h, v, content: contentOf(scroller) };
    });

const isSame = (a: Place, b: Place) => a.h === b.h && a.v === b.v;

/** How far a scroller goes sideways to show the whole of something in it. */
function placeShowing(object: DisplayObject, { scroller, h }: Place): number {
    let cell: DisplayObject | null = object;
    while (cell && cell.parent !== scroller.viewport) cell = cell.parent;
    if (!cell) return h;
    const to = h + Math.min(cell.x - h, 0) + Math.max(cell.x + cell.width - h - scroller.width, 0);
    return Math.max(0, Math.min(to, hiddenOf(scroller).h));
}

/** How much is out of sight. */
const hiddenOf = ({ viewport, width, height, scrollPolicyH, scrollPolicyV }: Scroller) => ({
    h: scrollPolicyH === 'off' ? 0 : viewport!.contentWidth - width,
    v: scrollPolicyV === 'off' ? 0 : viewport!.contentHeight - height,
});

/** The reader of a log follows its new lines. */
const isNearEnd = ({ scroller, ...place }: Place) =>
    ownerOf(scroller) instanceof BaseList && Math.max(...Object.values(hiddenOf(scroller))) - (place.h || place.v) <= LOG_SLACK;

const hasMore = (skin: DisplayObject) => scrollersIn(skin).some(it => Math.max(...Object.values(hiddenOf(it))) > SLACK);

/** The list that a scroller is a part of, else itself. */
const ownerOf = (scroller: Scroller): Component =>
    (scroller.parent as { scroll?: unknown } | null)?.scroll === scroller ? (scroller.parent as Component) : scroller;

/** What has few rows scrolls too, as it would with more of them. */
function shorten(scroller: Scroller): void {
    const { contentWidth, contentHeight, layout } = scroller.viewport!,
        { h, v } = hiddenOf(scroller),
        shortened = (length: number) => Math.max(SLACK, 0.6 * length);
    if (h > SLACK || v > SLACK) return;
    if (layout instanceof HorizontalLayout) ownerOf(scroller).maxWidth = shortened(contentWidth);
    else if (contentHeight > 2 * SLACK) ownerOf(scroller).maxHeight = shortened(contentHeight);
}

function contentOf({ viewport }: Scroller): readonly unknown[] {
    if (viewport instanceof DataGroup) return [...(viewport.dataProvider?.source ?? [])];
    return shownIn(viewport!)
        .map(it => textOf(it).replace(/\d+/g, ''))
        .filter(text => text.length > 1);
}

/** The names and the larger numbers in an item. */
function marksOf(it: unknown, depth = 0, found = new Set<string | number>()): Set<string | number> {
    if (typeof it === 'string' ? it : typeof it === 'number' && it > 9) found.add(it as string | number);
    if (typeof it === 'object' && it && depth < 3) for (const value of Object.values(it).slice(0, 30)) marksOf(value, depth + 1, found);
    return found;
}

/** Hardly an item is still there: neither the record itself nor most of what tells it from the others. */
function isOther(before: readonly unknown[], now: readonly unknown[]): boolean {
    if (!before.length || !now.length) return false;
    const [marks, marksNow] = [before, now].map(items => items.map(it => marksOf(it))),
        isRareIn = (all: Set<string | number>[]) => (mark: string | number) =>
            all.filter(it => it.has(mark)).length <= Math.max(1, all.length / 4);
    const isKept = (item: unknown, i: number) => {
        const own = [...marks[i]].filter(isRareIn(marks)).filter(isRareIn(marksNow));
        return now.includes(item) || own.filter(mark => marksNow.some(it => it.has(mark))).length >= own.length / 2;
    };
    return before.filter(isKept).length < before.length / 3;
}

/** A control of one row is that of all rows. */
const kindOf = ({ key }: Control): string => key.replace(/\/\d+(?=\/|$)/g, '/row');
