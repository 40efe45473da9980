import type { Texture } from '#engine';
import { Config, LOCK_KIND, ResMgr, type MapNode } from '#core';

/** The picture of a tile set, locked while it is held. */
export class VQTileImage {
    width = 0;
    height = 0;
    texture: Texture | null = null;
    private _source = '';
    /** The name that it is locked under. */
    private lockKey = '';

    Reset(image: MapNode): void {
        this.Destroy();
        this._source = image.attributes.source ?? '';
        this.width = Number(image.attributes.width);
        this.height = Number(image.attributes.height);
        this.take(ResMgr.Ins.getRes(this.source), this.source);
    }

    /** Holds a picture that was locked once. */
    take(texture: Texture | null, lockKey: string): void {
        this.texture = texture;
        this.lockKey = lockKey;
    }

    Destroy(): void {
        this._source = '';
        if (!this.texture) return;
        this.texture = null;
        ResMgr.Ins.unlockFile(LOCK_KIND.RES, this.lockKey);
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
