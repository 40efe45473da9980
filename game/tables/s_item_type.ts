import { Ins } from '#core';

/** Everything that can be owned. */
export class s_item_type {
    static get Ins(): s_item_type { return Ins(s_item_type); }

    CanFastBuy(_id: number): boolean { return false; }
    IsValid(_id: number): boolean { return false; }
}
