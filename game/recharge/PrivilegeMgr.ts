import { Ins } from '#core';

/** The player's privilege cards. @stub recharge */
export class PrivilegeMgr {
    static get Ins(): PrivilegeMgr {
        return Ins(PrivilegeMgr);
    }

    HasPrivilegeCard(_cardType: number): boolean {
        return false;
    }

    /** @stub recharge */
    HasHasPrivilege(_kind: number): boolean {
        return false;
    }

    /** @stub recharge */
    WeekCardIsCanRecharge(): boolean {
        return false;
    }
}
