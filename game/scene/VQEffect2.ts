import { Component, type Event } from '#engine';
import { CacheDelete, CacheNew } from '#core';
import { SeqAnimation2 } from '#game';

/** An effect drawn from frames that a skin places, moves and scales; the component takes the effect's size. */
export class VQEffect2 extends Component {
    effect = '';
    effectParam = '';
    /** How often it plays; -1 and 0 are without end. Only an endless one starts by itself. */
    effectTimes = -1;
    oX = 0;
    oY = 0;
    sX = 1;
    sY = 1;
    private ani: SeqAnimation2 | null = null;

    override _entered(): void {
        super._entered();
        if (this.effectTimes === -1) this.updEffect();
    }

    override _left(): void {
        this.releaseEff();
        super._left();
    }

    updEffect(): void {
        if (!this.ani) {
            this.ani = CacheNew(SeqAnimation2);
            this.ani.addEventListener(SeqAnimation2.RC_LOADED, this.onRCLoaded, this);
            this.removeChildren();
            this.addChild(this.ani);
        }
        const { ani, effect, effectParam } = this;
        ani.Reset();
        if (effect) {
            ani.tag = effect + effectParam;
            if (ani.SetAction(effect, effectParam)) ani.gotoAndPlay(1, this.effectTimes || -1);
        }
        this.setAniOffset();
        this.onRCLoaded();
    }

    /** Values that are not given stay. */
    setAniOffset(x?: number | null, y?: number | null, sx?: number | null, sy?: number | null): void {
        this.oX = x ?? this.oX;
        this.oY = y ?? this.oY;
        this.sX = sx ?? this.sX;
        this.sY = sy ?? this.sY;
        this.ani?.SetPos(this.oX, this.oY);
        this.ani?.SetScale(this.sX);
    }

    releaseEff(): void {
        const { ani } = this;
        if (!ani) return;
        this.ani = null;
        ani.removeEventListener(SeqAnimation2.RC_LOADED, this.onRCLoaded, this);
        ani.Reset();
        ani.Release();
        CacheDelete(ani);
    }

    onRCLoaded(event?: Event): void {
        const shown = this.ani,
            part = Object.values(event?.data?.res ?? {})[0] as { w?: number; h?: number } | undefined;
        if (shown?.width && shown.height) {
            this.width = shown.width;
            this.height = shown.height;
        } else if (part) {
            this.width = part.w || 0;
            this.height = part.h || 0;
        }
    }
}
