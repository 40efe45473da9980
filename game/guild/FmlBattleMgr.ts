import { Ins } from '#core';

/** The weekly battle of the guilds. @stub guild */
export class FmlBattleMgr {
    static get Ins(): FmlBattleMgr {
        return Ins(FmlBattleMgr);
    }

    readonly CanBet: boolean = false;

    /** Broken nodes of a side, one bit each. */
    GetFlag(_side: number): number {
        return 0;
    }

    GetOtherPetLev(_a: number, _b: number): number {
        return 0;
    }
}
