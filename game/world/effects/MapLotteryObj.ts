import type { DisplayObjectContainer } from '#engine';
import { CacheDelete, Config, Observer, SeqAnimation, WorldObject, type SimplePt } from '#core';
import { CurveFlight, EVT_PRIZE_LANDED, PICK_STATE } from '#game';

const POP = { x: -165, y: -200 };
/** Where on its way a flight bends, and how far. */
const ARC = { share: 0.33, height: 50 };
/** Flights to later slots bend the other way. */
const LAST_LEFT_SLOT = 5;
const SHRINK = 0.4;

/** A prize that pops out of the lottery box and flies into its slot. */
export class MapLotteryObj extends WorldObject {
    static DST_LAYER: DisplayObjectContainer | null = null;
    static DST_PTS_OBJ: { GetWinShowPos(order: number): SimplePt | null | undefined } | null = null;
    static readonly POP_T = 500;
    static readonly PICK_T = 500;
    static readonly INTO_T = 200;

    /** The slot. */
    order = 0;
    private readonly icon = new SeqAnimation();
    private readonly flight = new CurveFlight();
    private dstPosX = 0;
    private dstPosY = 0;
    private state: number = PICK_STATE.created;

    get CurState(): number {
        return this.state;
    }

    Create(x: number, y: number, order = -1): boolean {
        const slot = order >= 0 ? MapLotteryObj.DST_PTS_OBJ?.GetWinShowPos(order) : null;
        if (slot) this.order = order;
        this.dstPosX = slot?.x ?? Config.CAMERA_DEF_W / 2;
        this.dstPosY = slot?.y ?? Config.CAMERA_DEF_H / 2 + Config.CAMERA_OFFY;
        this.icon.Reset();
        if (this.icon.SetAction('xx_1', '')) this.icon.gotoAndPlay(1, -1);
        this.alpha = this.scaleX = this.scaleY = 1;
        this.SetPos(x, y);
        this.state = PICK_STATE.created;
        return true;
    }

    override Load(): void {
        super.Load();
        this.addChild(this.icon);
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

    override OnUpdate(dt: number): void {
        const { flight, state } = this;
        if (state === PICK_STATE.created || state === PICK_STATE.released) return;
        const isOver = flight.advance(dt);
        this.SetPos(flight.x, flight.y);
        if (state === PICK_STATE.flying) this.scaleX = this.scaleY = 1 - SHRINK * flight.progress;
        else if (state === PICK_STATE.fading) this.alpha = 1 - flight.progress;
        if (!isOver) return;
        if (state === PICK_STATE.popping) this.PickUp();
        else if (state === PICK_STATE.fading) this.Release();
        else {
            flight.start(flight.x, flight.y, flight.x, flight.y, MapLotteryObj.INTO_T);
            this.state = PICK_STATE.fading;
        }
    }

    override Release(): void {
        this.state = PICK_STATE.released;
        this.icon.Release();
        this.parent?.removeChild(this);
        Observer.dispatchEvent(EVT_PRIZE_LANDED, this);
        super.Release();
        CacheDelete(this);
    }
}
