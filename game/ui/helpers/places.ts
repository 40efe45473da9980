import type { Component, DisplayObject, DisplayObjectContainer, TextField, UIElement } from '#engine';
import { UIMgr } from '#core';

/** A part that the skin may lack. Every operation here accepts that and then does nothing. */
export type Part<T = DisplayObject> = T | null | undefined;

type Key = 'x' | 'y' | 'width' | 'scaleX' | 'scaleY' | 'alpha' | 'rotation' | 'anchorOffsetX' | 'touchEnabled';

function setter<K extends Key>(key: K) {
    return (part: Part, value: DisplayObject[K]): void => {
        if (part) part[key] = value;
    };
}

export function GetVisible(part: Part): boolean {
    return part?.visible ?? false;
}

export const SetTouchEnabled = setter('touchEnabled');

export function SetTouchChildEnabled(part: Part<DisplayObjectContainer>, on: boolean): void {
    if (part) part.touchChildren = on;
}

export const SetX = setter('x');
export const SetY = setter('y');
export const SetPosX = SetX;
export const SetWidth = setter('width');
export const SetScaleX = setter('scaleX');
export const SetScaleY = setter('scaleY');
export const SetAlpha = setter('alpha');
export const SetRotation = setter('rotation');
export const SetAnchorOffsetX = setter('anchorOffsetX');

export function GetX(part: Part, none = 0): number {
    return part?.x ?? none;
}

export function GetY(part: Part, none = 0): number {
    return part?.y ?? none;
}

export const GetPosX = GetX;

export function GetWidth(part: Part, none = 0): number {
    return part?.width ?? none;
}

export function GetHeight(part: Part, none = 0): number {
    return part?.height ?? none;
}

export function GetRotation(part: Part): number {
    return part?.rotation ?? 0;
}

/** The width at which a label breaks its lines. */
export function SetMaxWidth(label: Part<TextField>, width: number): void {
    if (label) label.maxWidth = width;
}

export function SetHorizontalCenter(part: Part<UIElement>, offset: number): void {
    if (part) part.horizontalCenter = offset;
}

export function SetVerticalCenter(part: Part<UIElement>, offset: number): void {
    if (part) part.verticalCenter = offset;
}

export function GetHorizontalCenter(part: Part<UIElement>): number {
    return part?.horizontalCenter ?? 0;
}

export function GetVerticalCenter(part: Part<UIElement>): number {
    return part?.verticalCenter ?? 0;
}

const offsets = new WeakMap<DisplayObject, [x: number, y: number]>();

/** Moves a part off its own place; a new offset replaces the one before. */
export function setOffset(part: Part, x: number, y: number): void {
    if (!part) return;
    const [oldX, oldY] = offsets.get(part) ?? [0, 0];
    part.x += x - oldX;
    part.y += y - oldY;
    offsets.set(part, [x, y]);
}

export function setMask(part: Part, maskPart: Part): void {
    if (part) part.mask = maskPart ?? null;
}

/**
 * Where a part stands, in the coordinates of a container around it; scales and turns on the way don't count.
 * @param centre the middle of the part instead of its corner @param ignoreScroll as if nothing was scrolled
 */
export function CalcStagePos<P extends { x: number; y: number }>(
    part: Part,
    out: P = { x: 0, y: 0 } as P,
    centre = false,
    root: DisplayObject = UIMgr.Ins,
    ignoreScroll = false,
): P {
    out.x = out.y = 0;
    if (!part) return out;
    if (centre) {
        out.x += part.width / 2;
        out.y += part.height / 2;
    }
    for (let node: DisplayObject | null = part, n = 0; node && node !== root && n < 999; node = node._parent, n++) {
        const scroll = ignoreScroll ? null : node.scrollRect;
        out.x += node.x - node.anchorOffsetX - (scroll?.x ?? 0);
        out.y += node.y - node.anchorOffsetY - (scroll?.y ?? 0);
    }
    return out;
}

/** A part by its name, for names that are known only at run time; "master,rank" is `rank` inside `master`. */
export function getCtrl(container: object | null | undefined, path: string): any {
    let found: any = container;
    for (const name of path.split(',')) found = found?.[name];
    return found ?? null;
}

/** Shows a state of a component's skin; a name that the skin lacks lets the component choose again. */
export function SetCurState(component: Part<Component>, state: string): void {
    if (component) component.currentState = state;
}
