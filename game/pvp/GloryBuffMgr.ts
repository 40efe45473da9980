import { Ins } from '#core';

/** The team buffs of the glory ladder. */
export class GloryBuffMgr {
    static get Ins(): GloryBuffMgr {
        return Ins(GloryBuffMgr);
    }

    /** @stub pvp */
    readonly curBuffState: number = 0;
}
