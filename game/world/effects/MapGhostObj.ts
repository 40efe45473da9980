/*
 * Carries an icon from the map to the window in two flights that share one curve and one state.
 * `Create` places it and looks up its slot, `Load` shows it on the ground, and `PopTo` lifts it
 * from where it then stands. `PickUp` moves it to the window's layer, where arrival starts the
 * fade.
 */
import type { DisplayObjectContainer } from '#engine';
import { CacheNew, SceneMgr } from '#core';
import { MapFrontEffect, PICK_STATE, PickUpObj, WndBattleChatEx, type IPickUpSlots } from '#game';

const POP_HEIGHT = 50;

/** An icon that pops up on the map and flies to a slot of the stage panel. */
export class MapGhostObj extends PickUpObj {
    /** Where the flight to the window shows. */
    static DST_LAYER: DisplayObjectContainer | null = null;
    static DST_PTS_OBJ: IPickUpSlots | null = null;
    static readonly POP_T = 150;
    static readonly PICK_T = 300;
    static readonly INTO_T = 100;

    /** The slot; -1 for none. */
    private order = -1;

    Create(x: number, y: number, order = -1): boolean {
        const spark = CacheNew(MapFrontEffect);
        spark.Create('liansheng_3', x, y);
        spark.Load();
        this.order = order;
        this.appear('liansheng_2', x, y, order >= 0 ? MapGhostObj.DST_PTS_OBJ?.GetWinShowPos(order) : null);
        return true;
    }

    override Load(): void {
        super.Load();
        SceneMgr.Ins.MapLayer_GroundObj.addChild(this);
        this.UpdFRateSTD(1);
    }

    PopTo(): void {
        const { worldX: x, worldY: y } = this;
        // With the control point on the end point the rise starts fast and slows down: at 75 of
        // 150 ms, uneased, it has covered 37.5 of 50 px.
        this.flight.start(x, y, x, y - POP_HEIGHT, MapGhostObj.POP_T).bend(x, y - POP_HEIGHT);
        this.state = PICK_STATE.popping;
    }

    PickUp(): void {
        const layer = MapGhostObj.DST_LAYER,
            { scrX: x, scrY: y } = this;
        // Without a window layer there is nowhere to fly, so the icon is released at once.
        if (!layer) return this.Release();
        layer.addChild(this);
        this.UpdFRateSTD(1);
        this.flyTo(x, y, this.dstPosX, this.dstPosY);
    }

    /** Sideways first, then up or down. */
    protected flyTo(fromX: number, fromY: number, toX: number, toY: number): void {
        this.SetPos(fromX, fromY);
        // Halfway along the curve it has covered three quarters of the way across but one quarter
        // of the height.
        this.flight.start(fromX, fromY, toX, toY, MapGhostObj.PICK_T).bend(toX, fromY);
        this.state = PICK_STATE.flying;
    }

    protected onArrived(): void {
        this.FadeOut();
    }

    FadeOut(): void {
        this.fade(MapGhostObj.INTO_T);
    }

    protected onGone(): void {
        // Slot 0 is reported as 1, and an icon without a slot as 0.
        WndBattleChatEx.Ins.ShowWinEffect(this.order + 1);
    }
}
