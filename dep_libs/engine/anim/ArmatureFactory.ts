import type { SheetFrame, SpriteSheet } from '../display/SpriteSheet';
import type { Texture } from '../display/Texture';
import { makeSheet } from '../res/files';
import { ArmatureView } from './ArmatureView';
import type { SkeletonData } from './Skeleton';

interface Atlas {
    json: { frames: Record<string, SheetFrame> };
    sheet: SpriteSheet;
    /** The same cuts made in other pictures. */
    others: WeakMap<Texture, SpriteSheet>;
}

/** Keeps skeletons and their pictures by name and builds figures from them. */
export class ArmatureFactory {
    private skeletons = new Map<string, SkeletonData>();
    private atlases = new Map<string, Atlas>();

    /** @param bin the skeleton's file: JSON as bytes */
    addSkeleton(name: string, bin: Uint8Array): void {
        this.skeletons.set(name, JSON.parse(new TextDecoder().decode(bin)) as SkeletonData);
    }

    addAtlas(name: string, json: Atlas['json'], texture: Texture): void {
        this.atlases.set(name, { json, sheet: makeSheet(texture, json), others: new WeakMap() });
    }

    has(name: string): boolean {
        return this.skeletons.has(name) && this.atlases.has(name);
    }

    remove(name: string): void {
        this.skeletons.delete(name);
        this.atlases.delete(name);
    }

    /**
     * Builds a figure into a view, or into a new one; null when the data hold none of that name.
     * @param replacement picture to cut the parts from instead of the atlas's own
     */
    build(armatureName: string, dataName: string, into?: ArmatureView | null, replacement?: Texture | null): ArmatureView | null {
        const skeleton = this.skeletons.get(dataName),
            atlas = this.atlases.get(dataName),
            data = skeleton?.armatures[armatureName];
        if (!skeleton || !atlas || !data) return null;
        let sheet = atlas.sheet;
        if (replacement) {
            sheet = atlas.others.get(replacement) ?? makeSheet(replacement, atlas.json);
            atlas.others.set(replacement, sheet);
        }
        const view = into ?? new ArmatureView();
        view._install(data, skeleton.rate, sheet);
        return view;
    }
}
