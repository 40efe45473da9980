import { Event, EventDispatcher, frameLoop, type Component, type KitTheme, type Maker } from '#engine';
import { skinPath } from '#core';

/** Gives every component of a class, and of those derived from it, a skin. */
export function RegPLIXSkin(component: Maker, skin: string): void {
    (component as { _vqPLIXHostKey?: string })._vqPLIXHostKey = skin;
}

export const RegVIZSkin = RegPLIXSkin;

/** For builds without a theme file: components know their skins themselves, and skins go by plain names. */
export class Theme extends EventDispatcher implements KitTheme {
    constructor() {
        super();
        skinPath.plainNames = true;
        frameLoop.callLater(() => this.dispatchEventWith(Event.COMPLETE));
    }

    getSkinName(component: Component): string | undefined {
        return (component.constructor as { _vqPLIXHostKey?: string })._vqPLIXHostKey;
    }

    mapSkin(_component: string, _skin: string): void {}
}
