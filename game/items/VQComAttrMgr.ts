import { Ins, type InBuffer } from '#core';
import type { VQItemInfo } from '#game';

/** The player's attributes and items, as the server last told them. */
export class VQComAttrMgr {
    static get Ins(): VQComAttrMgr { return Ins(VQComAttrMgr); }

    Query<T = number>(_attr: number, none: T, _set = 0): T {
        return none;
    }

    /** Values of a set by id: 0 identity, 1 player attributes, 2 items. */
    QueryDataSet(_set: number): Record<number, any> { return {}; }
    Update(_id: number, _value: number, _set: number): void {}
    AddItem(_uid: number, _type: number, _count: number, _time = 0): VQItemInfo | null { return null; }
    DelItem(_uid: number): void {}
    UpdateItem(_uid: number, _attr: number, _value: number): void {}
    ParseUnstackableItems(_r: InBuffer): void {}
    /** The type of the items read, if they are of one. */
    ParseUnstackableItems1(_r: InBuffer): number { return 0; }

    /** How much the player has of an item type. */
    QueryAmount(_type: number, none = 0, _set = 2): number { return none; }
    /** A held item by its own id. */
    QueryItem(_uid: number): VQItemInfo | null { return null; }
}
