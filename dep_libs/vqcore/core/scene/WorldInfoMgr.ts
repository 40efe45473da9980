import { EventDispatcher, type Stage } from '#engine';
import { Config, getScreenHeight, getScreenWidth, Ins, Rect, SceneMgr, VQScrObserver } from '#core';

export const WorldEvent = {
    /** The shown part of the world has changed. */
    ON_CAMERA_UPDATE: 'world_upd',
} as const;

const STEP = 0.01;

/**
 * The one camera, and every way from one kind of coordinates to another: of the world (pixels of the map), of the screen
 * (the game layer's), of the camera (from its corner) and of the stage (touches).
 */
export class WorldInfoMgr extends EventDispatcher {
    static get Ins(): WorldInfoMgr {
        return Ins(WorldInfoMgr);
    }

    gameScale = 1;
    readonly worldRect = new Rect();
    readonly cameraRect = new Rect();
    readonly cameraRectFin = new Rect();
    /** The camera's middle as it was asked for; the edge of the world may keep the camera off it. */
    private readonly middle = { x: 0, y: 0 };
    readonly shakeOffPoint = { x: 0, y: 0 };
    /** The camera's corner as last announced, less the band above the map. */
    readonly lazyShowPt = { x: 0, y: 0 };

    Init(_stage: Stage): boolean {
        this.ResetCamera(false);
        VQScrObserver.addEventListener(VQScrObserver.SIZE_CHG, () => this.ResetCamera(true));
        return true;
    }

    /** Fits the camera to the stage; its middle stays. */
    ResetCamera(announce: boolean): void {
        const camera = this.cameraRect,
            w = getScreenWidth(),
            h = getScreenHeight() - (Config.CAMERA_OFF_H || 0);
        camera.Reset(this.middle.x - w / 2, this.middle.y - h / 2, w, h);
        if (announce) this.SetCameraPos(camera.x, camera.y, true);
    }

    SetWorldRect(x: number, y: number, w: number, h: number): void {
        this.worldRect.Reset(x, y, w, h);
    }

    /** Moves the camera's corner, as far as the world reaches. @param force announces it even when nothing moved */
    SetCameraPos(x: number, y: number, force = false): void {
        const camera = this.cameraRect,
            world = this.worldRect;
        this.middle.x = x + camera.width / 2;
        this.middle.y = y + camera.height / 2;
        x = Math.max(Math.min(x, world.right - camera.width), world.left);
        y = Math.max(Math.min(y, world.bottom - camera.height), world.top);
        if (!force && Math.abs(camera.x - x) < STEP && Math.abs(camera.y - y) < STEP) return;
        camera.x = x;
        camera.y = y;
        this.show(force);
    }

    /** Moves the camera's middle. */
    SetCameraPosC(x: number, y: number): void {
        this.SetCameraPos(x - (this.CameraW >> 1), y - (this.CameraH >> 1));
    }

    /** Puts the camera on whole pixels. */
    FixedCamera(): void {
        const camera = this.cameraRect;
        camera.x |= 0;
        camera.y |= 0;
        this.show(false);
    }

    SetShakeOffset(x: number, y: number): void {
        const shake = this.shakeOffPoint;
        if (Math.abs(shake.x - x) < STEP && Math.abs(shake.y - y) < STEP) return;
        shake.x = x;
        shake.y = y;
        this.dispatchEventWith(WorldEvent.ON_CAMERA_UPDATE);
    }

    /** Without the shake. To be read only. */
    GetCameraRect(): Rect {
        return this.cameraRect;
    }

    /** What is shown, shake included; each call writes the same rectangle anew. */
    GetCameraRectFin(): Rect {
        const { x, y, width, height } = this.cameraRect,
            shake = this.shakeOffPoint;
        this.cameraRectFin.Reset(x + shake.x, y + shake.y, width, height);
        return this.cameraRectFin;
    }

    GetWorldRect(): Rect {
        return this.worldRect;
    }

    get CameraW(): number {
        return this.cameraRect.width;
    }
    get CameraH(): number {
        return this.cameraRect.height;
    }

    UpdScale(scale: number): void {
        this.gameScale = scale;
    }

    WorldToScr_X(x: number): number {
        return x - this.shownX;
    }
    WorldToScr_Y(y: number): number {
        return y - this.shownY;
    }
    ScrToWorld_X(x: number): number {
        return this.shownX + x;
    }
    ScrToWorld_Y(y: number): number {
        return this.shownY + y;
    }
    CmToWorld_X(x: number): number {
        return this.cameraRect.x + this.shakeOffPoint.x + x;
    }
    CmToWorld_Y(y: number): number {
        return this.cameraRect.y + this.shakeOffPoint.y + y;
    }

    // Touches come in stage coordinates; on tall screens the game layer is squeezed and stands a little off the edge.

    StageToWorld_X(x: number): number {
        const layer = SceneMgr.Ins.GameLayer;
        return ((this.shownX + (x - layer.x) / layer.scaleX) / this.gameScale + 0.5) | 0;
    }

    StageToWorld_Y(y: number): number {
        const layer = SceneMgr.Ins.GameLayer;
        return ((this.shownY + (y - layer.y) / layer.scaleY) / this.gameScale + 0.5) | 0;
    }

    private get shownX(): number {
        return this.lazyShowPt.x + this.shakeOffPoint.x;
    }
    private get shownY(): number {
        return this.lazyShowPt.y + this.shakeOffPoint.y;
    }

    private show(force: boolean): void {
        const { x } = this.cameraRect,
            y = this.cameraRect.y - (Config.CAMERA_OFFY || 0),
            shown = this.lazyShowPt;
        if (!force && Math.abs(shown.x - x) < STEP && Math.abs(shown.y - y) < STEP) return;
        shown.x = x;
        shown.y = y;
        this.dispatchEventWith(WorldEvent.ON_CAMERA_UPDATE);
    }
}
