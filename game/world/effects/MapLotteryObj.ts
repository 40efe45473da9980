import type { DisplayObjectContainer } from '#engine';
import { Observer } from '#core';
import { EVT_PRIZE_LANDED, PICK_STATE, PickUpObj, type IPickUpSlots } from '#game';

const POP = { x: -165, y: -200 };
/** Where on its way a flight bends, and how far. */
const ARC = { share: 0.33, height: 50 };
/** Flights to later slots bend the other way. */
const LAST_LEFT_SLOT = 5;

/** A prize that pops out of the lottery box and flies into its slot. */
export class MapLotteryObj extends PickUpObj {
    static DST_LAYER: DisplayObjectContainer | null = null;
    static DST_PTS_OBJ: IPickUpSlots | null = null;
    static readonly POP_T = 500;
    static readonly PICK_T = 500;
    static readonly INTO_T = 200;

    /** The slot. */
    order = 0;

    Create(x: number, y: number, order = -1): boolean {
        const slot = order >= 0 ? MapLotteryObj.DST_PTS_OBJ?.GetWinShowPos(order) : null;
        if (slot) this.order = order;
        this.appear('xx_1', x, y, slot);
        return true;
    }

    PopTo(): void {
        this.fly(PICK_STATE.popping, this.worldX + POP.x, this.worldY + POP.y, MapLotteryObj.POP_T, 1);
    }

    PickUp(): void {
        this.fly(PICK_STATE.flying, this.dstPosX, this.dstPosY, MapLotteryObj.PICK_T, this.order > LAST_LEFT_SLOT ? -1 : 1);
    }

    private fly(state: number, x: number, y: number, ms: number, side: number): void {
        const layer = MapLotteryObj.DST_LAYER;
        if (!layer) return this.Release();
        layer.addChild(this);
        this.UpdFRateSTD(1);
        this.flight.start(this.worldX, this.worldY, x, y, ms).arc(ARC.share, ARC.height, side);
        this.state = state;
    }

    protected onArrived(): void {
        this.fade(MapLotteryObj.INTO_T);
    }

    protected onGone(): void {
        Observer.dispatchEvent(EVT_PRIZE_LANDED, this);
    }
}
