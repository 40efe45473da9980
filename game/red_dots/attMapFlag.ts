import { Ins } from '#core';

/** Red dots of the activity maps. */
export class attMapFlag {
    static get Ins(): attMapFlag {
        return Ins(attMapFlag);
    }

    Notify(): void {}

    /** @stub red_dots */
    onLoginFlag(): void {}

    /** @stub red_dots */
    readonly PetLoginFlag: boolean = false;
}
