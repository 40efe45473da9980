import { Ins, Observer, type InBuffer } from '#core';
import { EVT_RELOGIN, VQAttrObserver, type VQItemInfo } from '#game';

/** The set of the player's attributes. */
const PLAYER = 1;

/** The player's attributes and items, as the server last told them. */
export class VQComAttrMgr {
    static get Ins(): VQComAttrMgr {
        return Ins(VQComAttrMgr);
    }

    /** 0 identity, 1 player attributes, 2 items. */
    private readonly sets: Record<number, any>[] = [{}, {}, {}];

    /** Player attributes that are held back, while they are. */
    private lockVal: Record<number, number> | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.lockVal = null;
            for (const set of this.sets) for (const id in set) delete set[id];
        });
    }

    /** @param set without it, wherever the id is found */
    Query<T = number>(id: number, none: T, set?: number): T {
        if (set !== undefined) return this.sets[set][id] ?? none;
        return this.sets.find(s => id in s)?.[id] ?? none;
    }

    /** How much the player has of an attribute or item type. */
    QueryAmount(id: number, none = 0, set?: number): number {
        return Number(this.Query(id, none, set));
    }

    GetItemByType(_type: number, _set = 2): VQItemInfo | null {
        return null;
    }
    GetItemTypeArr(_type: number): VQItemInfo[] {
        return [];
    }
    QueryTypeSet(_pkg: number, _type: number): VQItemInfo[] {
        return [];
    }
    /** A held piece of that equipment type that may be used as material, after the one reserved last. */
    GetReqEquipId(_type: number, _lastId: number): number {
        return 0;
    }
    /** The player holds something that goes after a time. */
    IsHadLTItem(): boolean {
        return false;
    }
    OnLoginEnd(): void {}

    /** Values of a set by id. Who writes here tells nobody. */
    QueryDataSet(set: number): Record<number, any> {
        return this.sets[set];
    }

    /** While set, changes of the player's attributes wait; then all of them take effect. */
    setLock(on: boolean): void {
        const held = this.lockVal;
        this.lockVal = on ? (held ?? {}) : null;
        if (!on) for (const [id, value] of Object.entries(held ?? {})) this.Update(Number(id), value, PLAYER);
    }

    Update(id: number, value: number, set: number): void {
        if (this.lockVal && set === PLAYER) {
            this.lockVal[id] = value;
            return;
        }
        this.sets[set][id] = value;
        VQAttrObserver.dispatchEvent(id);
    }

    AddItem(_uid: number, _type: number, _count: number, _time = 0): VQItemInfo | null {
        return null;
    }
    DelItem(_uid: number): void {}
    UpdateItem(_uid: number, _attr: number, _value: number): void {}
    ParseUnstackableItems(_r: InBuffer): void {}
    /** The type of the items read, if they are of one. */
    ParseUnstackableItems1(_r: InBuffer): number {
        return 0;
    }

    /** A held item by its own id. */
    QueryItem(_uid: number): VQItemInfo | null {
        return null;
    }

    /** Battle value of the team. */
    GetBv(): number {
        return 0;
    }
}
