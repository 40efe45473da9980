import type { WindowSkin } from '#core';
import { WndBase } from '#game';

/** One of several controllers that share a skin, see `WndSet`. */
export class UISubBase<S> extends WndBase<S> {
    /** The controller that has the skin. */
    parentUIC: WndBase<any> | null = null;

    override get curSkin(): WindowSkin<S> | null {
        return this.parentUIC?.curSkin ?? null;
    }

    override GetCurSkinF(): WindowSkin<S> | null {
        return this.parentUIC?.GetCurSkinF() ?? null;
    }

    override setCurState(...state: Parameters<WndBase<S>['setCurState']>): void {
        this.parentUIC?.setCurState(...state);
    }

    override IsSkinShow(): boolean {
        return !!this.parentUIC?.IsSkinShow();
    }
}
