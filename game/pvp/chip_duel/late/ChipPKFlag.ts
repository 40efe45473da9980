import { Ins } from '#core';
import { ATTR, EVT_ACTIVITY_MAPS, EVT_CHIP_PK, EVT_CHIP_PK_LOG, FLAG, FlagBase, MINUTE_MS, type FlagTriggers } from '#game';
import { CHIP_LOG, ChipPKMgr } from '#late';

/** Keys of the red dot; under `logs` follows a `CHIP_LOG`. */
export const CHIP_DOT = { fight: 1, logs: 2 };

/** A free duel is left, or lost chips can be taken back. */
export class ChipPKFlag extends FlagBase {
    static get Ins(): ChipPKFlag {
        return Ins(ChipPKFlag);
    }

    override flagID = FLAG.chipPK;

    protected override triggers(): FlagTriggers {
        // The duels rest for some hours.
        return { attrs: [ATTR.level], events: [EVT_CHIP_PK, EVT_CHIP_PK_LOG, EVT_ACTIVITY_MAPS], every: MINUTE_MS };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(ChipPKMgr.Ins.canFightFree(), CHIP_DOT.fight);
        this.Set(ChipPKMgr.Ins.canRetakeAny(), CHIP_DOT.logs, CHIP_LOG.defences);
    }
}
