import { Ins } from '#core';

/** Red dots of the god mercenaries' equipment. */
export class GMSuitFlag {
    static get Ins(): GMSuitFlag {
        return Ins(GMSuitFlag);
    }

    /** @stub red_dots */
    GetFlag(): boolean {
        return false;
    }

    /** @stub red_dots */
    GetBagFlag(_cardId: number): boolean {
        return false;
    }

    /** @stub red_dots */
    GetCardFlag(_cardId: number): boolean {
        return false;
    }
}
