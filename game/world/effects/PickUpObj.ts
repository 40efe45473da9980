import { CacheDelete, Config, SeqAnimation, WorldObject, type SimplePt } from '#core';
import { CurveFlight } from '#game';

/** The life of something that is picked up. */
export const PICK_STATE = { created: 0, popping: 1, popped: 2, flying: 3, fading: 5, released: 6 } as const;

/** Knows where its slots are on the screen. */
export interface IPickUpSlots {
    GetWinShowPos(order: number): SimplePt | null | undefined;
}

/** How much of its size the icon loses on the way to its slot. */
const SHRINK = 0.4;

/** An icon that pops up, flies to a slot of a window and fades there. */
export abstract class PickUpObj extends WorldObject {
    protected readonly icon = new SeqAnimation();
    protected readonly flight = new CurveFlight();
    /** On the screen. */
    protected dstPosX = 0;
    protected dstPosY = 0;
    protected state: number = PICK_STATE.created;

    get CurState(): number {
        return this.state;
    }

    /** @param slot without one it flies to the middle of the screen */
    protected appear(animation: string, x: number, y: number, slot: SimplePt | null | undefined): void {
        this.dstPosX = slot?.x ?? Config.CAMERA_DEF_W / 2;
        this.dstPosY = slot?.y ?? Config.CAMERA_DEF_H / 2 + Config.CAMERA_OFFY;
        this.icon.Reset();
        if (this.icon.SetAction(animation, '')) this.icon.gotoAndPlay(1, -1);
        this.alpha = this.scaleX = this.scaleY = 1;
        this.SetPos(x, y);
        this.state = PICK_STATE.created;
    }

    override Load(): void {
        super.Load();
        this.addChild(this.icon);
    }

    abstract PickUp(): void;
    /** The flight to the slot is over. */
    protected abstract onArrived(): void;
    /** Notifies its window. */
    protected abstract onGone(): void;

    protected fade(ms: number): void {
        const { worldX: x, worldY: y } = this;
        this.flight.start(x, y, x, y, ms);
        this.state = PICK_STATE.fading;
    }

    override OnUpdate(dt: number): void {
        const { flight, state } = this;
        if (state !== PICK_STATE.popping && state !== PICK_STATE.flying && state !== PICK_STATE.fading) return;
        const isOver = flight.advance(dt);
        this.SetPos(flight.x, flight.y);
        if (state === PICK_STATE.flying) this.scaleX = this.scaleY = 1 - SHRINK * flight.progress;
        else if (state === PICK_STATE.fading) this.alpha = 1 - flight.progress;
        if (!isOver) return;
        this.state = PICK_STATE.popped;
        if (state === PICK_STATE.popping) this.PickUp();
        else if (state === PICK_STATE.flying) this.onArrived();
        else this.Release();
    }

    override Release(): void {
        this.state = PICK_STATE.released;
        this.icon.Release();
        this.icon.SetMovieClipData(null);
        this.parent?.removeChild(this);
        this.onGone();
        super.Release();
        CacheDelete(this);
    }
}
