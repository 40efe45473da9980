import { CollectionEvent, Event, Scroller, setTimeout, Tween, type DisplayObject } from '#engine';
import { BaseItemRenderer, type BaseList, type MyList } from '#game';
import type { Part } from './places';

const SETTLE_MS = 50,
    SNAP_MS = 300,
    NEAR = 2;

interface Zoom {
    list: MyList;
    scroller: Scroller;
    partName: string;
    horizontal: boolean;
    vertical: boolean;
    maxScale: number;
    minScale: number;
    snap: boolean;
}

const zooms = new WeakMap<MyList, Zoom>();

/**
 * Rows grow towards the middle of the view.
 * @param partName the part of each row that grows @param snap the nearest row comes to the middle when the list rests
 */
export function setScrollZoom(
    list: Part<BaseList>,
    partName: string,
    horizontal = true,
    vertical = true,
    maxScale = 1,
    minScale = 0.8,
    snap = false,
): void {
    const inner = list?.listComponent,
        scroller = list?.ScrollCtrl;
    if (!inner || !scroller) return;
    const settings = { list: inner, scroller, partName, horizontal, vertical, maxScale, minScale, snap },
        known = zooms.get(inner);
    const zoom = Object.assign(known ?? {}, settings);
    if (!known) {
        zooms.set(inner, zoom);
        scroller.addEventListener(Event.CHANGE, moved, zoom);
        scroller.addEventListener(Scroller.CHANGE_START, started, zoom);
        scroller.addEventListener(Scroller.CHANGE_END, rested, zoom);
        list.dataCollection.addEventListener(CollectionEvent.COLLECTION_CHANGE, dataChanged, zoom);
    }
    apply.call(zoom);
}

/** Distance of a row's middle from that of the view, on the ways that count. */
function distance({ list, horizontal, vertical }: Zoom, row: DisplayObject): [dx: number, dy: number] {
    const dx = row.x - list.scrollH + row.width / 2 - list.width / 2,
        dy = row.y - list.scrollV + row.height / 2 - list.height / 2;
    return [horizontal ? dx : 0, vertical ? dy : 0];
}

const rowsOf = (zoom: Zoom) => zoom.list.children.filter(row => row instanceof BaseItemRenderer);

function apply(this: Zoom): void {
    const { list, partName, horizontal, vertical, maxScale, minScale } = this;
    const reach = (horizontal ? (0.4 * list.width) ** 2 : 0) + (vertical ? (0.4 * list.height) ** 2 : 0);
    for (const row of rowsOf(this)) {
        const [dx, dy] = distance(this, row),
            d = dx * dx + dy * dy,
            part = (row as unknown as Record<string, DisplayObject | undefined>)[partName];
        if (part) part.scaleX = part.scaleY = minScale + (d < reach ? ((reach - d) / reach) * (maxScale - minScale) : 0);
    }
}

function moved(this: Zoom): void {
    apply.call(this);
}

function dataChanged(this: Zoom): void {
    if (this.snap) Tween.removeAll(this.list);
    apply.call(this);
    setTimeout(apply, this, SETTLE_MS);
}

function started(this: Zoom): void {
    if (this.snap) Tween.removeAll(this.list);
}

function rested(this: Zoom): void {
    if (!this.snap) return;
    let best = Infinity,
        way: [number, number] = [0, 0];
    for (const row of rowsOf(this)) {
        const [dx, dy] = distance(this, row),
            d = dx * dx + dy * dy;
        if (d >= best) continue;
        best = d;
        way = [dx, dy];
    }
    const { list, scroller } = this,
        toH = stopAt(list.scrollH, way[0], list.contentWidth - list.width),
        toV = stopAt(list.scrollV, way[1], list.contentHeight - list.height);
    if (toH !== list.scrollH) scroller.throwH(toH, SNAP_MS);
    if (toV !== list.scrollV) scroller.throwV(toV, SNAP_MS);
}

/** Where a list comes to rest. It stays at its ends: the first and the last row would never be seen whole. */
function stopAt(position: number, way: number, range: number): number {
    if (position <= 0 || position >= range || Math.abs(way) <= NEAR) return position;
    return Math.max(0, Math.min(range, position + way));
}
