import { Ins } from '#core';

/** The VIP levels that are reached without paying. @stub recharge */
export class FreeVipMgr {
    static get Ins(): FreeVipMgr {
        return Ins(FreeVipMgr);
    }

    GetLevel(): number {
        return this.GetLevelInfo()?.u8VipLevel ?? 0;
    }

    GetLevelInfo(): { u8VipLevel: number } | null {
        return null;
    }
}
