import { Ins } from '#core';

/** The activities that the server has announced. */
export class BsnsSerInfoMgr {
    static get Ins(): BsnsSerInfoMgr { return Ins(BsnsSerInfoMgr); }

    /** Days since the server's opening, which was day 1. */
    OpenDay = 0;
}
