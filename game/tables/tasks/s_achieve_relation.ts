/*
 * Maps an achievement type to its card type through a direct row lookup, with 0 as the answer for
 * a type without a row.
 */
import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_achieve_relation_item extends RowOf({ achieveType: 0, cardType: 0 }) {}

/** The card that an achievement type is about. */
export class s_achieve_relation extends TableOf(s_achieve_relation_item) {
    static get Ins(): s_achieve_relation {
        return Ins(s_achieve_relation);
    }

    QueryData(achieveType: number): number {
        return this.at(achieveType)?.cardType ?? 0;
    }
}
