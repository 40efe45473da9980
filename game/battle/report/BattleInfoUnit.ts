import { CacheClear, CacheClearObj } from '#core';
import type { BattleCard, BattleRecord, BtlDescInfo, BtlExtInfo } from '#game';

/** One battle of a report. */
export class BattleInfoUnit {
    idBattle = 0;
    /** Camp, slot. */
    readonly dicCamp: Record<number, Record<number, BattleCard>> = { 1: {}, 2: {} };
    /** By slot, in camp 2 by slot plus 50. */
    readonly dicPosExtInfo: Record<number, BtlExtInfo> = {};
    dicDescInfo: Record<number, BtlDescInfo> = {};
    totalRound = 5;
    /** 1 is a win. */
    result = 0;
    bSendReport = true;
    readonly deqData: BattleRecord[] = [];

    _onDelete(): void {
        this.Reset();
    }

    Reset(): void {
        this.idBattle = 0;
        this.bSendReport = true;
        Object.values(this.dicCamp).forEach(CacheClearObj);
        CacheClearObj(this.dicPosExtInfo);
        this.dicDescInfo = {};
        CacheClear(this.deqData);
    }
}
