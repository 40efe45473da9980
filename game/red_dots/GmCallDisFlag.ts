import { Ins } from '#core';

/** The red dot of the calls' discount. @stub red_dots */
export class GmCallDisFlag {
    static get Ins(): GmCallDisFlag {
        return Ins(GmCallDisFlag);
    }

    /** The player has seen the discount list. */
    HasLook = false;
}
