import { Ins } from '#core';
import { entryAt, MARRIAGE_TRANSFER_COSTS } from '#game';

/** The player's marriage. @stub social */
export class MarriageMgr {
    static get Ins(): MarriageMgr {
        return Ins(MarriageMgr);
    }

    private readonly info = { buyedTransferCount: 0, transferLftCount: 0, ringLev: 0, getMarryDesc: () => '' };

    getInfo() {
        return this.info;
    }

    /** Price of one more transfer. */
    getTransferCost(): number {
        return entryAt(MARRIAGE_TRANSFER_COSTS, this.info.buyedTransferCount);
    }

    /** The spouse's player id, 0 without one. */
    getIdMate(): number {
        return 0;
    }

    isMarried(): boolean {
        return false;
    }

    /** The ring's package is bought. */
    isBuyed(): boolean {
        return false;
    }

    getRingItem(_ringLev: number): number {
        return 0;
    }

    askDivorce(): void {}

    queryMateInfo(): void {}

    /** The player has just looked for a spouse in the chat. */
    setBrdTime(_seconds: number): void {}
}
