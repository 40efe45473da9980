/*
 * Shows two frame animations as one effect. `SetABAction` stores both names and the shared action,
 * and `UpdateAction` either sets both animations or hides them and puts their files on `waits`.
 * When the files are in, `OnRCLoadedAsync` updates again and replays what `gotoAndPlay` was last
 * given. An empty name stands for no animation.
 */
import { DisplayObjectContainer, Tween, type Listener } from '#engine';
import { AnimationFactory, DataAsyncSet, VQAnimation, type IDataAsync, type IEffectBase } from '#core';

/** Two animations that play the same action as one, the first over the second. They show once both are there. */
export class SeqAniSet2 extends DisplayObjectContainer implements IEffectBase, IDataAsync {
    override tag = '';
    private strA = '';
    private strB = '';
    private readonly aniA = new VQAnimation();
    private readonly aniB = new VQAnimation();
    private readonly waits = new DataAsyncSet(this);
    /**
     * Start frame and count of the last `gotoAndPlay`, kept because the pictures may come later;
     * by default frame 1, without end.
     */
    private frame = 1;
    private times = -1;

    // Listeners are notified of the first one.

    onceA(type: string, listener: Listener, context?: unknown): void {
        const once = (e: unknown) => {
            // Removed before the call, so the listener may register itself again or set off the
            // same event without being called twice.
            this.removeEventListenerA(type, once);
            listener.call(context, e);
        };
        this.addEventListenerA(type, once);
    }

    addEventListenerA(type: string, listener: Listener, context?: unknown): void {
        this.aniA.addEventListener(type, listener, context);
    }

    removeEventListenerA(type: string, listener: Listener, context?: unknown): void {
        this.aniA.removeEventListener(type, listener, context);
    }

    hasEventListenerA(type: string): boolean {
        return this.aniA.hasEventListener(type);
    }

    get frameRate(): number {
        return this.aniA.frameRate;
    }
    get currentFrame(): number {
        return this.aniA.currentFrame;
    }

    Reset(): void {
        this.x = this.y = 0;
        this.alpha = this.scaleX = this.scaleY = 1;
        this.waits.Clear();
        // B is added first so that A lies over it. The two become children only here, so nothing
        // can show before the first `Reset`.
        for (const ani of [this.aniB, this.aniA]) {
            ani.Reset();
            this.addChild(ani);
        }
    }

    /** Places the animations, not the pair. */
    SetPos(x: number, y: number): void {
        this.aniA.SetPos(x, y);
        this.aniB.SetPos(x, y);
    }

    SetABAction(nameA: string, nameB: string, action: string): boolean {
        this.strA = nameA;
        this.strB = nameB;
        this.tag = action;
        this.UpdateAction();
        return true;
    }

    UpdateAction(): void {
        const { tag, waits, isReady } = this;
        waits.Clear();
        for (const [ani, name] of this.pairs) {
            // Both stay hidden while either is incomplete, so that one is never seen without the
            // other.
            ani.visible = isReady && !!name;
            if (!isReady) {
                if (name) waits.AddAsyncRC(name, tag, -2);
            } else if (name) ani.SetAction(name, tag, null, true);
            else ani.clearAniObj();
        }
    }

    /** A pair is set by `SetABAction` alone. */
    SetAction(_name: string, _action: string): boolean {
        return false;
    }

    gotoAndPlay(frame: number, count: number): void {
        this.frame = frame;
        this.times = count;
        for (const [ani, name] of this.pairs) if (name) ani.gotoAndPlay(frame, count);
    }

    OnRCLoadedAsync(data: any, key: string): void {
        // One that never comes is not asked for again and again.
        if (!this.waits.CheckRCLoadedAsync(data, key) || !this.isReady || (!this.strA && !this.strB)) return;
        // The actions have to be set first, so that the play starts on the new frames.
        this.UpdateAction();
        this.gotoAndPlay(this.frame, this.times);
    }

    /** Floats up and down without end, until it leaves the stage. */
    PlayAni(): void {
        // The present `y` is the middle of the movement: from 100 it goes to 90, 100, 110 and back
        // to 100 in four seconds.
        const { y } = this,
            ms = 1000;
        Tween.get<SeqAniSet2>(this, { loop: true, override: true })
            .to({ y: y - 10 }, ms, 'sineOut')
            .to({ y }, ms, 'sineIn')
            .to({ y: y + 10 }, ms, 'sineOut')
            .to({ y }, ms, 'sineIn');
    }

    stop(): void {
        this.aniA.stop();
        this.aniB.stop();
    }

    override _left(): void {
        // The tween loops without end and would go on moving the pair off stage; `PlayAni` has to
        // be called again after a return.
        Tween.removeAll(this);
        super._left();
    }

    _onDelete(): void {
        this.waits.Clear();
        this.aniA.clearAniObj();
        this.aniB.clearAniObj();
    }

    /**
     * An empty name counts as ready: a pair with one name waits for that alone, and one with none
     * is ready at once, which is why `OnRCLoadedAsync` also checks the names.
     */
    private get isReady(): boolean {
        return this.pairs.every(([, name]) => !name || AnimationFactory.Ins.IsMCResOK(name, this.tag));
    }

    private get pairs(): [VQAnimation, string][] {
        return [
            [this.aniA, this.strA],
            [this.aniB, this.strB],
        ];
    }
}
