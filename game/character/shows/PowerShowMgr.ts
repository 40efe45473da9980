import { Ins } from '#core';
import { GainShow, UIFlyWndMgr } from '#game';

/** Shows what the team's battle power has gained. */
export class PowerShowMgr extends GainShow {
    static get Ins(): PowerShowMgr {
        return Ins(PowerShowMgr);
    }

    protected readonly showSkin = 'PowerShow';
    protected readonly effect = 'zdl';

    /** False for what isn't a gain, and while a window keeps gains off. */
    ShowPowerAdded(total: number, gain: number, _flag?: boolean): boolean {
        return !UIFlyWndMgr.Ins.holdsGains && this.showGain(total, gain);
    }
}
