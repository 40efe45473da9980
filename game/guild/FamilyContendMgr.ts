import { Ins } from '#core';

/** The guild contend. @stub guild */
export class FamilyContendMgr {
    static get Ins(): FamilyContendMgr {
        return Ins(FamilyContendMgr);
    }

    /** @stub guild */
    setAwardBeg(_on: boolean): void {}

    /** @stub guild */
    setAwardEnd(_on: boolean): void {}

    /** @stub guild */
    queryGuildBattleInfo(): void {}

    /** @stub guild */
    getIncScore(): number {
        return 0;
    }

    /** @stub guild */
    canEnterMain(_showTip = false): boolean {
        return false;
    }
}
