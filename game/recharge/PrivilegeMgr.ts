import { Ins } from '#core';
import { ui } from '#game';

/** The player's privilege cards. @stub recharge */
export class PrivilegeMgr {
    static get Ins(): PrivilegeMgr {
        return Ins(PrivilegeMgr);
    }

    /** A parameter of the cards that the player owns; 0 without one. */
    GetParam(_id: number): number {
        return 0;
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

    /** @stub recharge */
    openWndByPrivilegeCard(_cardType: number): void {
        ui.tellNotOpen();
    }
}
