import { Ins } from '#core';

/** The roles of a battle. @stub battle */
export class RoleMgr {
    static get Ins(): RoleMgr {
        return Ins(RoleMgr);
    }
    GetCampDir(camp: number): number {
        return camp === 1 ? 17 : 34;
    }
}
