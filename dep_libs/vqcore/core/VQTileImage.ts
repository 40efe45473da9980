/*
 * Holds one picture of a tile set under a key derived from its source path, from `Reset` until
 * `Destroy` gives up the lock on it.
 */
import type { Texture } from '#engine';
import { Config, LOCK_KIND, ResMgr, type XmlElement } from '#core';

/** The picture of a tile set, locked while it is held. */
export class VQTileImage {
    width = 0;
    height = 0;
    texture: Texture | null = null;
    private _source = '';

    Reset(image: XmlElement): void {
        // Must run before `_source` changes, because `Destroy` unlocks by the key derived from it.
        this.Destroy();
        this._source = image.getAttribute('source') ?? '';
        this.width = Number(image.getAttribute('width'));
        this.height = Number(image.getAttribute('height'));
        this.texture = ResMgr.Ins.getRes(this.source);
    }

    Destroy(): void {
        // Without a texture nothing is unlocked, so a repeated call has no effect.
        if (!this.texture) return;
        this.texture = null;
        ResMgr.Ins.unlockFile(LOCK_KIND.RES, this.source);
    }

    get isLoaded(): boolean {
        return !!this.texture;
    }

    /** Key of the picture: "maps/m1.png" is m1_png. */
    get source(): string {
        return this._source.replace(/^.*\//, '').replace('.', '_');
    }

    get fullpath(): string {
        return Config.MAP_RES_PATH + this._source;
    }
}
