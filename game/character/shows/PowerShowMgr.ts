import { Ins } from '#core';
import { GainShow } from '#game';

/** Shows what the team's battle power has gained. */
export class PowerShowMgr extends GainShow {
    static get Ins(): PowerShowMgr {
        return Ins(PowerShowMgr);
    }

    protected readonly showSkin = 'PowerShow';
    protected readonly effect = 'zdl';

    /** False for what isn't a gain. */
    ShowPowerAdded(total: number, gain: number, _flag?: boolean): boolean {
        return this.showGain(total, gain);
    }
}
