import { Ins } from '#core';

/** The player's privilege cards. */
export class PrivilegeMgr {
    static get Ins(): PrivilegeMgr {
        return Ins(PrivilegeMgr);
    }

    HasPrivilegeCard(_cardType: number): boolean {
        return false;
    }
}
