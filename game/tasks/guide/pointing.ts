// What the guide's pointers share: the way from a table row to a control of another window.
import { player, TouchEvent, type Component, type DisplayObject, type DisplayObjectContainer } from '#engine';
import { getScreenHeight, getScreenWidth, WND_INFO, type UISkinBase } from '#core';
import { ui, WND } from '#game';

/** A hand nearer than this to the right or lower edge is turned round. */
const EDGE = { right: 80, bottom: 200 };

/** The windows that a row means, by the name of their skin or their name in `WND`. */
export function windowsNamed(name: string): number[] {
    const listed = (WND as Record<string, number | undefined>)[name];
    return WND_INFO.flatMap((info, id) => (info && (id === listed || info.skin === name) ? [id] : []));
}

/** The skin of the first of them that shows. */
export function findShownSkin(name: string): UISkinBase | null {
    return (
        windowsNamed(name)
            .map(id => WND_INFO[id]!.cls.Ins.curSkin)
            .find(Boolean) ?? null
    );
}

/** @param path names of parts inside one another, joined by "+" or "#" */
export function findControl(skin: UISkinBase, path: string): DisplayObject | null {
    return ui.getCtrl(skin, path.replace(/[+#]/g, ','));
}

export function isOnScreen(object: DisplayObject | null): boolean {
    if (!object?.stage) return false;
    for (let it: DisplayObject | null = object; it; it = it.parent) if (!it.visible) return false;
    return true;
}

/** Whether a finger can reach a control in its window; one that takes no touches only marks a place there. */
export function canBeTapped(control: DisplayObject, host: DisplayObjectContainer): boolean {
    if (!isOnScreen(control) || (control as Partial<Component>).enabled === false) return false;
    const { x, y } = control.localToGlobal(control.width / 2, control.height / 2);
    return host.contains(player.stage.hitTest(x, y));
}

/** Lays a pointer's skin over the parts of a window, with which it then moves. */
export function attachPointer(pointer: UISkinBase, host: UISkinBase): void {
    pointer.includeInLayout = false;
    host.addChild(pointer);
}

/** A control that takes no touches only marks a place: there a tap on whatever lies below counts, but not on another window above. */
export function isTapOn(control: DisplayObject | null, host: DisplayObjectContainer | null, tap: TouchEvent): boolean {
    if (!control) return false;
    for (let it = tap.target as DisplayObject | null; it; it = it.parent) if (it === control) return true;
    if (control.touchEnabled || !isOnScreen(control) || !host?.contains(tap.target as DisplayObject)) return false;
    const { x, y } = control.globalToLocal(tap.stageX, tap.stageY);
    return x >= 0 && y >= 0 && x <= control.width && y <= control.height;
}

/** Taps a control in the player's place. */
export function passTap(control: DisplayObject, { stageX, stageY, touchPointID }: TouchEvent): void {
    for (const type of [TouchEvent.BEGIN, TouchEvent.END, TouchEvent.TAP])
        control.dispatchEvent(new TouchEvent(type, stageX, stageY, touchPointID));
}

/** Mirrors a hand that would leave the screen at that point. */
export function faceHand(hand: DisplayObject, x: number, y: number, flipX = false, flipY = false): void {
    hand.scaleX = flipX || x > getScreenWidth() - EDGE.right ? -1 : 1;
    hand.scaleY = flipY || y > getScreenHeight() - EDGE.bottom ? -1 : 1;
}
