import { i64, Ins, MsgRecord, Observer, u32, u8 } from '#core';
import { BitTest64, EVT_FREE_VIP, EVT_RELOGIN, ui, VIP_TAB, WND } from '#game';

/** The free VIP level with its experience. */
export class FreeVipLevelInfo extends MsgRecord({ u8VipLevel: u8, u32Exp: u32 }) {}

/** The highest level whose gift was taken, and a bit for each daily gift taken. */
export class FreeVipGiftInfo extends MsgRecord({ u8GetLevel: u8, nDailyGiftFlag: i64 }) {}

/** The VIP levels that are reached without paying. */
export class FreeVipMgr {
    static get Ins(): FreeVipMgr {
        return Ins(FreeVipMgr);
    }

    private level: FreeVipLevelInfo | null = null;
    private gifts: FreeVipGiftInfo | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.level = this.gifts = null));
    }

    SetLevelInfo(info: FreeVipLevelInfo): void {
        this.level = info;
        Observer.dispatchEvent(EVT_FREE_VIP);
    }

    SetGiftInfo(info: FreeVipGiftInfo): void {
        this.gifts = info;
        Observer.dispatchEvent(EVT_FREE_VIP);
    }

    GetLevelInfo(): FreeVipLevelInfo | null {
        return this.level;
    }

    GetLevel(): number {
        return this.level?.u8VipLevel ?? 0;
    }

    GetGiftInfo(): FreeVipGiftInfo | null {
        return this.gifts;
    }

    /** Whether the daily gift of a level was taken today. */
    GetIsGotFlag(index: number): boolean {
        return BitTest64(this.gifts?.nDailyGiftFlag ?? 0, index);
    }

    /** A payment has raised the paid VIP level. */
    upSvip(): void {
        ui.openFor(WND.vipLevelUp, VIP_TAB.paid);
    }
}
