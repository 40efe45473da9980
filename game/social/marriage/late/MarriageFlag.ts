import { Ins } from '#core';
import { ATTR, EVT_MARRIAGE, FLAG, FlagBase, type FlagTriggers } from '#game';
import { MarriageMgr, RECEIVE, TRANSFER } from '#late';

/** Keys of the marriage's dot. */
export const MARRIAGE_DOT = { transfer: 1, receive: 2 } as const;

/** The player can give experience to his spouse, or receive some. */
export class MarriageFlag extends FlagBase {
    static get Ins(): MarriageFlag {
        return Ins(MarriageFlag);
    }

    override flagID = FLAG.marriage;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_MARRIAGE] };
    }

    override UpdateOp(): void {
        this.Set(MarriageMgr.Ins.getTransferState() === TRANSFER.ready, MARRIAGE_DOT.transfer);
        this.Set(MarriageMgr.Ins.getRecvState() === RECEIVE.ready, MARRIAGE_DOT.receive);
    }
}
