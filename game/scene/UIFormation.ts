import { DisplayObjectContainer, Tween, type Listener } from '#engine';
import { SeqAnimation, type IEffectBase } from '#core';

const PULSE_MS = 800;

/** A formation that pulses on a window. */
export class UIFormation extends DisplayObjectContainer implements IEffectBase {
    private readonly ani = new SeqAnimation();

    // Whoever listens is told of the animation.

    addEventListenerA(type: string, listener: Listener, context?: unknown): void {
        this.ani.addEventListener(type, listener, context);
    }

    onceA(type: string, listener: Listener, context?: unknown): void {
        const once = (e: unknown) => {
            this.removeEventListenerA(type, once);
            listener.call(context, e);
        };
        this.addEventListenerA(type, once);
    }

    removeEventListenerA(type: string, listener: Listener, context?: unknown): void {
        this.ani.removeEventListener(type, listener, context);
    }

    hasEventListenerA(type: string): boolean {
        return this.ani.hasEventListener(type);
    }

    get currentFrame(): number {
        return this.ani.currentFrame;
    }

    Reset(): void {
        this.ani.Reset();
        this.ani.SetPos(0, 0);
        this.x = this.y = 0;
        this.alpha = this.scaleX = this.scaleY = 1;
        this.addChild(this.ani);
    }

    SetPos(x: number, y: number): void {
        this.x = x;
        this.y = y;
    }

    SetAction(name: string, action: string, fallbackName?: string | null, isFallback?: boolean): boolean {
        const { ani } = this;
        if (!ani.SetAction(name, action, fallbackName, isFallback)) return false;
        Tween.get<SeqAnimation>(ani, { loop: true, override: true })
            .to({ scaleX: 0.9, scaleY: 0.9 }, PULSE_MS, 'sineOut')
            .to({ scaleX: 1, scaleY: 1 }, PULSE_MS, 'sineIn');
        return true;
    }

    gotoAndPlay(frame: number, count: number): void {
        this.ani.gotoAndPlay(frame, count);
    }

    override _left(): void {
        Tween.removeAll(this.ani);
        super._left();
    }

    _onDelete(): void {
        this.ani._onDelete();
    }
}
