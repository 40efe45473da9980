import { Ins } from '#core';
import { entryAt, MARRIAGE_TRANSFER_COSTS } from '#game';

/** The player's marriage. @stub social */
export class MarriageMgr {
    static get Ins(): MarriageMgr {
        return Ins(MarriageMgr);
    }

    private readonly info = { buyedTransferCount: 0, transferLftCount: 0 };

    getInfo() {
        return this.info;
    }

    /** Price of one more transfer. */
    getTransferCost(): number {
        return entryAt(MARRIAGE_TRANSFER_COSTS, this.info.buyedTransferCount);
    }

    queryMateInfo(): void {}
}
