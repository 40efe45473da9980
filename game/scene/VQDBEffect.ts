import { Component, Event } from '#engine';
import { CacheDelete, CacheNew, DBAnimation, SeqAnimation, type IVQAnimation } from '#core';
import { Config } from '#game';

/** A skeletal effect that a skin places; it plays while it is on the stage. */
export class VQDBEffect extends Component {
    static readonly EFF_END_EVT: string = 'effect_play_over';

    /** Name of the animation. */
    effect = '';
    /** The animation's action. */
    effectParam = '';
    /** How often it plays; -1 and 0 are without end. */
    effectTimes = -1;
    private aniOffset = { x: 0, y: 0 };
    private ani: IVQAnimation | null = null;

    override _entered(): void {
        super._entered();
        if (this.effectTimes === -1 || !this.ani) this.updEffect();
    }

    override _left(): void {
        this.releaseEff();
        super._left();
    }

    updEffect(): void {
        const name = this.aniName();
        if (!name) return;
        if (!this.ani) {
            this.ani = this.makeAni();
            this.ani.Reset();
        }
        const { ani, effectParam, effectTimes } = this;
        ani.tag = name + effectParam;
        if (ani.SetAction(name, effectParam)) {
            ani.gotoAndPlay(1, effectTimes || -1);
            if (effectTimes > 0) ani.addEventListener(Event.COMPLETE, this.onEffEnd, this);
        }
        ani.SetPos(this.aniOffset.x, this.aniOffset.y);
        this.addChild(ani);
    }

    /** Moves the animation without moving the part. */
    setAniOffset(x: number, y: number): void {
        this.aniOffset = { x, y };
        this.ani?.SetPos(x, y);
    }

    releaseEff(): void {
        const { ani } = this;
        if (!ani) return;
        this.ani = null;
        ani.removeEventListener(Event.COMPLETE, this.onEffEnd, this);
        ani.Release();
        CacheDelete(ani);
    }

    onEffEnd(): void {
        this.releaseEff();
        this.dispatchEventWith(VQDBEffect.EFF_END_EVT);
    }

    protected aniName(): string {
        return this.effect && Config.needFallback2SeqAni() ? `${this.effect}_ios14` : this.effect;
    }

    protected makeAni(): IVQAnimation {
        return CacheNew<IVQAnimation>(Config.needFallback2SeqAni() ? SeqAnimation : DBAnimation);
    }
}
