import { Ins } from '#core';

/** Items whose use costs another item. */
export class s_item_use_cost {
    static get Ins(): s_item_use_cost { return Ins(s_item_use_cost); }

    Query(_itemType: number): { showSwapSettle: number } | undefined { return undefined; }
}
