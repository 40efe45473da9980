import { Ins } from '#core';

/** The faces that the player may wear. @stub character */
export class FaceMgr {
    static get Ins(): FaceMgr {
        return Ins(FaceMgr);
    }

    CheckOn(_cardType: number): boolean {
        return false;
    }
}
