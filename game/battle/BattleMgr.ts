import { Ins } from '#core';

/** Battles and their maps. */
export class BattleMgr {
    static get Ins(): BattleMgr { return Ins(BattleMgr); }

    enterMapRet = false;
    enterMapRetMapId = 0;
    /** Kind of the battle asked for, 0 for none. */
    EType = 0;

    onFreeVipInfo(): void {}
    /** The player's main-line stage. */
    getNorMapId(): number { return 0; }
    GetCurMapData(): { id: number } | null { return null; }
    /** The server refused: another battle may be asked for. */
    OnReqBattleFailed(): void {}
    SetBattleType(_type: number, _sub: number): void {}

    /** The map that the player is on is entered. */
    OnFstEnterGame(): void {}
    /** A boss chest waits to be opened. */
    HasBossBox(): boolean { return false; }
}
