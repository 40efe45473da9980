import { Tween, type DisplayObject, type Scroller } from '#engine';
import { CalcStagePos, type Part } from './places';

type Scroll = Part<Scroller>;

/** @param validateFirst lays the content out first, so that its new size counts */
export function SetScrollX(scroller: Scroll, position: number, validateFirst = false): void {
    if (validateFirst) scroller?.validateNow();
    scroller?.stopAnimation();
    if (scroller?.viewport) scroller.viewport.scrollH = position;
}

export function SetScrollY(scroller: Scroll, position: number, validateFirst = false): void {
    if (validateFirst) scroller?.validateNow();
    scroller?.stopAnimation();
    if (scroller?.viewport) scroller.viewport.scrollV = position;
}

export function getScrollY(scroller: Scroll): number {
    return scroller?.viewport?.scrollV ?? 0;
}

/** Where a part begins, seen from the edge of the view. */
function placeIn(scroller: Scroller, part: DisplayObject): { x: number; y: number } {
    return CalcStagePos(part, undefined, false, scroller);
}

/** How far the content must move to show all of a part, or at least its beginning. */
function wayTo(from: number, length: number, view: number): number {
    return from < 0 || length > view ? from : Math.max(0, from + length - view);
}

/** Scrolls a part inside it into view. @param slowly moves there */
export function ScrollToPosH(scroller: Scroll, part: Part, slowly = false): void {
    if (!scroller?.viewport || !part) return;
    const to = scroller.viewport.scrollH + wayTo(placeIn(scroller, part).x, part.width, scroller.width);
    if (slowly) scroller.throwH(to);
    else SetScrollX(scroller, to);
}

export function ScrollToPosV(scroller: Scroll, part: Part, slowly = false): void {
    if (!scroller?.viewport || !part) return;
    const to = scroller.viewport.scrollV + wayTo(placeIn(scroller, part).y, part.height, scroller.height);
    if (slowly) scroller.throwV(to);
    else SetScrollY(scroller, to);
}

/** Moves by whole views, backwards with a negative number. */
export function ScrollToPageOffset(scroller: Scroll, pages = 1, vertical = true): void {
    const view = scroller?.viewport;
    if (!view) return;
    scroller.stopAnimation();
    const within = (to: number, content: number, size: number) => Math.max(0, Math.min(to, content - size));
    if (vertical) view.scrollV = within(view.scrollV + view.height * pages, view.contentHeight, view.height);
    else view.scrollH = within(view.scrollH + view.width * pages, view.contentWidth, view.width);
}

/** 2 when a part lies before the view, 3 when it lies behind it, else 0; its middle counts. */
export function posInScroller(scroller: Scroll, part: Part): 0 | 2 | 3 {
    const view = scroller?.viewport;
    if (!view || !part) return 0;
    const { x, y } = placeIn(scroller, part),
        sideways = view.contentWidth > scroller.width || view.contentHeight <= scroller.height;
    const middle = sideways ? x + part.width / 2 : y + part.height / 2;
    return middle < 0 ? 2 : middle > (sideways ? scroller.width : scroller.height) ? 3 : 0;
}

/** The same for the part's red dot. */
export function flagPosInScroller(scroller: Scroll, part: Part): 0 | 2 | 3 {
    return posInScroller(scroller, (part as { flag?: DisplayObject } | null | undefined)?.flag);
}

/** Called when the content has another size. */
export function CorrectScroller(scroller: Scroll): void {
    scroller?.viewport?.invalidateSize();
    scroller?.viewport?.invalidateDisplayList();
    scroller?.validateNow();
}

export function ClearViewPortTweens(scroller: Scroll): void {
    scroller?.stopAnimation();
    Tween.removeAll(scroller?.viewport);
}
