import type { Component } from './Component';
import type { SkinClass } from './skin/Skin';

/** Gives pictures and fonts by key: at once when they are loaded, later otherwise, never for a key it doesn't know. */
export interface KitAssets {
    /** @param isWanted asked just before a load begins */
    getAsset(key: string, callback: (value: any, key: string) => void, context: unknown, isWanted?: () => boolean): void;
}

/** Fetches the skin of a name: a class, a text to compile, or null when there is none. */
export interface KitSkins {
    getTheme(name: string, onSuccess: (skin: SkinClass | string | null) => void, onError: (...args: any[]) => void, context: unknown): void;
}

/** Names the skin of components that name none themselves. */
export interface KitTheme {
    getSkinName(component: Component): string | null | undefined;
}

/** Keeps the resources of pictures on the stage in memory. */
export interface ImageLocks {
    lock(key: string): void;
    /** Whether the resource may go now. */
    unlock(key: string): boolean;
}

/** What the program plugs into the kit. */
export const kitHooks = {
    assets: null as KitAssets | null,
    skins: null as KitSkins | null,
    /** A class carries the name for itself and for those derived from it. */
    theme: { getSkinName: component => (component.constructor as { _vqPLIXHostKey?: string })._vqPLIXHostKey } as KitTheme,
    imageLocks: null as ImageLocks | null,
    /** A skin could not be had; components that asked for it stay without. */
    skinFailed: (_name: string): void => {},
};
