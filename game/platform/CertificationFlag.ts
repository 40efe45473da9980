import { Ins } from '#core';
import { CertificationMgr, EVT_ACHIEVE_PROGRESS, FLAG, FlagBase, type FlagTriggers } from '#game';

/** The gift for the certification waits. */
export class CertificationFlag extends FlagBase {
    static get Ins(): CertificationFlag {
        return Ins(CertificationFlag);
    }

    override flagID = FLAG.certification;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_ACHIEVE_PROGRESS] };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(CertificationMgr.Ins.canGet());
    }
}
