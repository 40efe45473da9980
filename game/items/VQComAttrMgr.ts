import { Ins, type InBuffer } from '#core';
import type { VQItemInfo } from '#game';

/** The player's attributes and items, as the server last told them. */
export class VQComAttrMgr {
    static get Ins(): VQComAttrMgr { return Ins(VQComAttrMgr); }

    /** @param set 0 identity, 1 player attributes, 2 items; without it, wherever the id is found */
    Query<T = number>(_id: number, none: T, _set?: number): T {
        return none;
    }

    /** How much the player has of an attribute or item type. */
    QueryAmount(_id: number, none = 0, _set?: number): number { return none; }
    GetItemByType(_type: number, _set = 2): VQItemInfo | null { return null; }
    GetItemTypeArr(_type: number): VQItemInfo[] { return []; }
    QueryTypeSet(_pkg: number, _type: number): VQItemInfo[] { return []; }
    /** A held piece of that equipment type that may be used as material, after the one reserved last. */
    GetReqEquipId(_type: number, _lastId: number): number { return 0; }

    /** Values of a set by id: 0 identity, 1 player attributes, 2 items. */
    QueryDataSet(_set: number): Record<number, any> { return {}; }
    Update(_id: number, _value: number, _set: number): void {}
    AddItem(_uid: number, _type: number, _count: number, _time = 0): VQItemInfo | null { return null; }
    DelItem(_uid: number): void {}
    UpdateItem(_uid: number, _attr: number, _value: number): void {}
    ParseUnstackableItems(_r: InBuffer): void {}
    /** The type of the items read, if they are of one. */
    ParseUnstackableItems1(_r: InBuffer): number { return 0; }

    /** A held item by its own id. */
    QueryItem(_uid: number): VQItemInfo | null { return null; }
}
