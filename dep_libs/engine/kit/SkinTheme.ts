import { classNameOf } from '../base/registry';
import { reportFault } from '../base/report';
import { Event } from '../events/Event';
import { EventDispatcher } from '../events/EventDispatcher';
import { frameLoop } from '../time/FrameLoop';
import type { Component } from './Component';
import { kitHooks, type KitTheme } from './kitHooks';

/** Names skins by the class of the component, as a theme file `{"skins": {"Button": "ButtonSkin"}}` says. "complete" fires when it was read. */
export class SkinTheme extends EventDispatcher implements KitTheme {
    private readonly skins = new Map<string, string>();

    constructor(file = '') {
        super();
        if (!file) return;
        const finish = (text: unknown) => {
            try {
                const { skins = {} } = (typeof text === 'string' && text ? JSON.parse(text) : {}) as { skins?: Record<string, string> };
                for (const [name, skin] of Object.entries(skins)) this.mapSkin(name, skin);
            } catch (e) {
                reportFault(new Error(`${file}: ${(e as Error).message}`));
            }
            frameLoop.callLater(() => this.dispatchEventWith(Event.COMPLETE));
        };
        if (kitHooks.skins) kitHooks.skins.getTheme(file, finish, () => finish(''), null);
        else finish('');
    }

    /** Gives a class, by its full or plain name, and those derived from it a skin. */
    mapSkin(className: string, skinName: string): void {
        this.skins.set(className.replace(/^.*\./, ''), skinName);
    }

    /** The class's own name for its skin, else the file's, else those of the classes that it comes from. */
    getSkinName(component: Component): string | null {
        let type = component.constructor as { _vqPLIXHostKey?: string };
        for (; type !== (Function.prototype as unknown); type = Object.getPrototypeOf(type) as typeof type) {
            const skin = Object.hasOwn(type, '_vqPLIXHostKey')
                ? type._vqPLIXHostKey
                : this.skins.get(classNameOf(type).replace(/^.*\./, ''));
            if (skin) return skin;
        }
        return null;
    }
}
