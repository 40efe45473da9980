import type { DisplayObjectContainer } from '#engine';
import { Ins } from '#core';

/** Short floating messages. */
export class UIFlyWndMgr {
    static get Ins(): UIFlyWndMgr { return Ins(UIFlyWndMgr); }

    openErrorTipWindow(_text: string): void {
    }

    openErrorTipWindow2(_id: number, ..._args: unknown[]): void {
    }

    openSuccessTipWindow(_text: string): void {
    }

    openSuccessTipWindow2(_id: number, ..._args: unknown[]): void {
    }

    openGetItemWindow(_itemType: number, _count = 1): void {
    }

    Init(_layer: DisplayObjectContainer): void {}
}
