import { Ins } from '#core';

/** The super-VIP service of the player's server group. @stub recharge */
export class SuperVipFlag {
    static get Ins(): SuperVipFlag {
        return Ins(SuperVipFlag);
    }

    getGsCode(): number {
        return 0;
    }
}
