import { Event, getTimer } from '#engine';
import { Ins, MapMgr, Observer, SceneMgr, WorldInfoMgr } from '#core';
import { EVT_RELOGIN, MapPlayerTeam, type MapPlayerBase } from '#game';

const EASE_DT = 500;
const FIRST_DT = 16;

/** The player's own team on the map. The camera goes after its hero. */
export class PlayerMainMgr {
    static get Ins(): PlayerMainMgr {
        return Ins(PlayerMainMgr);
    }

    readonly heroTeam = new MapPlayerTeam();
    private srcX = 0;
    private srcY = 0;
    private dstX = 0;
    private dstY = 0;
    private passTime = EASE_DT;
    private logT = 0;

    constructor() {
        SceneMgr.Ins.Stage?.addEventListener(Event.ENTER_FRAME, this.onFrame, this);
        Observer.addEventListener(EVT_RELOGIN, () => this.heroTeam.Release());
    }

    get hero(): MapPlayerBase {
        return this.heroTeam.hero;
    }

    IsHeroOK(): boolean {
        return !!this.hero.parent && this.hero.visible;
    }

    /** Sends the hero to a point of the world. */
    RunTo(x: number, y: number): void {
        if (this.IsHeroOK() && MapMgr.Ins.IsMapLoaded()) this.hero.RunTo(x, y);
    }

    StopRun(): void {
        this.hero.StopRun();
    }

    /** Puts the team somewhere, and the camera on it at once. */
    SetHeroPos(x: number, y: number): void {
        this.heroTeam.SetTeamPos(x, y);
        this.srcX = this.dstX = this.hero.worldCX;
        this.srcY = this.dstY = this.hero.worldCY;
        this.passTime = EASE_DT;
        WorldInfoMgr.Ins.SetCameraPosC(this.dstX, this.dstY);
    }

    SetHeroDirTo(x: number, y: number): void {
        this.hero.RoleDirTo(x - this.hero.worldX, y - this.hero.worldY);
    }

    private onFrame(): void {
        const now = getTimer(),
            dt = this.logT ? now - this.logT : FIRST_DT;
        this.logT = now;
        this.CameraFollow(dt);
    }

    /** The camera starts fast and comes to rest half a second after the hero. */
    private CameraFollow(dt: number): void {
        if (!this.IsHeroOK()) return;
        const { worldCX: x, worldCY: y } = this.hero,
            world = WorldInfoMgr.Ins;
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
