import { Ins } from '#core';

/** The voyages of the exploration. */
export class GodExploreMgr {
    static get Ins(): GodExploreMgr {
        return Ins(GodExploreMgr);
    }

    /** @stub copies */
    getVoyaInfo(): { nPrivilegeLev: number } | null {
        return null;
    }

    /** Asks the player first if these points would pass the cap. @stub copies */
    checkVoyagePoint(_points: number, goOn: () => void): void {
        goOn();
    }
}
