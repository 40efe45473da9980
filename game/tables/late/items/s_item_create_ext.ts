import { Ins } from '#core';
import { s_item_create_base } from '#game';

/** More recipes of the same form. */
export class s_item_create_ext extends s_item_create_base {
    static get Ins(): s_item_create_ext {
        return Ins(s_item_create_ext);
    }
}
