import { CacheNew, VQAnimation, type IVQAnimation } from '#core';
import { VQDBEffect } from '#game';

/** An effect that a skin places, whether it is drawn from frames or from a skeleton. */
export class VQEffect extends VQDBEffect {
    protected override aniName(): string {
        return this.effect;
    }

    protected override makeAni(): IVQAnimation {
        return CacheNew(VQAnimation);
    }
}
