import { Ins } from '#core';

/** Floating numbers. */
export class DigitalShowManager {
    static get Ins(): DigitalShowManager { return Ins(DigitalShowManager); }

    Load(): void {}
}
