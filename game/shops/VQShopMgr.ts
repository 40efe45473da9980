import { Ins } from '#core';
import type { VQShop } from '#game';

/** All open shops. */
export class VQShopMgr {
    static get Ins(): VQShopMgr {
        return Ins(VQShopMgr);
    }

    LockShopForMsg(_type: number): void {}
    UnLockShopForMsg(): void {}
    GetShopTypeByMsgLock(): number {
        return 0;
    }
    GetShopByMsgLock(): VQShop | null {
        return null;
    }
    GetShopByType(_type: number): VQShop | null {
        return null;
    }
    GetAllShops(): Map<number, VQShop> {
        return new Map();
    }
    CreateShop(_type: number, _start = 0, _end = 0, _refresh = 0, _resets = 0): void {}
    RefreShop(_type: number, _start = 0, _end = 0, _refresh = 0, _resets = 0): void {}
    DeleteShop(_type: number): void {}
    SetGlobalTime(_type: number, _begin: number, _end: number): void {}
    UpdGlobalBuy(_good: number, _bought: number, _maximum: number): void {}
    UpdGlobalBuyEx(_good: number, _bought: number): void {}

    /** Seconds until a shop closes. */
    getLeftTime(_type: number): number {
        return 0;
    }

    OnLoginEnd(): void {}
}
