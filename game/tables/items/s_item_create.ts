import { Ins } from '#core';
import { s_item_create_base } from '#game';

/** The recipes of the compose windows. */
export class s_item_create extends s_item_create_base {
    static get Ins(): s_item_create {
        return Ins(s_item_create);
    }
}
