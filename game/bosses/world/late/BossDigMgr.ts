import { Ins, MsgRecord, u32, u8 } from '#core';
import { ACT_TYPE, getCurHHMM, MainCommon, NEW_WORLD_DIG_INFO, s_map, SECRET_BOSS_DIG_COST, VQActInsMapMgr, WndBag } from '#game';
import { BossFightMgr } from '#late';
import { TEXT } from '#texts';

/** Whether the player can dig where a boss has fallen; if not, why. */
export const DIG = { never: 0, open: 1, alive: 2, done: 3, needsLevel: 4, closed: 6, bagFull: 7 } as const;

/** The daily times in which the player has dug on a map, one bit for each. */
export class BossDig extends MsgRecord({ map: u32, times: u8 }) {}

/** Where a world boss has fallen, each player may dig once in each of two daily times. */
export class BossDigMgr {
    static get Ins(): BossDigMgr {
        return Ins(BossDigMgr);
    }

    /** One of `DIG`. */
    getBossDigState(mapId: number): number {
        const map = s_map.Ins.Query(mapId);
        if (!map) return DIG.never;
        if (!MainCommon.CheckOpen(map.needlev)) return DIG.needsLevel;
        if (!BossFightMgr.Ins.getFightInfo(mapId).is_dead) return DIG.alive;
        if (!this.isInDigTime(mapId)) return DIG.closed;
        const dug = VQActInsMapMgr.Ins.GetActInsMapData(map.activity_type, mapId)?.u8DailyAward ?? 0;
        if (dug & (this.isInDigTime2(mapId) ? 2 : 1)) return DIG.done;
        if (!this.getDigCost(mapId)) return DIG.never;
        return WndBag.Ins.IsBagEnough() ? DIG.open : DIG.bagFull;
    }

    /** The text that says why the server has refused to dig. */
    whyRefused(mapId: number): number {
        const state = this.getBossDigState(mapId);
        return state === DIG.alive ? TEXT.digBossIsBack : state === DIG.closed ? TEXT.digTimeIsOver : TEXT.bossRevivalsUsed;
    }

    canDig(mapId: number): boolean {
        const state = this.getBossDigState(mapId);
        return state === DIG.open || state === DIG.bagFull;
    }

    /** In premium money. */
    getDigCost(mapId: number): number {
        return s_map.Ins.GetActTypeById(mapId) === ACT_TYPE.worldBoss ? SECRET_BOSS_DIG_COST : 0;
    }

    private isInDigTimeBase(mapId: number, index: number): boolean {
        const [, begin, end] = NEW_WORLD_DIG_INFO[index] ?? [],
            now = getCurHHMM();
        return this.getDigCost(mapId) > 0 && now >= begin && now <= end;
    }

    isInDigTime1(mapId: number): boolean {
        return this.isInDigTimeBase(mapId, 1);
    }

    isInDigTime2(mapId: number): boolean {
        return this.isInDigTimeBase(mapId, 2);
    }

    isInDigTime(mapId: number): boolean {
        return this.isInDigTime1(mapId) || this.isInDigTime2(mapId);
    }
}
