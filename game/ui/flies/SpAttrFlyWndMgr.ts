import { CacheClearObj, CacheNew, Ins } from '#core';
import { BurstCollector, SpAttrShowInfo, SpAttrShowMgr } from '#game';

/** Gathers what the hero's special attributes have gained, by their effect id. */
export class SpAttrFlyWndMgr extends BurstCollector {
    static get Ins(): SpAttrFlyWndMgr {
        return Ins(SpAttrFlyWndMgr);
    }

    private changes: Record<number, SpAttrShowInfo> = {};

    cache(effectId: number, change: number, current: number): void {
        if (!change) return;
        let info = this.changes[effectId];
        if (!info) {
            info = this.changes[effectId] = CacheNew(SpAttrShowInfo);
            info.attType = effectId;
            info.changeVal = 0;
        }
        info.changeVal += change;
        info.curVal = current;
        this.restart();
    }

    protected override show(): void {
        SpAttrShowMgr.Ins.ShowSpAttrChange(this.changes);
        // The entries now belong to the display.
        this.changes = {};
        this.timer.stop();
    }

    protected override clear(): void {
        super.clear();
        CacheClearObj(this.changes);
    }
}
