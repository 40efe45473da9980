import { Ins } from '#core';

/** Red dots of the privilege cards. */
export class PrivilegeFlag {
    static get Ins(): PrivilegeFlag {
        return Ins(PrivilegeFlag);
    }

    /** @stub recharge */
    readonly card1and3Flag: boolean = false;

    /** @stub recharge */
    readonly card1and4andDailyGiftFlag: boolean = false;

    /** @stub recharge */
    readonly card3andGetFlag: boolean = false;
}
