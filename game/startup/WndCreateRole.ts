import { Ins } from '#core';

/** A new player makes his role. */
export class WndCreateRole {
    static get Ins(): WndCreateRole { return Ins(WndCreateRole); }

    CheckOpen(_open: boolean): void {}
}
