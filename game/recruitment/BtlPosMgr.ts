import { Ins } from '#core';
import type { CardInfo } from '#game';

/** Places of lists for the states of a card: in battle (6), waiting on position 1 to 5, at rest (0). */
export function GetBattleStatePri(state: number): number {
    return state >= 1 && state <= 5 ? 6 - state : state;
}

/** The battle positions of the player's cards. */
export class BtlPosMgr {
    static get Ins(): BtlPosMgr {
        return Ins(BtlPosMgr);
    }

    /** 6 in battle, 1 to 5 waiting, 0 at rest. */
    getBtlState(_card: CardInfo | null): number {
        return 0;
    }

    /** @stub recruitment */
    getPosType(_position: number): number {
        return 0;
    }
}
