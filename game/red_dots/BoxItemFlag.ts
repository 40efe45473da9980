import { Ins } from '#core';

/** Red dot of boxes that the player has not looked at. */
export class BoxItemFlag {
    static get Ins(): BoxItemFlag {
        return Ins(BoxItemFlag);
    }

    /** @stub red_dots */
    OnBoxAdded(): void {}

    /** @stub red_dots */
    OnBoxChecked(): void {}
}
