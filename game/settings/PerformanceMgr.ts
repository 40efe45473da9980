import { Event } from '#engine';
import { GetTime, Ins, SceneMgr } from '#core';
import { CARD_KIND, GameSettingTmp, MINUTE_MS } from '#game';

/** Looks that slow devices do without. */
export const SPARED_LOOKS = [CARD_KIND.wing, CARD_KIND.talisman, CARD_KIND.title];
const PROBE_DT = MINUTE_MS;
const SLOW_FPS = 10;
/** No frame takes this long: the page was in the background. */
const ABSENCE_MS = 2000;

/** Counts frames for a minute after the login, and spares a slow device some of the display. */
export class PerformanceMgr {
    static get Ins(): PerformanceMgr {
        return Ins(PerformanceMgr);
    }

    private frameCount = 0;
    private totalTime = 0;
    private lastTime = 0;

    StartToLsn(): void {
        this.frameCount = this.totalTime = this.lastTime = 0;
        SceneMgr.Ins.Stage?.addEventListener(Event.ENTER_FRAME, this.onFrame, this);
    }

    /** Ends the count and acts on it, once. */
    EndToLsn(): void {
        this.Clear();
        const slow = this.frameCount > 0 && (1000 * this.frameCount) / this.totalTime <= SLOW_FPS;
        this.frameCount = this.totalTime = 0;
        if (!slow) return;
        // Changes that the player is just making are neither saved nor lost.
        const settings = new GameSettingTmp();
        settings.Reset();
        for (const it of [settings, GameSettingTmp.Ins]) for (const kind of SPARED_LOOKS) it.SetCardSS(kind, true);
        settings.SaveToSer();
    }

    Clear(): void {
        SceneMgr.Ins.Stage?.removeEventListener(Event.ENTER_FRAME, this.onFrame, this);
    }

    private onFrame(): void {
        const now = GetTime();
        const dt = now - this.lastTime;
        if (this.lastTime && dt < ABSENCE_MS) {
            this.frameCount++;
            this.totalTime += dt;
        }
        this.lastTime = now;
        if (this.totalTime > PROBE_DT) this.EndToLsn();
    }
}
