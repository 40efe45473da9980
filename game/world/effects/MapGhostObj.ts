import type { DisplayObjectContainer } from '#engine';
import { CacheDelete, CacheNew, Config, SceneMgr, SeqAnimation, WorldObject, type SimplePt } from '#core';
import { CurveFlight, MapFrontEffect, ui, WND } from '#game';

/** The life of something that is picked up. */
export const PICK_STATE = { created: 0, popping: 1, popped: 2, flying: 3, fading: 5, released: 6 } as const;

const POP_HEIGHT = 50;
/** So much of its size it loses on the way to the window. */
const SHRINK = 0.4;

/** An icon that pops up on the map and flies to a slot of the stage panel. */
export class MapGhostObj extends WorldObject {
    /** Where the flight to the window shows. */
    static DST_LAYER: DisplayObjectContainer | null = null;
    /** Knows where the slots are on the screen. */
    static DST_PTS_OBJ: { GetWinShowPos(order: number): SimplePt | null | undefined } | null = null;
    static readonly POP_T = 150;
    static readonly PICK_T = 300;
    static readonly INTO_T = 100;

    protected readonly icon = new SeqAnimation();
    protected readonly flight = new CurveFlight();
    /** The slot; -1 for none. */
    protected order = -1;
    /** On the screen. */
    protected dstPosX = 0;
    protected dstPosY = 0;
    protected state: number = PICK_STATE.created;

    get CurState(): number {
        return this.state;
    }

    Create(x: number, y: number, order = -1): boolean {
        const slot = order >= 0 ? MapGhostObj.DST_PTS_OBJ?.GetWinShowPos(order) : null;
        this.order = order;
        this.dstPosX = slot?.x ?? Config.CAMERA_DEF_W / 2;
        this.dstPosY = slot?.y ?? Config.CAMERA_DEF_H / 2 + Config.CAMERA_OFFY;
        const spark = CacheNew(MapFrontEffect);
        spark.Create('liansheng_3', x, y);
        spark.Load();
        this.icon.Reset();
        if (this.icon.SetAction('liansheng_2', '')) this.icon.gotoAndPlay(1, -1);
        this.alpha = this.scaleX = this.scaleY = 1;
        this.SetPos(x, y);
        this.state = PICK_STATE.created;
        return true;
    }

    override Load(): void {
        super.Load();
        this.addChild(this.icon);
        SceneMgr.Ins.MapLayer_GroundObj.addChild(this);
        this.UpdFRateSTD(1);
    }

    PopTo(): void {
        const { worldX: x, worldY: y } = this;
        this.flight.start(x, y, x, y - POP_HEIGHT, MapGhostObj.POP_T).bend(x, y - POP_HEIGHT);
        this.state = PICK_STATE.popping;
    }

    PickUp(): void {
        const layer = MapGhostObj.DST_LAYER,
            { scrX: x, scrY: y } = this;
        if (!layer) return this.Release();
        layer.addChild(this);
        this.UpdFRateSTD(1);
        this.flyTo(x, y, this.dstPosX, this.dstPosY);
    }

    /** Sideways first, then up or down. */
    protected flyTo(fromX: number, fromY: number, toX: number, toY: number): void {
        this.SetPos(fromX, fromY);
        this.flight.start(fromX, fromY, toX, toY, MapGhostObj.PICK_T).bend(toX, fromY);
        this.state = PICK_STATE.flying;
    }

    /** The flight is over. */
    protected onArrived(): void {
        this.FadeOut();
    }

    FadeOut(): void {
        const { worldX: x, worldY: y } = this;
        this.flight.start(x, y, x, y, MapGhostObj.INTO_T);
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
        ui.callWndFn(WND.stageBossPanel, 'ShowWinEffect', this.order + 1);
        super.Release();
        CacheDelete(this);
    }
}
