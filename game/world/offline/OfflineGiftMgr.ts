import { Ins } from '#core';

/** What the team gains while the player is idle. */
export class OfflineGiftMgr {
    static get Ins(): OfflineGiftMgr {
        return Ins(OfflineGiftMgr);
    }

    /** @stub world */
    readonly total_idle_time: number = 0;

    /** @stub world */
    isOpen(_showTip = false): boolean {
        return false;
    }

    /** @stub world */
    canGet(_showTip = false): boolean {
        return false;
    }

    /** @stub world */
    reqGetGift(): boolean {
        return false;
    }

    /** @stub world */
    getMaxOfflineTime(): number {
        return 0;
    }

    /** @stub world */
    getEntryShow(): { btn: string; show_db: string } {
        return { btn: '', show_db: '' };
    }

    /** @stub world */
    checkMaxTip(): void {}

    /** @stub world */
    isOfflineItem(_itemType: number): boolean {
        return false;
    }

    /** @stub world */
    setCurrAwardsInfo(_gains: object): void {}

    /** @stub world */
    openOffline(_type: number): void {}
}
