import { Ins } from '#core';

/** Red dots of the god mercenaries' growth. */
export class GMUpFlag {
    static get Ins(): GMUpFlag {
        return Ins(GMUpFlag);
    }

    /** @stub red_dots */
    GetStarUpFlag(_kind: number): boolean {
        return false;
    }
}
