import { Ins } from '#core';

/** The experience ball, which stores what the player can't use yet. @stub character */
export class ExpBallMgr {
    static get Ins(): ExpBallMgr {
        return Ins(ExpBallMgr);
    }

    init(): void {}
}
