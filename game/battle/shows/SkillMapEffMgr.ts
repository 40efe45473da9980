import { CacheDelete, CacheNew, Ins } from '#core';
import { type MapEffectBase } from '#game';

/** Keeps the endless effects that shows have left on the map, until the battle is cleared. */
export class SkillMapEffMgr {
    static get Ins(): SkillMapEffMgr {
        return Ins(SkillMapEffMgr);
    }

    private readonly effects = new Set<MapEffectBase>();

    add(effect: MapEffectBase): void {
        this.effects.add(effect);
        effect.SetCBObj(this);
    }

    onMapEffectObjEnd(effect: MapEffectBase): void {
        this.effects.delete(effect);
    }

    clear(): void {
        for (const effect of this.effects) effect.Release();
        this.effects.clear();
    }
}

/** Shows an effect at a point of the world; returns whether there is one of that name. */
export function placeMapEffect(
    type: new () => MapEffectBase,
    name: string,
    x: number,
    y: number,
    scaleX: number,
    scaleY: number,
    loops = 1,
    rotation = 0,
): boolean {
    const effect = CacheNew(type);
    if (!effect.Create(name, x, y, scaleX, scaleY, loops, rotation)) {
        CacheDelete(effect);
        return false;
    }
    effect.Load();
    if (loops < 0) SkillMapEffMgr.Ins.add(effect);
    return true;
}

export function randomRotation(): number {
    return 180 - Math.random() * 360;
}
