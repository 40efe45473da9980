import { Ins, Observer } from '#core';
import { EVT_RELOGIN } from '#game';

/** The enhancement level and magic rank of each position. They stay when another piece is worn there. */
export class EquipPosEnhanceMgr {
    static get Ins(): EquipPosEnhanceMgr {
        return Ins(EquipPosEnhanceMgr);
    }

    private u16ArrayEnhanceLev: number[] = [];
    private u8ArrayMagicRank: number[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.EquipPosEnhanceList([], []));
    }

    /** Both lists begin with position 1. */
    EquipPosEnhanceList(levels: readonly number[], ranks: readonly number[]): void {
        this.u16ArrayEnhanceLev = [0, ...levels];
        this.u8ArrayMagicRank = [0, ...ranks];
    }

    EquipPosEnhanceLevUpdate(pos: number, level: number): void {
        this.u16ArrayEnhanceLev[pos] = level;
    }

    EquipPosMagicRankUpdate(pos: number, rank: number): void {
        this.u8ArrayMagicRank[pos] = rank;
    }

    GetEquiPosEnhanceLev(pos: number): number {
        return this.u16ArrayEnhanceLev[pos] ?? 0;
    }

    GetEquiPosMagicRank(pos: number): number {
        return this.u8ArrayMagicRank[pos] ?? 0;
    }
}
