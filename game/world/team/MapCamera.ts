import { WorldInfoMgr, type WorldObject } from '#core';

const EASE_DT = 500;

/** Keeps the camera on somebody: it starts fast and comes to rest half a second after him. */
export class MapCamera {
    private srcX = 0;
    private srcY = 0;
    private dstX = 0;
    private dstY = 0;
    private passTime = EASE_DT;

    jumpTo({ worldCX: x, worldCY: y }: WorldObject): void {
        this.srcX = this.dstX = x;
        this.srcY = this.dstY = y;
        this.passTime = EASE_DT;
        WorldInfoMgr.Ins.SetCameraPosC(x, y);
    }

    follow({ worldCX: x, worldCY: y }: WorldObject, dt: number): void {
        const world = WorldInfoMgr.Ins;
        if (Math.abs(x - this.dstX) >= 1 || Math.abs(y - this.dstY) >= 1) {
            const camera = world.GetCameraRect();
            this.srcX = camera.centerX;
            this.srcY = camera.centerY;
            this.dstX = x;
            this.dstY = y;
            this.passTime = 0;
        }
        if (this.passTime >= EASE_DT) return;
        this.passTime += dt;
        const rate = this.passTime >= EASE_DT ? 1 : Math.sin(((Math.PI / 2) * this.passTime) / EASE_DT);
        world.SetCameraPosC(this.srcX + (this.dstX - this.srcX) * rate, this.srcY + (this.dstY - this.srcY) * rate);
    }
}
