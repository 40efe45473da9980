import { Ins } from '#core';

/** The files of one action of an animation. */
export interface AniKey {
    img: string;
    json: string;
    /** Skeleton, of skeletal animations. */
    bin?: string;
    /** Priority of the files; such animations are also kept longer. */
    p?: number;
    /** Frame data, once built. */
    cache?: unknown;
}

/** Knows the files of each animation and builds its data. */
export class AnimationFactory {
    static get Ins(): AnimationFactory { return Ins(AnimationFactory); }

    private readonly keys = new Map<string, AniKey>();

    InitCfg(): boolean {
        return false;
    }

    GetAniKey(name: string, action: string, skeletal = false): AniKey {
        const id = `${name}|${action}|${skeletal}`;
        let key = this.keys.get(id);
        if (!key) {
            key = skeletal ? { img: `${name}_tex_png`, json: `${name}_tex_json`, bin: `${name}_ske_dbbin` } : { img: `${name}_png`, json: `${name}_json` };
            this.keys.set(id, key);
        }
        return key;
    }

    /** The files of a skeleton that is loaded. */
    getBCInfo(_name: string): AniKey | undefined {
        return undefined;
    }

    removeDB(_name: string): void {}
}
