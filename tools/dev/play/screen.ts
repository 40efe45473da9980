import { Label, player, Scroller, TextField, type DisplayObject } from '#engine';

export const childrenOf = (object: DisplayObject): DisplayObject[] => (object as { _children?: DisplayObject[] })._children ?? [];

/** An object and everything in it that shows; `enter` may keep the walk out of an object. */
export function shownIn(
    root: DisplayObject,
    enter: (object: DisplayObject) => boolean = () => true,
    found: DisplayObject[] = [],
): DisplayObject[] {
    if (!root.visible || !root.alpha) return found;
    found.push(root);
    for (const child of childrenOf(root)) if (enter(child)) shownIn(child, enter, found);
    return found;
}

export function isShown(object: DisplayObject | null | undefined): object is DisplayObject {
    for (let it = object; it?.visible; it = it.parent) if (it === player.stage) return true;
    return false;
}

export function isInside(object: DisplayObject | null, outer: DisplayObject): boolean {
    while (object && object !== outer) object = object.parent;
    return !!object;
}

export const textOf = (object: DisplayObject): string => (object instanceof Label || object instanceof TextField ? object.text : '');

export const textsIn = (root: DisplayObject): string[] => shownIn(root).map(textOf).filter(Boolean);

/** Moves the scrollers around an object until it is in view. */
export function scrollTo(object: DisplayObject): void {
    for (let outer = object.parent; outer; outer = outer.parent) {
        const view = outer instanceof Scroller ? outer.viewport : null;
        if (!view || !isInside(object, view)) continue;
        const middle = object.localToGlobal(object.width / 2, object.height / 2);
        const { x, y } = outer.globalToLocal(middle.x, middle.y);
        const within = (position: number, most: number) => Math.max(0, Math.min(position, most));
        if (x < 0 || x > outer.width) view.scrollH = within(view.scrollH + x - outer.width / 2, view.contentWidth - view.width);
        if (y < 0 || y > outer.height) view.scrollV = within(view.scrollV + y - outer.height / 2, view.contentHeight - view.height);
    }
}

const SPOTS = [0.5, 0.2, 0.8];

/** A point of the stage at which a finger meets the object, or a parent that takes its touches. */
export function pointOn(object: DisplayObject): { x: number; y: number } | undefined {
    for (const sy of SPOTS) {
        for (const sx of SPOTS) {
            const { x, y } = object.localToGlobal(object.width * sx, object.height * sy);
            const hit = player.stage.hitTest(x, y);
            if (
                hit !== player.stage &&
                !(hit instanceof Scroller && hit !== object) &&
                (isInside(hit, object) || takesTouchesOf(hit, object))
            )
                return { x, y };
        }
    }
    return undefined;
}

const takesTouchesOf = (hit: DisplayObject, object: DisplayObject) =>
    isInside(object, hit) && (!object.touchEnabled || (hit as { touchChildren?: boolean }).touchChildren === false);
