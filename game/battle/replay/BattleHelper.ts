import { Ins } from '#core';
import type { XY } from '#game';

/** Geometry and counts of a battle. @stub battle */
export class BattleHelper {
    static get Ins(): BattleHelper {
        return Ins(BattleHelper);
    }
    AddDieNum(): void {}
    IsRoundLastMons(): boolean {
        return false;
    }
    GetRunForPos(_x: number, _y: number, _tx: number, _ty: number, _distance: number): XY | undefined {
        return undefined;
    }
}
