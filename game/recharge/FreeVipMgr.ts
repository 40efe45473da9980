import { Ins } from '#core';

/** The VIP levels that are reached without paying. @stub recharge */
export class FreeVipMgr {
    static get Ins(): FreeVipMgr {
        return Ins(FreeVipMgr);
    }

    GetLevelInfo(): { u8VipLevel: number } | null {
        return null;
    }
}
