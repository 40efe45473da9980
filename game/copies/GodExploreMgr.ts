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
}
