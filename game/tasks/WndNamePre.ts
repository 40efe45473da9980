import { Ins } from '#core';

/** A new player gives his role a name. */
export class WndNamePre {
    static get Ins(): WndNamePre { return Ins(WndNamePre); }

    CheckOpen(): void {}
}
