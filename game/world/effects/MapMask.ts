import { Bitmap, type Texture } from '#engine';
import { Config, Ins, SceneMgr, VQScrObserver, WorldInfoMgr, WorldObject } from '#core';
import { BATTLE_MAP_MASK_OFFSETY, GetAssetData } from '#game';

const BACKDROP = 'battle_mask0_png';
/** The ground is soft, so its picture is so much smaller than it shows. */
const GROUND_ZOOM = 4;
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
    private readonly growth = this.addChild(new Bitmap());
    private passTime = FADE_TIME;

    Create(picture: string): boolean {
        const show = (bitmap: Bitmap, then?: () => void) => (texture: Texture) => {
            if (this.resTag !== picture) return;
            bitmap.texture = texture;
            this.UpdatePos();
            then?.();
        };
        this.resTag = picture;
        this.rectMask.texture = this.mapMask.texture = this.growth.texture = null;
        // Without the ground the backdrop alone would be a black screen.
        if (picture)
            GetAssetData(
                picture,
                show(this.mapMask, () => {
                    GetAssetData(BACKDROP, show(this.rectMask));
                    GetAssetData(picture.replace('_png', '_growth_png'), show(this.growth));
                }),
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
            { rectMask, mapMask, growth } = this;
        rectMask.x = rectMask.y = -MARGIN;
        rectMask.width = width + 2 * MARGIN;
        rectMask.height = height + 2 * MARGIN;
        mapMask.scaleX = mapMask.scaleY = GROUND_ZOOM;
        for (const layer of [mapMask, growth]) {
            layer.x = (width - layer.width * layer.scaleX) / 2;
            layer.y = (height - layer.height * layer.scaleY) / 2 + (Config.WEB_GAME ? BATTLE_MAP_MASK_OFFSETY : NARROW_OFFSET_Y);
        }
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

    /** The fighters fade in and out with the veil. */
    private fadeTo(alpha: number): void {
        this.alpha = SceneMgr.Ins.MapLayer_GroundObj.alpha = alpha;
    }
}
