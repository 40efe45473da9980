import { Bitmap, type Texture } from '#engine';
import { Config, Ins, SceneMgr, VQScrObserver, WorldInfoMgr, WorldObject } from '#core';
import { BATTLE_MAP_MASK_OFFSETY, GetAssetData } from '#game';

const BACKDROP = 'battle_mask0_png';
const FADE_TIME = 200; // ms
/** The backdrop reaches this far beyond the view, for when the view shakes; in px. */
const MARGIN = 20;
const NARROW_OFFSET_Y = -60;

/** The veil over the map behind a stage fight, with the ground that the fighters stand on. */
export class MapMask extends WorldObject {
    static get Ins(): MapMask {
        return Ins(MapMask);
    }

    private resTag = '';
    private readonly rectMask = this.addChild(new Bitmap());
    private readonly mapMask = this.addChild(new Bitmap());
    private passTime = FADE_TIME;

    Create(picture: string): boolean {
        const show = (bitmap: Bitmap, then?: () => void) => (texture: Texture) => {
            if (this.resTag !== picture) return;
            bitmap.texture = texture;
            this.UpdatePos();
            then?.();
        };
        this.resTag = picture;
        this.rectMask.texture = this.mapMask.texture = null;
        // Without the ground the backdrop alone would be a black screen.
        if (picture)
            GetAssetData(
                picture,
                show(this.mapMask, () => GetAssetData(BACKDROP, show(this.rectMask))),
            );
        this.Load();
        return true;
    }

    override Load(): void {
        super.Load();
        this.fadeTo((this.passTime = 0));
        SceneMgr.Ins.MapLayer_BaseObj_FEFF.addChild(this);
        VQScrObserver.addEventListener(VQScrObserver.SIZE_CHG, this.UpdatePos, this);
        this.UpdatePos();
    }

    UpdatePos(): void {
        const world = WorldInfoMgr.Ins,
            { width, height } = world.GetCameraRect(),
            { rectMask, mapMask } = this;
        rectMask.x = rectMask.y = -MARGIN;
        rectMask.width = width + 2 * MARGIN;
        rectMask.height = height + 2 * MARGIN;
        mapMask.x = (width - mapMask.width) / 2;
        mapMask.y = (height - mapMask.height) / 2 + (Config.WEB_GAME ? BATTLE_MAP_MASK_OFFSETY : NARROW_OFFSET_Y);
        this.SetPos(world.CmToWorld_X(0), world.CmToWorld_Y(0));
    }

    override OnUpdate(dt: number): void {
        if (this.passTime < FADE_TIME) this.fadeTo(Math.min(1, (this.passTime += dt) / FADE_TIME));
    }

    override Release(): void {
        if (!this.parent) return;
        VQScrObserver.removeEventListener(VQScrObserver.SIZE_CHG, this.UpdatePos, this);
        this.fadeTo(1);
        this.parent.removeChild(this);
        super.Release();
    }

    /** The fighters come in with it. */
    private fadeTo(alpha: number): void {
        this.alpha = SceneMgr.Ins.MapLayer_GroundObj.alpha = alpha;
    }
}
