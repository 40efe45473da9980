/*
 * Recast results are held here by uid until a relogin empties the map. Storing a result with
 * setRecastInfo dispatches an event that carries no data, so a listener that needs the skills
 * reads them through getAmuletRecastInfo, which gives null without a stored result.
 */
import { Ins, many, MsgRecord, Observer, u32, u8 } from '#core';
import { EVT_AMULET_RECAST_INFO, EVT_RELOGIN } from '#game';

/** The rolled skills that wait to be saved, and the skill that a roll keeps. */
export class AmuletRecastInfo extends MsgRecord({ u32SkillArray: many(u8, u32), u32LockedSkill: u32 }) {}

export class AmuletMgr {
    static get Ins(): AmuletMgr {
        return Ins(AmuletMgr);
    }

    private readonly recasts = new Map<number, AmuletRecastInfo>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.recasts.clear(), this);
    }

    getAmuletRecastInfo(uid: number): AmuletRecastInfo | null {
        return this.recasts.get(uid) ?? null;
    }

    setRecastInfo(uid: number, info: AmuletRecastInfo): void {
        this.recasts.set(uid, info);
        Observer.dispatchEvent(EVT_AMULET_RECAST_INFO);
    }
}
