import { Ins } from '#core';

/** The player's attributes and items, as the server last told them. */
export class VQComAttrMgr {
    static get Ins(): VQComAttrMgr { return Ins(VQComAttrMgr); }

    Query<T = number>(_attr: number, none: T, _set = 0): T {
        return none;
    }
}
