import { Ins } from '#core';
import { AttrFlyWndMgr, BurstCollector, PowerShowMgr, VQCardInfoMgr, VQComAttrMgr } from '#game';

/** Shows how the battle value has risen, after the attributes have been shown. */
export class BattleFlyWndMgr extends BurstCollector {
    static get Ins(): BattleFlyWndMgr {
        return Ins(BattleFlyWndMgr);
    }

    /** The battle value last shown. */
    private teamDataCache = 0;

    cache(value: number, _newTotal: number, show: boolean): void {
        if (!value || !show) return;
        if (!this.teamDataCache) this.teamDataCache = value;
        else if (value !== this.teamDataCache) this.restart();
    }

    protected override show(): void {
        if (VQCardInfoMgr.Ins.willShowAttrFly || AttrFlyWndMgr.Ins.isPlaying()) return;
        const value = VQComAttrMgr.Ins.GetBv(),
            gain = value - this.teamDataCache;
        if (gain) {
            PowerShowMgr.Ins.ShowPowerAdded(value, gain, true);
            this.teamDataCache = value;
        }
        this.timer.stop();
    }

    protected override clear(): void {
        super.clear();
        this.teamDataCache = 0;
    }
}
