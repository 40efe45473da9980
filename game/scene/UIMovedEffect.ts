import { DisplayObjectContainer, Tween, type Listener } from '#engine';
import { SeqAnimation, type IEffectBase } from '#core';

/** An animation in a window that is also moved as a whole. */
export abstract class UIMovedEffect extends DisplayObjectContainer implements IEffectBase {
    protected readonly ani = new SeqAnimation();

    // Listeners are notified of the animation.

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
        if (!this.ani.SetAction(name, action, fallbackName, isFallback)) return false;
        this.move();
        return true;
    }

    /** Starts the endless tween. */
    protected abstract move(): void;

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
