import { DisplayObjectContainer, Rectangle, type Maker, type Stage } from '#engine';
import {
    Config,
    ContainerDOTouch,
    Ins,
    MapMgr,
    NorLayer,
    SpdLayer,
    UIMgr,
    VQScreenAdapter,
    VQScrObserver,
    WorldEvent,
    WorldInfoMgr,
} from '#core';

/** The layers of the whole game, built once. Layers of the map move with the camera and are in world coordinates. */
export class SceneMgr {
    static get Ins(): SceneMgr {
        return Ins(SceneMgr);
    }

    Stage: Stage | null = null;
    readonly GameLayer = new DisplayObjectContainer();
    /** The map with its nine layers. */
    MapLayer!: MapMgr;
    UILayer!: UIMgr;

    // Layers of the map, from the bottom to the top.
    MapLayer_Ground!: NorLayer;
    /** Effects behind those who stand on the map. */
    MapLayer_BaseObj_BEFF!: NorLayer;
    /** Figures and things of the map, the lower ones in front. */
    MapLayer_BaseObj!: NorLayer;
    MapLayer_BaseObj_FEFF!: NorLayer;
    MapLayer_Ground_BEFFECT!: SpdLayer;
    MapLayer_Ground_DropItem!: ContainerDOTouch;
    /** Figures of a battle, the lower ones in front. */
    MapLayer_GroundObj!: SpdLayer;
    MapLayer_Ground_FEFFECT!: SpdLayer;
    /** Numbers that rise. */
    MapLayer_Ground_FLOAT!: NorLayer;

    // Fixed on the screen, from the bottom to the top; the windows lie between the second and the third.
    /** Pictures over the whole map. */
    MapLayer_Ground_F!: SpdLayer;
    /** Takes every tap that no window takes. */
    MapLayer_TouchResp!: ContainerDOTouch;
    UIFlyLayer!: DisplayObjectContainer;
    ScreenEffect!: DisplayObjectContainer;
    Top4!: DisplayObjectContainer;
    Top3!: DisplayObjectContainer;
    Top2!: DisplayObjectContainer;
    Top1!: DisplayObjectContainer;

    Init(stage: Stage): boolean {
        const game = this.GameLayer,
            plain = DisplayObjectContainer;
        this.Stage = stage;
        stage.addChild(game);
        const camera = WorldInfoMgr.Ins.Init(stage);
        const mapParent = this.createLayer('MapMgrParent', plain, false, game);
        this.MapLayer_Ground_F = this.createLayer('MapLayer_Ground_F', SpdLayer, false, game);
        this.MapLayer_TouchResp = this.createLayer('MapLayer_TouchResp', ContainerDOTouch, true, game);
        const windows = UIMgr.Ins.Init(game);
        for (const name of ['UIFlyLayer', 'ScreenEffect', 'Top4', 'Top3', 'Top2', 'Top1'] as const)
            this[name] = this.createLayer(name, plain, false, game);

        const map = (this.MapLayer = MapMgr.Ins),
            mapReady = map.Init(mapParent);
        this.UILayer = UIMgr.Ins;
        map.name = 'MapMgr';
        this.UILayer.name = 'UIMgr';
        this.MapLayer_Ground = this.createLayer('MapLayer_Ground', NorLayer, false, map);
        this.MapLayer_BaseObj_BEFF = this.createLayer('MapLayer_BaseObj_BEFF', NorLayer, false, map);
        this.MapLayer_BaseObj = this.createLayer('MapLayer_BaseObj', NorLayer, false, map);
        this.MapLayer_BaseObj_FEFF = this.createLayer('MapLayer_BaseObj_FEFF', NorLayer, false, map);
        this.MapLayer_Ground_BEFFECT = this.createLayer('MapLayer_Ground_BEFFECT', SpdLayer, false, map);
        this.MapLayer_Ground_DropItem = this.createLayer('MapLayer_Ground_DropItem', ContainerDOTouch, true, map);
        this.MapLayer_GroundObj = this.createLayer('MapLayer_GroundObj', SpdLayer, false, map);
        this.MapLayer_Ground_FEFFECT = this.createLayer('MapLayer_Ground_FEFFECT', SpdLayer, false, map);
        this.MapLayer_Ground_FLOAT = this.createLayer('MapLayer_Ground_FLOAT', NorLayer, false, map);
        // What changes often is drawn from a list of its own, so that walkers never make the ground anew.
        for (const layer of [map, this.MapLayer_Ground, this.MapLayer_BaseObj, this.MapLayer_GroundObj, this.MapLayer_Ground_FLOAT])
            layer.isRenderGroup = true;

        this.OnSizeChg();
        VQScrObserver.addEventListener(VQScrObserver.SIZE_CHG, this.OnSizeChg, this);
        WorldInfoMgr.Ins.addEventListener(WorldEvent.ON_CAMERA_UPDATE, map.OnCameraUpdate, map);
        return camera && windows && mapReady;
    }

    createLayer<T extends DisplayObjectContainer>(name: string, type: Maker<T>, touchEnabled: boolean, parent: DisplayObjectContainer): T {
        const layer = new type();
        layer.name = name;
        layer.touchEnabled = touchEnabled;
        return parent.addChild(layer);
    }

    /** The battle speed has changed. */
    OnFRateSTDUpded(): void {
        for (const layer of this.MapLayer.children.slice().reverse()) if (layer instanceof SpdLayer) layer.OnFRateSTDUpded();
    }

    /** Where the stage is stretched over the whole screen, the game keeps its shape: it is squeezed by as much, in the middle. */
    OnSizeChg(): void {
        const game = this.GameLayer,
            size = VQScreenAdapter.Ins.sizeObj;
        game.x = game.y = 0;
        game.scaleX = game.scaleY = 1;
        game.scrollRect = null;
        if (!size?.relStageHeight || (!Config.IS_XIAOYOUXI && !Config.FULL_FIT)) return;
        const shape = (size.relStageHeight / size.relStageWidth) * (size.displayWidth / size.displayHeight);
        if (Math.abs(1 - shape) <= 0.0005) return;
        const isTall = shape < 1,
            squeeze = isTall ? shape : 1 / shape;
        const band = ((isTall ? size.relStageHeight : size.relStageWidth) * (1 - squeeze)) / 2;
        if (band < 1) return;
        // What flies in from the side or grows over the edge must not be seen beside the game.
        game.scrollRect = new Rectangle(0, 0, size.relStageWidth, size.relStageHeight);
        if (isTall) {
            game.y = size.top || band;
            game.scaleY = squeeze;
        } else {
            game.x = band;
            game.scaleX = squeeze;
        }
    }

    /** The loader shows and hides its bars beside the game; the scene has none. */
    showBanner(_visible: boolean): void {}
}
