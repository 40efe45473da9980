import { Ins, type InBuffer } from '#core';

/** Other players' achievements, as they show them. @stub character */
export class UserInfoMgr {
    static get Ins(): UserInfoMgr {
        return Ins(UserInfoMgr);
    }

    ParseUserPriviegeInfo(_r: InBuffer): void {}
}
