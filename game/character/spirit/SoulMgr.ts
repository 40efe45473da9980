import { Ins, Observer } from '#core';
import {
    addAttrs,
    EVT_RELOGIN,
    EVT_SPIRIT_LEVEL,
    EVT_SPIRIT_SLOTS,
    s_battle_power,
    s_spirit,
    s_spirit_unlock,
    SOUL_POS_NUM,
    type AttrObj,
} from '#game';

export const SPIRIT_ATTR = { level: 1, exp: 2, unlock: 3 } as const;

// Slots open in the order of their codes, so the code of the last one opened names all that are open.
export const spiritSlotCode = (level: number, slot: number): number => 10 * level + slot;
export const spiritSlotOf = (code: number) => ({ level: Math.floor(code / 10), slot: code % 10 });

/** 0 after the last slot of all. */
export function nextSpiritSlot(code: number): number {
    const { level, slot } = spiritSlotOf(code);
    if (code && slot < SOUL_POS_NUM) return code + 1;
    return code && level >= s_spirit.Ins.MaxLev ? 0 : spiritSlotCode(level + 1, 1);
}

/** What a spirit of that level gives with its open slots. */
export function spiritAttrs(level: number, lastOpen: number): AttrObj {
    const attrs = addAttrs({}, s_spirit.Ins.Query(level)?.bobj);
    for (let code = nextSpiritSlot(0); code && code <= lastOpen; code = nextSpiritSlot(code)) {
        const { level, slot } = spiritSlotOf(code);
        addAttrs(attrs, s_spirit_unlock.Ins.Query(level, slot)?.bobj);
    }
    return attrs;
}

/** The hero's spirit: a level that rises by feeding, and four slots for each level. */
export class SoulMgr {
    static get Ins(): SoulMgr {
        return Ins(SoulMgr);
    }

    Lev = 0;
    Exp = 0;
    /** Code of the last slot that was opened. */
    UnLock = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.Lev = this.Exp = this.UnLock = 0));
    }

    UpdAttr(kind: number, value: number): void {
        if (kind === SPIRIT_ATTR.level) this.Lev = value;
        else if (kind === SPIRIT_ATTR.exp) this.Exp = value;
        else if (kind === SPIRIT_ATTR.unlock) this.UnLock = value;
        else return;
        Observer.dispatchEvent(kind === SPIRIT_ATTR.unlock ? EVT_SPIRIT_SLOTS : EVT_SPIRIT_LEVEL);
    }

    GetOpenNum(level: number): number {
        const last = spiritSlotOf(this.UnLock);
        return last.level < level ? 0 : last.level > level ? SOUL_POS_NUM : last.slot;
    }

    GetNextOpen(): number {
        return nextSpiritSlot(this.UnLock);
    }

    /** The spirit has reached the level of that slot. */
    isOpenForLv(code: number): boolean {
        return spiritSlotOf(code).level <= (this.Lev || 1);
    }

    get TotalBp(): number {
        return s_battle_power.Ins.GetObjAttrPower(spiritAttrs(this.Lev, this.UnLock));
    }
}
