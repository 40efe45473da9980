import { ArmatureFactory, MovieClipData, resources, type Texture } from '#engine';
import { Ins, LOCK_KIND, ResMgr, type DBAnimation, type SeqAnimation } from '#core';

/** The files of one action of an animation. */
export interface AniKey {
    img: string;
    json: string;
    /** Skeleton, of skeletal animations. */
    bin?: string;
    /** Priority of the files; such skeletons are also kept longer. */
    p?: number;
    /** Frame data by the action that they were built for: one entry may stand for several. */
    clips?: Map<string, AniClip>;
    /** The name that the skeleton is known under. */
    boneNames?: string;
}

export interface AniClip {
    img: string;
    /** Null again once the data were let go. */
    cache: MovieClipData | null;
}

const ARMATURE = 'armatureName';

/** Knows the files of each animation and builds its data from them. */
export class AnimationFactory {
    static get Ins(): AnimationFactory {
        return Ins(AnimationFactory);
    }

    /** By name, and there by action; the name itself stands for every action without an entry. */
    private keys: Record<string, Record<string, AniKey>> = {};
    private readonly boneCache = new Map<string, AniKey>();
    private readonly armatures = new ArmatureFactory();

    /** Takes the table of files; names that it lacks are found by rule. */
    InitCfg(): boolean {
        const keys = resources.get('ani_key_json');
        if (keys) this.keys = keys;
        return !!keys;
    }

    GetAniKey(name: string, action: string, skeletal = false): AniKey {
        const entry = Object.hasOwn(this.keys, name) ? this.keys[name] : (this.keys[name] = {});
        const known = Object.hasOwn(entry, action) ? entry[action] : Object.hasOwn(entry, name) ? entry[name] : null;
        return (
            known ??
            (entry[action || name] =
                skeletal || resources.has(`${name}_ske_dbbin`)
                    ? { img: `${name}_tex_png`, json: `${name}_tex_json`, bin: `${name}_ske_dbbin` }
                    : { img: `${name}_png`, json: `${name}_json` })
        );
    }

    /** Whether an action can be shown at once. */
    IsMCResOK(name: string, action: string): boolean {
        const key = this.GetAniKey(name, action);
        return !!key.clips?.get(action)?.cache || (!!resources.get(key.json) && !!resources.get(key.img));
    }

    /**
     * Gives an animation its frames, or has it wait for them while the fallback's show.
     * @param isFallback nothing is loaded for it @returns false when there is nothing to show, now or later
     */
    SetMCDataForSeq(
        anim: SeqAnimation,
        key: AniKey | null,
        name: string,
        action: string,
        fallbackName: string | null = null,
        isFallback = false,
    ): boolean {
        key ??= this.GetAniKey(name, action);
        const known = key.clips?.get(action)?.cache;
        if (known) {
            anim.SetMovieClipData(known);
            return true;
        }
        const set = resources.get(key.json),
            texture: Texture | null = resources.get(key.img);
        if (!set || !texture) {
            const canCome = !isFallback && resources.has(key.json) && resources.has(key.img);
            // A figure whose action is on another sheet stands meanwhile.
            const [first] = Object.keys(set?.clips ?? {}),
                stands = canCome && !!first && this.IsMCResOK(name, first);
            if (stands) this.showFallback(anim, first, name);
            else this.showFallback(anim, action, isFallback ? null : fallbackName);
            // A figure in whose place something else shows comes before effects and what stands on the map.
            const priority = key.p ?? (fallbackName && !stands ? 0 : undefined);
            if (canCome) anim.LoadResAsync(set ? null : key.json, texture ? null : key.img, priority);
            // No caller may wait for the end of an animation that never comes.
            return canCome || !!anim.data;
        }
        const data = MovieClipData.from(set, texture, action);
        if (!data) {
            this.showFallback(anim, action, isFallback ? null : fallbackName);
            return true;
        }
        if (!data.isValid) {
            anim.SetMovieClipData(null);
            return false;
        }
        const clip: AniClip = { img: key.img, cache: data };
        (key.clips ??= new Map()).set(action, clip);
        data.ani = clip;
        ResMgr.Ins.lockFile(LOCK_KIND.RES, key.img);
        anim.SetMovieClipData(data);
        return true;
    }

    /**
     * Builds the figure of a skeletal animation, or has it wait for the files while the fallback's figure shows.
     * @param skin picture, or its key, that replaces the figure's own
     */
    SetArmForDBAni(
        anim: DBAnimation,
        key: AniKey | null,
        name: string,
        action: string,
        fallbackName: string | null = null,
        isFallback = false,
        skin: Texture | string | null = null,
    ): boolean {
        key ??= this.GetAniKey(name, action, true);
        const { json, img, bin } = key,
            skinKey = typeof skin === 'string' && skin ? skin : null;
        if (!bin) {
            anim.releaseDB();
            return false;
        }
        const missing = (k: string | null) => (k && !resources.get(k) ? k : null);
        const files = [json, img, bin, skinKey].filter(missing) as string[];
        if (files.length) {
            const canCome = !isFallback && files.every(k => resources.has(k));
            if (!isFallback && fallbackName) this.SetArmForDBAni(anim, null, `${fallbackName}_db`, action, null, true);
            else anim.releaseDB();
            if (canCome) anim.LoadResAsync(missing(json), missing(img), missing(bin), missing(skinKey), key.p);
            return canCome || anim.isDBReady();
        }
        const boneName = (key.boneNames ??= img.split('_tex_png')[0]);
        this.boneCache.set(boneName, key);
        if (!this.armatures.has(boneName)) {
            this.armatures.addSkeleton(boneName, resources.get(bin));
            this.armatures.addAtlas(boneName, resources.get(json), resources.get(img));
        }
        anim.releaseDB();
        if (!this.armatures.build(ARMATURE, boneName, anim, skinKey ? resources.get(skinKey) : (skin as Texture | null))) {
            console.warn(`No armature data: ${ARMATURE}, ${boneName}`);
            return false;
        }
        anim.ani_key_lock = boneName;
        ResMgr.Ins.lockFile(LOCK_KIND.DB, boneName);
        anim.OnFactoryCreated();
        return true;
    }

    /** Forgets a skeleton with its files. */
    removeDB(dataName: string): void {
        this.armatures.remove(dataName);
        const key = this.boneCache.get(dataName);
        if (key) for (const file of [key.json, key.img, key.bin!]) resources.destroy(file);
    }

    /** The files of a skeleton that was built. */
    getBCInfo(dataName: string): AniKey | undefined {
        return this.boneCache.get(dataName);
    }

    /** Shows the same action of another animation, if its files happen to be there; else nothing. */
    private showFallback(anim: SeqAnimation, action: string, name: string | null): void {
        if (name) this.SetMCDataForSeq(anim, null, name, action, null, true);
        else anim.SetMovieClipData(null);
    }
}
