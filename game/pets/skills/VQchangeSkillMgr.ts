import { Ins, many, Observer, u32, u8, type InBuffer } from '#core';
import { EVT_RELOGIN } from '#game';

/** Washed skills of pets that are not kept yet. */
export class VQchangeSkillMgr {
    static get Ins(): VQchangeSkillMgr {
        return Ins(VQchangeSkillMgr);
    }

    private readonly washed = new Map<number, number[]>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.washed.clear());
    }

    /** One pet's list; an empty one says that nothing waits. */
    parseList(r: InBuffer): void {
        this.washed.set(r.popInt64(), many(u8, u32).read(r));
    }

    GetSkillArr(uid: number): readonly number[] {
        return this.washed.get(uid) ?? [];
    }
}
