import { Ins } from '#core';

/** Holds what must lie above the windows. */
export class WndTopLayer1 {
    static get Ins(): WndTopLayer1 { return Ins(WndTopLayer1); }

    openFor(): void {}
}
