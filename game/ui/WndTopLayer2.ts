import { Ins } from '#core';

/** Holds what must lie above everything. */
export class WndTopLayer2 {
    static get Ins(): WndTopLayer2 { return Ins(WndTopLayer2); }

    openFor(): void {}
}
