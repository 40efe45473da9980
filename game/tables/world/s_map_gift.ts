import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_map_gift_item extends RowOf({
    id: 0,
    /** 1: pets can be caught there. */
    kind: 0,
    mapId: 0,
    giftId: 0,
}) {}

/** Special gifts of maps. */
export class s_map_gift extends TableOf(s_map_gift_item) {
    static get Ins(): s_map_gift {
        return Ins(s_map_gift);
    }

    private readonly kinds = this.rowBy('kind', 'mapId');

    queryBy(kind: number, mapId: number): s_map_gift_item | undefined {
        return this.view(this.kinds[kind]?.[mapId]);
    }
}
