import { Ins } from '#core';

/** Sign-in with an account of our own. */
export class WndRegister {
    static get Ins(): WndRegister { return Ins(WndRegister); }

    /** Remembers the account on this device. */
    DoSetCache(): void {}
}
